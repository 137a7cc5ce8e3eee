namespace QuayMeadow.Game;

/// <summary>The dot that reminds the player of the offer wall, once a day. Who has stayed away from it for long is tired of it, and left alone.</summary>
public sealed class OfferReminder(string name, int patience, int level)
{
    public static readonly OfferReminder Gems = new("GEM", 2 * Calendar.Day, 7), Energy = new("POWER", Calendar.Week, 8);

    private readonly string last_open = $"TAPJOY_{name}_REDDOT", tired = $"TAPJOY_{name}_TIRED";

    private static int Now => TimeManager.Instance.GetServerTime();

    /// <summary>Whether the main menu shows it, too.</summary>
    public bool IsDueInMenu => PlayerDataManager.Instance.Player?.Level >= level && IsDue;

    public bool IsDue
    {
        get
        {
            int last = UtilsFunc.GetInt(last_open);
            if (last <= 1) return true;
            if (Now - last > patience) UtilsFunc.SetInt(tired, 1);
            return UtilsFunc.GetInt(tired) != 1 && UtilsFunc.GetDateStringDayOnly(last) != UtilsFunc.GetDateStringDayOnly(Now);
        }
    }

    /// <summary>The player opens the wall.</summary>
    public void Note() => UtilsFunc.SetInt(last_open, Now);
}
