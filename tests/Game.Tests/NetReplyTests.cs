/*
 * Feeds hand-written answers to the network manager and watches which handlers and callbacks run.
 * A local resource server hands out the text, Read fetches it and waits, and the calls list
 * records handlers and the final good or bad in the order they happened. The tests then compare
 * that list, since order matters as much as content.
 */
using Player;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>What the server answers reaches whom it concerns.</summary>
public sealed class NetReplyTests : IDisposable
{
    private readonly GameFixture game = new();
    private readonly ResourceServer server = new();
    private readonly List<string> calls = [];

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    private void Read(string answer)
    {
        server.Answer("answer", answer);
        NetworkManager.Instance.Get(server.Config.cdnUrl + "answer", () => calls.Add("good"), () => calls.Add("bad"));
        // Waiting on the last entry works because the callback comes after the handlers; an empty
        // list yields null and keeps waiting.
        Headless.Until(() => calls.LastOrDefault() is "good" or "bad");
    }

    [Fact]
    public void Handlers_run_by_their_order_and_one_that_fails_keeps_none()
    {
        // Registered out of order on purpose. The throwing handler has order 1, so those with 2, 2
        // and 9 show that the rest still run, and the answer still counts as good.
        foreach (var (key, order) in new[] { ("last", 9), ("first", 0), ("broken", 1), ("second", 2), ("third", 2) })
            NetworkManager.Instance.RegisterProto(key, typeof(Tick), message => calls.Add(key != "broken" ? $"{key} {((Tick)message).tick}" : throw new InvalidOperationException()), order);
        Read("""{"code":200,"data":{"last":"CAE=","unknown":"?","second":"CAI=","third":"CAM=","broken":"","first":"CAQ="}}""");
        Assert.Equal(["first 4", "second 2", "third 3", "last 1", "good"], calls);
    }

    [Theory]
    [InlineData("""{"code":"200","data":{"first":"CAQ=","token":null,"is_register":0,"server_timestamp":null,"notice":null}}""", "first 4", "good")]
    [InlineData("""{"code":200,"msg":5,"url":null,"time_cost":"fast","data":{"broken":null,"damaged":"?","first":"CAQ=","user_id":"7","notice":[]}}""", "first 4", "good")]
    [InlineData("""{"code":200,"data":[]}""", "good")]
    [InlineData("""{"code":200}""", "good")]
    [InlineData("null", "bad")]
    [InlineData("<html>", "bad")]
    [InlineData("", "bad")]
    public void What_can_be_read_of_an_answer_counts(string answer, params string[] heard)
    {
        // The handlers for broken and damaged must stay silent when their data is null or
        // unreadable, while first is still served.
        foreach (string key in (string[])["first", "broken", "damaged"])
            NetworkManager.Instance.RegisterProto(key, typeof(Tick), message => calls.Add($"{key} {((Tick)message).tick}"), 0);
        Read(answer);
        Assert.Equal(heard, calls);
    }

    [Theory]
    [InlineData(20010, "tips.need.restart.client")]
    [InlineData(20011, "Back at noon")]
    [InlineData(507, "disk.full.tips")]
    [InlineData(7004, null)]
    public void Some_refusals_end_the_session(int code, string? told)
    {
        // With a story running, CheckIsStory shows whether the refusal ended the session: only
        // 7004 leaves it playing.
        StoryDataManager.Instance.is_story_playing = true;
        Read($$"""{"code":{{code}},"msg":"Back at noon"}""");
        Assert.Equal(told == null, EventListener.CheckIsStory());
        // For 20011 the dialog shows the msg of the answer, for 20010 and 507 a text of their own.
        Assert.Equal((told == null ? null : UtilsFunc.I18n(told), "bad"), (RestartDialog.Instance.Text, calls.Single()));
    }
}
