/*
 * Updates counters, announces power, plays the gold sound and flashes the bar for DropBurst, which
 * calls Count even when no icon can be made, so that the counter still catches up.
 */
namespace QuayMeadow.Game;

/// <summary>What happens when an item reaches its place.</summary>
internal static class Arrival
{
    private const float FlashSeconds = 0.1f;
    private static readonly Colour Fresh = new(160 / 255f, 240 / 255f, 0, 1);

    /// <summary>Lets the counter show what the player's record has already.</summary>
    public static void Count(int item_id, int count)
    {
        var player = PlayerDataManager.Instance;
        // Ids without a case have no counter here and pass without effect.
        switch (item_id)
        {
            case ItemIds.Gem:
                player.ChangeGem(count);
                break;
            case ItemIds.Gold:
                player.ChangeGold(count);
                break;
            case ItemIds.Exp:
                player.ChangeExp(count);
                break;
        }
    }

    public static void TellPower() => EventManager.Instance.PostEvent(EventConfig.PLAYER_POWER_CHANGE);

    /// <summary>
    /// DropBurst calls this before it asks for the icon, with 1.7 seconds against a flight of 0.75
    /// + 0.8 = 1.55.
    /// </summary>
    public static void TellPower(float after) => TimerManager.Instance.DelayCallFunc(static _ => TellPower(), after);

    public static void PlayGold() => SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.gold_reward);

    /// <summary>The energy bar lights up.</summary>
    public static void Flash(Node place)
    {
        if (place.Get<Image>() is not { } image) return;
        // Ends a flash still running, so that two don't tint one image; the new one is back at
        // white after 0.2 seconds.
        Tween.Kill(image, complete: true);
        new Sequence().Append(Tween.Colour(image, Fresh, FlashSeconds)).Append(Tween.Colour(image, Colour.White, FlashSeconds));
    }
}
