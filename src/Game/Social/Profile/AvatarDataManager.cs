namespace QuayMeadow.Game;

/// <summary>The faces that the player can have.</summary>
public static class AvatarDataManager
{
    private static readonly SeenIds seen = new("Avatar");

    /// <summary>The player's own first. Presents of friends are a surprise until they are there.</summary>
    public static List<AvatarConfig> avatarList =>
        [.. AvatarConfig.config.Values.Where(static it => !it.IsSurprise || !IsLocked(it)).OrderBy(IsLocked).ThenBy(static it => it.sort)];

    public static bool HasNew => AvatarConfig.config.Values.Any(IsNew);

    private static Player.Player? Me => PlayerDataManager.Instance.Player;

    public static bool IsLocked(AvatarConfig avatar) => avatar.IsLocked(Me?.Level ?? 0, BagDataManager.Instance.GetItemCountById);

    public static bool IsWorn(AvatarConfig avatar) => avatar.id == Me?.Avatar;

    /// <summary>The player has it, and has not looked at it yet.</summary>
    public static bool IsNew(AvatarConfig avatar) => !IsLocked(avatar) && !IsWorn(avatar) && !seen.Contains(avatar.id);

    public static void Choose(int id)
    {
        if (id == Me?.Avatar) return;
        // whoever takes off a face knows it
        foreach (int known in (int[])[id, Me!.Avatar]) seen.Add(known);
        NetworkManager.Instance.Request("change_avatar", new() { { "avatar_id", id } });
    }
}
