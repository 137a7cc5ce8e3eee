/*
 * Runs the sign building: its two labels, the bubbles above it and what a tap does. The static
 * chosen holds at most one sign, and Choose moves it and has the bubbles of both signs checked
 * again. Init subscribes to the friend and player events that redraw model and texts, and Clear
 * ends that. Looks on trial belong to HomeLikeAppearanceDataManager; this class ends the trial
 * when editing ends or the sign is cleared.
 */
namespace QuayMeadow.Game;

/// <summary>A sign that tells who lives on the island and how many like it. A tap leads to the guestbook, and the owner to the sign's looks.</summary>
[Building(BuildType.Praise)]
public sealed class BuildPraiseGameObject : BuildGameObject
{
    private const float FlightHeight = 50;

    /// <summary>
    /// Scratch list shared by the signs; OnModelChanged empties it before use and keeps only the
    /// two labels it finds.
    /// </summary>
    private static readonly List<Label> texts = [];

    // the one that was tapped
    private static BuildPraiseGameObject? chosen;

    private readonly Listening news = new();
    /// <summary>
    /// Null until a model with labels of these names has been shown.
    /// </summary>
    private Label? PlayerName, praise_num;

    public BuildPraiseGameObject()
    {
        // The conditions on chosen exclude each other, so the news bubble gives way once this sign
        // is chosen.
        AddSign(hud_praise_new_tips.Show, () => chosen != this && HomeLikeAppearanceDataManager.IsCreatSkin && News != PraiseNews.None, says: static bubble => bubble.SetType(News));
        AddSign(hud_praise_tips.Show, () => chosen == this);
        AddSign(hud_praise_tips.Show, () => chosen == this, for_guests: true);
    }

    /// <summary>What waits for the owner.</summary>
    public static PraiseNews News =>
        HomeLikeAppearanceDataManager.Instance.GetHaveNewItem() ? PraiseNews.Look
        : FriendDataManager.Instance.GetPraiseInfo() is { IsNewMessage: true } ? PraiseNews.Message : PraiseNews.None;

    [Hears(EventConfig.EVENT_ON_CLICK_SCENE)]
    [Hears(EventConfig.EVENT_MAIN_MENU_HIDE)]
    public static void Leave() => Choose(null);

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        // its words would stand mirrored
        data.rotate = OBJ_ROTATE.LEFT;
        // ShowTried posts this event too, which is how a look on trial reaches the model.
        news.To(EventConfig.FRIEND_INFO_UPDATE, _ => UpdateModels());
        news.To(EventConfig.PLAYER_INFO_UPDATE, _ => ShowTexts());
    }

    public override void Clear()
    {
        base.Clear();
        news.Stop();
        // The field is static and would outlive the sign.
        if (chosen == this) chosen = null;
        // who leaves the map has not decided for a new look
        HomeLikeAppearanceDataManager.Instance.EndTrial(keep: false);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        texts.Clear();
        Node.InChildren(texts);
        praise_num = texts.Find(static it => it.Node.Name == "num");
        PlayerName = texts.Find(static it => it.Node.Name == "name");
        ShowTexts();
    }

    public override void OnClick()
    {
        // A tap goes straight to the news if there is any; only without it does the sign become
        // chosen and show its tips.
        if (News == PraiseNews.None) Choose(this);
        else hud_praise_new_tips.Open(News);
    }

    public override void OnClickOthers() => Choose(this);

    public override void OnEditEnd(bool cancel)
    {
        base.OnEditEnd(cancel);
        // EndTrial gives a number other than 0 only when a different look is kept, so cancelling,
        // or keeping the same look, plays nothing.
        if (HomeLikeAppearanceDataManager.Instance.EndTrial(keep: !cancel) is var old and not 0)
            UIItemAnimationManager.Instance.PlayClaimItemAnim(new BagItemData(old), GetUIPosition(false, false, 0) + new System.Numerics.Vector3(0, FlightHeight, 0));
    }

    private static void Choose(BuildPraiseGameObject? sign)
    {
        var before = chosen;
        // Must be set before CheckSigns, because the bubble conditions read it.
        chosen = sign;
        if (before.Alive()) before.CheckSigns();
        sign?.CheckSigns();
    }

    private void UpdateModels()
    {
        SetModelName(m_data.GetResName(), shown =>
        {
            // a new look that is tried on
            if (shown != null && MapCameraController.instance?.CurEditingObj == this) MapCameraController.instance.CurEditingObj = this;
        }, force_load: false);
        ShowTexts();
        CheckSigns();
    }

    private void ShowTexts()
    {
        // Events can arrive before the model and its labels do; OnModelChanged calls this again.
        if (PlayerName == null || praise_num == null) return;
        praise_num.Text = $"{FriendDataManager.Instance.GetPraiseInfo()?.LikeCount ?? 0}";
        PlayerName.Text = MapManager.Instance.is_current_visit ? UserNames.OfHost : PlayerDataManager.Instance.Player?.UserName ?? "";
        // the plate is as small for long names
        PlayerName.Node.Scale = new(Math.Min(1, PlayerName.Node.Rect!.Width / Math.Max(1, PlayerName.PreferredWidth)));
    }
}
