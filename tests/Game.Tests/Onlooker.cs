using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Looks at the screen as a player does: whatever speaks or points has to be seen, and has to leave in sight what it is about.</summary>
internal sealed class Onlooker
{
    private static readonly string[] bars = ["btn_power", "obj_gold", "obj_gem", "btn_exp", "btn_setting"];

    private readonly HashSet<string> complaints = [];

    /// <summary>What the arrow may keep from its thing while it nods, and what of a picture is air, in pixels.</summary>
    private const float Nod = 30, Air = 8;

    /// <summary>Fails when there was anything to complain about.</summary>
    public void Report() => Assert.True(complaints.Count == 0, string.Join('\n', complaints));

    private static StoryDataManager Story => StoryDataManager.Instance;
    private static HUDController Hud => GUIManager.Instance.HUDController;

    /// <param name="when">what the player is doing</param>
    public void Look(string when)
    {
        // while the view is on its way, everything else is too
        if (Camera.Main is not { } camera) return;
        var before = camera.Node.Position;
        Headless.Step();
        if (camera.Node.Position != before || MapManager.Instance.is_loading || GUIManager.Instance.IsHaveOpenAnimteLayout()) return;
        var arrow = GUIManager.Instance.guideArrow;
        var pointed = arrow.Node.ActiveInTree && arrow.GetFollowObj.Alive() ? arrow.GetFollowObj : null;
        if (pointed != null)
        {
            var (thing, picture) = (PictureOf(pointed), AreaOf(arrow.Node.Find("arrow")!));
            Check("the arrow", picture, when);
            var tip = PlaceOf(arrow.Node);
            if (Window.Contains(thing.Centre) && !Around(thing, Nod).Contains(tip)) Complain($"the arrow is {Distance(thing, tip):0} away from {Name(pointed)} {thing} {tip} {arrow.Node.Angle}", when);
        }
        List<hud_tips_info> words = [];
        Hud.Node.InChildren(words, inactive: false);
        for (int i = 0; i < words.Count; i++)
        {
            var board = AreaOf(words[i].board.Node);
            string text = $"\"{words[i].lblTips.Text}\"";
            Check(text, board, when);
            if (pointed != null && Hides(board, PictureOf(pointed))) Complain($"{text} hides {Name(pointed)} {board} {PictureOf(pointed)}", when);
            if (words.Take(i).Any(it => Hides(board, AreaOf(it.board.Node)))) Complain($"{text} hides other words", when);
        }
        if (GUIManager.Instance.GetLayoutData(LayoutType.NPCTalkView)!.LayoutIntance() is NPCTalkView { isShow: true } talk && Hud.MapSigns.Find("npc_talk_ui")?.Get<NpcHud>()?.npc_obj is { } speaker)
        {
            var person = PictureOf(speaker);
            foreach (var face in (Node[])[talk.tex_npc_icon1.Node, talk.tex_npc_icon2.Node, talk.lbl_text.Node.Parent!])
                if (face.ActiveInTree && Hides(AreaOf(face.Find("figure") ?? face), person)) Complain($"{face} hides {Name(speaker)} {AreaOf(face.Find("figure") ?? face)} {person}", when);
        }
    }

    private static RectF Window => new(0, 0, Host.ScreenSize.X, Host.ScreenSize.Y);

    private void Check(string what, RectF area, string when)
    {
        if (Around(Window, 1).Intersect(area) != area) Complain($"{what} leaves the screen", when);
        if (!MainMenuView.IsOpen) return;
        foreach (string bar in bars)
            if (Node.FindActive(bar) is { } shown && area.Overlaps(Around(AreaOf(shown), -Air))) Complain($"{what} lies over {bar}", when);
    }

    private void Complain(string what, string when) => complaints.Add($"{when}: {what}");

    private static string Name(BaseGameObject it) => $"{it.GetConfigID()} ({it.GetID()})";

    /// <summary>A corner of a picture is air.</summary>
    private static bool Hides(RectF area, RectF other)
    {
        var common = area.Intersect(Around(other, -Air));
        return common.Width > 0 && common.Height > 0;
    }

    private static RectF PictureOf(BaseGameObject thing)
    {
        List<SpriteRenderer> parts = [];
        thing.Node.InChildren(parts, inactive: false);
        var camera = Camera.Main!;
        var areas = parts.Where(static it => it.Sprite != null && !it.Node.Name.Contains("shadow", StringComparison.Ordinal)).Select(static it => it.Bounds).ToList();
        if (areas.Count == 0) return new(PlaceOf(thing).X, PlaceOf(thing).Y, 0, 0);
        var low = camera.WorldToScreen(new(areas.Min(static it => it.X), areas.Min(static it => it.Y)));
        var high = camera.WorldToScreen(new(areas.Max(static it => it.Right), areas.Max(static it => it.Top)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private static Vector2 PlaceOf(BaseGameObject thing)
    {
        var ground = thing.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    private static Vector2 PlaceOf(Node widget) => Camera.OfUi!.WorldToScreen(new(widget.Position.X, widget.Position.Y));

    private static RectF AreaOf(Node widget)
    {
        var corners = new Vector2[4];
        widget.Rect!.Corners(corners);
        var places = corners.Select(static it => Camera.OfUi!.WorldToScreen(it)).ToList();
        float x = places.Min(static it => it.X), y = places.Min(static it => it.Y);
        return new(x, y, places.Max(static it => it.X) - x, places.Max(static it => it.Y) - y);
    }

    private static RectF Around(RectF area, float by) => new(area.X - by, area.Y - by, area.Width + 2 * by, area.Height + 2 * by);
    private static float Distance(RectF area, Vector2 point) => Vector2.Distance(point, Vector2.Clamp(point, new(area.X, area.Y), new(area.Right, area.Top)));
}
