/*
 * Turns a tap into one of three outcomes: the journey, a question before it, or a message that
 * says what is missing. OnTap chooses by the map's type and hands NORMAL maps to OnTapNormal,
 * which chooses by their status. Each way to this map ends in Go, called at once, from the dialog
 * that Ask opens, or through MazeDataManager. TellOfMap leads to the map before it instead.
 */
using Player;

namespace QuayMeadow.Game;

// What a tap does: the way to the map, or why there is none.
public sealed partial class MapUIItem
{
    /// <summary>
    /// The map with this id opens without a look at Info, which OnTapNormal needs for every other
    /// unlocked map.
    /// </summary>
    private const int FirstShore = 2;

    private void OnTap()
    {
        switch (Kind)
        {
            case MapType.HOME:
                Go();
                break;
            case MapType.NORMAL:
                OnTapNormal();
                break;
            // This guard has to precede the plain cases of the same three types, or they would let
            // a player through whose level is below Row.unlock.
            case MapType.LIMITED or MapType.ACTIVITY or MapType.MAZE when !IsLevelReached:
                TellLevel();
                break;
            case MapType.LIMITED:
                // Not entered yet asks, entered with time left goes, entered and run out asks
                // again. With a Timestamp of 1000, a tap at 999 goes and one at 1000 asks.
                if (Info is not { IsEnter: true } visited) Ask(UtilsFunc.I18n("ui.sevendays.land", lbl_name.Text), "button.goto", "ui.time.not");
                else if (Now < visited.Timestamp) Go();
                else Ask(UtilsFunc.I18n("ui.another.chance.collect", UtilsFunc.I18n(Row.name)), "button.goto", "ui.time.not");
                break;
            case MapType.ACTIVITY or MapType.MAZE when Info is { } next && Now < next.BeginTime:
                HUDController.Tell("tips.time.map.open", UtilsFunc.I18n(Row.name), UtilsFunc.GetDateStringDayOnly(next.BeginTime));
                break;
            case MapType.ACTIVITY:
                Go();
                break;
            case MapType.MAZE:
                MazeDataManager.Instance.CheckMazeMapInit(Go);
                break;
        }
    }

    private void OnTapNormal()
    {
        // the chapters' maps follow each other
        int before = _map_id - 1;
        switch (Maps.GetMapStatusByID(_map_id))
        {
            // The level is checked first, so a player who lacks both hears of the level alone.
            case MapStatus.Locked when !IsLevelReached:
                TellLevel();
                break;
            case MapStatus.Locked:
                TellOfMap(before);
                break;
            case MapStatus.UnLocked when _map_id == FirstShore || Info!.IsEnter:
                Go();
                break;
            case MapStatus.UnLocked:
                Ask(UtilsFunc.I18n("ui.closedafter.24", UtilsFunc.I18n(Row.name), UtilsFunc.I18n(MapConfig.GetRow(before)!.name)));
                break;
            case MapStatus.Done:
                HUDController.Tell("map.finish.tips");
                break;
        }
    }

    private void Go()
    {
        // the answer about the maze may come when the chart is closed
        if (_map_id != 0) Node.InParents<ChapterView>()!.Sail(_map_id);
    }

    private void Ask(string text, string? yes = null, string? no = null) =>
        ConfirmView.Show(UtilsFunc.I18n("ui.attention"), text, true, Go, false, Word(yes), Word(no), null, null, false, false, ConfirmView.Top);

    private static string? Word(string? key) => key == null ? null : UtilsFunc.I18n(key);

    private void TellLevel() => HUDController.Tell("ui.requires.level", Row.unlock);

    /// <summary>What is left to do on the map before, and the way there.</summary>
    private void TellOfMap(int before)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
        var island = MapConfig.GetRow(before)!;
        if (before != MapManager.Instance.CurMapId)
        {
            // to have been there is not enough
            string first = UtilsFunc.I18n(island.name);
            if (TaskMainConfig.GetRow(island.final_task) is { } last) first += $" – {UtilsFunc.I18n(last.name)}";
            ConfirmView.Show("", UtilsFunc.I18n("ui.unavailable.2", first), false, () => TaskDataManager.Instance.GotoMapID(before), true, UtilsFunc.I18n("button.goto"),
                null, null, null, false, false, ConfirmView.Top);
        }
        else
        {
            // The chart closes first, since the task to be done is on the map where the player
            // already is.
            Node.InParents<ChapterView>()!.Hide();
            MapTaps.TellOfTask(island.final_task);
        }
    }
}
