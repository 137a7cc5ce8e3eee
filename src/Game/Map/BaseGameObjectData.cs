namespace QuayMeadow.Game;

/// <summary>What the map knows of one object on it.</summary>
public class BaseGameObjectData
{
    public OBJECT_TYPE type;

    /// <summary>What shows it; null while it is not built.</summary>
    public BaseGameObject? mBaseGameObject;
}

public enum OBJECT_TYPE { NONE = 0, RESOURCE = 1, BUILD = 2, CHEST = 4, ACTOR = 5, BalloonGift = 6 }
