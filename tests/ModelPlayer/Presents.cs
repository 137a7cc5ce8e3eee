using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Takes what is given to whoever comes: the presents of the day and of an event, the free side of the pass, and prizes that need no place.</summary>
internal sealed class Presents(Session session)
{
    private Call Look => session.Look;

    public void Take()
    {
        if (Look.Get<SignInInfo>("sign_in_info") is var day && (day.SignStatus != SignInInfo.Taken || Look.HasCome(day.NextSignTime))) session.Do("sign_in", ("is_double", 0));
        if (Look.Player.Level >= FreeGiftConfig.Level && Look.Get<FreeGift>("free_gift").RefreshTime <= Look.Now) session.Do("free_gift_claim");
        foreach (var run in Look.RunningEvents.ToList())
        {
            if (Look.Tables.Find<ActivitySignInConfig>(run.Event.sign_in_id) is { } presents && Look.Player.Level >= ActivitySignInConfig.Level
                && Look.Get<ActivitySignInfo>(run, "activity_sign_info") is var sign && sign.TotalDays < presents.sign_days.Length && Look.HasCome(sign.NextSignTime)) session.Do("act_sign");
            if (Look.Get<BattlePass>(run, "battle_pass") is var pass && pass.PassLevel > pass.BattlePassRewards.Count) session.Do("battle_pass_reward", ("config_id", 0));
        }
        foreach (int prize in Look.Get<PrizeList>("prize_list").Prizes.Where(it => Look.Tables.Find<ItemConfig>(it.ResourceId) != null).Select(static it => it.Id).ToList())
            session.Do("prize_accept", ("prize_id", prize));
    }
}
