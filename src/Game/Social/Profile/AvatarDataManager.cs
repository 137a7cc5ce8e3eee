namespace QuayMeadow.Game;

/// <summary>The faces that the player can have.</summary>
public sealed class AvatarDataManager : SessionSingleton<AvatarDataManager>
{
    private static readonly SeenIds seen = new("Avatar");

    /// <summary>Called when a face is new, or is it no more.</summary>
    public static event Action? AvatarRufrushFunc;

    /// <summary>Those that the player has and has not looked at yet.</summary>
    public List<int> new_avatar_list { get; private set; } = [];

    /// <summary>The player's own first. Presents of friends are a surprise until they are there.</summary>
    public static List<AvatarConfig> avatarList =>
        [.. AvatarConfig.config.Values.Where(static it => !it.is_surprise || !IsLocked(it)).OrderBy(IsLocked).ThenBy(static it => it.sort)];

    private static Player.Player? Me => PlayerDataManager.Instance.Player;

    public static bool IsLocked(AvatarConfig avatar) => avatar.IsLocked(Me?.Level ?? 0, BagDataManager.Instance.GetItemCountById);

    public static bool IsWorn(AvatarConfig avatar) => avatar.id == Me?.Avatar;

    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnItemsCounted(List<int> items)
    {
        foreach (int id in items.Where(AvatarConfig.config.ContainsKey)) Instance.GetNewAvatarByItem(id);
    }

    public void CheckAllNewAvatar()
    {
        new_avatar_list = [.. from it in AvatarConfig.config.Values where !IsLocked(it) && !IsWorn(it) && !seen.Contains(it.id) select it.id];
        AvatarRufrushFunc?.Invoke();
    }

    /// <summary>The player has come to a level, and may have passed others on the way.</summary>
    public void GetNewAvatarByLv(int lv) => CheckAllNewAvatar();

    /// <summary>A face has come as an item.</summary>
    public void GetNewAvatarByItem(int id)
    {
        if (!new_avatar_list.Contains(id)) CheckAllNewAvatar();
    }

    public void Choose(int id)
    {
        if (id == Me?.Avatar) return;
        // whoever takes off a face knows it
        foreach (int known in (int[])[id, Me!.Avatar]) seen.Add(known);
        CheckAllNewAvatar();
        NetworkManager.Instance.Request("change_avatar", new() { { "avatar_id", id } });
    }
}
