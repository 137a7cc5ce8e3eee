namespace QuayMeadow.Server;

/// <summary>What a player has done last on a day. Neighbours talk about it on the next.</summary>
/// <param name="Kind">the occasion of what they say</param>
/// <param name="About">the building, or the level</param>
[Rows(key: $"{nameof(UserId)}, {nameof(Day)}")]
internal sealed record Feat(int UserId, int Day, string Kind, int About);

internal static class Feats
{
    public const string Built = "built", Level = "level";

    [Hears]
    public static void OnBuilt(Call call, Built deed)
    {
        if (deed.Building.Status == 0) call.Remember(Built, deed.Building.ResourceId);
    }

    [Hears]
    public static void OnLevel(Call call, LevelReached deed) => call.Remember(Level, deed.Level);

    extension(Call call)
    {
        public Feat? FeatOf(int day) => call.Rows<Feat>().Find($"UserId = {call.UserId} AND Day = {day}");

        private void Remember(string kind, int about) => call.Rows<Feat>().Keep(new(call.UserId, call.Today, kind, about));
    }
}
