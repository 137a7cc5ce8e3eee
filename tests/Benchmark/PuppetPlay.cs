using QuayMeadow.Game;

namespace QuayMeadow.Benchmark;

/// <summary>The longest of the game's own adverts, which are drawn live: it is still on when the figures are told.</summary>
internal sealed class PuppetPlay : HomeIsland
{
    private bool isAsked;

    public override string Name => "a puppet play as advert";

    protected override bool IsIntroduced => true;

    public override bool IsReady
    {
        get
        {
            if (isAsked || !base.IsReady || VideoAdPlayer.instance is not { } player) return VideoAdPlayer.IsPlaying;
            isAsked = true;
            player.Preload("film_airship", () => player.Show(null, null));
            return VideoAdPlayer.IsPlaying;
        }
    }
}
