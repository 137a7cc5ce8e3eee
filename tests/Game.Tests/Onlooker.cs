/*
 * Collects complaints about guide arrows, hints and speakers that are misplaced or cover what they
 * refer to. Look runs Find, lets some frames pass and runs it again, keeping only what both runs
 * found; Report fails the test if anything was kept. Find brings map things and interface widgets
 * into the same screen pixels, through PictureOf and AreaOf, so that Hides and Misplaced can
 * compare them. Complaints gather over several calls of Look, so Report belongs at the end.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Looks at the screen as a player does: whatever speaks or points has to be seen, and has to leave in sight what it is about.</summary>
internal sealed class Onlooker
{
    /// <summary>
    /// Node names of the main menu's parts that nothing may lie over; they are looked up only while
    /// that menu is open.
    /// </summary>
    private static readonly string[] bars = ["btn_power", "obj_gold", "obj_gem", "btn_exp", "btn_setting"];

    /// <summary>
    /// A set, so the same complaint at the same occasion is listed once however often Look is
    /// called.
    /// </summary>
    private readonly HashSet<string> complaints = [];

    /// <summary>What the arrow may keep from its thing while it nods, and what of a picture is air, in pixels.</summary>
    private const float Nod = 30, Air = 8;
    /// <summary>
    /// Frames between the two looks.
    /// </summary>
    private const int Settling = 24;

    /// <summary>Fails when there was anything to complain about.</summary>
    public void Report() => Assert.True(complaints.Count == 0, string.Join('\n', complaints));

    private static HUDController Hud => GUIManager.Instance.HUDController;

    /// <param name="when">what the player is doing</param>
    public void Look(string when)
    {
        var first = Find();
        if (first.Count == 0) return;
        // whoever has just begun may still be moving
        Headless.Step(Settling);
        // Complaints are matched by their text, so one whose wording changed between the looks,
        // for example because a label moved on, is dropped.
        first.IntersectWith(Find());
        complaints.UnionWith(first.Select(it => $"{when}: {it}"));
    }

    private static HashSet<string> Find()
    {
        HashSet<string> found = [];
        // Nothing is judged while a map loads or a window is still opening. If that begins between
        // the two looks, the second set is empty and the first is discarded as well.
        if (MapManager.Instance.is_loading || GUIManager.Instance.IsHaveOpenAnimteLayout()) return found;
        var arrow = GUIManager.Instance.guideArrow;
        // A hidden arrow, or one whose target is gone, counts as pointing at nothing, which also
        // skips the later checks against the target.
        var pointed = arrow.Node.ActiveInTree && arrow.GetFollowObj.Alive() ? arrow.GetFollowObj : null;
        if (pointed != null)
        {
            var (thing, tip) = (PictureOf(pointed), PlaceOf(arrow.Node));
            found.UnionWith(Misplaced("the arrow", AreaOf(arrow.Node.Find("arrow")!)));
            // or the price over it
            var marked = thing with { Height = thing.Height + ResourceGameObject.CostHeight(pointed.Data) };
            // A target whose centre is off the screen cannot be touched, so it is not checked.
            // Otherwise a picture at (200, 100) of 100 by 80 with a price 20 high accepts a tip
            // from 170 to 330 across and from 70 to 230 upwards.
            if (Window.Contains(thing.Centre) && !Around(marked, Nod).Contains(tip)) found.Add($"the arrow does not touch {Name(pointed)}");
        }
        List<hud_tips_info> words = [];
        Hud.Node.InChildren(words, inactive: false);
        List<ClaimRewardItem> rewards = [];
        GUIManager.Live<ClaimRewardsView>()?.Node.InChildren(rewards, inactive: false);
        for (int i = 0; i < words.Count; i++)
        {
            var (board, text) = (AreaOf(words[i].board.Node), $"\"{words[i].lblTips.Text}\"");
            found.UnionWith(Misplaced(text, board));
            if (pointed != null && Hides(board, PictureOf(pointed))) found.Add($"{text} hides {Name(pointed)}");
            // Comparing only with the earlier boards looks at each pair once and never at a board
            // with itself.
            if (words.Take(i).Any(it => Hides(board, AreaOf(it.board.Node)))) found.Add($"{text} hides other words");
            if (rewards.Exists(it => Hides(board, AreaOf(it.lbl_num.Node)) || Hides(board, AreaOf(it.lbl_name.Node)))) found.Add($"{text} hides what the player gets");
        }
        if (GUIManager.Live<NPCTalkView>() is { isShow: true } talk && Hud.MapSigns.Find("npc_talk_ui")?.Get<NpcHud>()?.npc_obj is { } speaker)
        {
            if (speaker.Data.IsInFog()) found.Add($"{Name(speaker)} speaks out of the fog");
            // The portraits may have a smaller figure inside their frame; where there is one, only
            // it counts as covering. The parent of the text label stands for the speech bubble.
            foreach (var part in (Node[])[talk.tex_npc_icon1.Node, talk.tex_npc_icon2.Node, talk.lbl_text.Node.Parent!])
                if (part.ActiveInTree && Hides(AreaOf(part.Find("figure") ?? part), PictureOf(speaker))) found.Add($"{part.Name} hides {Name(speaker)}");
        }
        if (GUIManager.Live<NPCAssistantView>() is { isShow: true } helper)
        {
            List<Label> labels = [];
            GUIManager.Instance.ugui_cache_root.InChildren(labels, inactive: false);
            // Empty labels have nothing to hide, and the helper's own words lie on its own parts,
            // so both are left out.
            foreach (var label in labels.Where(it => it.Text != "" && it.Node.InParents<NPCAssistantView>() == null))
                foreach (var part in (Node[])[helper.tex_head_icon.Node, helper.obj_left, helper.obj_right])
                    if (part.ActiveInTree && Hides(AreaOf(part), AreaOf(label.Node))) found.Add($"who explains hides \"{label.Text}\"");
        }
        return found;
    }

    private static RectF Window => new(0, 0, Host.ScreenSize.X, Host.ScreenSize.Y);

    private static IEnumerable<string> Misplaced(string what, RectF area)
    {
        var screen = Around(Window, 1);
        // The area is upright, so two opposite corners inside the screen prove that all of it is.
        // One pixel of overhang is tolerated.
        if (!screen.Contains(new(area.X, area.Y)) || !screen.Contains(new(area.Right, area.Top))) yield return $"{what} leaves the screen";
        if (!MainMenuView.IsOpen) yield break;
        foreach (string bar in bars)
            if (Node.FindActive(bar) is { } shown && Hides(area, AreaOf(shown))) yield return $"{what} lies over {bar}";
    }

    private static string Name(BaseGameObject it) => $"{it.GetConfigID()} ({it.GetID()})";

    /// <summary>A corner of a picture is air.</summary>
    private static bool Hides(RectF area, RectF other)
    {
        // Only the covered side is shrunk: something from 100 to 200 counts from 108 to 192, so a
        // board ending at 105 hides nothing and one ending at 110 does.
        var common = area.Intersect(Around(other, -Air));
        return common.Width > 0 && common.Height > 0;
    }

    /// <summary>
    /// The box around the visible sprites of a thing in screen pixels, without its shadows, which
    /// may be covered. A thing without such sprites gives an area of no size at its place on the
    /// ground.
    /// </summary>
    public static RectF PictureOf(BaseGameObject thing)
    {
        List<SpriteRenderer> parts = [];
        thing.Node.InChildren(parts, inactive: false);
        var camera = Camera.Main!;
        var areas = parts.Where(static it => it.Sprite != null && !it.Node.Name.Contains("shadow", StringComparison.Ordinal)).Select(static it => it.Bounds).ToList();
        if (areas.Count == 0) return new(PlaceOf(thing).X, PlaceOf(thing).Y, 0, 0);
        // The corners are joined in world units first and then sent through the camera, so its
        // position and zoom are part of the result.
        var low = camera.WorldToScreen(new(areas.Min(static it => it.X), areas.Min(static it => it.Y)));
        var high = camera.WorldToScreen(new(areas.Max(static it => it.Right), areas.Max(static it => it.Top)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private static Vector2 PlaceOf(BaseGameObject thing)
    {
        var ground = thing.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    /// <summary>
    /// The node's own position, which for the arrow serves as its tip.
    /// </summary>
    private static Vector2 PlaceOf(Node widget) => Camera.OfUi!.WorldToScreen(new(widget.Position.X, widget.Position.Y));

    /// <summary>In pixels.</summary>
    public static RectF AreaOf(Node widget)
    {
        var corners = new Vector2[4];
        widget.Rect!.Corners(corners);
        // Taking the extremes of the four corners gives an upright box for turned widgets too:
        // (10, 40), (30, 60), (50, 40) and (30, 20) become a square of 40 at (10, 20).
        var places = corners.Select(static it => Camera.OfUi!.WorldToScreen(it)).ToList();
        float x = places.Min(static it => it.X), y = places.Min(static it => it.Y);
        return new(x, y, places.Max(static it => it.X) - x, places.Max(static it => it.Y) - y);
    }

    /// <summary>
    /// A negative distance shrinks: 100 by 50 at (0, 0) with -8 becomes 84 by 34 at (8, 8).
    /// </summary>
    private static RectF Around(RectF area, float by) => new(area.X - by, area.Y - by, area.Width + 2 * by, area.Height + 2 * by);
}
