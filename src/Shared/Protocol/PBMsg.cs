namespace QuayMeadow.Shared;

/// <summary>A message that waits to be sent.</summary>
public sealed class PBMsg
{
    public short handle_id_;
    public byte[] bytes = [];
}
