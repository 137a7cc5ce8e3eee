namespace QuayMeadow.Game;

/// <summary>A place for a medal on somebody's card. The player's own opens the medals.</summary>
public sealed class MedalDisplayItem : Component
{
    public RawImage icon;
    /// <summary>An open place without a medal, and one that a later level opens.</summary>
    public Node sign_plus, go_lock;
    /// <summary>There is a medal that the player has not seen.</summary>
    public Node tip;

    private static PlayerDataManager Me => PlayerDataManager.Instance;

    /// <summary>The player's own.</summary>
    public void SetData(int index)
    {
        bool is_open = index < Me.MedalPlaces;
        int medal = is_open ? (Me.Player?.Medals ?? []).ElementAtOrDefault(index) : 0;
        Show(medal);
        go_lock.Active = !is_open;
        sign_plus.Active = is_open && medal == 0;
        // it invites only who has one to put there
        sign_plus.Get<Image>()!.SetGreyColor(!Me.medal_list.Exists(static it => Medals.IsEarned(it) && !Medals.IsWorn(it)));
        tip.Active = is_open && Me.have_new_medal;
        EventListener.Get(Node).onClick = _ =>
        {
            if (is_open) PlayerInfoMedalView.Show(index);
            else HUDController.Tell("barrage.unlock.level.1", LevelOf(index));
        };
    }

    /// <summary>Somebody else's.</summary>
    public void VisitInfoSetDate(int medal)
    {
        Show(medal);
        go_lock.Active = sign_plus.Active = tip.Active = false;
        EventListener.Get(Node).onClick = null;
    }

    private void Show(int medal) => icon.SetTexture(MedalConfig.GetRow(medal)?.icon);

    private static int LevelOf(int index) => RoleLevelConfig.config.Values.FirstOrDefault(it => it.show_medal_count == index + 1)?.id ?? 0;
}
