using System.Collections;

namespace QuayMeadow.Engine;

/// <summary>A piece of behaviour or looks that lives on a node. Only the hooks that a class overrides are ever called.</summary>
public abstract class Component
{
    private bool created, awake, joined, started, hasCalls;

    public Node Node { get; private set; } = null!;
    public bool Destroyed { get; private set; }

    /// <summary>Switching off ends updates but leaves routines running: who wants them ended calls StopRoutines in OnDisable.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!created || !Node.ActiveInTree) return;
            if (value) Enable(); else Disable();
        }
    } = true;

    internal bool Running => awake && !Destroyed;

    /// <summary>The last of its own that it started; the others hang on that.</summary>
    internal Routine? LastRoutine { get; set; }

    /// <summary>Once, at the first activation; the bound fields are filled.</summary>
    protected virtual void OnCreate() { }
    protected virtual void OnEnable() { }
    /// <summary>Once, before the first update.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnPause(bool paused) { }
    protected virtual void OnFocus(bool focused) { }
    protected virtual void OnQuit() { }

    /// <summary>The node left the active tree: effects go back to their start.</summary>
    private protected virtual void OnLeaveTree() { }

    /// <summary>Takes over from the one it was cloned from what is not a public field.</summary>
    private protected virtual void CopyState(Component source) { }

    /// <summary>Runs the first segment before it returns. The routine ends when this component's node goes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps, string? name = null) => Routines.Start(this, steps, name);

    public void StopRoutine(string name) => Routines.Stop(this, name);
    public void StopRoutine(Routine? routine) => routine?.Stop();
    public void StopRoutines() => Routines.Stop(this, null);

    /// <summary>Calls once after some seconds, also while inactive; ends with the component.</summary>
    public DelayedCall After(float seconds, Action action) => AddCall(seconds, action, false);

    /// <summary>Calls in the next step and then every so many seconds, also while inactive; ends with the component.</summary>
    public DelayedCall Every(float seconds, Action action) => AddCall(seconds, action, true);

    public void CancelCalls()
    {
        if (hasCalls) DelayedCalls.CancelAll(this);
        hasCalls = false;
    }

    /// <summary>Takes this component off its node.</summary>
    public void Remove()
    {
        if (Destroyed) return;
        if (Node.ActiveInTree) Sleep();
        Node.Remove(this);
    }

    public override string ToString() => $"{Node} ({GetType().Name})";

    internal void Attach(Node node)
    {
        if (Node != null) throw new InvalidOperationException($"{this} is already on a node");
        Node = node;
        if (this is ISubtreeState state) node.AddState(state);
        OnAttach();
    }

    private protected virtual void OnAttach() { }

    internal void CopyStateFrom(Component source)
    {
        Enabled = source.Enabled;
        CopyState(source);
    }

    internal void Wake()
    {
        if (Destroyed) return;
        if (!created)
        {
            created = true;
            Guard.Run(this, static it => it.OnCreate());
        }
        if (Enabled && Node.ActiveInTree && !awake) Enable();
    }

    internal void Sleep()
    {
        if (awake) Disable();
        StopRoutines();
        if (created) OnLeaveTree();
    }

    internal void Bury()
    {
        if (Destroyed) return;
        // from here on its calls are over too: a whole map that leaves searches for none
        Destroyed = true;
        StopRoutines();
        Scene.Buried();
        if (created) Guard.Run(this, static it => it.OnDestroy());
        if (this is ISubtreeState state) Node.RemoveState(state);
        OnDetach();
    }

    private protected virtual void OnDetach() { }

    internal void Start()
    {
        if (started || !Running) return;
        started = true;
        Guard.Run(this, static it => it.OnStart());
    }

    internal void Update() { if (started && awake) OnUpdate(); }
    internal void LateUpdate() { if (started && awake) OnLateUpdate(); }
    internal void Paused(bool paused) { if (awake) OnPause(paused); }
    internal void Focused(bool focused) { if (awake) OnFocus(focused); }
    internal void Quitting() { if (created) OnQuit(); }

    private DelayedCall AddCall(float seconds, Action action, bool repeat)
    {
        hasCalls = true;
        return DelayedCalls.Add(this, seconds, action, repeat);
    }

    private void Enable()
    {
        awake = true;
        if (!joined) Scene.Join(this);
        joined = true;
        Guard.Run(this, static it => it.OnEnable());
    }

    private void Disable()
    {
        awake = false;
        Guard.Run(this, static it => it.OnDisable());
    }
}
