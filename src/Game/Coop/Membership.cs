using Player;

namespace QuayMeadow.Game;

/// <summary>What follows when the server has told who is in which cooperative.</summary>
[Flags]
public enum MembershipChange
{
    None = 0,

    /// <summary>Views show something else.</summary>
    Shown = 1,

    /// <summary>The player is in another cooperative than before.</summary>
    Joined = 2,

    /// <summary>The player is no longer where they were.</summary>
    Lost = 4,

    /// <summary>Somebody has let the player in: the cooperative itself is still to be asked for.</summary>
    TakenIn = 8,
}

/// <summary>The cooperatives that the client knows. There are several ways into one and out of it; whatever the server tells goes through here.</summary>
/// <param name="Own">The player is in one as long as this has an id; null until the server has told.</param>
/// <param name="Other">The last one that the player has looked at.</param>
/// <param name="Visited">That of the player whose island is shown.</param>
public readonly record struct Membership(Cooperative? Own, Cooperative? Other, Cooperative? Visited)
{
    public bool IsMember => Own is { Id: not 0 };

    /// <param name="told">a whole cooperative; without members it tells of somebody who is in none, or whose flag a guest sees</param>
    /// <param name="me">the player</param>
    /// <param name="visiting">another player's island is shown</param>
    public (Membership, MembershipChange) After(Cooperative told, int me, bool visiting)
    {
        bool is_own = told.Id == Own?.Id;
        if (Has(told.CooperativeMembers, me))
        {
            var change = is_own ? MembershipChange.None : IsMember ? MembershipChange.Lost | MembershipChange.Joined : MembershipChange.Joined;
            return (this with { Own = told }, change | MembershipChange.Shown);
        }
        if (told.CooperativeMembers.Count > 0)
        {
            var (left, change) = is_own ? WithoutOwn() : (this, MembershipChange.Shown);
            return (left with { Other = told }, change);
        }
        if (visiting) return (this with { Visited = told }, MembershipChange.None);
        return told.Id == 0 || is_own ? WithoutOwn() : (this with { Other = told }, MembershipChange.Shown);
    }

    /// <param name="list">all members that a cooperative has now</param>
    /// <param name="me">the player</param>
    public (Membership, MembershipChange) After(CooperativeMemberList list, int me)
    {
        bool is_member = Has(list.CooperativeMembers, me);
        if (!IsMember) return (this, is_member ? MembershipChange.TakenIn : MembershipChange.None);
        if (list.CooperativeId != Own!.Id) return (this, MembershipChange.None);
        if (!is_member) return WithoutOwn();
        var own = MessageModel.Instance.Deserialize<Cooperative>(MessageModel.ToBytes(Own).AsMemory());
        own.CooperativeMembers.Clear();
        own.CooperativeMembers.AddRange(list.CooperativeMembers);
        own.MemberCount = own.CooperativeMembers.Count;
        return (this with { Own = own }, MembershipChange.Shown);
    }

    private static bool Has(List<CooperativeMember> members, int user) => members.Exists(it => it.UserId == user);

    private (Membership, MembershipChange) WithoutOwn() =>
        (this with { Own = new() }, IsMember ? MembershipChange.Lost | MembershipChange.Shown : MembershipChange.Shown);
}
