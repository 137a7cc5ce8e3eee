using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Tweens of this node that are set in a layout. They begin together when it is first active.</summary>
public sealed class Preset : Component, IHasContent
{
    private enum Way { To, Punch, Shake }

    private readonly record struct Part(Way Way, NodeValue Value, Vector4 Amount);

    private readonly record struct Move(Part Part, object Target, NodeValue.State First, Tween Tween);

    private Part[] parts = [];
    private Move[]? moves;
    private bool paused;

    /// <summary>Seconds of one pass, from the next start on.</summary>
    public float Duration = 0.5f;
    public float Delay;
    public Ease Ease;
    /// <summary>-1 for ever.</summary>
    public int Loops = 1;
    /// <summary>Every second pass runs backwards.</summary>
    public bool Yoyo;
    /// <summary>Whether it waits for Play.</summary>
    public bool Waits;

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play()
    {
        if (moves == null) Begin();
        Pause(false);
    }

    public void Pause() => Pause(true);

    /// <summary>Begins again where it first began.</summary>
    public void Restart()
    {
        foreach (var (part, target, first, tween) in moves ?? [])
        {
            // a swing knows the way home itself
            tween.Kill(complete: part.Way != Way.To);
            if (part.Way == Way.To) part.Value.Set(target, first);
        }
        Begin();
        Pause(false);
    }

    object IHasContent.ReadContent(Element element, Action<Element, string> fail) => element.Children.Select(it => Read(it, fail)).OfType<Part>().ToArray();
    void IHasContent.UseContent(object content) => parts = (Part[])content;

    protected override void OnCreate()
    {
        if (!Waits && !paused) Play();
    }

    private protected override void CopyState(Component source) => parts = ((Preset)source).parts;

    private void Begin() => moves = [.. parts.Select(Start).OfType<Move>()];

    private void Pause(bool value)
    {
        paused = value;
        foreach (var move in moves ?? []) move.Tween.Paused = value;
    }

    private Move? Start(Part part)
    {
        if (part.Value.Find(Node) is not { } target)
        {
            Log.Error($"A preset changes what is not there: {part.Value.Name}", this);
            return null;
        }
        var tween = part.Way switch
        {
            Way.Punch => Tween.Punch(Node, new Vector2(part.Amount.X, part.Amount.Y), Duration),
            Way.Shake => Tween.Shake(Node, part.Amount.X, Duration),
            _ => Tweens.Add(target, part.Value.Tween!, part.Amount, Duration),
        };
        return new Move(part, target, part.Value.Get(target), tween.Ease(Ease).Delay(Delay).Loops(Loops, Yoyo));
    }

    private static Part? Read(Element element, Action<Element, string> fail)
    {
        // a shake goes as far one way as the other
        var (way, name, text) = element.Kind switch
        {
            "tween" => (Way.To, element["value"] ?? "", element["to"] ?? ""),
            "punch" => (Way.Punch, "scale", element["by"] ?? ""),
            "shake" => (Way.Shake, "pos", $"{element["by"]},{element["by"]}"),
            _ => default,
        };
        element.Allow(fail, "value", "to", "by");
        if (name == null) fail(element, $"a preset has tween, punch and shake, no {element.Kind}");
        else if (NodeValue.Named(name) is { Tween: not null } value && value.Parse(text) is { } amount) return new Part(way, value, amount);
        else fail(element, $"\"{text}\" is no {name}");
        return null;
    }
}
