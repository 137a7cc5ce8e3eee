/*
 * Converts colours to hue, saturation and brightness and back.
 */
namespace QuayMeadow.Game;

/// <summary>Colours by hue, saturation and brightness, each from 0 to 1.</summary>
internal static class Hsv
{
    public static Colour ToColour(float hue, float saturation, float brightness)
    {
        return new(Part(5), Part(3), Part(1));

        float Part(float shift)
        {
            // Pure green, hue 1/3, gives sectors 1, 5 and 3 for red, green and blue, hence 0, 1
            // and 0.
            float sector = (shift + hue * 6) % 6;
            return brightness * (1 - saturation * Math.Clamp(Math.Min(sector, 4 - sector), 0, 1));
        }
    }

    public static (float Hue, float Saturation, float Brightness) Of(Colour colour)
    {
        float most = Math.Max(colour.R, Math.Max(colour.G, colour.B)), range = most - Math.Min(colour.R, Math.Min(colour.G, colour.B));
        // Grey has no hue and gets 0. The 6 keeps reds that lean to blue from going negative: -1
        // becomes 5, hue 5/6.
        float sector = range == 0 ? 0
            : most == colour.R ? (colour.G - colour.B) / range + 6
            : most == colour.G ? (colour.B - colour.R) / range + 2
            : (colour.R - colour.G) / range + 4;
        return (sector / 6 % 1, most == 0 ? 0 : range / most, most);
    }
}
