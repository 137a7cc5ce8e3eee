namespace QuayMeadow.Game;

/// <summary>A counter of the main menu. A tap opens a sheet that tells more; the next touch anywhere else closes it.</summary>
public abstract class MainMenuCounter : Component
{
    private readonly Listening listening = new();

    protected abstract void SetTipShow(bool is_show);

    protected override void OnCreate()
    {
        SetTipShow(false);
        EventListener.Get(Node).onClick = _ => SetTipShow(true);
    }

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => SetTipShow(false));

    protected override void OnDisable() => listening.Stop();
}
