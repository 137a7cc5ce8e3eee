using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>Lets items fly: what the player gets to its place on the screen, what is paid away from it. It cannot fail, and whoever waits for an arrival is called.</summary>
public sealed class UIItemAnimationManager
{
    public const string claim_item_ani_name = "UIClaimItemAnim", cost_gold_ani_name = "UIGoldCostAnim";

    /// <summary>So many icons of a burst start together.</summary>
    public const int MAX_MEANTIME_ITEM_ANIM_COUNT = 15;

    private const float CostSeconds = 0.5f;

    /// <summary>Where on the map something is about to drop; set by who asks the server.</summary>
    public Vector3 cache_world_position;
    public int cache_chest_id;

    public static UIItemAnimationManager Instance { get; } = new();

    private static GUIManager Ui => GUIManager.Instance;
    private static Node Front => Ui.HUDController.FrontPanel;

    /// <summary>Where a widget is on the canvas, from its middle.</summary>
    public static Vector3 PlaceOf(Node widget) => new(Ui.ugui_cache_root.ToLocal(new(widget.Position.X, widget.Position.Y)), 0);

    /// <summary>The player takes an item: it rises and flies to its place.</summary>
    /// <param name="item_data">the item</param>
    /// <param name="from">on the canvas, from its middle</param>
    /// <param name="callback">called when it has arrived</param>
    /// <param name="is_pass_reward">a building goes to the prizes, not to the shop</param>
    /// <param name="is_prize">the same</param>
    public void PlayClaimItemAnim(BagItemData item_data, Vector3 from, Action? callback = null, bool is_pass_reward = false, bool is_prize = false)
    {
        if (item_data.Id is ItemIds.HarbourPay or ItemIds.BoatBack)
        {
            callback?.Invoke();
            return;
        }
        var target = FlyTargets.Claimed(item_data, is_pass_reward || is_prize);
        bool is_power = item_data.IsAddPower();
        if (is_power) Arrival.TellPower(1.2f);
        FlyingIcon.Take(claim_item_ani_name, Front, icon =>
        {
            icon.Node.LocalPosition = from;
            icon.Show(item_data.icon, () =>
            {
                var rise = new Sequence()
                    .Insert(0, Tween.Scale(icon.Node, 1.5f, 0.3f).Ease(Ease.Linear))
                    .Insert(0, Tween.LocalMoveY(icon.Node, from.Y + 100, 0.3f).Ease(Ease.Linear));
                icon.FlyHome(rise, target.Position, 0.5f, 0.7f, () =>
                {
                    if (target.Alive()) ButtonEffect.Bounce(target);
                    if (is_power) Arrival.Flash(target);
                    callback?.Invoke();
                });
            });
        }, callback);
    }

    /// <summary>A reward pops up and falls to its place.</summary>
    /// <param name="item_data">the item</param>
    /// <param name="from">in the world</param>
    /// <param name="is_prize">it waits among the prizes</param>
    public void PlayClaimRewardsAnim(BagItemData item_data, Vector3 from, bool is_prize = false)
    {
        var target = FlyTargets.Rewarded(item_data, is_prize);
        FlyingIcon.Take(claim_item_ani_name, Front, icon =>
        {
            icon.Node.Position = from;
            icon.Show(item_data.icon, () => Tween.Scale(icon.Node, 1.3f, 0.2f).Ease(Ease.OutQuint).OnDone(() =>
            {
                TweenHelper.DOMoveParabola(icon.Node, target.Position, 0.6f);
                Tween.Fade(icon.Image, 0, 0.6f).Ease(Ease.InQuint).OnDone(icon.GiveBack);
            }));
        });
    }

    /// <summary>Icons pour out of something on the map, bounce, and fly to their places.</summary>
    /// <param name="item_ids">one for each icon</param>
    /// <param name="world_pos">on the map, or on the canvas with is_UIPos</param>
    /// <param name="is_delay">one after the other</param>
    /// <param name="callback">called about when the last has arrived</param>
    /// <param name="is_UIPos">see world_pos</param>
    /// <param name="is_mine">experience of the season pass may come along</param>
    public void PlayMineItemAnim(List<int> item_ids, Vector3 world_pos, bool is_delay, Action? callback = null, bool is_UIPos = false, bool is_mine = false)
    {
        var icons = item_ids.ConvertAll(DropIcon.Of);
        if (is_mine) AddPassExp(icons, world_pos);
        DropBurst.Play(icons, () => is_UIPos ? world_pos : Ui.WorldPosToUIPos(world_pos), is_delay, callback);
    }

    /// <summary>The same for what an action dropped where the player last asked for something.</summary>
    public void PlayDrops(List<StructIDNum> drops, bool is_delay, Action? callback = null, bool is_mine = false)
    {
        var (icons, from) = (DropIcon.Of(drops), cache_world_position);
        if (is_mine) AddPassExp(icons, from);
        DropBurst.Play(icons, () => Ui.WorldPosToUIPos(from), is_delay, callback);
    }

    /// <summary>One icon of a burst: from there to where it bounces, both on the canvas, and on to a point of the world.</summary>
    public void MineAniFunc(Vector3 from, Vector3 middle, Vector3 to, Node? trans_target, int item_id) =>
        DropBurst.Play(DropIcon.Of(item_id), from, middle - from, to, trans_target);

