using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A column of a stone ring. The first tap tells what a turn costs, the second one turns it.</summary>
[Building(BuildType.SpinningColumn)]
public sealed class SpinningColumnGameObject : BuildGameObject
{
    private const float AtOnce = 999, SettleSeconds = 0.1f;

    private readonly Listening news = new();
    private SpinnigColumnGroupGameObject? ring;
    private hud_spinning_column_info? bubble;
    private int index, shown;

    /// <summary>What it belongs to.</summary>
    public BaseGameObjectData Ring => ring!.Data;

    /// <summary>It turns, or asks the server whether it may.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>It lies in the floor, or is on its way there.</summary>
    public bool IsDown { get; private set; }

    public override bool TakesEveryTap => bubble?.HangsOver(m_data) == true;

    public void Join(SpinnigColumnGroupGameObject ring, int index)
    {
        (this.ring, this.index) = (ring, index);
        news.To(EventConfig.STONE_COLUMN_CHANGED, _ => ShowSign(at_once: false));
        // a finger finds the column before the floor that it stands on
        news.To(EventConfig.EVENT_UPDATE_ALL_UNIT_SORTING_ORDER, _ => SetRenderSortingOrder(ring.render_order));
        ShowSign(at_once: true);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        shown = 0;
        if (ring != null) ShowSign(at_once: true);
    }

    public override void OnClick()
    {
        if (IsDown || ring!.AnyChildBusy) return;
        if (bubble?.HangsOver(m_data) == true) Turn();
        else bubble = hud_spinning_column_info.Show(this, Turn);
    }

    public override void Clear()
    {
        news.Stop();
        bubble?.Hide();
        base.Clear();
    }

    /// <summary>It is right, and so are all others.</summary>
    public void Shine() => Node.InChildren<SpinningColumnMark>()?.Show(shown);

    /// <summary>Sinks into the floor, and lies there.</summary>
    public IWaitable Sink(bool at_once)
    {
        IsDown = true;
        return Play((int)SpinningColumnState.Down, at_once);
    }

    private void Turn()
    {
        if (ring!.AnyChildBusy || !TurnCost.IsThere(build_config)) return;
        bubble?.Hide();
        IsBusy = true;
        ring.Turn(index, SpinningColumnConfig.StatusAfter(shown), () => StartRoutine(Settle()));
    }

    /// <summary>The answer has turned it already.</summary>
    private IEnumerator Settle()
    {
        yield return Wait.Played(animator, $"state{shown}");
        IsBusy = false;
    }

    private void ShowSign(bool at_once)
    {
        int sign = SpinningColumnDataManager.Instance.GetSign(ring!.Data, index);
        if (animator == null || sign == shown || IsDown) return;
        shown = sign;
        Play(sign, at_once);
        if (!at_once) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.stone_turn);
    }

    private IWaitable Play(int sign, bool at_once)
    {
        string state = $"state{sign}";
        animator?.Play(state);
        if (at_once)
        {
            animator?.Speed = AtOnce;
            After(SettleSeconds, () => animator?.Speed = 1);
        }
        return Wait.Played(animator, state);
    }
}
