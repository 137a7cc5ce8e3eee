namespace QuayMeadow.Game;

/// <summary>Somebody's face in a frame.</summary>
public sealed class AvatarPicture : Component
{
    /// <summary>What everybody begins with.</summary>
    private const int First = 18000;

    public RawImage imgPlayer;

    /// <summary>Bundle and asset of a face.</summary>
    /// <param name="user_id">whose; Pip always looks the same</param>
    /// <param name="avatar">as the server tells it; it may be newer than this game</param>
    public static IReadOnlyList<string>? IconOf(int user_id, int avatar) =>
        (AvatarConfig.GetRow(user_id == MapManager.NeighbourId ? FriendDataManager.npc_avatar : avatar) ?? AvatarConfig.GetRow(First))?.icon;

    /// <inheritdoc cref="IconOf"/>
    public void SetData(int user_id, int avatar) => imgPlayer.SetTexture(IconOf(user_id, avatar));
}
