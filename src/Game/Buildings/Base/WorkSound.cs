using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What a building sounds like while it works. The clip of its work calls it; only what the player looks at is heard.</summary>
public sealed class WorkSound : Component
{
    /// <summary>From the middle of the view, in the world.</summary>
    private const float Earshot = 6;

    public string sound = "";

    public void PlayWork()
    {
        if (Camera.Main is not { } camera) return;
        Vector3 here = Node.Position, ear = camera.Node.Position;
        if (Vector2.Distance(new(here.X, here.Y), new(ear.X, ear.Y)) < Earshot) SoundManager.Instance().PlayEffect(sound);
    }
}
