using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The labels of a row that share a size, so that one long word makes all of them smaller.</summary>
internal sealed class EvenLabels : Component
{
    private readonly List<Label> labels = [];
    private (string Text, Vector2 Box)[] measured = [];
    private float scale;

    /// <summary>Those in the row around a label.</summary>
    public static EvenLabels Around(Label label)
    {
        var row = label.Node.Parent!;
        while (row.Layout == null && row.Parent?.Rect != null) row = row.Parent;
        var even = row.Get<EvenLabels>() ?? row.Add<EvenLabels>();
        if (!even.labels.Contains(label)) even.Collect();
        return even;
    }

    /// <summary>The largest part of their size at which all of them have room.</summary>
    public float Scale
    {
        get
        {
            bool same = true;
            for (int i = 0; i < labels.Count; i++)
            {
                var now = labels[i] is { Running: true } label ? (label.Text, label.Node.Rect!.SizeNow) : ("", default);
                same &= measured[i] == now;
                measured[i] = now;
            }
            if (!same) Measure();
            return scale;
        }
    }

    private void Collect()
    {
        labels.Clear();
        Node.InChildren(labels, inactive: true);
        labels.RemoveAll(static it => !it.Even);
        measured = new (string, Vector2)[labels.Count];
    }

    private void Measure()
    {
        scale = 1;
        for (int i = 0; i < labels.Count; i++)
            if (measured[i].Text != "") scale = Math.Min(scale, Label.Typesetter.Paragraph.SetInto(measured[i].Text, labels[i].Style, measured[i].Box, 1));
    }
}
