using Player;

namespace QuayMeadow.Game;

/// <summary>The laboratory's buffs that run, stacked on one place. A tap spreads them out; a finger on one is told what it does.</summary>
[MenuButton("btn_buffs", MenuPlace.Right, 8, Layout = nameof(MainMenuBuffTips))]
public sealed class MainMenuBuffTips : MenuButton
{
    private const float Stacked = 22, Spread = 130, SpreadSeconds = 0.3f;

    /// <summary>The one on top first.</summary>
    public Node[] buffs;
    public Node obj_buff_tips;
    public Label txt_buff_tips;

    private readonly Listening listening = new();

    /// <summary>Whether they lie side by side.</summary>
    [Unbound]
    public bool IsExpand
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            for (int i = 0; i < buffs.Length; i++)
            {
                Tween.Kill(buffs[i]);
                Tween.AnchoredX(buffs[i], -i * (value ? Spread : Stacked), SpreadSeconds);
            }
        }
    }

    public override string[] RefreshAfter => [EventConfig.BUFF_INFO_UPDATE];

    protected override bool IsOpen => Running.Count > 0;

    /// <summary>Of the one that ends first.</summary>
    protected override int EndTime => Running is { Count: > 0 } running ? running.Min(static it => it.EndTime) : 0;

    private static List<Buff> Running => LaboratoryDataManager.Instance.GetCurActiveBuffs();

    public override void Refresh()
    {
        base.Refresh();
        obj_buff_tips.Active = false;
        var running = Running;
        for (int i = 0; i < buffs.Length; i++)
        {
            buffs[i].Active = i < running.Count;
            if (i < running.Count) Show(buffs[i], i, running[i]);
        }
    }

    protected override void OnClick() => IsExpand = !IsExpand;

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => IsExpand = false);

    protected override void OnDisable()
    {
        listening.Stop();
        IsExpand = false;
    }

    private void Show(Node place, int index, Buff buff)
    {
        var row = LaboratoryConfig.GetRow(buff.BuffId)!;
        place.Find("icon")!.Get<RawImage>()!.SetTexture(row.icon);
        var touch = EventListener.Get(place);
        touch.onClick = EventListener.Get(Node).onClick;
        touch.onPress = (_, is_pressed) =>
        {
            // of those below the top one too little is seen
            obj_buff_tips.Active = is_pressed && (IsExpand || index == 0);
            txt_buff_tips.Text = LaboratoryTipsItem.TextOf(row);
        };
    }
}
