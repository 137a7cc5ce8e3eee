namespace QuayMeadow.Game;

/// <summary>Stands for something tall while the map is read like a plan: a plate on its ground, which is a square, with its picture.</summary>
public sealed class PlainModel : Component
{
    public SpriteRenderer picture;

    public void Show(BaseGameObjectData data)
    {
        Node.Scale = new(data.GetSize().x);
        var icon = data.type == OBJECT_TYPE.BUILD ? MapBuildingConfig.GetRow(data.resource_id)?.icon : MapResourceConfig.GetRow(data.resource_id)?.icon;
        if (icon is [var bundle, var asset]) picture.SetSprite(bundle, asset, clear: true);
    }
}
