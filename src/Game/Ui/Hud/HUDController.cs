using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The layer between the map and the windows: signs over the map, short tips, icons on their way.</summary>
public sealed class HUDController : Component
{
    private readonly Dictionary<string, hud_tips_info> tips_Infos = [], tips_Infos_static = [];
    // how far up the map things stand over which signs hang
    private readonly Dictionary<Node, float> heights = [];

    /// <summary>For signs that hang over things on the map.</summary>
    public Node MapSigns;
    /// <summary>For views that belong to the map.</summary>
    public Node CostPanel;
    /// <summary>For what lies before the windows.</summary>
    public Node FrontPanel;

    /// <summary>The player has seeds, a price or the like at hand, which would slip away if the map moved.</summary>
    public bool HasMapView
    {
        get
        {
            for (int i = 0; i < CostPanel.ChildCount; i++)
                if (CostPanel.Child(i).Active) return true;
            return false;
        }
    }

    /// <summary>A text over a point of the map. It takes the place of another with the same key.</summary>
    public void AddTips(Vector3 worldPos, string szText, string key, bool is_punch_style)
    {
        if (NewTip(tips_Infos, szText, key, Node) is { } tip) tip.SetData(worldPos, szText, key, true, is_punch_style);
    }

    /// <summary>A text about something on the map, which stays in sight.</summary>
    public void AddTips(BaseGameObject about, string szText, string key)
    {
        if (NewTip(tips_Infos, szText, key, Node) is not { } tip) return;
        tip.seen.about = about;
        tip.SetData(about.GetHUDWorldPosition(), szText, key, true, false);
    }

    /// <summary>A text in the middle of the screen. It takes the place of another with the same key.</summary>
    public void AddStaticTips(string szText, string key, bool is_punch_style)
    {
        if (NewTip(tips_Infos_static, szText, key, FrontPanel) is { } tip) tip.SetData(szText, key, is_punch_style);
    }

    /// <summary>Says something in passing, in the player's language. A window for what has to be read: <see cref="ConfirmView.Tell"/>.</summary>
    /// <param name="text">its key</param>
    /// <param name="values">for {0} and so on in the text</param>
    public static void Tell(string text, params object[] values) => GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n(text, values), text, false);

    public void DeleteTips(string key) => tips_Infos.Remove(key);
    public void DeleteStaticTips(string key) => tips_Infos_static.Remove(key);

    /// <summary>Closes all tips of the screen.</summary>
    /// <param name="but_newest">what was said a moment ago, as a window closed, is yet to be read</param>
    public void HideUITips(bool but_newest = false) => HideAll(tips_Infos_static, but_newest);

    /// <summary>Closes all tips over the map.</summary>
    public void Hide3DTips() => HideAll(tips_Infos);

    /// <summary>How large signs over buildings are: from afar there are many, and they would cover each other.</summary>
    public static float SignScale => CameraController.Instance is { } view ? MathF.Sqrt(view.min_size / view.CameraSize) : 1;

    /// <summary>Has what stands in front hang in front, whichever sign has come first.</summary>
    /// <param name="sign">one of <see cref="MapSigns"/></param>
    /// <param name="over">where it hangs</param>
    public void PutInOrder(Node sign, BaseGameObject over)
    {
        if (heights.Count > 2 * MapSigns.ChildCount)
            foreach (var gone in heights.Keys.Where(static it => !it.Alive()).ToList()) heights.Remove(gone);
        var place = over.GetBaseWorldPos();
        // of two in a row the right one is in front
        float height = heights[sign] = place.Y - place.X / 1000;
        sign.SiblingIndex = MapSigns.ChildCount - 1;
        int behind = MapSigns.ChildCount - 2;
        while (behind >= 0 && !(heights.TryGetValue(MapSigns.Child(behind), out float other) && other >= height)) behind--;
        sign.SiblingIndex = behind + 1;
    }

    /// <summary>Groups the signs of one kind; made at first use.</summary>
    public Node GetBuildingHudRootByName(string name)
    {
        if (MapSigns.Find(name) is { } known) return known;
        var root = new Node(name);
        root.UseRect();
        root.SetParent(MapSigns, false);
        return root;
    }

    /// <returns>null when the same is to be read already</returns>
    private static hud_tips_info? NewTip(Dictionary<string, hud_tips_info> tips, string text, string key, Node parent)
    {
        if (tips.TryGetValue(key, out var shown))
        {
            if (shown.lblTips.Text == text) return null;
            shown.HideTipsInfoNow();
        }
        return hud_tips_info.Create(parent) is { } tip ? tips[key] = tip : null;
    }

    private static void HideAll(Dictionary<string, hud_tips_info> tips, bool but_newest = false)
    {
        foreach (var tip in tips.Values.ToArray())
            if (!but_newest || !tip.IsNew) tip.HideTipsInfoNow();
    }
}
