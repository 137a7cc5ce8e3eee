/*
 * Keeps the letters from the server, remembers which were read, and leads to what a letter is
 * about. Replies are merged by id, sorted and announced with one event that the menu button
 * listens to. Letters past their end are dropped when the list is sorted or fetched, and those
 * above the player's level stay stored but are left out of what is shown. Read marks live in the
 * settings, with a set in memory for quick questions.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The player's mailbox, as the server last told it. Letters that a player is too young for lie there unseen.</summary>
public sealed class MailDataManager : SessionSingleton<MailDataManager>
{
    /// <summary>Below it a letter leads to what a task can lead to.</summary>
    public const int MAIL_GOTO_TYPE_START = (int)GotoType.Payment;

    private const string ReadKey = "MAIL_IS_READ_{0}";

    private readonly List<Player.Mail> _all_mails = [];
    // PERF: as the settings have it, which are slower to ask
    private readonly HashSet<int> read = [];

    /// <summary>Where only letters lead to.</summary>
    public enum GotoType { None = 0, Payment = 12, Friend = 13, PassBattle = 14, Marathon = 15, PiggyBank = 16 }

    /// <summary>
    /// Counts as 0 while there is no player, which leaves only letters for level 0 or below
    /// visible.
    /// </summary>
    private static int Level => PlayerDataManager.Instance.Player?.Level ?? 0;

    [Reply("mail_list", order: 1)]
    public void RpMailList(MailList data)
    {
        foreach (var mail in data.Mails)
        {
            // A letter sent again replaces its older copy; letters that the reply does not mention
            // stay.
            _all_mails.RemoveAll(it => it.Id == mail.Id);
            _all_mails.Add(mail);
            if (UtilsFunc.GetInt(string.Format(null, ReadKey, mail.Id)) == 1) read.Add(mail.Id);
        }
        RefreshMailsSorting();
        Tell();
    }

    /// <summary>Gifts first, then what has not been read.</summary>
    public void RefreshMailsSorting()
    {
        RemoveOutDateMails();
        // Ascending by rank, then by Sort from high to low: (1, -5) comes before (1, -2), and both
        // before (3, -9).
        _all_mails.Sort(static (a, b) => (RankOf(a), -a.Sort).CompareTo((RankOf(b), -b.Sort)));
    }

    public void RemoveOutDateMails()
    {
        int now = TimeManager.Instance.GetServerTime();
        // A letter stays through its last second. The event goes out only after a removal, because
        // the menu button reacts to it by calling GetMails, which comes back here.
        if (_all_mails.RemoveAll(it => it.EndTime < now) > 0) Tell();
    }

    /// <summary>What the player sees.</summary>
    public List<Player.Mail> GetMails()
    {
        RemoveOutDateMails();
        // Makes a new list, which callers may keep while the mailbox changes. Adverts have level
        // -1 and pass for everyone.
        return _all_mails.FindAll(static it => it.Level <= Level);
    }

    public Player.Mail? GetMail(int id) => _all_mails.Find(it => it.Id == id);

    /// <summary>Whether there is something to be read or taken.</summary>
    public bool UnclaimedOrUnreadExist()
    {
        // Skips outdated letters without removing them, so asking neither changes the list nor
        // posts an event.
        int now = TimeManager.Instance.GetServerTime();
        foreach (var mail in _all_mails)
            if (mail.Level <= Level && mail.EndTime >= now && (mail.Unrewarded() || !mail.IsRead())) return true;
        return false;
    }

    public bool IsRead(int id) => read.Contains(id);

    public void Read(int id)
    {
        // Add returns false for a letter already read, which saves the write, the sorting and the
        // event.
        if (!read.Add(id)) return;
        UtilsFunc.SetInt(string.Format(null, ReadKey, id), 1);
        RefreshMailsSorting();
        Tell();
    }

    /// <summary>To what a letter is about.</summary>
    public void Goto(Player.Mail mail)
    {
        // From 12 up the number is a GotoType; below that it is read as a TaskGotoType.
        if (mail.GotoType >= MAIL_GOTO_TYPE_START) MailGoto((GotoType)mail.GotoType, mail.GotoId);
        else if ((TaskGotoType)mail.GotoType is TaskGotoType.Build or TaskGotoType.BuildGroup) Journey.Instance.To(MapIds.Home, Lead);
        else Lead();

        void Lead() => TaskDataManager.Instance.TaskGoto(new((TaskGotoType)mail.GotoType, mail.GotoId, InFog: true));
    }

    /// <summary>What is not open says so.</summary>
    public void MailGoto(GotoType goto_type, int goto_param)
    {
        // For each guarded type the bare case after it catches a failed condition and tells the
        // player. A number that is not listed does nothing.
        switch (goto_type)
        {
            case GotoType.Payment:
                PaymentView.Show(goto_param);
                break;
            case GotoType.Friend when Level >= FriendConfig.Instance!.open_lv:
                FriendView.Show();
                break;
            case GotoType.Friend:
                HUDController.Tell("key:等级不够");
                break;
            case GotoType.PassBattle when PassDataManager.Instance.GetPassTimeLeft() > 0:
                PassBattleView.Show();
                break;
            case GotoType.PassBattle:
                HUDController.Tell("key:通行证未开放");
                break;
            case GotoType.Marathon when MarathonDataManager.IsShown && RankingDataManager.Instance.IsRunning && Level >= RankingDataManager.OpenLevel:
                RankingDataManager.Instance.Open();
                break;
            case GotoType.Marathon:
                HUDController.Tell("key:马拉松未开放");
                break;
            case GotoType.PiggyBank when PiggyBankDataManager.Instance.IsPiggyOpenning():
                PiggyBankView.Show();
                break;
            case GotoType.PiggyBank:
                HUDController.Tell("key:存钱罐未开放");
                break;
        }
    }

    /// <summary>
    /// Gives 1 for an unread gift, 2 for a read one, 3 for an unread letter with nothing to take
    /// and 4 for a read one.
    /// </summary>
    private static int RankOf(Player.Mail mail) => (mail.Unrewarded() ? 1 : 3) + (mail.IsRead() ? 1 : 0);

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.MAIN_MENU_MAIL_RED_NODE_REFRESH);
}
