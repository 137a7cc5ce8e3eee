using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>Where an animator is: the state, its clip's seconds and how often that has been played; a clip that is over stays at 1.</summary>
public readonly record struct AnimatorState(string Name, float Length, float Time);

/// <summary>
/// Moves the nodes below it by clips. Values that the game sets lead from state to state, as the layout says. Whatever
/// the layout does not know is harmless. A node that is switched off and on begins anew.
/// </summary>
public sealed class Animator : Component, IHasContent
{
    private readonly Dictionary<string, float> values = [];
    private AnimatorPlan? plan;
    private AnimatorPlan.State? state, wanted;
    private ClipPlayer? player;
    private NodeValue.State?[]? before;
    private string? trigger;
    private bool due, mirrored;

    /// <summary>The state at the beginning; the first one when it is not given.</summary>
    [InLayout("start")] public string? StartState { get; set; }

    public float Speed { get; set { field = value; player?.Speed = value; } } = 1;

    public AnimatorState State => new(state?.Name ?? "", Clip?.Length ?? 0, player?.Progress ?? 1);
    public Clip? Clip => player?.Clip;
    public IReadOnlyList<Clip> Clips => plan?.Clips.Clips ?? [];
    public int ParameterCount => plan?.Parameters.Count ?? 0;

    public bool Has(string parameter) => plan?.Parameters.Contains(parameter) == true;
    public bool GetBool(string name) => GetFloat(name) != 0;
    public int GetInt(string name) => (int)GetFloat(name);
    public float GetFloat(string name) => values.GetValueOrDefault(name);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);
    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetFloat(string name, float value)
    {
        ref float old = ref CollectionsMarshal.GetValueRefOrAddDefault(values, name, out _);
        if (old == value) return;
        old = value;
        if (plan == null) return;
        due |= plan.Decides(name);
        if (Running) Follow();
    }

    /// <summary>Leads to the state that waits for it, and is forgotten.</summary>
    public void SetTrigger(string name)
    {
        if (trigger != null) values[trigger] = 0;
        trigger = name;
        values[name] = 0;
        SetFloat(name, 1);
    }

    /// <summary>Goes to a state by name. One that is playing already goes on.</summary>
    public void Play(string name)
    {
        wanted = plan?.Find(name) ?? wanted;
        if (Running) Follow();
    }

    object IHasContent.ReadContent(Element element, Action<Element, string> fail) => new AnimatorPlan(element, fail);
    void IHasContent.UseContent(object content) => plan = (AnimatorPlan)content;

    protected override void OnCreate()
    {
        if (plan != null) player = new ClipPlayer(this, plan.Clips, before, Ended) { Speed = Speed };
    }

    protected override void OnEnable()
    {
        player?.Paused = false;
        Follow();
    }

    protected override void OnDisable() => player?.Paused = true;

    private protected override void OnLeaveTree()
    {
        player?.Reset();
        Mirror(false);
        values.Clear();
        state = null;
        wanted = null;
        trigger = null;
        due = false;
    }

    private protected override void CopyState(Component source)
    {
        var from = (Animator)source;
        (plan, StartState, Speed, before) = (from.plan, from.StartState, from.Speed, from.player?.Before());
    }

    /// <summary>Does what has been asked for since the last time.</summary>
    private void Follow()
    {
        if (plan == null || player == null) return;
        if (wanted != null)
        {
            if (wanted != state || player.Progress >= 1 && !player.Moving) Enter(wanted);
        }
        else if (due || state == null)
        {
            var next = due ? Due : First;
            if (next != state || trigger != null && next?.When.Any(it => it.Name == trigger) == true) Enter(next);
        }
        if (trigger != null) values[trigger] = 0;
        wanted = null;
        trigger = null;
        due = false;
        if (state == null) return;
        int clip = plan.Choose(state, values);
        player.Switch(clip, plan.Clips.Loops(clip));
        if (state.Mirror is { } by) Mirror(by[0] == '-' ? GetFloat(by[1..]) > 0 : GetFloat(by) < 0);
        else Mirror(false);
    }

    private AnimatorPlan.State? First => plan!.Find(StartState ?? "") ?? plan.States.FirstOrDefault();
    private AnimatorPlan.State? Due => plan!.Due(values) ?? First;

    private void Enter(AnimatorPlan.State? next)
    {
        state = next;
        int clip = next == null ? -1 : plan!.Choose(next, values);
        player!.Play(clip, plan!.Clips.Loops(clip));
    }

    private void Ended()
    {
        if (state?.Then is not { } then) return;
        Enter(then == "*" ? Due : plan!.Find(then));
        Follow();
    }

    private void Mirror(bool mirror)
    {
        if (mirrored == mirror) return;
        mirrored = mirror;
        Node.Scale = Node.Scale with { X = -Node.Scale.X };
    }
}
