namespace QuayMeadow.Game;

/// <summary>What lies around a window: a tap there closes it, unless there was a bubble to close first.</summary>
public sealed class Shade : BubbleFirst;
