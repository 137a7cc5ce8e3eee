namespace QuayMeadow.Game;

/// <summary>Points for a moment at something under the fog. Its parent is the pooled object.</summary>
public sealed class PurpleGuideArrow : Component
{
    public const string Asset = "purple_guide";

    [Unbound] public BaseGameObject? follow_obj;

    public void Show(BaseGameObject obj)
    {
        follow_obj = obj;
        Place();
    }

    public void OnPlayEnd() => ObjectPoolManager.Instance().ReturnObject(Asset, Asset, Node.Parent!, true);

    protected override void OnLateUpdate() => Place();

    private void Place()
    {
        if (follow_obj.Alive()) Node.Parent!.LocalPosition = follow_obj.GetUIPosition(false, true, 0);
    }
}
