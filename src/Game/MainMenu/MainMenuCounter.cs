namespace QuayMeadow.Game;

/// <summary>A counter of the main menu. A tap opens a sheet that tells more; the next touch anywhere else closes it.</summary>
public abstract class MainMenuCounter : Component
{
    private readonly Listening listening = new();

    /// <summary>The sheet.</summary>
    protected abstract Node Tip { get; }

    protected abstract void SetTipShow(bool is_show);

    protected override void OnCreate()
    {
        SetTipShow(false);
        EventListener.Get(Node).onClick = _ => SetTipShow(true);
    }

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => Tip.Active = false, onMap: () => SetTipShow(false));

    protected override void OnDisable() => listening.Stop();
}
