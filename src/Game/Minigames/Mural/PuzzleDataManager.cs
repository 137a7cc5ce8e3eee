using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The mural that is put together from pieces found on the map. Each piece has the number of the cell where it belongs; there it
/// lies for good once the server has agreed. Where the others lie only this device knows.
/// </summary>
public sealed class PuzzleDataManager : SessionSingleton<PuzzleDataManager>
{
    /// <summary>A piece, as an item.</summary>
    public const int puzzle_item_id = ItemIds.MuralPiece;

    public const string puzzle_picture_bundle = "sprite_puzzlepicture";

    /// <summary>No piece, or no cell.</summary>
    public const int None = -1;

    private const int FirstLevel = 9;

    private int[] get_list = [], place_list = [];

    // laid where they belong; the server has not answered yet
    private int[] on_their_way = [];

    // the player has left the wall for more pieces
    private bool is_searching;

    /// <summary>Until the server has answered, no other piece is moved.</summary>
    public bool is_drag_cd => on_their_way.Length > 0;

    [Reply("puzzle", order: 1)]
    public void RpPuzzleInfo(Puzzle data)
    {
        if (data.Gots.Length > 0) get_list = data.Gots;
        if (data.Places.Length > 0) place_list = data.Places;
        EventManager.Instance.PostEvent(EventConfig.PUZZLE_INFO_UPDATE);
    }

    public bool PuzzleFinsh(int puzzle_id) => place_list.Length > 0 && place_list.Length == PuzzleConfig.GetRow(puzzle_id)?.PieceCount;

    /// <summary>Whether there is still something to do at its wall.</summary>
    public bool IsCanClickView(int puzzle_id) => !PuzzleFinsh(puzzle_id);

    /// <summary>The piece that lies in a cell.</summary>
    public int GetBlockPlaceIndex(int block_index, int puzzle_id) => GetBoard(puzzle_id)[block_index];

    /// <summary>The pieces that wait beside the board; the last one lies on top.</summary>
    public int[] GetUnusedList(int puzzle_id) => [.. get_list.Except(GetBoard(puzzle_id))];

    /// <summary>Lays a piece into a cell. What lay there comes to where the piece was.</summary>
    /// <param name="puzzle_id">the mural</param>
    /// <param name="build_id">its wall, on this map</param>
    /// <param name="picture_id">the piece</param>
    /// <param name="target">the cell</param>
    public void PlacePuzzle(int puzzle_id, int build_id, int picture_id, int target)
    {
        int[] board = GetBoard(puzzle_id);
        int from = Array.IndexOf(board, picture_id), other = board[target];
        board[target] = picture_id;
        if (from != None) board[from] = other;
        UtilsFunc.SetString(KeyOf(puzzle_id), string.Join('|', board));

        on_their_way = [.. new[] { target, from }.Where(cell => cell != None && board[cell] == cell)];
        if (is_drag_cd) RequestPlacePuzzle(puzzle_id, build_id);
        EventManager.Instance.PostEvent(EventConfig.PUZZLE_INFO_UPDATE);
    }

    /// <summary>Whether the player was looking for the piece that has come, and wants to be back at the wall.</summary>
    public bool EndSearch()
    {
        bool was_searching = is_searching;
        is_searching = false;
        return was_searching;
    }

    /// <summary>Leads to where there are more pieces.</summary>
    public void GotoPuzzleResource()
    {
        if (MapManager.Instance.GetOutPutPuzzleResource(out var in_fog) is not { mBaseGameObject: { } source } nearest)
        {
            HUDController.Tell("ui.continueexplore");
            return;
        }
        is_searching = true;
        CameraController.Instance?.TweenCameraPos(nearest, () =>
        {
            if (nearest.IsInFog()) UIItemAnimationManager.Instance.PlayPurpleGuideArrow(in_fog, null, false);
            else
            {
                // a tap sends the arrow away
                if (nearest.type == OBJECT_TYPE.RESOURCE) MapManager.Instance.OnClickSceneObj(source, show_nearby: false, ignore_story: false);
                GuideArrow.Show(source, false, default);
            }
        });
    }

    /// <summary>Adds what murals look like to the bundles that a map needs. Nobody comes to one before they are grown.</summary>
    public static void CheckPuzzleDepend(ICollection<string> handled_res)
    {
        if (PlayerDataManager.Instance.Player is { Level: >= FirstLevel }) handled_res.Add(puzzle_picture_bundle);
    }

    /// <summary>Cuts a piece out of the picture that an image shows.</summary>
    public static void SetRawUVRect(RawImage image, int puzzle_id, int picture_id)
    {
        var puzzle = PuzzleConfig.GetRow(puzzle_id)!;
        // the texture begins at its lower edge
        float width = 1f / puzzle.Columns, height = 1f / puzzle.Rows;
        image.Uv = new(picture_id % puzzle.Columns * width, 1 - (picture_id / puzzle.Columns + 1) * height, width, height);
    }

    private static string KeyOf(int puzzle_id) => $"Puzzle_{puzzle_id}";

    /// <summary>It lies where it belongs.</summary>
    private bool IsPlaceByPictureId(int picture_id) => place_list.Contains(picture_id) || on_their_way.Contains(picture_id);

    /// <summary>The piece in each cell, as far as what the player has laid out still holds.</summary>
    private int[] GetBoard(int puzzle_id)
    {
        int[] board = [.. Enumerable.Range(0, PuzzleConfig.GetRow(puzzle_id)?.PieceCount ?? 0).Select(cell => IsPlaceByPictureId(cell) ? cell : None)];
        string[] saved = UtilsFunc.GetString(KeyOf(puzzle_id)).Split('|');
        for (int cell = 0; cell < Math.Min(board.Length, saved.Length); cell++)
            if (board[cell] == None && int.TryParse(saved[cell], CultureInfo.InvariantCulture, out int piece) && piece != cell && get_list.Contains(piece) && !board.Contains(piece))
                board[cell] = piece;
        return board;
    }

    private void RequestPlacePuzzle(int puzzle_id, int build_id)
    {
        var form = new Form { { "map_id", MapManager.Instance.CurMapId }, { "item_id", build_id }, { "place_ids", string.Join('|', on_their_way) } };
        if (place_list.Length + on_their_way.Length < PuzzleConfig.GetRow(puzzle_id)!.PieceCount)
        {
            NetworkManager.Instance.Request("puzzle", form, Answered, Answered);
            return;
        }
        form.Add("is_complete", 1);
        WinningMove move = new(MapManager.Instance.GetGameObjectData(build_id)!);
        move.Send("puzzle", form, () =>
        {
            PuzzleView.Afterwards(move.ShowSpoils);
            Answered();
        }, Answered);
    }

    /// <summary>What was refused lies beside the board again.</summary>
    private void Answered()
    {
        on_their_way = [];
        EventManager.Instance.PostEvent(EventConfig.PUZZLE_INFO_UPDATE);
    }
}
