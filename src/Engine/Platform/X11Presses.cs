/*
 * Opens its own connection to the X server and counts the raw left-button presses that queue up on
 * it. Connect looks for the input extension, selects raw presses on the root window and returns an
 * instance, or null. Take then empties the queue without waiting and returns the count, so calls
 * to it split the presses into batches. Close ends the connection and must come last, since Take
 * uses the same handle.
 */
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>
/// Counts the presses of the left button as an X server tells them. The window library knows only whether the button is
/// down when it looks, once a frame: what touch pads and remote control press and release in between is lost to it.
/// </summary>
internal sealed unsafe class X11Presses
{
    private const int AllMasterDevices = 1, RawPress = 15, GenericEvent = 35, LeftButton = 1;

    [StructLayout(LayoutKind.Sequential)]
    private struct Mask { public int Device, Length; public byte* Bits; }

    /// <summary>
    /// XNextEvent fills in a whole XEvent, which is 24 longs or 192 bytes on 64-bit Linux. The
    /// fields cover less than that, so without the fixed size the call would write past the
    /// variable on the stack.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Event { public int Type; public nuint Serial; public int Sent; public nint Display; public int Extension, Kind; public uint Cookie; public RawEvent* Data; }

    /// <summary>
    /// Read through a pointer into memory that Xlib owns, so the fields need the native order but
    /// may stop after the last one used.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent { public int Type; public nuint Serial; public int Sent; public nint Display; public int Extension, Kind; public nuint Time; public int Device, Source, Button; }

    private readonly nint display;

    private X11Presses(nint display) => this.display = display;

    /// <summary>Null where there is no X server or it cannot tell.</summary>
    public static X11Presses? Connect()
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            nint display = XOpenDisplay(0);
            if (display == 0) return null;
            int major = 2, minor = 1;
            if (XQueryExtension(display, "XInputExtension", out _, out _, out _) == 0 || XIQueryVersion(display, ref major, ref minor) != 0) return null;
            byte* bits = stackalloc byte[4];
            // One bit per event type: 15 >> 3 is byte 1 and 15 & 7 is bit 7, so bits[1] becomes
            // 128.
            bits[RawPress >> 3] = 1 << (RawPress & 7);
            var mask = new Mask { Device = AllMasterDevices, Length = 4, Bits = bits };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            // Selecting waits for no reply, so the request could sit in the output buffer until
            // something sends it.
            _ = XFlush(display);
            return new X11Presses(display);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>How many there were since the last call, in any window.</summary>
    public int Take()
    {
        int presses = 0;
        Event told;
        // XNextEvent blocks on an empty queue; asking XPending first keeps the frame from hanging.
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, &told);
            // Data is filled in only when XGetEventData succeeds, and then it must be freed below
            // after its last use.
            if (told.Type != GenericEvent || XGetEventData(display, &told) == 0) continue;
            if (told.Kind == RawPress && told.Data->Button == LeftButton) presses++;
            XFreeEventData(display, &told);
        }
        return presses;
    }

    public void Close() => _ = XCloseDisplay(display);

    private const string X11 = "libX11.so.6", Xi = "libXi.so.6";

    [DllImport(X11)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X11)] private static extern int XCloseDisplay(nint display);
    [DllImport(X11)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X11, CharSet = CharSet.Ansi)] private static extern int XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);
    [DllImport(X11)] private static extern int XFlush(nint display);
    [DllImport(X11)] private static extern int XPending(nint display);
    [DllImport(X11)] private static extern int XNextEvent(nint display, Event* told);
    [DllImport(X11)] private static extern int XGetEventData(nint display, Event* told);
    [DllImport(X11)] private static extern void XFreeEventData(nint display, Event* told);
    [DllImport(Xi)] private static extern int XIQueryVersion(nint display, ref int major, ref int minor);
    [DllImport(Xi)] private static extern int XISelectEvents(nint display, nint window, Mask* masks, int count);
}
