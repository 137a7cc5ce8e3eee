using System.Collections;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>A letter on the board, or the empty place for one.</summary>
public sealed class MessageBoardLetterItem : Component
{
    private const float TurnDelay = 0.1f, TurnStep = 0.3f, TurnSeconds = 1.5f, TurnWay = -150;
    private const float AddSeconds = 1;

    private static readonly Vector2 add_from = new(50, -30);

    public Node blank_part, letter_part;
    public MessageBoardSheet sheet;
    public Node btn_delete;
    /// <summary>The letter that was here before, while it slides off.</summary>
    public MessageBoardSheet previous_page;
    /// <summary>"+1" after a like.</summary>
    public Label tx_praise_add;

    private BoardMessage? message_info;

    /// <param name="message">null for an empty place</param>
    /// <param name="is_turning">the letter before it is still to be seen</param>
    public void SetData(BoardMessage? message, bool is_turning)
    {
        message_info = message;
        tx_praise_add.Node.Active = false;
        if (!is_turning) previous_page.Node.Active = false;
        blank_part.Active = message == null;
        letter_part.Active = message != null;
        if (message == null) return;
        btn_delete.Active = MessageBoardDataManager.IsOwn(message);
        sheet.SetData(message);
    }

    /// <summary>The letter slides off, and whatever comes next lies below it.</summary>
    /// <param name="interval">how many others go before it</param>
    public void RefreshBoard(int interval)
    {
        if (message_info == null) return;
        StopRoutines();
        previous_page.SetData(message_info);
        StartRoutine(TurnPage(TurnDelay + interval * TurnStep));
    }

    protected override void OnCreate()
    {
        EventListener.Get(sheet.heart_grey).onClick = _ => Praise();
        EventListener.Get(sheet.tx_letter.Node).onClick = _ => MessageBoardAllTextView.Show(message_info);
        EventListener.Get(btn_delete).onClick = _ => MessageConfirmView.AskToDelete(() => MessageBoardDataManager.RequestDeleteMessage(message_info!.Id, message_info.BoardId));
    }

    private void Praise()
    {
        if (message_info is not { IsLike: false } message) return;
        if (MessageBoardDataManager.IsOwn(message))
        {
            HUDController.Tell("messageboard.ui.title27");
            return;
        }
        Like(message, true);
        MessageBoardDataManager.RequestPraiseLetter(message.Id, () => Like(message, false));
        PraiseAddAni();
    }

    private void Like(BoardMessage message, bool is_like)
    {
        message.IsLike = is_like;
        message.LikeCount += is_like ? 1 : -1;
        // another one may lie here by the time of the answer
        if (message == message_info) sheet.SetData(message);
    }

    private void PraiseAddAni()
    {
        var node = tx_praise_add.Node;
        Tween.Kill(node);
        Tween.Kill(tx_praise_add);
        node.Active = true;
        node.Rect!.Anchored = add_from;
        tx_praise_add.Colour = tx_praise_add.Colour with { A = 0 };
        Tween.AnchoredY(node, -add_from.Y, 2 * AddSeconds);
        Tween.Fade(tx_praise_add, 1, AddSeconds).OnDone(() => Tween.Fade(tx_praise_add, 0, AddSeconds).OnDone(() => node.Active = false));
    }

    private IEnumerator TurnPage(float delay)
    {
        var (page, group) = (previous_page.Node, previous_page.Node.GetOrAdd<CanvasGroup>());
        Tween.Kill(page);
        Tween.Kill(group);
        page.Active = true;
        page.Rect!.Anchored = default;
        group.Alpha = 1;
        yield return Wait.Seconds(delay);
        Tween.AnchoredY(page, TurnWay, TurnSeconds);
        Tween.Fade(group, 0, TurnSeconds).OnDone(() => page.Active = false);
    }
}
