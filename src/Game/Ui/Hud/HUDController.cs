using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The layer between the map and the windows: signs over the map, short tips, icons on their way.</summary>
public sealed class HUDController : Component
{
    private readonly Dictionary<string, hud_tips_info> tips_Infos = [], tips_Infos_static = [];

    /// <summary>For signs that hang over things on the map.</summary>
    public Node MapSigns;
    /// <summary>For views that belong to the map.</summary>
    public Node CostPanel;
    /// <summary>For what lies before the windows.</summary>
    public Node FrontPanel;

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
    public void HideUITips() => HideAll(tips_Infos_static);

    /// <summary>Closes all tips over the map.</summary>
    public void Hide3DTips() => HideAll(tips_Infos);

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

    private static void HideAll(Dictionary<string, hud_tips_info> tips)
    {
        foreach (var tip in tips.Values.ToArray()) tip.HideTipsInfoNow();
    }
}
