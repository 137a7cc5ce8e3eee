namespace QuayMeadow.Shared;

/// <summary>
/// What players can be asked to do. Tasks, achievements and adventure goals count the same things; each names what it is about:
/// the row of a resource, a building, an item, a map, a story. The server tells what was done in <c>Goals.cs</c>.
/// </summary>
public enum GoalKind
{
    /// <summary>Clear a resource, or any of a group.</summary>
    Clear = 1,

    /// <summary>Repair a building that stands on the map, to its last step.</summary>
    Repair = 2,

    /// <summary>Come by an item, from wherever.</summary>
    Gain = 3,

    /// <summary>Put up a building or an animal, finished or not.</summary>
    Place = 4,

    OpenChest = 5,
    FillOrder = 6,
    ReachLevel = 7,
    EnterMap = 8,

    /// <summary>Hear a story to its end.</summary>
    HearStory = 9,

    /// <summary>Harvest a crop.</summary>
    Harvest = 10,

    /// <summary>Spend gold, gems or energy.</summary>
    Spend = 11,

    /// <summary>Clear something with a bomb.</summary>
    Blast = 12,

    /// <summary>Put up a building from the shop and finish it.</summary>
    Build = 13,

    FinishTask = 14,

    /// <summary>Hold so many of an item; whoever asked for them takes them. For tasks of neighbours alone.</summary>
    HandIn = 15,

    /// <summary>Give a neighbour what they build with.</summary>
    BuildForNeighbour = 21,

    /// <summary>Lift the fog, tile by tile.</summary>
    LiftFog = 30,

    /// <summary>Make something in a workshop, a furnace or a pan, or a picture at an easel. A Camp Stove makes energy.</summary>
    Make = 31,

    /// <summary>Send a boat from the pier to an island.</summary>
    Sail = 32,

    /// <summary>Buy something at a market.</summary>
    Buy = 33,

    /// <summary>Load a place of somebody else's ship or train.</summary>
    Help = 34,

    /// <summary>Be a member of a cooperative.</summary>
    Join = 35,

    /// <summary>Win a game of an island: the last of its boards. It is known by the building that it begins at.</summary>
    Win = 36,

    /// <summary>Hand in a whole set of pieces.</summary>
    HandInSet = 37,

    /// <summary>Take an item from an animal, a field or whatever is cleared. To buy it is not enough.</summary>
    Collect = 38,

    /// <summary>Hit a target at the fair.</summary>
    Shoot = 41,
}
