namespace QuayMeadow.Game;

/// <summary>How people are called wherever they are shown.</summary>
public static class UserNames
{
    /// <summary>Whose island is shown on a visit.</summary>
    public static string OfHost => Of(MapManager.Instance.current_visit_user_id, FriendDataManager.Instance.GetPraiseInfo()?.UserName ?? "");

    /// <summary>The player themselves.</summary>
    public static string OfPlayer => Of(NetworkManager.Instance.UserID, PlayerDataManager.Instance.Player?.UserName ?? "");

    /// <summary>Somebody on the map. The figure that the player leads is called as they are.</summary>
    public static string Of(NPCConfig person) => UtilsFunc.I18n(person.name, OfPlayer);

    /// <summary>Fit for every label and text: nothing in it is taken for a tag.</summary>
    /// <param name="user_id">whose; Pip's name is in the player's language</param>
    /// <param name="name">as the server tells it</param>
    public static string Of(int user_id, string name) => user_id == MapManager.NeighbourId ? UtilsFunc.I18n(FriendDataManager.npc_name) : Markup.Plain(name);
}
