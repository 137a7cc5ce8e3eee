/*
 * Writes a small set of game tables into a folder, which a test server then reads in place of the
 * full ones. Write first empties each table, then saves the rows the tests need, lets TestMap add
 * the map tables and scenes, and packs one story script. Rows refer to each other by id across
 * tables, so a changed id or amount can reach tests far from it. Replace and WriteVoices exchange
 * a single table afterwards, through the same WriteTable, and must be called before the server
 * opens it.
 */
using System.IO.Compression;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>A few rows in place of the game's own, so that a change of its balance breaks no test.</summary>
internal static class TestContent
{
    /// <summary>A goal of the adventure.</summary>
    public const int Builder = 3;

    public const int Wheat = 10030, Flour = 10100, Bread = 10105, Keepsake = 10700, Biscuit = 10210, Egg = 10060, Milk = 10062;

    /// <summary>
    /// The empty pass must come first, since a later write replaces the whole file. Table names
    /// come from the row types: ItemConfig loses its ending and becomes Item.dat. A new row type
    /// thus gets an empty table without any change here, and a test that needs rows in it has to
    /// save them.
    /// </summary>
    public static void Write(string folder)
    {
        // what a test does not care for is empty
        foreach (var table in typeof(ItemConfig).Assembly.GetTypes().Where(type => type.Name.EndsWith("Config", StringComparison.Ordinal)))
            Write(table.Name[..^"Config".Length], []);
        // Fields that are left out keep the row type's default, so Flour and Keepsake have no sell
        // price here.
        Save("Item", new ItemList
        {
            configs =
            {
                new() { id = Wheat, sell_price = 2, level = 1, energy_value = 2 },
                new() { id = Flour },
                new() { id = Bread, sell_price = 11, level = 4, unlock = 2, energy_value = 8 },
                new() { id = Keepsake },
                new() { id = Milk, level = 3 },
                new() { id = Egg, level = 2 },
                new() { id = Biscuit, power_value = 5 },
            },
        });
        // The recipes form a chain: 3 gold make Wheat, 3 Wheat make Flour. Milk and Egg each use
        // up a Trough, which is a building of TestMap and not an item. 30014 is no item either but
        // the resource of the Oak, and is listed because WildPatch grows it.
        Save("ItemCompose", new ItemComposeList
        {
            configs =
            {
                new() { id = Wheat, cost_time = 120, cost_id = [ItemIds.Gold], cost_num = [3], speedup_cost_gem = 1 },
                new() { id = Flour, cost_time = 180, cost_id = [Wheat], cost_num = [3] },
                new() { id = Bread, cost_time = 3600, cost_id = [ItemIds.Gold], cost_num = [10], speedup_cost_gem = 6 },
                new() { id = 30014, cost_time = 1800, cost_id = [ItemIds.Gold], cost_num = [40], speedup_cost_gem = 1 },
                new() { id = Milk, cost_time = 100, cost_id = [TestMap.Trough], cost_num = [1] },
                new() { id = Egg, cost_time = 100, cost_id = [TestMap.Trough], cost_num = [1] },
            },
        });
        Save("ItemComposeAuto", new ItemComposeAutoList { configs = { new() { id = Wheat, cost_time = 100, cost_gem = 5 } } });
        Save("ItemOrder", new ItemOrderList
        {
            configs =
            {
                new() { id = Wheat, gold_num = 3, exp_num = 1, coop_help = 1, coop_help_num = 3 },
                new() { id = Flour, gold_num = 13, exp_num = 2 },
                new() { id = Bread, gold_num = 33, exp_num = 5 },
                new() { id = Milk, gold_num = 19, exp_num = 3 },
            },
        });
        // Rows 1, 4 and 5 all aim at the Mill, so less time, more speed and more output can be
        // tried on one building. Only row 1 has an item_id beside its cost, and only it reaches a
        // cooperative's hall.
        Save("Laboratory", new LaboratoryList
        {
            configs =
            {
                new() { buff_id = 1, duration = 3600, type = (int)BuffType.TimeReduce, value = 50, target = [TestMap.Mill, Cooperatives.Hall], cost = { new() { item_id = Wheat, count = 2 } }, item_id = Keepsake },
                new() { buff_id = 2, duration = 3600, type = (int)BuffType.OutputBonus, value = 50, target = [TestMap.Hen], cost = { new() { item_id = Wheat, count = 2 } } },
                new() { buff_id = 3, duration = 3600, type = (int)BuffType.OutputBonus, value = 50, target = [TestMap.Bed, TestMap.Field], cost = { new() { item_id = Wheat, count = 1 } } },
                new() { buff_id = 4, duration = 3600, type = (int)BuffType.SpeedUp, value = 50, target = [TestMap.Mill], cost = { new() { item_id = Wheat, count = 1 } } },
                new() { buff_id = 5, duration = 3600, type = (int)BuffType.OutputBonus, value = 50, target = [TestMap.Mill], cost = { new() { item_id = Wheat, count = 1 } } },
            },
        });
        Save("Academy", new Shared.AcademyList
        {
            configs =
            {
                new()
                {
                    // The lists run side by side, one entry for each upgrade. ProductTime by 50
                    // takes row 1 of AcademyNeeds, 2 Wheat, and Queue by 1 takes row 2, 4 Wheat. A
                    // further upgrade needs an entry in each list.
                    id = TestMap.Mill, type = [(int)AcademyUpgrade.ProductTime, (int)AcademyUpgrade.Queue], upgrade_value = [50, 1],
                    upgrade_needs_id = [1, 2], upgrade_limits = { new() { Items = [1, 1] }, new() { Items = [1, 1] } },
                },
                new()
                {
                    id = 1, building_type = 2, type = [(int)AcademyUpgrade.PierTime, (int)AcademyUpgrade.PierRare], upgrade_value = [50, 100],
                    upgrade_needs_id = [1, 1], upgrade_limits = { new() { Items = [1, 1] }, new() { Items = [1, 1] } },
                },
            },
        });
        Save("Trimming", new Shared.TrimmingList
        {
            configs =
            {
                new()
                {
                    // There is one inner list for each place on the statue: the first takes a
                    // Keepsake, the second an Egg or Milk. Gifts are counted from 0 and point into
                    // OrderReward, so gift 0 is a Bread and gifts 1 and 2 are a Flour each.
                    id = TestMap.Statue, trimming_ids = { new() { Items = [Keepsake] }, new() { Items = [Egg, Milk] } },
                    foundation = [1, 2, 3], pedestal_foundation = [2, 3], foundation_rewards_id = [901, 902, 902],
                },
            },
        });
        // Several tables share these rows: the statue, the island and the island chests all point
        // to 901 or 902. A new amount here changes what each of them pays.
        Save("OrderReward", new OrderRewardList
        {
            configs = { new() { id = 1601, item_reward_ids = [Flour], item_reward_nums = [2] }, new() { id = 901, item_reward_ids = [Bread], item_reward_nums = [1] }, new() { id = 902, item_reward_ids = [Flour], item_reward_nums = [1] }, new() { id = 1510, item_reward_ids = [Bread], item_reward_nums = [1] } },
        });
        // Island 2 asks for level 99 while RoleLevel ends at 3, so it stays shut to players who
        // rise by these rows.
        Save("Island", new IslandList
        {
            configs =
            {
                new()
                {
                    // Equal lower and upper numbers take chance out of the amounts, and Wheat
                    // alone has a probability, so a trip can be foretold: 4 Wheat. Egg has its
                    // defalut_num of 1 instead, and Milk has neither.
                    id = 1, unlock_cost = { new() { id = Egg, num = 2 } }, trip_time = 3600, gold_cost = 20, skip_gem_cost = 6, probability_add = [Keepsake], reward_drop_list = 901,
                    reward = { new() { id = Wheat, num_min = 4, num_max = 4, probability = 100 }, new() { id = Milk, num_min = 9, num_max = 9 }, new() { id = Egg, num_min = 9, num_max = 9, defalut_num = 1 } },
                },
                new() { id = 2, unlock_level = 99 },
            },
        });
        // Goes with the probability_add of island 1, which names the same Keepsake.
        Save("ItemExProbabilityUp", new ItemExProbabilityUpList { configs = { new() { id = Keepsake, probability_up = { new() { island_id = 1, up_rate4 = 100 } } } } });
        // Both chests keep the same interval and maximum and differ in price: the first costs
        // nothing, the second 15 gems.
        Save("IslandChest", new IslandChestList
        {
            configs = { new() { id = 1, interval = 3600, max = 2, reward = [902] }, new() { id = 2, interval = 3600, max = 2, cost = { new() { id = ItemIds.Gem, num = 15 } }, reward = [901] } },
        });
        Save("AcademyNeeds", new AcademyNeedsList { configs = { new() { id = 1, item_id = [Wheat], item_num = [2] }, new() { id = 2, item_id = [Wheat], item_num = [4] } } });
        // The caps are low so that a test meets them with few players: two friends fill the list,
        // and one gift is the limit.
        Save("Friend", new FriendList { configs = { new() { id = 1, open_lv = 2, friend_cap = 2, apply_aging = 7 * Calendar.Day, gift_cap = 1, currency_cap = 2 } } });
        Save("Cooperative", new CooperativeList
        {
            configs =
            {
                new()
                {
                    // The wait before joining again grows with num, from 300 for the first to 1800
                    // for the second.
                    id = 1, min_level = 1, cost = 100, max_member = 12, max_name_lenght = 16, max_desc = 30, max_message = 20, max_show = 20, recommend_num = 10, apply_interval = 3600, apply_aging = Calendar.Day,
                    join_intervals = { new() { num = 1, time = 300 }, new() { num = 2, time = 1800 } }, message_cool = 3600, kicked_interval = 7200,
                },
            },
        });
        // The ids are ranks, and appoint and kick_out list the ranks they may be used on. Rank 1
        // reaches 2, 3 and 4. Rank 2 may send away 3 and 4 and change the announcement, but
        // appoints nobody. Ranks 3 and 4 have no row and so no rights from this table.
        Save("CooperativePurview", new CooperativePurviewList
        {
            configs =
            {
                new()
                {
                    id = 1, appoint = [2, 3, 4], kick_out = [2, 3, 4], invite_and_agaree = 1, modify_announcement = 1, send_all_mail = 1, modify_status = 1, modify_join_level = 1, modify_lang = 1,
                    modify_avatar = 1, reserve_task = 1, delete_task = 1,
                },
                new() { id = 2, kick_out = [3, 4], modify_announcement = 1 },
            },
        });
        // Each of the three types has a row without a target, and id 2 alone has one, so a test
        // can compare an avatar that has a condition with one that has none.
        Save("CooperativeAvatar", new CooperativeAvatarList { configs = { new() { id = 1, type = 1 }, new() { id = 2, type = 1, target = 50 }, new() { id = 9, type = 2 }, new() { id = 25, type = 3 } } });
        Save("CooperativeColor", new CooperativeColorList { configs = { new() { id = 1 } } });
        // exp_sum is a running total: level 2 starts at 15 and level 3 at 60, which is 45 further
        // on. Rewards pair by position, so level 2 brings 100 gold and 20 energy.
        Save("RoleLevel", new RoleLevelList
        {
            configs =
            {
                new() { id = 1, exp_sum = 0, energy_max = 60 },
                new() { id = 2, exp_sum = 15, energy_max = 62, reward_id = [ItemIds.Gold, ItemIds.Energy], reward_count = [100, 20] },
                new() { id = 3, exp_sum = 60, energy_max = 65, reward_id = [ItemIds.Gem], reward_count = [2] },
            },
        });
        // Rows 17 and 19 carry no gem price, unlike the others, so both kinds of offer can be
        // tried.
        Save("GemBuying", new GemBuyingList
        {
            configs =
            {
                new() { id = 1, gem = 8, item_id = ItemIds.Energy, item_num = 20 },
                new() { id = 6, gem = 5, item_id = Wheat, item_num = 3 },
                new() { id = 9, gem = 5, item_id = 5, item_num = 2 },
                new() { id = 14, gem = 10, item_id = 10001, item_num = 1 },
                new() { id = 17, item_id = 5, item_num = 1 },
                new() { id = 19, item_id = ItemIds.Energy, item_num = 10 },
            },
        });
        // Ids 301 to 303 are named by resident_gifts and 321 by gift_offer_2 in the Global table,
        // so they have to change together. 303 has a gift_price where its neighbours have a price.
        // The gift ids and counts pair by position: 321 gives 100 gems and 5 Wheat.
        Save("Payment", new PaymentList
        {
            configs =
            {
                new() { id = 1, type = 1, price = 299, offer_num = 1000 },
                new() { id = 199, type = 6 },
                new() { id = 200, type = 6, offer_num = 7 },
                new() { id = 202, type = 6, price = 299, offer_num = 7 },
                new() { id = 301, type = 5, price = 99, gift_item_ids = [Wheat], gift_item_counts = [5] },
                new() { id = 302, type = 5, price = 99, gift_item_ids = [Bread], gift_item_counts = [1] },
                new() { id = 303, type = 5, gift_price = 6, gift_item_ids = [Wheat], gift_item_counts = [5] },
                new() { id = 321, type = 4, gift_item_ids = [ItemIds.Gem, Wheat], gift_item_counts = [100, 5] },
                new() { id = 322, type = 4, gift_item_ids = [ItemIds.Gem], gift_item_counts = [100] },
            },
        });
        // Each id here needs its scene, fog and block files, which TestMap writes for maps 1 to 4.
        // A fifth row would need a fifth set.
        Save("Map", new MapList
        {
            configs =
            {
                new() { id = 1, type = (int)MapType.HOME },
                new() { id = 2, type = (int)MapType.NORMAL, achieve_ids = [Egg, Milk], achieve_reward = Keepsake },
                new() { id = 3, type = (int)MapType.NORMAL, unlock = 2, final_task = 40301 },
                new() { id = 4, type = (int)MapType.NORMAL, unlock = 2 },
            },
        });
        // Each value is text, numbers too, and a list is joined with a bar, as in resident_gifts.
        // A setting that is missing here has no row at all, because the table was emptied first.
        Save("Global", new GlobalList
        {
            configs =
            {
                new() { id = "resident_gifts", value = "301|302|303" }, new() { id = "play_money_week", value = "500" }, new() { id = "play_money_most", value = "900" },
                new() { id = "gift_offer_2", value = "321" }, new() { id = "gift_offer_time", value = "3600" },
                new() { id = "power_renew_time", value = "150" }, new() { id = "vip_energy_renew_time", value = "100" }, new() { id = "taskprop_clean_time", value = "5" }, new() { id = "infinite_speed_one_gem", value = "600" },
                new() { id = "item_compose_constant", value = "60" }, new() { id = "item_compose_modify", value = "1" },
                new() { id = "compose_temporary_time", value = "1800" }, new() { id = "railway_ship_island_speed_id", value = $"{Bread}" }, new() { id = "railway_ship_island_speed_num", value = "1" }, new() { id = "ads_exist_time", value = "600" }, new() { id = "airship_time", value = "3600" }, new() { id = "mb_send_message_cd", value = "60" },
                new() { id = "chat_word_limit", value = "20" }, new() { id = "chat_line_limit", value = "5" }, new() { id = "emoji_num", value = "2" }, new() { id = "help_info_time", value = "7200" }, new() { id = "cooperative_request_time", value = "7200" },
                new() { id = "marathon_refresh_time", value = "30" }, new() { id = "marathon_refresh_gem", value = "5" },
            },
        });
        // The same word stands in this table and in the cooperatives' own, so one text serves to
        // test both.
        Save("WordFilter", new WordFilterList { configs = { new() { id = "rascal" } } });
        Save("CooperativeFitterWord", new CooperativeFitterWordList { configs = { new() { id = 1, word = "rascal" } } });
        // The numbers 1 and 11 match the template_id of the next table, not its id: 11 is found in
        // row 2. Row 3 holds 12, which board 7 does not list, so it can serve as a wrong filling.
        Save("MessageBoard", new MessageBoardList { configs = { new() { id = 7, template = [1], filling_word = [11] } } });
        Save("MessageBoardTemplate", new MessageBoardTemplateList { configs = { new() { id = 1, template_id = 1 }, new() { id = 2, template_id = 11 }, new() { id = 3, template_id = 12 } } });
        Save("MessageBoardReward", new MessageBoardRewardList { configs = { new() { id = 1, target_score = 2, reward_id = Bread, reward_num = 3 } } });
        // Save is handed over so that the map tables take the same way to disk as those above.
        // This too must follow the empty pass, or its rows would be wiped.
        TestMap.Write(folder, Save);
        // 40102 waits for 40101, and 40301 is the final_task of map 3. The ids in sub_task_ids
        // must exist in TaskSub below.
        Save("TaskMain", new TaskMainList
        {
            configs =
            {
                new() { id = 40101, map_id = 1, sub_task_ids = [50101], reward_ids = { new() { Items = [ItemIds.Gold] } }, reward_nums = { new() { Items = [60] } } },
                new() { id = 40102, map_id = 1, type = (int)TaskStart.AfterAll, condition = [40101], sub_task_ids = [50102, 50103] },
                new() { id = 40301, map_id = 3, sub_task_ids = [50301] },
            },
        });
        Save("TaskSub", new TaskSubList
        {
            configs =
            {
                new() { id = 50101, task_type = (int)GoalKind.Gain, goto_param = Wheat, demand = 3, speed_cost = 2 },
                new() { id = 50102, task_type = (int)GoalKind.Repair, goto_param = TestMap.Fence, demand = 1 },
                new() { id = 50103, task_type = (int)GoalKind.FillOrder, demand = 2 },
                new() { id = 50301, task_type = (int)GoalKind.Gain, goto_param = TestContent.Egg, demand = 1 },
            },
        });
        // The first counts Wheat and Flour towards 10 and then 100, while the second names no
        // item. All stages point to row 11 of AchievementStage, 5 gems.
        Save("Achievement", new AchievementList
        {
            configs =
            {
                new() { id = 1, type = (int)GoalKind.Gain, target_ids = [Wheat, Flour], stage = { new() { num = 10, reward_id = 11 }, new() { num = 100, reward_id = 11 } } },
                new() { id = 2, type = (int)GoalKind.Gain, stage = { new() { num = 1000, reward_id = 11 } } },
            },
        });
        Save("AchievementStage", new AchievementStageList { configs = { new() { id = 11, reward = { new() { ids = ItemIds.Gem, nums = 5 } } } } });
        // target_ids begins with the kind of goal, and an item may follow: row 1 wants 10 Wheat,
        // row 2 names no item for its 100. Builder brings no score.
        Save("Adventure", new AdventureList
        {
            configs =
            {
                new() { id = 1, target_ids = [(int)GoalKind.Gain, Wheat], target_num = 10, score = 30 },
                new() { id = 2, target_ids = [(int)GoalKind.Gain], target_num = 100, score = 15 },
                new() { id = Builder, target_ids = [(int)GoalKind.Build], target_num = 1000 },
            },
        });
        // Scores are running totals over both levels. The two scoring goals bring 30 and 15, just
        // the 45 of the last prize; the first alone passes 10, 20 and 30.
        Save("AdventureLevel", new AdventureLevelList
        {
            configs =
            {
                new() { lvel = 1, score = 20, rewards = { new() { score = 10, id = 11 }, new() { score = 20, id = 12 } } },
                new() { lvel = 2, score = 45, rewards = { new() { score = 30, id = 11 }, new() { score = 45, id = 12 } } },
            },
        });
        // Row 11 has nothing to do with the 11 of AchievementStage; each table counts its own ids.
        Save("AdventureReward", new AdventureRewardList
        {
            configs = { new() { id = 11, item_id = [ItemIds.Gem], item_count = [5] }, new() { id = 12, item_id = [Keepsake], item_count = [1] } },
        });
        // Story 70001 takes its script from the bundle entry story_1 written below. 70003 has no
        // map but starts on the finish of task 40101, so that id must follow the one in TaskMain.
        Save("Story", new StoryList { configs = { new() { id = 70001, map_id = 1, res_name = "story_1", npc_ids = [201, 204], change_actor = "201" }, new() { id = 70002, map_id = 2, res_name = "story_2" }, new() { id = 70003, trigger_type = (int)StoryTriggerType.FinishQuest, trigger_param = 40101 }, new() { id = Composing.FirstSpeedUpStory }, new() { id = StoryConfig.EndOfIntroduction } } });
        var stories = Path.Combine(folder, FileList.Bundles, "story_config");
        Directory.CreateDirectory(Path.GetDirectoryName(stories)!);
        // Create mode throws when the file is already there, so Write works once for a folder. The
        // writer inside the block is closed before the archive, which has to be so for the entry
        // to be complete.
        using (var bundle = ZipFile.Open(stories, ZipArchiveMode.Create))
        {
            using var story = new StreamWriter(bundle.CreateEntry("template/story_1").Open());
            // The triggers cover three shapes: a place without an ID, an ID with a place, and an
            // ID alone. Fog pieces are 4 cells wide, so 17,1 lies in the fifth piece, where the
            // Bridge stands, and 21,1 in the sixth.
            story.Write("""<layout><node><CheckFogUnlockTrigger unlock_pos="17,1"/></node><node><CheckFogUnlockTrigger ID="5" unlock_pos="21,1"/></node><node><CheckFogUnlockTrigger ID="3"/></node></layout>""");
        }

        void Save(string table, object list) => Write(table, TableModel.Write(list));

        void Write(string table, byte[] rows) => WriteTable(folder, table, rows);
    }

    /// <summary>What neighbours say.</summary>
    public static void WriteVoices(string folder, params i18nConfig[] lines) => WriteTable(folder, "i18n", TableModel.Write(new i18nList { configs = [.. lines] }));

    /// <summary>Puts rows in the place of a table's own, before the server opens it.</summary>
    public static void Replace(string folder, string table, object list) => WriteTable(folder, table, TableModel.Write(list));

    /// <summary>
    /// A table is one whole file, GDS/name.dat, and the last write wins. Emptying, saving and
    /// replacing all rest on that, and no rows are ever merged.
    /// </summary>
    private static void WriteTable(string folder, string table, byte[] rows)
    {
        // Does nothing when the folder exists, so whichever caller comes first can create it.
        Directory.CreateDirectory(Path.Combine(folder, "GDS"));
        File.WriteAllBytes(Path.Combine(folder, "GDS", $"{table}.dat"), rows);
    }
}
