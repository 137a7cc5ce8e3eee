using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Whoever has helped is thanked with a note, and each note has a clover in it.</summary>
internal static class Notes
{
    private const string Key = "note_list";
    private const int Taken = 2;

    /// <summary>The client never asks for them, and it may begin on any island.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered _) => call.TellNotes();

    [ServerAction("batch_claim_note")]
    public static void Collect(Call call)
    {
        var waiting = call.Get<NoteList>(Key).Notes;
        call.Require(waiting.Count > 0, "Nobody has written");
        call.Require(call.Count(ItemIds.Clover) < call.FriendRules.currency_cap, "There is no room for another clover");
        call.Give(ItemIds.Clover, waiting.Count);
        foreach (var note in waiting) note.NoteRewardStatus = Taken;
        call.Reply<NoteList>(Key).Notes.AddRange(waiting);
        waiting.Clear();
    }

    extension(Call call)
    {
        /// <summary>Thanks whoever has loaded a place of the player's ship or train.</summary>
        public void ThankFor(OrderHelp place)
        {
            call.Require(place is { HelpUserId: not 0, SendNote: false }, "There is nobody to thank");
            place.SendNote = true;
            var (helper, writer) = (call.Of(place.HelpUserId), call.ProfileOf(call.UserId)!);
            helper.Get<NoteList>(Key).Notes.Add(new Note { Id = call.NewId<Note>(), UserId = call.UserId, Avatar = writer.Avatar, UserName = writer.Name });
            helper.HasNews(call.Now);
        }

        public void TellNotes()
        {
            if (call.Get<NoteList>(Key) is { Notes.Count: > 0 } waiting) call.Reply(Key, waiting);
        }
    }
}
