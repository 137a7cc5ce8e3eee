using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A cooperative that a search has found.</summary>
public sealed class CooperativeItem : Component
{
    public CoopBadgeItem badgeItem;
    public Label tx_name, open_type, member_num;
    /// <summary>What speaks for it; a tap tells what.</summary>
    public Node have_friend, lang_same, lv_same;

    /// <summary>How many members there are, of how many there can be.</summary>
    public static string Count(int members) => string.Create(CultureInfo.InvariantCulture, $"{members}/{CooperativeConfig.instance!.max_member}");

    /// <param name="club">as the search tells it: without its members</param>
    /// <param name="view">shows it on a tap</param>
    public void SetData(Cooperative club, CooperativeView view)
    {
        badgeItem.SetData(club.BadgeAndFlag, coop_division: club.CurrentLevel);
        tx_name.Text = club.Name;
        open_type.Text = CoopDataManager.Instance.SetOpenType(club.OpenType);
        member_num.Text = Count(club.MemberCount);
        Mark(have_friend, club.IsFriend, "Community_word_63");
        Mark(lang_same, club.Lang == SettingManager.Instance.CurLanguage.ToString(), "Community_word_64");
        Mark(lv_same, club.AverageLevel == PlayerDataManager.Instance.Player!.Level, "Community_word_65");
        EventListener.Get(Node).onClick = _ => view.LookAt(club.Id);
    }

    private static void Mark(Node mark, bool is_so, string meaning)
    {
        mark.Active = is_so;
        EventListener.Get(mark).onClick = _ => HUDController.Tell(meaning);
    }
}
