using System.Collections;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The machine's clock can have been ahead for a while. What was kept then lies in the future, and crops, animals, trains and energy
/// would wait until that comes. So all times of a message go back together with the clock.
/// </summary>
internal static class LostTime
{
    /// <summary>What was still to come is as far away as it was when the message was kept. What had begun or ended by then has so now.</summary>
    /// <param name="message">one of the player's messages; all whole numbers as large as this are times</param>
    /// <param name="kept">when it was kept, by a clock that was ahead</param>
    /// <param name="now">the time by the clock as it is</param>
    public static void GiveBack(object message, int kept, int now)
    {
        foreach (var property in message.GetType().GetProperties())
        {
            switch (property.GetValue(message))
            {
                // a change of the week is a date of the calendar, and nobody's wait
                case int time when time > now && property.CanWrite && Calendar.EndOfWeek(time - 1) != time:
                    property.SetValue(message, now + Math.Max(0, time - kept));
                    break;
                case string or IList<int> or IList<byte>:
                    break;
                case IEnumerable parts:
                    foreach (var part in parts)
                        GiveBack(part, kept, now);
                    break;
                case { } part when !part.GetType().IsValueType:
                    GiveBack(part, kept, now);
                    break;
            }
        }
    }
}
