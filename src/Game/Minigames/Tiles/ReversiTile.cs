using System.Collections;

namespace QuayMeadow.Game;

/// <summary>What the player sees of a tile: the side that it shows, and how it turns.</summary>
internal sealed class ReversiTile(ReversiGameObject owner)
{
    private Animator? animator;
    private ReversiGridStat stat = ReversiGridStat.Empty;

    /// <summary>Whether it is on its way to the other side.</summary>
    public bool reversing { get; private set; }

    /// <summary>It has a new model, which lies at once as the last one did.</summary>
    public void Show(Animator? model)
    {
        animator = model;
        animator?.SetInt("state", (int)stat);
        // the last one to use it may have gone
        owner.Node.InChildren<HitShape>()?.Enabled = true;
    }

    public void ReverseTo(ReversiGridStat status)
    {
        if (status == stat) return;
        stat = status;
        // one that lies in the fog has no model: it will come up as it lies
        if (!animator.Alive()) return;
        animator.SetInt("state", (int)status);
        reversing = true;
        owner.StartRoutine(CheckReversingCor());
    }

    public void FadeOut(float duration) => Fade(shown: false, duration);
    public void FadeIn(float duration) => Fade(shown: true, duration);

    /// <summary>What cannot be seen cannot be touched.</summary>
    private void Fade(bool shown, float duration)
    {
        List<SpriteRenderer> sprites = [];
        owner.Node.InChildren(sprites, inactive: true);
        foreach (var sprite in sprites) Tween.Fade(sprite, shown ? 1 : 0, duration);
        owner.Node.InChildren<HitShape>()?.Enabled = shown;
    }

    private IEnumerator CheckReversingCor()
    {
        yield return Wait.Played(animator, stat switch
        {
            ReversiGridStat.Black => "toblack",
            ReversiGridStat.White => "towhite",
            _ => "empty",
        });
        reversing = false;
    }
}
