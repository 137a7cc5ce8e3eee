/*
 * Lets the player fill in the draft of a greeting card from a list of sentences and pages of
 * pictures. SetData must come first: it fetches design and draft and hangs up the handlers, but
 * the list is loaded only when Select has settled on a part. A choice is written as an index
 * straight into the draft, and GREETING_CARD_INFO_SET is posted so that the card view redraws.
 * After one of the first three lines the list moves on by itself.
 */
namespace QuayMeadow.Game;

/// <summary>What there is to choose for a greeting card: sentences for the part that was tapped, and pictures.</summary>
public sealed class GreetingCardEditPanel : Component
{
    private const int LinesTab = 1, SenderTab = 2;
    private const float NextLineDelay = 0.2f;

    public Node btn_close, arrow_left, arrow_right;
    /// <summary>Greeting, lines, sender.</summary>
    public ToggleTag[] tgls;
    /// <summary>The pictures of one page.</summary>
    public GreetingCardIconItem[] icon_items;
    public ListView listView;

    private int resource_id;
    private GreetingCardConfig design = null!;
    private GreetingCardTemp card = null!;
    private GreetingCardContentType part;
    private int page;

    private static GreetingCardDataManager Data => GreetingCardDataManager.Instance;
    /// <summary>
    /// Index of the last page, counted from 0: with 8 places, 16 pictures give 15 / 8 = 1 and 17
    /// give 2. An empty list still has page 0.
    /// </summary>
    private int LastPage => Math.Max(0, design.icon_list.Count - 1) / icon_items.Length;

    /// <param name="resource_id">the kind of easel</param>
    /// <param name="close">a tap on the close button</param>
    public void SetData(int resource_id, Action close)
    {
        (this.resource_id, design, card) = (resource_id, GreetingCardDataManager.DesignOf(resource_id), Data.GetGreetingCardTempByResourceId(resource_id));
        // Opens at the page of the picture already chosen: with 8 places, picture 10 is on page 1.
        // Nothing chosen is -1, which counts as 0.
        page = Math.Max(0, card[GreetingCardContentType.Icon]) / icon_items.Length;
        EventListener.Get(btn_close).onClick = _ => close();
        EventListener.Get(tgls[0].obj).onClick = _ => Select(GreetingCardContentType.Appellation);
        EventListener.Get(tgls[LinesTab].obj).onClick = _ => Select(Data.NextTypeWithInText(resource_id));
        EventListener.Get(tgls[SenderTab].obj).onClick = _ => Select(GreetingCardContentType.Sender);
        EventListener.Get(arrow_left).onClick = _ => Turn(-1);
        EventListener.Get(arrow_right).onClick = _ => Turn(1);
        listView.item_temp.Active = false;
        listView.getItemCountHandler = () => Sentences.Count;
        listView.updateItemHandler = (cell, index) =>
        {
            cell.Get<GreetingCardListItem>()!.SetData(Sentences[index], card[part] == index);
            EventListener.Get(cell).onClick = _ => Choose(index);
        };
        Turn(0);
    }

    /// <summary>Shows the sentences for a part. Pictures are always there: for them the next sentences are shown that are missing.</summary>
    public void Select(GreetingCardContentType asked)
    {
        part = asked <= GreetingCardContentType.Sender ? asked : Data.NextType(resource_id);
        ToggleTag.Select(tgls, part switch { GreetingCardContentType.Appellation => 0, GreetingCardContentType.Sender => SenderTab, _ => LinesTab });
        listView.ReloadData();
        listView.ResetPosition();
    }

    private List<string> Sentences => design.Choices[(int)part];

    private void Choose(int index)
    {
        card[part] = index;
        listView.ReloadData();
        EventManager.Instance.PostEvent(EventConfig.GREETING_CARD_INFO_SET);
        bool is_line = part is >= GreetingCardContentType.Text_01 and <= GreetingCardContentType.Text_03;
        // The next part is looked up when the delay is over, so choices made meanwhile count.
        // Text_01 as the answer leaves the list where it is.
        if (is_line) After(NextLineDelay, () => { if (Data.NextTypeWithInText(resource_id) is not GreetingCardContentType.Text_01 and var next) Select(next); });
    }

    private void Turn(int pages)
    {
        // Turn(0) stays on the page and only redraws it, which moves the mark after a choice.
        page = Math.Clamp(page + pages, 0, LastPage);
        arrow_left.Active = page > 0;
        arrow_right.Active = page < LastPage;
        for (int place = 0; place < icon_items.Length; place++)
        {
            // Declared inside the loop, so each tap keeps its own number. Beyond the end of the
            // list the item gets null and ignores taps.
            int picture = page * icon_items.Length + place;
            icon_items[place].SetData(design.icon_list.ElementAtOrDefault(picture), card[GreetingCardContentType.Icon] == picture, () =>
            {
                card[GreetingCardContentType.Icon] = picture;
                Turn(0);
                EventManager.Instance.PostEvent(EventConfig.GREETING_CARD_INFO_SET);
            });
        }
    }
}
