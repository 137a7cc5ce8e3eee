using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The places of a label between its characters, where a cursor can stand.</summary>
internal static class TextStops
{
    /// <summary>In the label's own space, on the middle of the line.</summary>
    public static Vector2 PlaceOf(int index, Label label) => Of(label).FindLast(it => it.Index <= index).Place;

    /// <summary>The index whose stop is nearest: first the line counts, then the place in it.</summary>
    public static int Nearest(Vector2 point, Label label) =>
        Of(label).MinBy(it => (Math.Abs(it.Place.Y - point.Y), Math.Abs(it.Place.X - point.X))).Index;

    private static List<(int Index, Vector2 Place)> Of(Label label)
    {
        var (box, style) = (label.Node.Rect!.Area, label.Style);
        var paragraph = Label.Typesetter.Paragraph;
        paragraph.Set(label.Text, style, new Vector2(box.Width, box.Height));
        float top = box.Y + box.Height * style.Align.Y + paragraph.Size.Y * (1 - style.Align.Y);
        List<(int, Vector2)> stops = [];
        int index = 0;
        foreach (var line in paragraph.Lines)
        {
            var pen = new Vector2(box.X + (box.Width - line.Width) * style.Align.X, top - line.Drop + style.Size * 0.35f);
            bool open = true;
            foreach (ref readonly var letter in paragraph.Letters[line.First..line.End])
            {
                stops.Add((index, pen));
                pen.X += letter.Advance;
                index = letter.Next;
                open = !letter.EndsLine;
            }
            if (open) stops.Add((index, pen));
        }
        return stops;
    }
}
