using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>
/// Finding a device may take a while, so another thread does it. On a machine without one nothing more is asked of the
/// sound library: it would crash.
/// </summary>
internal sealed unsafe class RaylibSpeakers : Speakers
{
    private static volatile Mixer? mixer;
    private readonly Task opening;

    public RaylibSpeakers()
    {
        mixer = new();
        opening = Task.Run(Open);
    }

    public override void Play(Voice voice) => mixer?.Add(voice);

    public override void Close()
    {
        opening.Wait();
        if (mixer != null) Raylib.CloseAudioDevice();
        mixer = null;
    }

    private static void Open()
    {
        QuietAlsa.Apply();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            mixer = null;
            return;
        }
        var stream = Raylib.LoadAudioStream(AudioClip.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => mixer?.Mix(new(samples, (int)frames * 2));
}
