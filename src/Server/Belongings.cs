using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The player has been given something, whatever for.</summary>
internal readonly record struct Gained(int ItemId, int Count);

/// <summary>The player has paid, or handed over, so much of something.</summary>
internal readonly record struct Spent(int ItemId, int Count);

/// <summary>The player has come to a level; what it pays is in the bag already.</summary>
internal readonly record struct LevelReached(int Level);

/// <summary>The player's energy is about to change to this.</summary>
internal readonly record struct EnergyChanges(int To);

/// <summary>What a player owns: the counters of the record and the items of the bag. Every change is in the reply by itself.</summary>
internal static class Belongings
{
    extension(Call call)
    {
        /// <summary>Energy up to which it comes back.</summary>
        public int EnergyMax => call.PaceOf(call.IsVip).Max;

        public bool IsVip => call.Player.VipEndTime >= call.Now;

        private (int count, int counted_at) EnergyNow => Energy.CountUp(
            call.Now, call.Player.PowerNum, call.Player.PowerRefreshTime, call.Player.VipEndTime, call.PaceOf(vip: true), call.PaceOf(vip: false));

        /// <inheritdoc cref="Energy.FullAt"/>
        public int EnergyFullAt => Energy.FullAt(call.Player.PowerNum, call.Player.PowerRefreshTime, call.PaceOf(call.IsVip).Renew, call.EnergyMax);

        private EnergyPace PaceOf(bool vip)
        {
            int max = call.Tables.Find<RoleLevelConfig>(call.Player.Level)!.energy_max;
            return vip ? new(call.Tables.Number("vip_energy_renew_time"), max + call.Tables.Number("vip_add_energy_ex")) : new(call.Tables.Number("power_renew_time"), max);
        }

        public int Count(int itemId) => itemId switch
        {
            ItemIds.Gem => call.Player.GemNum,
            ItemIds.Gold => call.Player.GoldNum,
            ItemIds.Energy => call.EnergyNow.count,
            ItemIds.Exp => call.Player.Exp,
            _ => call.InBag(itemId)?.Count ?? 0,
        };

        /// <summary>Takes what the player must have: without it the whole action is refused.</summary>
        public void Take(int itemId, int count)
        {
            if (count < 0 || count > call.Count(itemId))
                throw new Refusal($"{count} of item {itemId} cannot be taken", itemId == ItemIds.Energy ? AnswerCode.EnergyDiffers : AnswerCode.NotAllowed);
            call.Change(itemId, -count);
            if (count > 0) call.Happened(new Spent(itemId, count));
        }

        public void Give(int itemId, int count)
        {
            call.Change(itemId, count);
            call.Gains.Add(new StructIDNum { ItemId = itemId, ItemNum = count });
            call.Happened(new Gained(itemId, count));
        }

        private void Change(int itemId, int by)
        {
            var player = call.Player;
            switch (itemId)
            {
                case ItemIds.Gem:
                    player.GemNum += by;
                    break;
                case ItemIds.Gold:
                    player.GoldNum += by;
                    break;
                case ItemIds.Energy:
                    var (count, counted_at) = call.EnergyNow;
                    call.Happened(new EnergyChanges(count + by));
                    player.PowerNum = count + by;
                    player.PowerRefreshTime = counted_at;
                    break;
                case ItemIds.Exp:
                    player.Exp += by;
                    call.RaiseLevel();
                    break;
                // food is eaten at once
                case var food when by > 0 && call.Tables.Find<ItemConfig>(food) is { power_value: > 0 } row:
                    call.Change(ItemIds.Energy, by * row.power_value);
                    return;
                default:
                    call.ChangeBag(itemId, by);
                    return;
            }
            call.Reply("player", player);
        }

        private void ChangeBag(int itemId, int by)
        {
            var item = call.InBag(itemId);
            if (item == null)
                call.Get<Package>("package").PackageItemLists.Add(item = new PackageItem { ItemId = itemId });
            item.Count += by;
            call.Reply<Package>("package").PackageItemLists.AddOnce(item);
        }

        private PackageItem? InBag(int itemId) => call.Get<Package>("package").PackageItemLists.Find(item => item.ItemId == itemId);

        /// <summary>Each level pays at once. The level window shows that, so it is none of the action's gains.</summary>
        private void RaiseLevel()
        {
            while (call.Tables.Find<RoleLevelConfig>(call.Player.Level + 1) is { } next && next.exp_sum <= call.Player.Exp)
            {
                call.Player.Level = next.id;
                foreach (var (itemId, count) in next.reward_id.Zip(next.reward_count))
                    call.Change(itemId, count);
                call.Happened(new LevelReached(next.id));
            }
        }
    }
}
