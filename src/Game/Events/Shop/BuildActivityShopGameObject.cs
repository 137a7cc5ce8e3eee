namespace QuayMeadow.Game;

/// <summary>The stall on an event's map.</summary>
[Building(BuildType.ActivityShop)]
public sealed class BuildActivityShopGameObject : BuildGameObject
{
    public override void OnClick() => ActivityShopView.Show();
}
