namespace QuayMeadow.Game;

/// <summary>The ship in the model of the harbour. Its animator knows how she comes and goes.</summary>
public sealed class BuildShipNode : Component
{
    public Animator ship_animator;

    public void Stand(bool in_port) => ship_animator.Play(in_port ? "idle" : "gone");

    public void Sail(bool in_port) => ship_animator.Play(in_port ? "sail_in" : "sail_out");
}
