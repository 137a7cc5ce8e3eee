/*
 * Checks how the pixels of textures reach the graphics card and when they leave it again. The
 * constructor makes a fake card current before any texture exists. Its Prepare passes textures on
 * to BundlePixels.Want, and BundlePixels.HandOver delivers them through Upload, which joins the
 * bytes in Received. The tests compare those bytes, or watch the Ready and Away flags while
 * IdlePictures is stepped through simulated time.
 */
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
        // Random bytes show a piece that is lost or out of order, and the fixed seed makes a
        // failure repeatable.
        new Random(1).NextBytes(all);
        var texture = Texture.FromContent("test", 1024, 1100, true, false, () => new MemoryStream(all));
        // Ten bytes where 4 x 4 pixels of 4 bytes need 64.
        var next = Texture.FromContent("torn", 4, 4, false, false, () => new MemoryStream(new byte[10]));

        BundlePixels.HandOver(card, all: true);

        Assert.Equal(all, card.Received[texture]);
        // Eleven levels and the torn texture make 12 uploads if nothing is split, so more than 12
        // proves that a level came in pieces.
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
            // The last use is at second 39. The picture must stay ready up to second 60 and be
            // gone when the loop ends.
            if (second < 40) IdlePictures.Use(texture);
            Assert.True(texture.Ready || second > 60);
        }
        Assert.Equal((false, 64), (texture.Ready, card.Received[texture].Length));
        IdlePictures.Use(texture);
        BundlePixels.HandOver(card, all: true);
        // The card appends: 64 bytes from the first upload and 64 from the second.
        Assert.Equal(128, card.Received[texture].Length);
    }

    [Fact]
    public void What_the_open_scene_has_shown_stays_at_hand_until_the_next_one()
    {
        var idle = new IdlePictures();
        var camera = new Node("Main Camera", Node.Root).Add<Camera>();
        // harbour is drawn and kept, window is drawn but not kept, and unseen would be kept but
        // stands at x = 900, out of the camera's sight.
        Texture harbour = Show("harbour"), window = Show("window"), unseen = Show("unseen");
        Node.FindActive("harbour")!.Add<KeepsPictures>();
        Node.FindActive("unseen")!.Add<KeepsPictures>().Node.Position = new(900, 0, 0);
        BundlePixels.HandOver(card, all: true);
        Draw();

        // somebody reads a letter, or looks at the other end of the island
        camera.Node.Position = new(500, 0, 0);
        Headless.Advance(100);
        Draw();
        Assert.Equal((false, true, true), (harbour.Away, window.Away, unseen.Away));

        // After this the hold of KeepsPictures is over, and harbour goes too.
        idle.Hurry();
        Draw();
        Assert.True(harbour.Away);

        Texture Show(string name)
        {
            var texture = Texture.FromContent(name, 4, 4, false, false, () => new MemoryStream(new byte[64]));
            new Node(name, Node.Root).Add<SpriteRenderer>().Sprite = Sprite.From(texture, default, 100);
            idle.Add(texture);
            return texture;
        }

        void Draw()
        {
            Headless.Step();
            // Use belongs between the two steps: the runs are those of the frame just painted, and
            // idle.Step judges by them.
            foreach (ref readonly var run in Frame.Painter.Runs) IdlePictures.Use(run.Texture);
            idle.Step();
        }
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
