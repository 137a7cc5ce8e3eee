namespace QuayMeadow.Game;

/// <summary>Somebody's face in a frame.</summary>
public sealed class AvatarPicture : Component
{
    public RawImage imgPlayer;

    /// <param name="user_id">whose; Pip always looks the same</param>
    /// <param name="avatar">as the server tells it; for one that does not exist the frame is empty</param>
    public void SetData(int user_id, int avatar) =>
        imgPlayer.SetTexture(AvatarConfig.GetRow(user_id == MapManager.NeighbourId ? FriendDataManager.npc_avatar : avatar)?.icon);
}
