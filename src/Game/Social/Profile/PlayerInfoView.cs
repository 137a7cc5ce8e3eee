namespace QuayMeadow.Game;

/// <summary>Somebody's card: their face, name and level, the medals that they wear, and what they have achieved.</summary>
public sealed class PlayerInfoView : LayoutBase
{
    public Node btn_help, btn_rename;
    /// <summary>On the player's own card it opens the choice of faces.</summary>
    public Node go_avatar;
    public Node avatar_new;
    public AvatarPicture ri_avatar;
    public Label tx_name, tx_lv, tx_exp;
    public Node medal_bg;
    public MedalDisplayItem[] display_items;
    /// <summary>Below the medals, and instead of them.</summary>
    public ListView ach_list_1, ach_list_2;

    private List<AchievementConfig> achievements = [];

    /// <summary>Whose card it is; 0 for the player's own.</summary>
    public static int visit_id { get; private set; }

    /// <summary>It is somebody else's.</summary>
    public static bool is_visit => visit_id != 0;

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static FriendDataManager People => FriendDataManager.Instance;

    /// <summary>What has come of the one who is shown; null until then.</summary>
    private static Player.SocialUserInfo? Card => People.GetVisitInfo() is { } card && card.UserId == visit_id ? card : null;

    /// <param name="_visit_id">0 for the player</param>
    public static void Show(int _visit_id)
    {
        int other = _visit_id == NetworkManager.Instance.UserID ? 0 : _visit_id;
        if (other != 0) People.VisitMapFriendInfo(other);
        GUIManager.Instance.ShowLayout<PlayerInfoView>(view => view.SetData(other));
    }

    public override void OnShow()
    {
        foreach (string change in (string[])[EventConfig.PLAYER_INFO_UPDATE, EventConfig.BAG_INFO_UPDATE, EventConfig.ACHIEVEMENT_INFO_UPDATE, EventConfig.FRIEND_PERSON_INFO])
            Listen(change, Refrush);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("player.info"));
        EventListener.Get(btn_rename).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.RenameView);
        EventListener.Get(go_avatar).onClick = _ => { if (!is_visit) AvatarChooseView.Show(); };
        achievements = Me.acountList;
        foreach (var list in (ListView[])[ach_list_1, ach_list_2]) InitListView(list);
        SetData(0);
    }

    private void SetData(int id)
    {
        visit_id = id;
        btn_rename.Active = !is_visit;
        Refrush();
    }

    private void InitListView(ListView list)
    {
        list.item_temp.Active = false;
        list.getItemCountHandler = () => achievements.Count;
        list.updateItemHandler = (cell, index) => cell.Get<AchievementDisplayItem>()!.SetData(achievements[index], ProgressOf(achievements[index].id));
    }

    private void Refrush()
    {
        var (name, level, avatar) = WhoIsShown();
        tx_name.Text = UserNames.Of(visit_id, name);
        tx_lv.Text = level > 0 ? $"{level}" : "";
        // of others only the level is known, and after the last one there is no way on
        int next = Me.GetNextLevelExp(), start = RoleLevelConfig.GetRow(level)?.exp_sum ?? 0;
        tx_exp.Node.Active = !is_visit && next > start;
        tx_exp.Text = $"{Me.GetExp() - start}/{next - start}";
        ri_avatar.SetData(visit_id, avatar);
        avatar_new.Active = !is_visit && MainMenuExpObj.have_new_avatar;

        int[] medals = Card?.Medals ?? [];
        medal_bg.Active = !is_visit || medals.Length > 0;
        for (int i = 0; i < display_items.Length; i++)
        {
            display_items[i].Node.Active = !is_visit || i < medals.Length;
            if (!is_visit) display_items[i].SetData(i);
            else if (i < medals.Length) display_items[i].VisitInfoSetDate(medals[i]);
        }
        ach_list_1.Node.Active = medal_bg.Active;
        ach_list_2.Node.Active = !medal_bg.Active;
        (medal_bg.Active ? ach_list_1 : ach_list_2).ReloadData();
    }

    /// <summary>From whoever knows them. Of a stranger nothing is shown until it is known.</summary>
    private (string name, int level, int avatar) WhoIsShown()
    {
        if (!is_visit) return Me.Player is { } me ? (me.UserName, me.Level, me.Avatar) : default;
        if (visit_id == MapManager.NeighbourId) return ("", FriendDataManager.npc_level, FriendDataManager.npc_avatar);
        if (People.GetFriendInfoByID(visit_id) is { } friend) return (friend.UserName, friend.Level, friend.Avatar);
        if (CoopDataManager.Instance.GetMemberInfo(visit_id) is { } member) return (member.UserName, member.Level, member.Avatar);
        if (People.GetPraiseInfo(visit_id) is { } host) return (host.UserName, host.Level, host.Avatar);
        return ("", 0, 0);
    }

    private int ProgressOf(int achievement) =>
        (is_visit ? Card?.AchievementInfoes.Find(it => it.AchId == achievement) : AchievementDataManager.Instance.GetAchievementInfo(achievement))?.Progress ?? 0;
}
