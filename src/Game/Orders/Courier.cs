using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Who takes the goods of an order away: down the jetty, where his boat lies, and back for the next ones.</summary>
internal static class Courier
{
    public const int Pip = 214;

    /// <summary>Until the board's window no longer hides him.</summary>
    private const float PauseSeconds = 0.5f;
    private const float Speed = 4, FadeSeconds = 0.3f, AwaySeconds = 3;

    private static readonly Vector2 post = new(12, 3), boat = new(12.5f, 0.5f);

    public static void TakeGoods()
    {
        if (MapManager.Instance.GetActorObjectData(Pip)?.mBaseGameObject is ActorGameObject pip) pip.StartRoutine(Run(pip));
    }

    private static IEnumerator Run(ActorGameObject pip)
    {
        yield return Wait.Seconds(PauseSeconds);
        pip.SetMoveLogicPos(post);
        yield return pip.MoveCoroutine(post, boat, Speed, simple: true);
        yield return pip.TweenSpriteAlphaCoroutine(1, 0, FadeSeconds);
        yield return Wait.Seconds(AwaySeconds);
        yield return pip.TweenSpriteAlphaCoroutine(0, 1, FadeSeconds);
        yield return pip.MoveCoroutine(boat, post, Speed, simple: true);
    }
}
