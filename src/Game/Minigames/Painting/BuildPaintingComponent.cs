namespace QuayMeadow.Game;

/// <summary>The part of a building's model on which one sees what its owner has painted; nothing is there before that.</summary>
public sealed class BuildPaintingComponent : Component
{
    public const string PaintingUpdateEvent = "PaintingUpdateEvent";

    /// <summary>The lines of the drawing, under which the paint lies.</summary>
    public Node objPaintingObject;

    private Texture? tex;
    private int resourceId;

    protected override void OnStart()
    {
        resourceId = Node.InParents<BuildGameObject>()?.GetConfigID() ?? 0;
        EventManager.Instance.RegisterEvent(PaintingUpdateEvent, Apply);
        Apply([]);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(PaintingUpdateEvent, Apply);
        tex?.Destroy();
    }

    private void Apply(object[] _)
    {
        var painting = PaintingDataManager.Instance.GetPaintingData(resourceId);
        tex ??= Texture.Create(1, 1);
        objPaintingObject.Active = painting != null && tex.LoadPicture(painting.ColorContent);
        objPaintingObject.Get<SpriteRenderer>()!.OwnMaterial.Set(PaintTexture.Paint, tex);
    }
}
