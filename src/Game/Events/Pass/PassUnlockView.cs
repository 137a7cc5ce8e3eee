/*
 * Show passes the mode to SetData, which fills the list with what can be claimed or with the
 * season's showpieces. Claiming sends one request for all reached levels, and the
 * PASS_BATTLE_UPDATE that follows makes the icons fly. PassDataManager closes the view by a timer,
 * 1.5 seconds after it last marked rewards as taken.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Shows what the season is proud of; or everything that the player can take, and takes it.</summary>
public sealed class PassUnlockView : LayoutBase
{
    public Node btn_unlock, btn_claim;
    public ListView rewardList;
    public Label tx_title;
    public StuffTipsItem tips;

    private bool is_play_ani;

    private static PassDataManager Data => PassDataManager.Instance;

    /// <param name="_is_claim">see the class</param>
    public static void Show(bool _is_claim) => GUIManager.Instance.ShowLayout<PassUnlockView>(view => view.SetData(_is_claim));

    public override void OnShow()
    {
        is_play_ani = false;
        EventListener.Get(btn_unlock).onClick = _ =>
        {
            Hide();
            PassBuyView.Show();
        };
        EventListener.Get(btn_claim).onClick = _ =>
        {
            if (is_play_ani) return;
            is_play_ani = true;
            // Runs on failure too, so a refused claim leaves the button usable.
            PassDataManager.RequestReceiveAward(0, () => is_play_ani = false);
        };
        Listen(EventConfig.PASS_BATTLE_UPDATE, Refresh);
    }

    public void SetData(bool is_claim)
    {
        var (free, paid) = is_claim ? Data.GetCanClaimReward() : (Data.GetRewardShow(false), Data.GetRewardShow(true));
        tx_title.Text = is_claim ? UtilsFunc.I18n("passbattle.title.21") : UtilsFunc.I18n("passbattle.title.8", UtilsFunc.I18n(Data.GetCurPassConfig()?.name ?? ""));
        btn_unlock.Active = Data.IsNormalPass();
        btn_claim.Active = is_claim;
        PassRewardShowItem.Fill(rewardList, tips, new(UtilsFunc.I18n("passbattle.title.9"), free, false),
            new(UtilsFunc.I18n(is_claim ? "passbattle.title.40" : "passbattle.title.10"), paid, Data.IsNormalPass()));
    }

    private void Refresh()
    {
        // New stars or levels post the same event; without the flag they would make unclaimed
        // rewards fly.
        if (is_play_ani) StartRoutine(PlayFlyAni());
    }

    private IEnumerator PlayFlyAni()
    {
        List<PassRewardShowItem> rows = [];
        rewardList.Content.InChildren(rows);
        foreach (var row in rows)
        {
            row.PlayClaimAni();
            // One row starts per frame; locked rows use up their frame but send nothing.
            yield return null;
        }
    }
}
