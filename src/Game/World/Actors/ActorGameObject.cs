using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A person on the map.</summary>
public sealed class ActorGameObject : BaseGameObject
{
    public static string[] GetResName(BaseGameObjectData data) => throw new NotImplementedException();

    /// <summary>Where it is between the cells.</summary>
    public Vector2 FloatActorPos => throw new NotImplementedException();

    /// <summary>On its way to something, or at work on it.</summary>
    public bool IsMining => throw new NotImplementedException();

    public void Move(Cell target, float speed) => throw new NotImplementedException();
    public void Mine(BaseGameObjectData target) => throw new NotImplementedException();
    public void CancelMineHandler() => throw new NotImplementedException();
}
