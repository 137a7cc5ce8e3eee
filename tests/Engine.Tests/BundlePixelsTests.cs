namespace QuayMeadow.Engine.Tests;

public sealed class BundlePixelsTests : IDisposable
{
    private readonly Card card = new();

    public BundlePixelsTests()
    {
        Headless.Start(static () => { });
        Gpu.Current = card;
    }

    public void Dispose() => Headless.Start(static () => { });

    [Fact]
    public void Pictures_reach_the_card_in_pieces_with_their_smaller_copies()
    {
        // 1100 rows of 4 KB do not fit one piece; the copies go down to 1 x 1
        var sizes = Enumerable.Range(0, 11).Select(level => (Width: Math.Max(1, 1024 >> level), Height: Math.Max(1, 1100 >> level))).ToArray();
        byte[] all = new byte[sizes.Sum(it => it.Width * it.Height * 4)];
        new Random(1).NextBytes(all);
        var texture = Texture.FromContent("test", 1024, 1100, true, false, () => new MemoryStream(all));
        var next = Texture.FromContent("torn", 4, 4, false, false, () => new MemoryStream(new byte[10]));

        BundlePixels.HandOver(card, all: true);

        Assert.Equal(all, card.Received[texture]);
        Assert.True(card.Pieces > sizes.Length + 1);
        Assert.Equal(64, card.Received[next].Length);    // a striped pattern in place of what is lost
        Assert.Contains(Headless.Errors, it => it.Contains("torn"));
    }

    [Fact]
    public void A_picture_that_is_destroyed_on_its_way_is_dropped()
    {
        var texture = Texture.FromContent("gone", 4, 4, false, false, () => new MemoryStream(new byte[64]));
        texture.Destroy();
        BundlePixels.HandOver(card, all: true);
        Assert.Empty(card.Received);
    }

    [Fact]
    public void A_picture_that_nobody_draws_any_more_leaves_the_card_until_somebody_does()
    {
        var idle = new IdlePictures();
        var texture = Texture.FromContent("title", 4, 4, false, false, () => new MemoryStream(new byte[64]));
        BundlePixels.HandOver(card, all: true);
        idle.Add(texture);
        for (int second = 0; second < 100; second++)
        {
            Headless.Advance(1);
            idle.Step();
            if (second < 40) IdlePictures.Use(texture);
            Assert.True(texture.Ready || second > 60);
        }
        Assert.Equal((false, 64), (texture.Ready, card.Received[texture].Length));
        IdlePictures.Use(texture);
        BundlePixels.HandOver(card, all: true);
        Assert.Equal(128, card.Received[texture].Length);
    }

    private sealed class Card : Gpu
    {
        public Dictionary<Texture, byte[]> Received { get; } = [];
        public int Pieces { get; private set; }

        public override void Prepare(Texture texture) => BundlePixels.Want(texture);

        public override void Upload(Texture texture, in PixelPiece piece)
        {
            Pieces++;
            Received[texture] = [.. Received.GetValueOrDefault(texture, []), .. piece.Pixels];
        }
    }
}
