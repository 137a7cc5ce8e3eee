namespace QuayMeadow.Game;

public enum MapInputStatus { Normal = 0, Editing = 1, Creating = 2, Bomb = 3 }

/// <summary>What touches on the map mean at the moment.</summary>
public sealed partial class MapCameraController : Component
{
    public static MapCameraController? instance { get; private set; }

    public MapInputStatus InputStatus { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What is being placed or moved.</summary>
    public BaseGameObject? CurEditingObj { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
}
