using System.Numerics;

namespace QuayMeadow.Game;

public enum OBJ_RENDER_STYLE { NORMAL = 1, HIGHLIGHTED = 2, TRANSPARENT = 3, FADE_IN_FADE_OUT = 4, FADE_IN_FADE_OUT_DARK = 5 }

// How it looks. Pictures named "add_..." and "ignore_..." keep their own look.
public partial class BaseGameObject
{
    private const int MostChildOrders = 6;
    private const float PressSeconds = 0.15f;
    private const string BombEffects = "bomb_effect";

    public static readonly Colour HIGHLIGHT_GREEN = new(0, 0.9f, 0, 0.8f), HIGHLIGHT_YELLOW = new(1, 0.9f, 0, 0.8f), HIGHLIGHT_RED = new(0.9f, 0, 0, 0.8f);

    private static readonly Colour pressed = new(0.78f, 0.78f, 0.78f, 1);
    // filled and read within one call
    private static readonly List<SpriteRenderer> sprites = [];
    private static readonly List<Drawable> drawables = [];
    private static readonly List<Canvas> canvases = [];
    private static readonly List<HitShape> shapes = [];

    private bool _isFading;
    private Colour glow;
    private Node? bomb_effect;
    // the effect may have to be downloaded first: the bomb can be elsewhere when it comes
    private bool is_bomb_target, bomb_effect_asked;
    // what clearing the rest of it will cost
    private int bomb_rest;

    /// <summary>0 before the first.</summary>
    public OBJ_RENDER_STYLE render_style { get; private set; }
    public int render_order { get; private set; }

    /// <summary>How many orders its parts take above its own.</summary>
    public int childOrderCount { get; private set; }
    public bool IsHideModel { get; private set; }

    /// <param name="style">its new look</param>
    /// <param name="highlight_color">of the glow, when it is highlighted</param>
    /// <param name="_needFade">comes slowly</param>
    public void SetRenderStyle(OBJ_RENDER_STYLE style, Colour highlight_color = default, bool _needFade = false)
    {
        if (Destroyed || _isFading && style == render_style) return;
        var before = render_style;
        render_style = style;
        glow = highlight_color;
        bool locked = m_data.IsLocked();
        // a look with an opacity of its own ends one that is still coming
        bool ends_fade = _isFading && style is OBJ_RENDER_STYLE.NORMAL or OBJ_RENDER_STYLE.TRANSPARENT;
        FindSprites();
        foreach (var sprite in sprites)
        {
            if (KeepsLook(sprite)) continue;
            if (ends_fade) Tween.Kill(sprite);
            Restyle(sprite, style, highlight_color, locked);
        }
        if (ends_fade) _isFading = false;
        // what is on its way out cannot be touched
        shapes.Clear();
        Node.InChildren(shapes);
        foreach (var shape in shapes) shape.Enabled = style != OBJ_RENDER_STYLE.TRANSPARENT && !locked;
        if (_needFade && !locked) Fade(style, before);
    }

    /// <summary>A part that has joined it later looks like the rest.</summary>
    internal void MatchLooks()
    {
        SetRenderStyle(render_style, glow);
        SetHideModel(IsHideModel);
        SetRenderSortingOrder(render_order);
    }

    /// <returns>how many orders more its parts take</returns>
    public int SetRenderSortingOrder(int order)
    {
        render_order = order;
        drawables.Clear();
        Node.InChildren(drawables, inactive: true);
        foreach (var drawable in drawables)
            if (drawable is not Graphic) drawable.SortingOrder = order + OffsetOf(drawable);
        canvases.Clear();
        Node.InChildren(canvases, inactive: true);
        foreach (var canvas in canvases) canvas.Order = order + OffsetOf(canvas);
        return childOrderCount = Math.Clamp(childOrderCount, 0, MostChildOrders);
    }

    public void SetHideModel(bool hide)
    {
        IsHideModel = hide;
        drawables.Clear();
        Node.InChildren(drawables);
        foreach (var drawable in drawables) drawable.Enabled = !hide;
    }

    /// <summary>Whether a finger there touches it, whatever lies before it.</summary>
    public bool IsAt(Vector2 screen_pos)
    {
        if (Camera.Main is not { } camera) return false;
        shapes.Clear();
        Node.InChildren(shapes);
        var point = camera.ScreenToWorld(screen_pos);
        return shapes.Exists(it => it.Contains(point));
    }

    public void PlayDownAnimation() => Tint(pressed);
    public void PlayUpAnimation() => Tint(Colour.White);

    /// <summary>What its pictures take on the canvas, up to where its signs hang.</summary>
    public RectF GetUIArea()
    {
        var sign = GetHUDWorldPosition();
        Vector2 low = new(sign.X, sign.Y), high = low;
        FindSprites();
        foreach (var sprite in sprites)
        {
            if (!sprite.Node.ActiveInTree) continue;
            var area = sprite.Bounds;
            (low, high) = (Vector2.Min(low, new(area.X, area.Y)), Vector2.Max(high, new(area.Right, area.Top)));
        }
        var ui = GUIManager.Instance;
        Vector3 from = ui.WorldPosToUIPos(new(low, 0)), to = ui.WorldPosToUIPos(new(high, 0));
        return new(from.X, from.Y, to.X - from.X, to.Y - from.Y);
    }

