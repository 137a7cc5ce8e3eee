namespace QuayMeadow.Game;

/// <summary>Is heard each time that its node appears.</summary>
public sealed class AppearSound : Component
{
    public string sound = "";

    protected override void OnEnable() => SoundManager.Instance().PlayEffect(sound);
}
