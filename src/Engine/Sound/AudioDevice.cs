using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>
/// The loudspeakers. Until <see cref="Open"/> is called, and for good where there are none, everything is silent and the
/// sound library, which crashes without a device, is left alone. Only the thread that looks for the device calls it.
/// </summary>
internal static unsafe class AudioDevice
{
    private static volatile Mixer? mixer;
    private static Task opening = Task.CompletedTask;

    /// <summary>Returns at once; finding a device may take a while.</summary>
    public static void Open()
    {
        mixer = new();
        opening = Task.Run(Connect);
    }

    public static void Play(Voice voice) => mixer?.Add(voice);

    public static void Close()
    {
        opening.Wait();
        if (mixer != null)
            Raylib.CloseAudioDevice();
        mixer = null;
    }

    private static void Connect()
    {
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
