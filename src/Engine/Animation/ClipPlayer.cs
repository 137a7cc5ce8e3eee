namespace QuayMeadow.Engine;

/// <summary>
/// Plays clips on the nodes of one component, one at a time. What a clip changed goes back to what it was as soon as
/// another plays that leaves it alone.
/// </summary>
internal sealed class ClipPlayer : IStepped
{
    private static readonly StepList<ClipPlayer> playing = new();

    private struct Place
    {
        public object? Target;
        public NodeValue.State First;
        public bool Taken;
    }

    private readonly Component owner;
    private readonly ClipSet set;
    private readonly Action? ended;
    private readonly Place[] places;
    private int clip = -1, passes, version;
    private float time, called;
    private bool loop, moving;

    /// <param name="owner">The nodes are its own and those below.</param>
    /// <param name="before">From the component that the owner was cloned from: see <see cref="Before"/>.</param>
    /// <param name="ended">Runs when a clip has come to its end, not when another takes its place.</param>
    public ClipPlayer(Component owner, ClipSet set, NodeValue.State?[]? before, Action? ended = null)
    {
        this.owner = owner;
        this.set = set;
        this.ended = ended;
        places = new Place[set.Places.Count];
        for (int i = 0; i < places.Length; i++)
        {
            var (name, value) = set.Places[i];
            var node = Find(owner.Node, name);
            places[i].Target = node == null ? null : value.Find(node);
            if (places[i].Target == null) Log.Error($"A clip changes what is not there: {(node == null ? name : value.Name)}", owner);
            else if (before?[i] is { } first) value.Set(places[i].Target!, first);
        }
    }

    public Clip? Clip => clip < 0 ? null : set.Clips[clip];
    public float Speed { get; set; } = 1;
    public bool Paused { get; set { field = value; if (moving && !value) playing.Add(this); } }

    /// <summary>Passes played, 1 when a clip that plays once has ended, or when there is none.</summary>
    public float Progress => Clip is not { Length: > 0 } ? 1 : passes + time / Clip.Length;

    public bool Moving => moving && !Paused && !owner.Destroyed;
    bool IStepped.Listed { get; set; }

    public static void StepAll() => playing.Step();

    /// <summary>Shows the clip's beginning at once.</summary>
    /// <param name="index">Its place in the set; -1 plays nothing.</param>
    /// <param name="loop">Whether it begins again at its end.</param>
    public void Play(int index, bool loop)
    {
        Take(index);
        this.loop = loop && Clip is { Length: > 0 };
        moving = clip >= 0;
        time = 0;
        passes = 0;
        called = -1;
        version++;
        if (!moving) return;
        Show();
        playing.Add(this);
    }

    /// <summary>Goes on at the same moment with another clip: the same walk, seen from behind.</summary>
    public void Switch(int index, bool loop)
    {
        if (index == clip) return;
        float share = Clip is { Length: > 0 } ? time / Clip.Length : 0;
        Play(index, loop);
        if (Clip == null || share == 0) return;
        time = called = share * Clip.Length;
        Show();
    }

    /// <summary>Everything is as it was before the first clip.</summary>
    public void Reset() => Play(-1, false);

    /// <summary>Ends here and leaves everything as it stands.</summary>
    public void Stop()
    {
        moving = false;
        version++;
    }

    /// <summary>What the running clip has changed, as it was; null when that is nothing. A clone made meanwhile needs it.</summary>
    public NodeValue.State?[]? Before() => Array.Exists(places, static it => it.Taken)
        ? Array.ConvertAll(places, static it => it.Taken ? it.First : (NodeValue.State?)null) : null;

    void IStepped.Step(float seconds)
    {
        var played = set.Clips[clip];
        float length = played.Length, from = called;
        time += seconds * Speed;
        int started = version, full = time < length ? 0 : loop ? (int)(time / length) : 1;
        if (loop) (time, passes) = (time - full * length, passes + full);
        else time = Math.Min(time, length);
        called = time;
        Show();
        // however many passes have gone by, each event counts once
        Call(played, full > 1 ? -1 : from, full > 0 ? length : time, started);
        if (full == 1 && loop) Call(played, -1, Math.Min(time, from), started);
        if (full == 0 || loop || version != started) return;
        moving = false;
        ended?.Invoke();
    }

    /// <summary>Calls the events after one moment up to another, unless one of them plays something else.</summary>
    private void Call(Clip played, float after, float until, int started)
    {
        for (int i = 0; i < played.Events.Length && version == started; i++)
        {
            var (moment, method) = played.Events[i];
            if (moment > after && moment <= until) NodeCall.Run(owner.Node, method);
        }
    }

    private void Show()
    {
        var tracks = set.Clips[clip].Tracks;
        var changed = set.Changed(clip);
        for (int i = 0; i < changed.Length; i++)
            if (places[changed[i]].Target is { } target) tracks[i].Value.Set(target, tracks[i].At(time));
    }

    private void Take(int index)
    {
        foreach (int i in set.Changed(clip))
            if (!set.Changed(index).Contains(i)) GiveBack(ref places[i], set.Places[i].Value);
        foreach (int i in set.Changed(clip = index))
        {
            ref var place = ref places[i];
            if (place.Taken || place.Target == null) continue;
            place.First = set.Places[i].Value.Get(place.Target);
            place.Taken = true;
        }
    }

    private static void GiveBack(ref Place place, NodeValue value)
    {
        if (!place.Taken) return;
        place.Taken = false;
        value.Set(place.Target!, place.First);
    }

    /// <summary>The node itself, one by its path, or the first of that name anywhere below.</summary>
    public static Node? Find(Node node, string name)
    {
        if (name is "" or ".") return node;
        var found = node.Find(name);
        for (int i = 0; i < node.ChildCount && found == null; i++) found = Find(node.Child(i), name);
        return found;
    }
}