    /// <summary>An item is spent: it falls to where it is used.</summary>
    /// <param name="b_name">bundle of its picture</param>
    /// <param name="a_name">its picture</param>
    /// <param name="end_pos">below the root of the views, like the start</param>
    /// <param name="start_pos">zero for a place above the end</param>
    public void PlayItemCostAnim(string b_name, string a_name, Vector3 end_pos, Vector3 start_pos = default) => FlyingIcon.Take(claim_item_ani_name, Ui.ugui_cache_root, icon =>
    {
        icon.Show([b_name, a_name], () => Tween.Fade(icon.Image, 0.5f, CostSeconds));
        icon.Node.LocalPosition = start_pos == default ? end_pos + new Vector3(0, 200, 0) : start_pos;
        icon.Node.Scale = new(2);
        Tween.Scale(icon.Node, 0.4f, CostSeconds);
        Tween.LocalMove(icon.Node, end_pos, CostSeconds).OnDone(icon.GiveBack);
    });

    /// <summary>Gold is spent: the sum rises and fades.</summary>
    /// <param name="cost">the sum</param>
    /// <param name="start_pos">below the root of the views</param>
    public void PlayGoldCostAnim(int cost, Vector3 start_pos) => PlayGoldSum($"-{cost}", Ui.ugui_cache_root, CostSeconds, node => node.LocalPosition = start_pos);

    /// <summary>Something is sold: the sum rises and fades, with the ring of coins.</summary>
    /// <param name="gain">the sum</param>
    /// <param name="from">in the world</param>
    public void PlayGoldGainAnim(int gain, Vector3 from)
    {
        Arrival.PlayGold();
        PlayGoldSum($"+{gain}", Front, 2 * CostSeconds, node => node.Position = from);
    }

    /// <summary>Marks what lies under the fog, and points at the target when it does not.</summary>
    /// <param name="obj_list">all that the player may look for</param>
    /// <param name="target">the one to go to</param>
    /// <param name="goto_fog_first">no arrow as long as there is something under the fog</param>
    public void PlayPurpleGuideArrow(List<BaseGameObject> obj_list, BaseGameObjectData? target, bool goto_fog_first)
    {
        var hidden = obj_list.FindAll(static it => it.Data.IsInFog());
        foreach (var obj in hidden)
            FlyingIcon.Take(PurpleGuideArrow.Asset, Ui.ugui_cache_root, marker => marker.Node.Find("marker")!.Get<PurpleGuideArrow>()!.Show(obj));
        if (goto_fog_first && hidden.Count > 0 || target?.mBaseGameObject is not { } shown || target.IsInFog()) return;
        GuideArrow.Show(shown, false, default);
    }

    /// <summary>The reward of a rift comes in from the side.</summary>
    public void PlayRiftRewards() => FlyingIcon.Take(claim_item_ani_name.ToLowerInvariant(), "UIRiftRewardItem", Front, icon =>
    {
        icon.Node.LocalPosition = new(-855, 308, 0);
        Tween.LocalMove(icon.Node, default, 1).Ease(Ease.Linear).OnDone(icon.GiveBack);
    });

    /// <summary>A point for the ranking flies from one point of the world to another.</summary>
    public void PlayMarathonRewards(Vector3 from, Vector3 to, Action? onComplete = null) => PlayIcon(RankingDataManager.Instance.GetPointIcon(), from, to, 1, onComplete);

    /// <summary>The same for any picture.</summary>
    public void PlayIcon(string[] picture, Vector3 from, Vector3 to, float seconds, Action? onComplete) => FlyingIcon.Take(claim_item_ani_name, Front, icon =>
    {
        icon.Show(picture);
        icon.Node.Position = from;
        Tween.Move(icon.Node, to, seconds).Ease(Ease.Linear).OnDone(() =>
        {
            icon.GiveBack();
            onComplete?.Invoke();
        });
    }, onComplete);

    /// <summary>An item falls from the middle of the screen to its place.</summary>
    public void PlayPrizeRewards(int reward_id, bool is_prize) => FlyingIcon.Take(claim_item_ani_name, Front, icon =>
    {
        icon.Show(new BagItemData(reward_id).icon);
        icon.Node.Position = default;
        TweenHelper.DOMoveParabola(icon.Node, Ui.posHelper.GetTransformByItemId(reward_id, is_prize).Position, 1, false, icon.GiveBack);
    });

    /// <summary>A reward with its amount flies from one point of the world to another.</summary>
    public void PlayItemFlyRewards(int reward_id, int reward_num, Vector3 from, Vector3 to, Action? onComplete = null) => FlyingIcon.Take("layout", "rewardItem", Front, cell =>
    {
        cell.Node.Get<RewardItem>()!.SetData(reward_id, reward_num, null);
        cell.Node.Position = from;
        Tween.Move(cell.Node, to, 1).Ease(Ease.InSine).OnDone(() =>
        {
            cell.GiveBack();
            onComplete?.Invoke();
        });
    }, onComplete);

    private static void PlayGoldSum(string sum, Node panel, float seconds, Action<Node> place) => FlyingIcon.Take(cost_gold_ani_name, panel, icon =>
    {
        List<Label> labels = [];
        icon.Node.InChildren(labels);
        labels[0].Text = sum;
        icon.Image.Colour = Colour.White;
        Tween.Fade(icon.Image, 0.5f, seconds);
        place(icon.Node);
        Tween.LocalMove(icon.Node, icon.Node.LocalPosition + new Vector3(0, 100, 0), seconds).OnDone(icon.GiveBack);
    });

    private static void AddPassExp(List<DropIcon> icons, Vector3 from)
    {
        var pass = PassDataManager.Instance;
        if (pass.GetPassTimeLeft() < 1) return;
        // the stars are still to come
        if (pass.PendingExp == 0) pass.ExpectStars(from);
        for (; pass.PendingExp > 0; pass.PendingExp--) icons.Add(DropIcon.Of(FlyTargets.PassExp));
    }
}
