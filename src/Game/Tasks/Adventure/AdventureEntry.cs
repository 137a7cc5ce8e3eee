/*
 * Keeps a short summary of level and progress current by redrawing when it is enabled and on each
 * ADVENTURE_INFO_UPDATE, which it listens to only while enabled.
 */
namespace QuayMeadow.Game;

/// <summary>How far the player is with the adventure, in short. A tap opens it.</summary>
public sealed class AdventureEntry : Component
{
    public Label tx_lv, tx_progress;
    public Slider sli_progress;
    public Node new_tip;

    private readonly Listening listening = new();

    protected override void OnCreate() => EventListener.Get(Node).onClick = static _ => AdventureView.Show();

    protected override void OnEnable()
    {
        listening.To(EventConfig.ADVENTURE_INFO_UPDATE, _ => Refresh());
        Refresh();
    }

    protected override void OnDisable() => listening.Stop();

    private void Refresh()
    {
        var adventure = AdventureDataManager.Instance;
        tx_lv.Text = $"{adventure.GetAdventureInfo()?.Level}";
        sli_progress.Value = adventure.Progress;
        // The cast cuts the fraction off, so 0.999 reads 99% and 100% appears only when the bar is
        // full.
        tx_progress.Text = $"{(int)(adventure.Progress * 100)}%";
        new_tip.Active = AdventureDataManager.HasNews;
    }
}
