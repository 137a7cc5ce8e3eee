namespace QuayMeadow.Game;

/// <summary>The player's cooperative, what they hear of others, and the search for one. It has one page at a time.</summary>
public sealed class CooperativeView : LayoutBase
{
    public const int Own = 0, Messages = 1, Search = 2;

    public Node btn_back;
    public Label lbl_title;
    public ToggleTag[] page_go;
    public CooperativeInfoItem coop_part;
    public CoopCreateItem create_part;
    public CoopBadgePageItem badge_edit;
    public CoopMessagePartItem message_part;
    public CoopSearchItem search_part;
    public CoopMemberTipsItem tipsItem;

    private int page_index;
    private bool was_member;
    // a cooperative that the player wants to see, until the server has told of it
    private int awaited;

    private static CoopDataManager Data => CoopDataManager.Instance;

    /// <param name="page">one of its tabs</param>
    public static void Show(int page = Own) => GUIManager.Instance.ShowLayout<CooperativeView>(view => view.SelectPage(page));

    public override void OnShow()
    {
        ToggleTag.OnTap(page_go, SelectPage);
        Listen(EventConfig.COOMPERATIVE_INFO_UPDATE, Refresh);
        Listen(EventConfig.COOMPERATIVE_MESSAGE_INFO, Refresh);
        Listen(EventConfig.COOMPERATIVE_SEARCH_INFO, search_part.Refresh);
        Data.GetMessageInfo();
        // how often members have helped is told to nobody by itself
        if (Data.IsHaveCoop()) Data.RequestSelfCoopInfo();
        SelectPage(Own);
    }

    public void SelectPage(int index)
    {
        page_index = index;
        was_member = Data.IsHaveCoop();
        ToggleTag.Select(page_go, index);
        ShowNews();
        switch (index)
        {
            case Messages:
                Turn(message_part, "Community_word_3");
                message_part.SetData(this);
                break;
            case Search:
                Turn(search_part, "Community_word_4");
                search_part.SetData(this);
                break;
            case Own when was_member:
                Turn(coop_part, "Community_word_2");
                coop_part.SetData(this, Data.GetMyCoopID());
                break;
            default:
                Turn(create_part, "Community_word_1");
                create_part.SetData(this, is_create: true);
                break;
        }
    }

    /// <summary>The player changes what the members have agreed on.</summary>
    public void Edit()
    {
        Turn(create_part, "Community_word_16", () => SelectPage(Own));
        create_part.SetData(this, is_create: false);
    }

    /// <param name="badge">what it is now</param>
    /// <param name="chosen">gets the new one, and the form comes back</param>
    public void EditBadge(string badge, Action<string> chosen)
    {
        (string title, var back) = (lbl_title.Text, was_member ? () => SelectPage(Own) : (Action?)null);
        void Return()
        {
            Turn(create_part, "", back);
            lbl_title.Text = title;
        }
        Turn(badge_edit, "Community_word_44", Return);
        badge_edit.SetData(badge, it =>
        {
            Return();
            chosen(it);
        });
    }

    /// <summary>Shows a cooperative as soon as the server has told of it.</summary>
    /// <param name="id">which one</param>
    /// <param name="msg_id">the message that has led there; 0 = none</param>
    public void LookAt(int id, int msg_id = 0)
    {
        awaited = id;
        if (id == Data.GetMyCoopID()) Refresh();
        else Data.RequestOtherCoopInfo(id, msg_id);
    }

    private void Refresh()
    {
        ShowNews();
        bool is_member = Data.IsHaveCoop();
        if (is_member != was_member) SelectPage(is_member ? Own : page_index);
        else if (awaited != 0 && CooperativeInfoItem.Find(awaited) != null)
        {
            int id = awaited, from = page_index;
            Turn(coop_part, "Community_word_2", () => SelectPage(from));
            coop_part.SetData(this, id);
        }
        else if (coop_part.Node.Active) coop_part.Refresh();
        else if (message_part.Node.Active) message_part.Refresh();
    }

    private void ShowNews() => page_go[Messages].NewFlag.Active = Data.new_message && page_index != Messages;

    /// <param name="page">takes the place of the one before</param>
    /// <param name="title">a text's key</param>
    /// <param name="back">what the way back does; without it there is none</param>
    private void Turn(Component page, string title, Action? back = null)
    {
        awaited = 0;
        tipsItem.Node.Active = false;
        foreach (var it in (Component[])[coop_part, create_part, badge_edit, message_part, search_part]) it.Node.Active = it == page;
        lbl_title.Text = UtilsFunc.I18n(title);
        btn_back.Active = back != null;
        EventListener.Get(btn_back).onClick = _ => back?.Invoke();
    }
}
