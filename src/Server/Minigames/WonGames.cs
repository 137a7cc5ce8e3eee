using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What is left of a game that the player has won.</summary>
internal static class WonGames
{
    extension(Call call)
    {
        /// <summary>The building at which the game began does what finished buildings do: it becomes another one, or opens what it names. The client shows that after the game's end.</summary>
        public void Win(PlayerMap map, MapItem start)
        {
            Construction.Finish(call, map, start, call.Tables.Find<MapBuildingConfig>(start.ResourceId)!);
            call.Happened(new Did(GoalKind.Win, start.ResourceId));
            map.ShowLater();
        }

        /// <summary>How many games wait on a map that begin at a building of this kind: what they change is still there.</summary>
        public int GamesOn(PlayerMap map, int start) => map.Items.Count(it => it.ResourceId == start
            && call.Tables.Find<MapBuildingConfig>(start)!.change_id.All(changed => changed == 0 || map.Items.Any(other => other.ResourceId == changed)));
    }
}
