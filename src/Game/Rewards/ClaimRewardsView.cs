using System.Collections;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Shows what the player has just received; then it flies to its counters. Lists that come while one is shown wait for
/// their turn, so that each is seen and counted once.
/// </summary>
public sealed class ClaimRewardsView : LayoutBase
{
    private const float ChestSize = 225, ChestSwollen = 270;

    public Node obj_mask, grid_layout;
    public ClaimRewardItem[] effect_temp;
    /// <summary>Where each reward rests; not more than there are cells.</summary>
    public Node[] pos_to;
    public RawImage box_icon;
    public RewardItemEx[] box_rewards;

    // the first one is on the screen
    private readonly Queue<Round> rounds = [];
    private bool isAllInPrize, is_over;

    /// <summary>One list of rewards, and how it is shown.</summary>
    private sealed record Round(List<StructIDNum> Items, bool AllInPrize, bool UseMask, Func<ClaimRewardsView, IEnumerator> Play);

    /// <summary>A reward whose count has parts: what everybody gets, and what the player's boosters add.</summary>
    public sealed class RewardItemNumDivided
    {
        public int item_id, base_num, academy_add, lab_add, vip_add;

        public StructIDNum Whole => new() { ItemId = item_id, ItemNum = base_num + academy_add + lab_add + vip_add };

        /// <summary>The parts in the colours of their boosters, on up to two lines.</summary>
        public string Text
        {
            get
            {
                string all = Part(base_num), academy = Part(academy_add, "#11E900"), lab = Part(lab_add, "#6E7DEE"), vip = Part(vip_add, "#C9022D");
                return new[] { academy, lab, vip }.Count(static it => it != "") switch
                {
                    0 => $"+{base_num}",
                    1 => $"<size=43>{all}\n{academy}{lab}{vip}</size>",
                    2 => $"<size=43>{all}{academy}{LineAfter(academy)}{lab}{LineAfter(lab)}{vip}</size>",
                    _ => $"<size=43>{all}{academy}\n{lab}{vip}</size>",
                };
            }
        }

        private static string Part(int count) => $"+{count}".PadRight(5);
        private static string Part(int count, string colour) => count == 0 ? "" : $"<color={colour}>{Part(count)}</color>";
        private static string LineAfter(string part) => part == "" ? "" : "\n";
    }

    /// <param name="items">the rewards</param>
    /// <param name="allInPrize">all but energy goes to the prizes</param>
    /// <param name="useMask">darken the game behind them</param>
    public static void Show(List<StructIDNum> items, bool allInPrize = false, bool useMask = true) =>
        Show(new Round(items, allInPrize, useMask, view => view.AnimCo(items)));

    /// <summary>The same after some seconds.</summary>
    public static void Show(List<StructIDNum> items, float delayTime) => TimerManager.Instance.DelayCallFunc(_ => Show(items), delayTime);

    /// <summary>With the parts of each count.</summary>
    public static void Show(List<RewardItemNumDivided> items, bool useMask = true) =>
        Show(new Round(items.ConvertAll(static it => it.Whole), false, useMask, view => view.AnimDividedNumCor(items)));

    /// <summary>Out of a chest.</summary>
    /// <param name="items">the rewards</param>
    /// <param name="icon">bundle and asset of the chest</param>
    /// <param name="useMask">darken the game behind them</param>
    public static void Show(List<StructIDNum> items, string[] icon, bool useMask = true) =>
        Show(new Round(items, false, useMask, view => view.IslandOpenChestAnim(items, icon)));

    /// <summary>First some by themselves, then a chest with the others.</summary>
    /// <param name="items">the rewards</param>
    /// <param name="box_item_id">the chest</param>
    /// <param name="base_count">how many are not in the chest</param>
    /// <param name="useMask">darken the game behind them</param>
    public static void Show(List<StructIDNum> items, int box_item_id, int base_count, bool useMask = true)
    {
        if (base_count >= items.Count) Show(items, false, useMask);
        else Show(new Round(items, false, useMask, view => view.SimpleAnimPro(items, box_item_id, base_count)));
    }

    public override void OnHide()
    {
        // whoever taps them away just as they go must not buy what lies below
        if (GUIManager.Instance.IsAnyOpen) LateTaps.Take();
        bool next = is_over;
        is_over = false;
        Round[] left = [.. rounds];
        rounds.Clear();
        foreach (var round in left)
        {
            // came too late to be seen; when somebody else closes the view, nothing more is to be seen
            if (next) Show(round);
            else Count(round.Items);
        }
    }

    private static void Show(Round round) => InTurn.Instance.Give(() => GUIManager.Instance.ShowLayout<ClaimRewardsView>(view => view.Add(round)));

