using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>An egg of the Clover House: it comes up in its nest, and breaks under the hammer, or later by itself.</summary>
public sealed class CloverHouseItem : Component
{
    private const string Break = "02";

    public RawImage icon;
    public Label txtNum;

    /// <summary>The nest, behind the egg and before it.</summary>
    public Node egg_bg_b, egg_bg_f;

    public Animator egg, hammer;

    /// <summary>Whether it can be chosen.</summary>
    public bool IsUp => egg.Node.Active;

    public void HideEggs()
    {
        StopRoutines();
        foreach (var part in (Node[])[egg_bg_b, egg_bg_f, icon.Node, egg.Node, hammer.Node]) part.Active = false;
    }

    /// <param name="index">its place: those on the right come first</param>
    public void PlayShowEffect(int index)
    {
        HideEggs();
        StartRoutine(ShowEffect((2 - index % 3) * 0.2f));
    }

    public void PlayResultEffect(StructIDNum reward, bool isSelect)
    {
        icon.SetTexture(new BagItemData(reward.ItemId).icon);
        txtNum.Text = $"{reward.ItemNum}";
        StartRoutine(isSelect ? BreakChosen(reward) : BreakOther());
    }

    private IEnumerator ShowEffect(float delay)
    {
        yield return Wait.Seconds(0.8f + delay);
        egg_bg_b.Active = egg_bg_f.Active = egg.Node.Active = true;
    }

    private IEnumerator BreakChosen(StructIDNum reward)
    {
        Count(reward, -reward.ItemNum);
        hammer.Node.Active = true;
        yield return Wait.Seconds(0.4f);
        hammer.Node.Active = false;
        egg.Play(Break);
        yield return Wait.Seconds(0.5f);
        icon.Node.Active = true;
        yield return Wait.Seconds(1);
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(reward.ItemId), icon.Node.Position);
        Count(reward, reward.ItemNum);
        icon.Node.Active = false;
    }

    /// <summary>The counters show nothing before the shell does.</summary>
    private static void Count(StructIDNum reward, int change)
    {
        if (reward.ItemId == ItemIds.Gold) PlayerDataManager.Instance.ChangeGold(change);
        if (reward.ItemId == ItemIds.Gem) PlayerDataManager.Instance.ChangeGem(change);
    }

    private IEnumerator BreakOther()
    {
        yield return Wait.Seconds(2.2f);
        egg.Play(Break);
        yield return Wait.Seconds(0.5f);
        icon.Node.Active = true;
    }
}
