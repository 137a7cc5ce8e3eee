/*
 * Builds a letter from a sentence and a word, each picked in a grid on its own tab. OnShow wires
 * the buttons and both grids through Prepare; SetData loads the phrases of the board and the
 * player's earlier choice. A tap in a grid changes curr_sentance_id or curr_word_id, then reloads
 * that grid and the preview. Send passes the two ids on, not the finished text.
 */
namespace QuayMeadow.Game;

/// <summary>A letter for a board from ready parts: a sentence, and a word for the gap in it.</summary>
public sealed class MessageTemplateView : WritingView
{
    private const int None = -1, Sentences = 0, Words = 1;
    private const string ShownGap = "________";

    public Node obj_btn_ensure, btn_close, obj_mask;
    public ToggleTag[] tabs;
    public Node lbl_tips_plz_choose_template;
    public Label lbl_showing;
    public GridView scrollRect_sentance, scrollRect_word;

    /// <summary>
    /// The two chosen ids are those of MessageBoardTemplateConfig rows, or None.
    /// </summary>
    private int _boardId, curr_sentance_id, curr_word_id;
    private List<MessageBoardTemplateConfig> sentences = [], words = [];

    public static void Show(int boardId) => GUIManager.Instance.ShowLayout<MessageTemplateView>(view => view.SetData(boardId));

    public override void OnShow()
    {
        EventListener.Get(obj_mask).onClick = EventListener.Get(btn_close).onClick = _ =>
        {
            Hide();
            MainMenuView.Show(is_hide_tips: false);
        };
        EventListener.Get(obj_btn_ensure).onClick = _ => Send();
        ToggleTag.OnTap(tabs, SelectTab);
        Prepare(scrollRect_sentance, () => sentences, () => curr_sentance_id, id => curr_sentance_id = id);
        Prepare(scrollRect_word, () => words, () => curr_word_id, id =>
        {
            // A word is refused until there is a sentence to put it in. Choosing another sentence
            // later keeps the word.
            if (curr_sentance_id == None) HUDController.Tell("messageboard.ui.title15");
            else curr_word_id = id;
        });
    }

    public void SetData(int boardId)
    {
        _boardId = boardId;
        // A board without a row gives two empty lists, as PhrasesOf takes null for no groups.
        var board = MessageBoardConfig.GetRow(boardId);
        (sentences, words) = (PhrasesOf(board?.template), PhrasesOf(board?.filling_word));
        // what the player has written so there is where they begin
        var own = MessageBoardDataManager.Instance.GetSelfMessage(boardId);
        (curr_sentance_id, curr_word_id) = own is { MessageType: MessageBoardDataManager.TemplateMessage } ? MessageBoardDataManager.ReadTemplate(own.MessageContent) ?? (None, None) : (None, None);
        SelectTab(Sentences);
        foreach (var grid in (GridView[])[scrollRect_sentance, scrollRect_word])
        {
            // Both grids are reloaded, the hidden one too, since SelectTab switches them without
            // loading anything.
            grid.ReloadData();
            grid.ResetPosition();
        }
        RefreshShowingText();
    }

    /// <summary>All of some groups, in the order of the groups.</summary>
    private static List<MessageBoardTemplateConfig> PhrasesOf(int[]? groups) =>
        [.. (groups ?? []).SelectMany(static group => MessageBoardTemplateConfig.config.Values.Where(it => it.template_id == group))];

    /// <summary>
    /// Phrases and choice come as functions because SetData puts new lists and ids in the fields. A
    /// grid given the values themselves would go on showing those of an earlier board.
    /// </summary>
    private void Prepare(GridView grid, Func<List<MessageBoardTemplateConfig>> phrases, Func<int> chosen, Action<int> choose)
    {
        grid.item_temp.Active = false;
        grid.getItemCountHandler = () => phrases().Count;
        grid.updateItemHandler = (cell, row, col) =>
        {
            var phrase = phrases()[grid.RowColToIndex(row, col)];
            cell.Get<MessagePhraseItem>()!.SetData(phrase, phrase.id == chosen());
            EventListener.Get(cell).onClick = _ =>
            {
                choose(phrase.id);
                // Reloading moves the mark from the old choice to the new one; after a refused
                // word it stays where it was.
                grid.ReloadData();
                RefreshShowingText();
            };
        };
    }

    private void SelectTab(int index)
    {
        ToggleTag.Select(tabs, index);
        scrollRect_sentance.Node.Active = index == Sentences;
        scrollRect_word.Node.Active = index == Words;
    }

    private void RefreshShowingText()
    {
        // None has to find no row here, so no phrase may have the id -1.
        var (sentence, word) = (MessageBoardTemplateConfig.GetRow(curr_sentance_id), MessageBoardTemplateConfig.GetRow(curr_word_id));
        lbl_tips_plz_choose_template.Active = sentence == null;
        lbl_showing.Node.Active = sentence != null;
        // The word is translated by itself before it goes into the translated sentence; without
        // one, the gap is shown.
        if (sentence != null) lbl_showing.Text = UtilsFunc.I18n(sentence.word, word == null ? ShownGap : $"<color=red>  {UtilsFunc.I18n(word.word)}  </color>");
    }

    private void Send()
    {
        // Sentence 12 with word 34 is sent as 12|34, sentence first. SetData reads the pair back
        // through ReadTemplate when the player returns to the letter.
        if (curr_sentance_id == None || curr_word_id == None) HUDController.Tell("messageboard.ui.title16");
        else MessageBoardDataManager.Instance.SendMessage(_boardId, MessageBoardDataManager.TemplateMessage, $"{curr_sentance_id}|{curr_word_id}", Sent, Refused);
    }
}
