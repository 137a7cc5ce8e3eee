namespace QuayMeadow.Engine;

/// <summary>One frame, in the order that everything above the engine relies on.</summary>
internal static class Frame
{
    private static bool paused, focused = true;

    public static Painter Painter { get; } = new();
    public static DrawList DrawList { get; } = new();

    /// <param name="seen">Frames that nobody looks at need no painting.</param>
    public static void Run(bool seen = true)
    {
        TellWindowChanges();
        Input.Step();
        Scene.Update();
        Routines.Step(endOfFrame: false);
        DelayedCalls.Step();
        Tweens.Step();
        ClipPlayer.StepAll();
        Particles.StepAll();
        Scene.LateUpdate();
        Scene.Sweep();
        Host.LoadWantedScene();
        PendingLayout.Flush();
        if (seen) Paint();
        Routines.Step(endOfFrame: true);
        Prefs.Flush(Time.Now);
        Window.Current.Present();
    }

    /// <summary>Forgets everything, so that the next run in this process starts from nothing.</summary>
    public static void Reset()
    {
        Scene.Reset();
        Routines.Reset();
        DelayedCalls.Reset();
        Tweens.Reset();
        Input.Reset();
        paused = false;
        focused = true;
    }

    private static void TellWindowChanges()
    {
        var window = Window.Current;
        Screen.Resize(window.Size);
        if (paused != window.Minimised)
        {
            paused = window.Minimised;
            Scene.Tell(static it => it.Paused(paused));
            if (paused) Prefs.Save();
        }
        if (focused != window.Focused)
        {
            focused = window.Focused;
            Scene.Tell(static it => it.Focused(focused));
        }
    }

    private static void Paint()
    {
        DrawList.Collect(Node.Root);
        int glyphs;
        do
        {
            glyphs = GlyphTexture.Typesetter.Atlas.Version;
            DrawList.Paint(Painter);
        }
        while (glyphs != GlyphTexture.Typesetter.Atlas.Version);    // it has grown: what was painted before points astray
        GlyphTexture.Refresh();
        Gpu.Current.Draw(Painter, DrawList);
    }
}
