using Player;

namespace QuayMeadow.Game;

/// <summary>A row of rewards, or the heading of those below it.</summary>
public sealed class PassRewardShowItem : Component
{
    private const int HeadingHeight = 62, RowHeight = 176;

    private Row shown = new("", [], false);

    public Label tx_name;
    public Node items_group;
    public RewardItemEx[] items;
    /// <summary>The player would have to buy the pass.</summary>
    public Node[] go_lock;
    public Node[] go_taken;

    /// <summary>Rewards under a heading; without one when that is empty. Items of which the player has taken all are ticked off.</summary>
    public sealed record Row(string heading, List<StructIDNum> rewards, bool is_locked, Predicate<int>? is_taken = null);

    /// <summary>Shows groups of rewards below each other.</summary>
    /// <param name="list">its cells are of this class</param>
    /// <param name="tip">tells what a reward is</param>
    /// <param name="groups">empty ones are left out</param>
    public static void Fill(ListView list, StuffTipsItem tip, params Row[] groups)
    {
        int width = list.item_temp.Get<PassRewardShowItem>()!.items.Length;
        List<Row> rows = [];
        foreach (var group in groups.Where(static it => it.rewards.Count > 0))
        {
            if (group.heading != "") rows.Add(group with { rewards = [] });
            rows.AddRange(group.rewards.Chunk(width).Select(it => group with { heading = "", rewards = [.. it] }));
        }
        tip.Node.Active = list.item_temp.Active = false;
        list.getItemCountHandler = () => rows.Count;
        list.GetItemSizeHandler = index => rows[index].heading != "" ? HeadingHeight : RowHeight;
        list.updateItemHandler = (cell, index) => cell.Get<PassRewardShowItem>()!.SetData(rows[index], tip);
        list.ReloadData();
        list.MoveToItemPos(0, false, 0, true);
    }

    public void SetData(Row row, StuffTipsItem tip)
    {
        if (row == shown) return;
        shown = row;
        tx_name.Text = row.heading;
        items_group.Active = row.heading == "";
        RewardItemEx.Fill(items, row.rewards);
        foreach (var (place, cell) in items.Index())
        {
            cell.tex_icon.Node.Active = true;
            go_lock[place].Active = row.is_locked;
            go_taken[place].Active = row.is_taken?.Invoke(cell.item_id) == true;
            EventListener.Get(cell.Node).onClick = _ => tip.ShowOver(cell.Node, new BagItemData(cell.item_id));
        }
    }

    /// <summary>What the player gets leaves its cell.</summary>
    public void PlayClaimAni()
    {
        if (shown.is_locked) return;
        foreach (var cell in items.Take(shown.rewards.Count))
        {
            UIItemAnimationManager.Instance.PlayClaimItemAnim(new(cell.item_id), UIItemAnimationManager.PlaceOf(cell.tex_icon.Node), is_pass_reward: true);
            cell.tex_icon.Node.Active = false;
        }
    }
}
