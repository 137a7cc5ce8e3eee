namespace QuayMeadow.Game;

/// <summary>What the player asks for, and how long they have to wait before they may.</summary>
public sealed partial class CoopDataManager
{
    /// <summary>Those that have to do with settings, and letters to all.</summary>
    public static readonly CooperativePurviewConfig every_right = new()
    {
        modify_announcement = 1, modify_status = 1, modify_join_level = 1, modify_lang = 1, modify_avatar = 1, send_all_mail = 1,
    };

    /// <summary>The socket may be quicker than the answer, which is then an old one: it is asked for again.</summary>
    public void RequestSelfCoopInfo(Action? told = null)
    {
        int before = member_lists;
        NetworkManager.Instance.Request("coop_self_info", null, () =>
        {
            if (member_lists != before) RequestSelfCoopInfo(told);
            else told?.Invoke();
        });
    }

    /// <param name="id">a cooperative</param>
    /// <param name="msg_id">the message that has led there; 0 = none</param>
    public void RequestOtherCoopInfo(int id, int msg_id) => Request("coop_coop_info", new() { { "coop_id", id }, { "msg_id", msg_id } });

    public void GetMessageInfo() => Request("coop_msg_info");
    public void RequestCoopAvatar() => Request("coop_avatar_info");
    public void SearchClub(string str) => Request("coop_search", new() { { "condition", str } });
    public void ChangeMemberPost(int id, int post_id) => Request("coop_appoint", new() { { "appoint_user_id", id }, { "job_id", post_id } });
    public void SendMemberMessage(string desc, Action sent, Action refused) => NetworkManager.Instance.Request("coop_send_all", new() { { "msg", desc } }, sent, refused);

    /// <summary>Answers somebody who wants to join.</summary>
    /// <param name="user_id">who has asked</param>
    /// <param name="type">1 = yes</param>
    public void AgreeJoinClubApply(int user_id, int type) => Request("coop_agree", new() { { "agree_user_id", user_id }, { "type", type } });

    public void InviteJoinnClub(int player_id)
    {
        Request("coop_invite", new() { { "invite_user_id", player_id } });
        HUDController.Tell("Community_word_92");
    }

    /// <param name="club_id">which one</param>
    /// <param name="is_open">it takes everybody at once; else it has to answer</param>
    public void SendJoinClubApply(int club_id, bool is_open)
    {
        if (SendCoopApplyCool(club_id) is > 0 and var wait)
        {
            HUDController.Tell("Community_word_132", UtilsFunc.FormatH2M2S2Trim(wait, -1));
            return;
        }
        NetworkManager.Instance.Request("coop_join", new() { { "coop_id", club_id } }, () => RequestSelfCoopInfo());
        if (!is_open) HUDController.Tell("Community_word_92");
    }

    /// <summary>Answers an invitation.</summary>
    /// <param name="msg_id">the message that it came with</param>
    /// <param name="type">1 = yes</param>
    public void AgreeClubApply(int msg_id, int type)
    {
        if (type == 1 && IsHaveCoop())
        {
            HUDController.Tell("Community_word_143");
            return;
        }
        Request("coop_accept", new() { { "msg_id", msg_id }, { "type", type } });
        message_info?.CooperativeMessages.RemoveAll(it => it.Id == msg_id);
        EventManager.Instance.PostEvent(EventConfig.COOMPERATIVE_MESSAGE_INFO);
    }

    /// <summary>Leaves, or sends another member away.</summary>
    public void ExitClub(int id)
    {
        if (id != Me || IsHaveCoop()) Request("coop_exit", new() { { "exit_user_id", id } });
    }

    // ---- Waits, in seconds; less than 1 is none

    /// <summary>What leaving now would bring.</summary>
    public int GetJoinCoopWaitTime() =>
        join_cool_info == null ? 0 : Cooperatives.WaitAfterLeaving(Rules, join_cool_info.ExitTimes, GetMyselfMemberInfo()?.JoinTime ?? Now, Now);

    public int GetJoinWaitCool() => join_cool_info == null ? 0 : join_cool_info.NextJoinTime - Now;

    /// <summary>Until a cooperative takes the player back that has sent them away.</summary>
    public int JoinCoopCoolById(int id) =>
        join_cool_info?.CooperativeAttributesKickeds.Find(it => it.CooperativeId == id) is { } kicked ? kicked.KickedTime + Rules.kicked_interval - Now : 0;

    /// <summary>Until the same cooperative may be asked again.</summary>
    public int SendCoopApplyCool(int club_id) => apply_list.Find(it => it.CooperativeId == club_id) is { } asked ? asked.CreatedAt + Rules.apply_interval - Now : 0;

    public int SendAllMessageCool() => membership.Own == null ? 0 : membership.Own.SendAllMessageTime + Rules.message_cool - Now;

    /// <summary>Members get one letter at a time, whoever writes it.</summary>
    /// <returns>whether the player has to wait</returns>
    public bool TellWaitForLetter()
    {
        if (SendAllMessageCool() is not (> 0 and var wait)) return false;
        HUDController.Tell("Community_word_93", UtilsFunc.FormatH2M2S2Trim(wait, -1));
        return true;
    }

    // ---- Rights

    /// <summary>The player's post. Whoever is in no cooperative has the lowest.</summary>
    public int GetMyselfPurview() => GetMyselfMemberInfo()?.Purview ?? Cooperatives.Lowest;

    /// <summary>What the post allows; nothing when the table does not know it.</summary>
    public CooperativePurviewConfig GetMyselfRights() => CooperativePurviewConfig.GetRow(GetMyselfPurview()) ?? new();

    /// <summary>What the player may change about the cooperative. A post that the table does not know may change everything.</summary>
    public CooperativePurviewConfig GetSettingRights() => CooperativePurviewConfig.GetRow(GetMyselfPurview()) ?? every_right;

    public bool IsCanInviteMember() => GetMyselfRights().invite_and_agaree == 1;
    public bool IsCanSetReserve() => GetMyselfMemberInfo() != null && GetMyselfRights().reserve_task == 1;
    public bool IsDisplaySeasonStic() => GetMyselfMemberInfo() != null && GetMyselfRights().statistics_display == 1;
    public bool CoopIsFull() => IsHaveCoop() && membership.Own!.MemberCount >= Rules.max_member;

    /// <summary>Whether a text that others would read has a word in it that nobody may write.</summary>
    public bool IsHaveFitterWorld(string str) => PublicTexts.HasForbiddenWord(str, CooperativeFitterWordConfig.config.Values);

    private static void Request(string action, Form? form = null) => NetworkManager.Instance.Request(action, form);
}
