namespace QuayMeadow.Game;

/// <summary>Where a ship or trains are loaded. On a neighbour's island there is something to do only while help is wanted; a bubble says so to who can give it.</summary>
public abstract class CargoBuilding : BuildGameObject
{
    protected CargoBuilding() => AddSign(ask_help_bubble.Show, () => IsOpen && IsHelpWanted, for_guests: true);

    /// <summary>Whether the player has the same at home. Only who does can help.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>What is said to who does not.</summary>
    protected abstract string NotOpen { get; }

    protected abstract bool IsHelpWanted { get; }

    /// <summary>Whether the neighbour has anything there to be loaded.</summary>
    protected virtual bool IsFriendOpen => true;

    public override void OnClickOthers()
    {
        if (!IsOpen) Tell(NotOpen);
        else if (IsHelpWanted) OnClick();
        else if (IsFriendOpen) Tell("friend.ship.tips");
    }
}
