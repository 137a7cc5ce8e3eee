namespace QuayMeadow.Game;

/// <summary>How people are called wherever they are shown.</summary>
public static class UserNames
{
    /// <summary>Whose island is shown on a visit.</summary>
    public static string OfHost => Of(MapManager.Instance.current_visit_user_id, FriendDataManager.Instance.GetPraiseInfo()?.UserName ?? "");

    /// <summary>Fit for every label and text: nothing in it is taken for a tag.</summary>
    /// <param name="user_id">whose; Pip's name is in the player's language</param>
    /// <param name="name">as the server tells it</param>
    public static string Of(int user_id, string name) => user_id == MapManager.NeighbourId ? UtilsFunc.I18n(FriendDataManager.npc_name) : Markup.Plain(name);
}