    /// <summary>Marks it as the target of a bomb.</summary>
    /// <param name="rest">what it will cost then; 0 when nothing of it will be left</param>
    public void SetBombEffect(int rest = 0)
    {
        is_bomb_target = true;
        bomb_rest = rest;
        ShowBombRest();
        bomb_effect?.Active = true;
        if (bomb_effect != null || bomb_effect_asked) return;
        bomb_effect_asked = true;
        ObjectPoolManager.Instance().GetObject(BombEffects, BombEffectName(), ShowBombEffect, false);
    }

    public void HideBombEffect()
    {
        is_bomb_target = false;
        bomb_effect?.Active = false;
    }

    private static bool KeepsLook(SpriteRenderer sprite) =>
        sprite.Node.Name.StartsWith("add_", StringComparison.Ordinal) || sprite.Node.Name.StartsWith("ignore_", StringComparison.Ordinal);

    private static bool KeepsAlpha(SpriteRenderer sprite) =>
        sprite.Node.Name.StartsWith("add_ignore_", StringComparison.Ordinal) || sprite.Node.Name.StartsWith("ignore_", StringComparison.Ordinal);

    private static void Restyle(SpriteRenderer sprite, OBJ_RENDER_STYLE style, Colour glow, bool locked)
    {
        var looks = MaterialManager.Instance;
        switch (style)
        {
            case OBJ_RENDER_STYLE.NORMAL when locked:
                sprite.Material = looks.model_grey;
                break;
            case OBJ_RENDER_STYLE.NORMAL or OBJ_RENDER_STYLE.TRANSPARENT:
                sprite.Material = looks.model_normal;
                sprite.Colour = sprite.Colour with { A = style == OBJ_RENDER_STYLE.NORMAL ? 1 : 0.5f };
                break;
            case OBJ_RENDER_STYLE.HIGHLIGHTED:
                sprite.Material = looks.model_highlight;
                sprite.OwnMaterial.Set("_GlowColor", glow);
                if (sprite.Sprite is { } picture) sprite.OwnMaterial.Set("_Dimension", new Vector4(picture.Texture.Width, picture.Texture.Height, 1, 1));
                break;
            case OBJ_RENDER_STYLE.FADE_IN_FADE_OUT:
                sprite.Material = looks.model_fade;
                break;
            case OBJ_RENDER_STYLE.FADE_IN_FADE_OUT_DARK:
                sprite.Material = looks.model_fade_dark;
                break;
        }
    }

    private void Fade(OBJ_RENDER_STYLE style, OBJ_RENDER_STYLE before)
    {
        var (from, to, seconds) = style switch
        {
            OBJ_RENDER_STYLE.TRANSPARENT => (0, 0.5f, 0.5f),
            OBJ_RENDER_STYLE.NORMAL => (before == OBJ_RENDER_STYLE.TRANSPARENT ? 0.5f : 0, 1, 1),
            _ => (0f, 0f, 1f),
        };
        foreach (var sprite in sprites)
        {
            if (KeepsAlpha(sprite)) continue;
            _isFading = true;
            sprite.Colour = new(1, 1, 1, from);
            Tween.Fade(sprite, to, seconds).OnDone(() => _isFading = false);
        }
    }

    private void FindSprites()
    {
        sprites.Clear();
        Node.InChildren(sprites, inactive: true);
    }

    private int OffsetOf(Component part)
    {
        int offset = part.Node.Get<RenderOrderOffset>()?.Offset ?? 0;
        childOrderCount = Math.Max(childOrderCount, offset);
        return offset;
    }

    private void Tint(Colour colour)
    {
        FindSprites();
        foreach (var sprite in sprites)
        {
            if (KeepsLook(sprite)) continue;
            Tween.Kill(sprite, complete: true);
            Tween.Colour(sprite, colour, PressSeconds);
        }
    }

    /// <summary>As large as its picture; as its ground when it has none.</summary>
    private string BombEffectName()
    {
        FindSprites();
        var size = GetSize();
        return sprites.Count > 0 ? Named(sprites[^1].Bounds.Width, 6, 12) : Named(size.x * size.y, 4, 16);

        static string Named(float size, float medium, float large) => size >= large ? "zhadanda" : size >= medium ? "zhadanzhong" : "zhadanxiao";
    }

    /// <summary>A ring lies around what goes. What is hit in part gets cheaper, and what nothing is left for looks as before.</summary>
    private void ShowBombRest()
    {
        bomb_effect?.Find("target")!.Active = bomb_rest == 0;
        bomb_effect?.Find("rest")!.Active = bomb_rest > 0 && bomb_rest < m_data.LeftCost;
        bomb_effect?.Find("rest/price/cost")!.Get<Label>()!.Text = $"{m_data.LeftCost}→{bomb_rest}";
    }

    private void ShowBombEffect(Node? effect)
    {
        bomb_effect_asked = false;
        if (effect == null) return;
        if (Destroyed)
        {
            ObjectPoolManager.Instance().ReturnObject(BombEffects, effect.Name, effect, false);
            return;
        }
        bomb_effect = effect;
        effect.SetParent(Node, true);
        ShowBombRest();
        var map = MapManager.Instance;
        var (corner, size) = (GetLogicPosition(), GetSize());
        var middle = (map.Logic2WorldPos(corner.x, corner.y) + map.Logic2WorldPos(corner.x + size.x, corner.y + size.y)) / 2;
        effect.Position = new(middle.X, middle.Y + (GetHUDWorldPosition().Y - middle.Y) / 5, 0);
        effect.Active = is_bomb_target;
        SetRenderSortingOrder(render_order);
    }
}