    private void Add(Round round)
    {
        rounds.Enqueue(round);
        if (rounds.Count == 1 && !is_over) StartRoutine(PlayAll());
    }

    private IEnumerator PlayAll()
    {
        while (rounds.TryPeek(out var round))
        {
            isAllInPrize = round.AllInPrize;
            obj_mask.Active = round.UseMask;
            yield return round.Play(this);
            rounds.Dequeue();
            Count(round.Items);
        }
        is_over = true;
        Hide();
    }

    /// <summary>The counters may show now what the player's record has already.</summary>
    private static void Count(List<StructIDNum> items)
    {
        foreach (var item in items)
        {
            if (new BagItemData(item.ItemId).IsAddPower()) Arrival.TellPower();
            Arrival.Count(item.ItemId, item.ItemNum);
        }
    }

    private IEnumerator SimpleAnimPro(List<StructIDNum> items, int box_item_id, int base_count)
    {
        yield return AnimCo(items[..base_count]);
        yield return Wait.Seconds(0.5f);
        yield return IslandOpenChestAnim(items[base_count..], new BagItemData(box_item_id).icon);
    }

    private IEnumerator IslandOpenChestAnim(List<StructIDNum> items, string[] icon)
    {
        yield return AnimBoxCo(icon);
        yield return AnimScaledCo(items);
    }

    private IEnumerator AnimCo(List<StructIDNum> items) => AnimCells(items.ConvertAll(static it => (it.ItemId, $"+{it.ItemNum}")));

    private IEnumerator AnimDividedNumCor(List<RewardItemNumDivided> items) => AnimCells(items.ConvertAll(static it => (it.item_id, it.Text)));

    /// <summary>One reward after the other jumps to its place; then all fly away together.</summary>
    private IEnumerator AnimCells(List<(int id, string num)> items)
    {
        if (items.Count == 0) yield break;
        ShowOnly(null);
        for (int i = 0; i < pos_to.Length; i++) pos_to[i].Active = i < items.Count;
        yield return null;

        int seen = Math.Min(items.Count, pos_to.Length);
        for (int i = 0; i < seen; i++)
        {
            effect_temp[i].SetData(items[i].id, items[i].num);
            effect_temp[i].PlayShow(pos_to[i]);
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.claim_item);
            yield return Wait.Seconds(0.3f);
        }
        yield return Wait.Seconds(0.8f);

        for (int i = 0; i < seen; i++) effect_temp[i].PlayOut(PlaceOf(items[i].id));
        Leave(true);
        yield return Wait.Seconds(0.3f);
        if (items.Exists(static it => it.id == ItemIds.Gold)) Arrival.PlayGold();
    }

    private Node PlaceOf(int item_id) =>
        GUIManager.Instance.posHelper.GetTransformByItemId(item_id, isAllInPrize && !new BagItemData(item_id).IsAddPower());

    /// <summary>A chest swells and shakes.</summary>
    private IEnumerator AnimBoxCo(string[] icon)
    {
        var box = box_icon.Node;
        ShowOnly(box);
        box_icon.SetTexture(icon);
        box.Rect!.Size = new(ChestSize);
        box.Angle = 0;
        Tween.Size(box, new(ChestSwollen), 0.25f);
        yield return Wait.Seconds(0.5f);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.click_chest);
        foreach (var (angle, seconds) in new[] { (-15, 0.05f), (15, 0.1f), (-15, 0.1f), (0, 0.05f) }) yield return Tween.Turn(box, angle, seconds);
        yield return Wait.Seconds(0.25f);
    }

    /// <summary>What was in the chest.</summary>
    private IEnumerator AnimScaledCo(List<StructIDNum> items)
    {
        ShowOnly(grid_layout);
        RewardItemEx.Fill(box_rewards, items);
        grid_layout.Scale = new Vector2(0.5f);
        Tween.Scale(grid_layout, 1, 0.4f).Ease(Ease.OutBack);
        yield return Wait.Seconds(1.2f);
        Tween.Scale(grid_layout, 0, 0.3f).Ease(Ease.InBack);
        Leave(true);
        yield return Wait.Seconds(0.3f);
    }

    /// <summary>The shade and the light go with the rewards.</summary>
    private void Leave(bool leaving) => obj_mask.Get<Animator>()?.SetBool("leaving", leaving);

    private void ShowOnly(Node? part)
    {
        Leave(false);
        foreach (var cell in effect_temp) cell.Node.Active = false;
        box_icon.Node.Active = part == box_icon.Node;
        grid_layout.Active = part == grid_layout;
    }
}
