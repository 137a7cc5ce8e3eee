namespace QuayMeadow.Game;

/// <summary>What the number of an <see cref="AwaitedTap"/> names on the map.</summary>
public enum TapTarget
{
    Nothing,

    /// <summary>Anything of a kind, to be tapped.</summary>
    Kind,

    /// <summary>One object, to be tapped.</summary>
    Object,

    /// <summary>Anything of a kind, to be cleared.</summary>
    Clearing,

    /// <summary>A chest, to be opened.</summary>
    Chest,

    /// <summary>A field that can be sown, or harvested.</summary>
    Field,
}

/// <summary>What the player has to do before a step of a story ends: something on the map, something with a node of the screen, or both.</summary>
/// <param name="Button">name of the node; empty for none</param>
/// <param name="IsDrag">the node is to be dragged to where it belongs, not clicked</param>
public sealed record AwaitedTap(TapTarget Target = TapTarget.Nothing, int Id = -1, string Button = "", bool IsDrag = false)
{
    public static readonly AwaitedTap Nothing = new();

    public bool IsOnMap => Target != TapTarget.Nothing;
    public bool IsOver => !IsOnMap && Button == "";

    public bool Is(TapTarget target, int id) => IsOnMap && Target == target && Id == id;

    /// <summary>Whether it can be done with just this.</summary>
    public bool Means(BaseGameObjectData thing) => Target switch
    {
        TapTarget.Kind or TapTarget.Clearing => thing.resource_id == Id,
        TapTarget.Object or TapTarget.Field => thing.id == Id,
        TapTarget.Chest => thing.chest_id == Id,
        _ => false,
    };
}
