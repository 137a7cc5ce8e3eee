namespace QuayMeadow.Game;

/// <summary>The player's own island: the way back.</summary>
public sealed class Island3dHomeObj : Island3dBaseObj
{
    public override void OnClick() => Island3dRoot.UnLoad();
}
