/*
 * Builds a neighbour's island that is drawn once but differs in three ages, on top of the map of
 * island 1. The constructor writes the tables, that map and the neighbour's own files, where
 * letters.txt lists what a letter stands for from age to age. One test reads the three built homes
 * and compares them; the other spoils a file and expects a message that tells the place.
 */
using System.Text.Json;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

/// <summary>A neighbour's island of three pieces of fog: the first is theirs from the start, the second later, the sea lies behind.</summary>
public sealed class NeighbourHomeTests : IDisposable
{
    private readonly ContentFixture content = new();

    public NeighbourHomeTests()
    {
        content.Write("tables/NPC.json", "[]");
        content.Write("tables/MapBuilding.json", """
            [
              { "id": 29020, "name": "", "desc": "", "res_name": [], "icon": [], "type": 12, "size_x": 2, "size_y": 2 },
              { "id": 20018, "name": "", "desc": "", "res_name": [], "icon": [], "type": 1, "size_x": 2, "size_y": 2, "compose_item_id": [30001], "compose_item_num": [1] },
              { "id": 20200, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 1, "size_y": 1 },
            ]
            """);
        content.Write("tables/MapResource.json", """[{ "id": 30001, "name": "", "desc": "", "res_name": [], "icon": [], "size_x": 1, "size_y": 1, "mine_type": 1 }]""");
        // The field 20018 offers 30001, which therefore needs a recipe and, as the building is of
        // type 1, a crop model too.
        foreach (string grown in (string[])["ItemCompose", "MapCropsModel"]) content.Write($"tables/{grown}.json", """[{ "id": 30001 }]""");
        foreach (string empty in (string[])["MapChest", "MapChestModel", "RiftMap"]) content.Write($"tables/{empty}.json", "[]");
        content.Write("maps/letters.txt", "g 30001 Tall Grass\n");
        content.Write("maps/1/settings.json", "{}");
        content.Write("maps/1/terrain.txt", "..........~~\n..........~~\n..........~~\n..........~~\n");
        content.Write("maps/1/fog.txt", "...\n");
        content.Write("maps/1/objects.txt", "g..g..g.....\n............\n............\n.......g....\n");
        content.Write("maps/1/objects.json", "[]");
        // Each number is the age from which that piece is free of fog, so 121 opens the middle one
        // in age 2. The harbour stands in the third piece, and 122 would leave age 1 without it.
        content.Write("neighbours/2/fog.txt", "121\n");
        // A colon keeps what map 1 has there, a dot clears it. The grass at 0,0 stays, that at 3,0
        // (id 1003) is gone in all ages, and that at 6,0 (id 1006) goes when the field comes in
        // age 2.
        content.Write("neighbours/2/objects.txt", ":...:ff:::HH\n....:ff:::HH\n:x::::::::::\n::::::::::::\n");
        // The commas part the ages, a minus stands for nothing, and the number after a colon is
        // what grows on the building. So f is empty in age 1, a field in age 2 and a field with
        // 30001 in age 3. All that one letter stands for must have the same size, since it is
        // drawn only once.
        content.Write("neighbours/2/letters.txt", "H 29020 Harbour\nf -,20018,20018:30001 Field\nx 20200,20200r,30001 Fence, then grass\n");
    }

    public void Dispose() => content.Dispose();

    [Fact]
    public void One_drawing_holds_all_ages()
    {
        Assert.True(content.Build(), string.Join('\n', content.Last.Problems.Lines));
        NeighbourHome[] ages = [Age(1), Age(2), Age(3)];
        Assert.Equal(["29020 20200", "20018 29020 20200", "20018 29020 30001"], ages.Select(static it => string.Join(' ', it.Things.Select(static thing => thing.ResourceId))));
        // the grass under the field stands until the fog has gone and something is built there
        Assert.Equal(["1003", "1003 1006", "1003 1006"], ages.Select(static it => string.Join(' ', it.Gone)));
        Assert.Equal(["020", "000", "000"], ages.Select(static it => string.Concat(it.Fog)));
        // Only the field of age 3 bears a crop; the grass that x becomes in that age is listed
        // among the things.
        Assert.Equal([0, 0, 1], ages.Select(static it => it.Crops.Length));

        NeighbourHome Age(int age) => JsonSerializer.Deserialize<NeighbourHome>(content.Read(NeighbourHome.FileOf(2, age)))!;
    }

    [Theory]
    [InlineData("objects.txt", ":x:", ":y:", "objects.txt:3: column 2: nothing has the letter y")]
    [InlineData("objects.txt", "....:ff", "....:f:", "objects.txt:1: column 6: f fills 2 x 2 letters")]
    [InlineData("objects.txt", "::::::::\n::", ":::::::x\n::", "objects.txt:3: column 12: x stands on no ground")]
    [InlineData("fog.txt", "121", "122", "neighbours/2: there is no harbour in age 1")]
    [InlineData("letters.txt", "20200r,30001", "20018,30001", "letters.txt:3: what x stands for is not of one size")]
    [InlineData("letters.txt", ":30001", ":30002", "letters.txt:2: 30002 does not grow on 20018")]
    [InlineData("letters.txt", "H 29020", "H 29021", "letters.txt:1: there is no building or resource 29021")]
    public void A_slip_is_told_where_it_is(string file, string from, string to, string mistake)
    {
        string text = File.ReadAllText(content.PathOf($"neighbours/2/{file}"));
        Assert.Contains(from, text);
        content.Write($"neighbours/2/{file}", text.Replace(from, to));
        Assert.False(content.Build());
        // The expected texts begin at different depths of the path, so they are looked for
        // anywhere in the line.
        Assert.Contains(content.Last.Problems.Lines, line => line.Contains(mistake));
    }
}
