using Player;

namespace QuayMeadow.Game;

/// <summary>A friend's gift floats at a balloon, and the friend looks out of it. Its record has the sender's id in place of a row.</summary>
public sealed class BalloonGiftGameObject : BaseGameObject
{
    // from the tap until the server has answered
    private bool is_claiming;

    private int Sender => m_data.resource_id;
    private SocialGiftList? Gift => FriendDataManager.Instance.GetGiftLists().Find(it => it.UserId == Sender);

    public override bool IsCalling => true;

    public static string[] GetResName(BaseGameObjectData data) =>
        FriendConfig.Instance is { } rules ? [.. data.resource_id == MapManager.NeighbourId ? rules.chest_res_npc : rules.chest_res] : ["", ""];

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        if (AvatarPicture.IconOf(Sender, Gift?.Avatar ?? 0) is [var bundle, var asset]) current_child_obj!.Find("balloon/spr_anim/avator")!.Get<SpriteRenderer>()!.SetSprite(bundle, asset);
    }

    public override void OnClick()
    {
        if (is_claiming || Gift is not { } gift) return;
        string name = UserNames.Of(Sender, gift.UserName);
        is_claiming = FriendDataManager.Instance.ClaimGift(Sender, () => HUDController.Tell("friend.help.tips6", name), () => is_claiming = false);
    }
}
