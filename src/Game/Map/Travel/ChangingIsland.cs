namespace QuayMeadow.Game;

/// <summary>The rift or the maze: the next time it is another island, so nothing of this one may be remembered.</summary>
internal static class ChangingIsland
{
    public static void LeaveFor(int next)
    {
        var map = MapManager.Instance;
        int left = map.CurMapId;
        if (next == left) return;
        var actors = map.GetActorIds();
        SwitchSceneView.Travel(next, null, () =>
        {
            // until now they walk about there, and what is left of the island is written down on the way out
            map.LoadMap(next, 0);
            MainActors.ForgetPlaces(left, actors);
            MapChapterDataManager.ForgetResGroups(left);
        });
    }
}
