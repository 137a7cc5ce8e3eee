/*
 * Runs whole builds over tiny contents to test the checks on tasks: that a task can start, lead
 * somewhere and end, that its gate cannot be left standing, and that the gates of an island differ
 * in name. The tests write tables, texts and map files into a fresh ContentFixture, build, and
 * pick the first problem with a phrase of the check in question. A null mistake means that no
 * problem has such a phrase, not that the build has no problems.
 */
namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TaskCheckTests
{
    [Theory]
    [InlineData("""{ "id": 1, "sub_task_ids": [5] }""", """{ "id": 5, "task_type": 7, "demand": 3 }""", null)]
    [InlineData("""{ "id": 1, "sub_task_ids": [5], "type": 1, "condition": [1] }""", """{ "id": 5, "task_type": 7, "demand": 3 }""", "1 waits for itself")]
    [InlineData("""{ "id": 1, "sub_task_ids": [5], "next_task": [1] }""", """{ "id": 5, "task_type": 7, "demand": 3 }""", "1 follows on itself")]
    [InlineData("""{ "id": 1, "sub_task_ids": [5], "type": 2, "condition": [9] }""", """{ "id": 5, "task_type": 7, "demand": 3 }""", "1 waits for 9, which does not exist")]
    [InlineData("""{ "id": 1, "sub_task_ids": [5] }""", """{ "id": 5, "task_type": 3, "demand": 1, "target_ids": 10081 }""", "5 is about 10081, which does not exist")]
    [InlineData("""{ "id": 1, "sub_task_ids": [5] }""", """{ "id": 5, "task_type": 7, "demand": 3, "show_goto": 1, "goto_type": 8, "goto_param": 201 }""", "5 leads to 201, which does not exist")]
    [InlineData("""{ "id": 1, "sub_task_ids": [5] }""", """{ "id": 5, "task_type": 7, "demand": 3, "show_goto": 1, "goto_type": 12, "goto_map_id": 101 }""", "5 leads to another map without a question and needs show_goto 2: then only its button does")]
    public void A_task_can_begin_and_end(string task, string goal, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/TaskMain.json", $"[{task}]");
        content.Write("tables/TaskSub.json", $"[{goal}]");
        // Both maps exist, so the case with goto_map_id 101 fails for its show_goto and not for a
        // missing map.
        content.Write("tables/Map.json", """[{ "id": 100 }, { "id": 101, "map_main": 100 }]""");
        content.Write("maps/letters.txt", "");
        // The empty tables leave 10081 and 201 without a row, which is what the cases about them
        // need.
        foreach (string table in (string[])["NPC", "MapBuilding", "MapResource", "MapChest", "MapChestModel"]) content.Write($"tables/{table}.json", "[]");

        content.Build();

        // The split stops at two parts because a message may hold ": " itself, as the one about
        // show_goto 2 does.
        Assert.Equal(mistake, content.Last.Problems.Lines.Select(static it => it.Split(": ", 2)[1]).FirstOrDefault(static it => it.Contains("itself") || it.Contains("which does not exist") || it.Contains("show_goto")));
    }

    /// <summary>Two stones wait for a task each, and there may be a third.</summary>
    [Theory]
    [InlineData("1, \"condition\": [1]", "", null)]
    [InlineData("0", "", "7 at 0,0 may be left standing: task 1 is done with 1 others of its kind")]
    [InlineData("1, \"condition\": [1]", """{ "row": 7, "x": 4, "y": 0 }""", "7 at 0,0 may be left standing: task 1 is done with 1 others of its kind")]
    public void A_task_cannot_be_done_without_its_gate(string start, string third, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/Map.json", """[{ "id": 1 }]""");
        // The hole takes the type and whatever follows it: with 1 and condition [1] task 2 waits
        // for task 1, with 0 it has no condition. Holes have double braces here because the JSON
        // needs the single ones.
        content.Write("tables/TaskMain.json", $$"""[{ "id": 1, "sub_task_ids": [5] }, { "id": 2, "sub_task_ids": [5], "type": {{start}} }]""");
        // Both tasks share goal 5, which asks for one object of row 7. If task 2 can run beside
        // task 1, or a third stone has no gate, task 1 can be done with another stone, and the one
        // at 0,0 stays.
        content.Write("tables/TaskSub.json", """[{ "id": 5, "task_type": 1, "demand": 1, "target_ids": 7 }]""");
        content.Write("tables/MapResource.json", """[{ "id": 7, "size_x": 1, "size_y": 1, "mine_type": 1 }]""");
        content.Write("maps/letters.txt", "");
        // An empty third leaves a comma before the closing bracket, which the reader accepts.
        content.Write("maps/1/objects.json", $$"""[{ "row": 7, "x": 0, "y": 0, "lock_task_id": 1 }, { "row": 7, "x": 2, "y": 0, "lock_task_id": 2 }, {{third}}]""");
        foreach (string table in (string[])["NPC", "MapBuilding", "MapChest", "MapChestModel", "RiftMap"]) content.Write($"tables/{table}.json", "[]");

        content.Build();

        Assert.Equal(mistake, content.Last.Problems.Lines.Select(static it => it.Split(": ", 2)[1]).FirstOrDefault(static it => it.Contains("left standing")));
    }

    /// <summary>Two gates that only one language calls the same.</summary>
    [Theory]
    [InlineData("Hangrutsch", null)]
    [InlineData("Erdrutsch", "7 at 0,0 and 8 at 2,0 wait for a task, and all are called Erdrutsch")]
    public void Gates_of_an_island_have_names_of_their_own_in_every_language(string name, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/Map.json", """[{ "id": 1 }]""");
        content.Write("tables/TaskMain.json", """[{ "id": 1, "sub_task_ids": [5] }, { "id": 2, "sub_task_ids": [6] }]""");
        content.Write("tables/TaskSub.json", """[{ "id": 5, "task_type": 1, "demand": 1, "target_ids": 7 }, { "id": 6, "task_type": 1, "demand": 1, "target_ids": 8 }]""");
        content.Write("tables/MapResource.json", """[{ "id": 7, "size_x": 1, "size_y": 1, "mine_type": 1 }, { "id": 8, "size_x": 1, "size_y": 1, "mine_type": 1 }]""");
        // The resource rows have no name column, so their names are found by id, under
        // resource.name.7 and resource.name.8. English keeps the two apart, so only the German
        // file can bring the problem about.
        content.Write("texts/en/map.json", """{ "resource.name.7": "Landslip", "resource.name.8": "Rockfall" }""");
        content.Write("texts/de/map.json", $$"""{ "resource.name.7": "Erdrutsch", "resource.name.8": "{{name}}" }""");
        content.Write("maps/letters.txt", "");
        // Both objects carry a lock_task_id, as the check is about those that wait for a task. The
        // message names them by row and place, such as 8 at 2,0.
        content.Write("maps/1/objects.json", """[{ "row": 7, "x": 0, "y": 0, "lock_task_id": 1 }, { "row": 8, "x": 2, "y": 0, "lock_task_id": 2 }]""");
        foreach (string table in (string[])["NPC", "MapBuilding", "MapChest", "MapChestModel", "RiftMap"]) content.Write($"tables/{table}.json", "[]");

        content.Build();

        Assert.Equal(mistake, content.Last.Problems.Lines.Select(static it => it.Split(": ", 2)[1]).FirstOrDefault(static it => it.Contains("are called")));
    }
}
