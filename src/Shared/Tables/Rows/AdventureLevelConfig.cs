using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A level of the adventure. All its scores count from the start of the first one.</summary>
[ProtoContract]
public sealed class AdventureLevelConfig : TableRow<int, AdventureLevelConfig, AdventureLevelList>
{
    [ProtoMember(1)] public int lvel { get; set; }
    [ProtoMember(2), TextKey] public string name { get; set; } = "";
    [ProtoMember(3), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(4)] public List<sub_rewards> rewards { get; set; } = [];    // claimed by their place in this list
    [ProtoMember(5)] public int score { get; set; }    // at which the level is complete: its last gift lies there

    public override int Key => lvel;

    /// <summary>Whether the gift at this place waits for a player who is in this level.</summary>
    public bool CanClaim(int place, Adventure of) =>
        place >= 0 && place < rewards.Count && of.Score >= rewards[place].score && of.Rewards?.Contains(place) != true;

    [ProtoContract]
    public sealed class sub_rewards
    {
        [ProtoMember(1)] public int score { get; set; }
        [ProtoMember(2), RefersTo<AdventureRewardConfig>(Required = true)] public int id { get; set; }
    }
}

[ProtoContract]
public sealed class AdventureLevelList : IRowList<AdventureLevelConfig>
{
    [ProtoMember(1)] public List<AdventureLevelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AdventureLevelList))]
partial class TableModel;
