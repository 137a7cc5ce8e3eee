/*
 * Pins down how the config classes load their tables, keep them, and drop them again. The
 * constructor points TableHost at files in memory, a list of the paths read, a list of logged
 * errors and a language that can be switched; a case then puts bytes into files and asks a config
 * class for rows. The loaded tables are static and outlive a case, so they are forgotten both
 * before and after each one.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class TableTests : IDisposable
{
    private readonly Dictionary<string, byte[]> files = [];
    private readonly List<string> reads = [];
    private readonly List<Exception> logged = [];
    private string language = "en";

    public TableTests()
    {
        TableHost.ReadFile = path =>
        {
            // Noted before the lookup, so a failed read counts too. A missing path gives null,
            // which makes the load fail, whereas an empty array would load as a table without
            // rows.
            reads.Add(path);
            return files.GetValueOrDefault(path);
        };
        TableHost.Language = () => language;
        TableHost.LogError = logged.Add;
        Forget();
    }

    public void Dispose()
    {
        Forget();
        TableHost.ReadFile = _ => null;
        TableHost.Language = () => "en";
        TableHost.LogError = Console.Error.WriteLine;
    }

    /// <summary>
    /// GDSManager.Clear passes over EnergyPotLevelConfig and i18nLoginConfig, as cases below
    /// assert, so these two are cleared by name. Otherwise their rows would reach the next case.
    /// </summary>
    private static void Forget()
    {
        GDSManager.Clear();
        EnergyPotLevelConfig.Clear();
        i18nLoginConfig.Clear();
    }

    private void Write(params ItemConfig[] items) => files["GDS/Item.dat"] = TableModel.Write(new ItemList { configs = [.. items] });

    [Fact]
    public void A_table_is_read_once_at_its_first_use_and_again_after_a_clear()
    {
        Write(new ItemConfig { id = 7 });
        Assert.False(ItemConfig.is_init);
        var row = ItemConfig.GetRow(7);
        Assert.Null(ItemConfig.GetRow(20001));
        // An id that the table lacks gives null and causes no second read.
        Assert.Equal(["GDS/Item.dat"], reads);

        ItemConfig.Clear();
        Assert.False(ItemConfig.is_init);
        // Touching config is enough to load the table again, and the row is then a new object.
        Assert.NotSame(row, Assert.Single(ItemConfig.config).Value);
        Assert.Equal(2, reads.Count);
    }

    [Fact]
    public void Rows_stand_in_file_order_and_a_later_one_takes_the_place_of_its_like()
    {
        Write(new() { id = 9 }, new() { id = 7, type = 1 }, new() { id = 3 }, new() { id = 7, type = 2 });
        ItemConfig.Init();
        // The two rows with id 7 become one: it keeps the second place, where the first of them
        // stood, but has type 2 from the later one.
        Assert.Equal([(9, 0), (7, 2), (3, 0)], ItemConfig.config.Values.Select(row => (row.id, row.type)));
    }

    [Fact]
    public void What_a_row_leaves_out_is_empty_and_what_it_has_too_much_is_skipped()
    {
        // one row: member 1 = 7, and a member 99 that no column has
        files["GDS/ItemCompose.dat"] = [0x0A, 0x05, 0x08, 0x07, 0x98, 0x06, 0x01];
        var row = ItemComposeConfig.GetRow(7)!;
        // Lists that the bytes do not mention are empty and not null.
        Assert.Empty(row.cost_id);
        Assert.Empty(row.special_goto);

        files["GDS/Item.dat"] = [];
        ItemConfig.Init();
        Assert.True(ItemConfig.is_init);
    }

    [Fact]
    public void A_table_that_cannot_be_read_says_so_and_is_tried_again()
    {
        // Nothing is written yet, so the first use throws and names the path. The failure is not
        // remembered: the next GetRow reads again and finds the new file.
        Assert.Contains("GDS/Item.dat", Assert.Throws<InvalidDataException>(() => ItemConfig.GetRow(7)).Message);
        Write(new ItemConfig { id = 7 });
        Assert.NotNull(ItemConfig.GetRow(7));
    }

    [Fact]
    public void A_reload_that_fails_keeps_the_old_rows()
    {
        Write(new ItemConfig { id = 7 });
        ItemConfig.Init();
        // These two bytes are no readable table. As rows are already loaded, Init logs the failure
        // instead of throwing and leaves row 7 in place.
        files["GDS/Item.dat"] = [0x0A, 0x7F];
        ItemConfig.Init();
        Assert.NotNull(ItemConfig.GetRow(7));
        Assert.Contains("GDS/Item.dat", Assert.Single(logged).Message);
    }

    [Fact]
    public void Start_up_loads_37_tables_and_a_restart_empties_them_alone()
    {
        // Gives every type whose name ends in Config an empty file, with those six letters cut
        // off, so that no load fails for want of one.
        foreach (var table in typeof(ItemConfig).Assembly.GetTypes().Where(type => type.Name.EndsWith("Config")))
            files[$"GDS/{table.Name[..^6]}.dat"] = [];
        Write(new ItemConfig { id = 7 });
        files["GDS/EnergyPotLevel.dat"] = TableModel.Write(new EnergyPotLevelList { configs = [new() { level = 1 }] });

        GDSManager.Init();
        // Equal counts with and without Distinct show that no table is read twice.
        Assert.Equal(37, reads.Distinct().Count());
        Assert.Equal(37, reads.Count);
        Assert.Single(ItemConfig.config);

        EnergyPotLevelConfig.GetRow(1);
        GDSManager.Clear();
        Assert.Equal((false, true), (ItemConfig.is_init, EnergyPotLevelConfig.is_init));
    }

    [Fact]
    public void Texts_follow_the_language_after_a_restart_but_those_of_the_login_stay()
    {
        files["GDS/i18n.dat"] = TableModel.Write(new i18nList { configs = [new() { id = "ui.ok", en = "OK", zh = "好的" }] });
        files["GDS/i18nLogin.dat"] = TableModel.Write(new i18nLoginList { configs = [new() { key = "ui.ok", en = "OK", zh = "好的" }] });
        Assert.Equal(("OK", "OK"), (i18nConfig.GetRow("ui.ok"), i18nLoginConfig.GetRow("ui.ok")));
        Assert.Null(i18nConfig.GetRow("ui.no"));
        Assert.Null(i18nConfig.GetRow(null));

        language = "zh";
        GDSManager.Clear();
        // Clearing is what lets the new language in: i18n is loaded afresh, while the login table
        // was not cleared and keeps its English text.
        Assert.Equal(("好的", "OK"), (i18nConfig.GetRow("ui.ok"), i18nLoginConfig.GetRow("ui.ok")));
    }

    [Fact]
    public void What_a_boat_takes_along_helps_on_its_islands_alone()
    {
        files["GDS/ItemExProbabilityUp.dat"] = TableModel.Write(new ItemExProbabilityUpList
        {
            configs = [new() { id = 10550, probability_up = [new() { island_id = 2, up_rate1 = 5, up_rate4 = 8 }, new() { island_id = 2, up_rate1 = 9 }] }],
        });
        // who asks may change the numbers
        ItemExProbabilityUpConfig.GetRateUp(10550, 2)[0] = 99;
        // The 99 written above went into a copy. Of the two entries for island 2 the first counts,
        // so the first rate is 5 and not 9, and rates left out are 0. An unknown island or item
        // gives four zeros, not null.
        Assert.Equal([5, 0, 0, 8], ItemExProbabilityUpConfig.GetRateUp(10550, 2));
        Assert.Equal([0, 0, 0, 0], ItemExProbabilityUpConfig.GetRateUp(10550, 1));
        Assert.Equal([0, 0, 0, 0], ItemExProbabilityUpConfig.GetRateUp(0, 2));
    }

    [Fact]
    public void An_item_in_two_special_sets_belongs_to_the_first()
    {
        files["GDS/SpecialCollection.dat"] = TableModel.Write(new SpecialCollectionList
        {
            configs = [new() { id = 2, set_ids = [5, 6] }, new() { id = 1, set_ids = [6] }],
        });
        // Item 6 stands in both rows; the first in file order wins, although its id is the higher
        // one.
        Assert.Equal(2, SpecialCollectionConfig.GetRowByItemID(6)!.id);
    }

    [Fact]
    public void Who_opens_a_table_has_rows_of_his_own()
    {
        Write(new ItemConfig { id = 7 });
        // Open reads through the function it is handed and builds a table apart from the static
        // one, so the Clear below does not empty it.
        var own = ItemConfig.Open(files.GetValueOrDefault);
        Assert.NotSame(ItemConfig.GetRow(7), own.Find(7));
        ItemConfig.Clear();
        Assert.Single(own.Rows);
    }
}
