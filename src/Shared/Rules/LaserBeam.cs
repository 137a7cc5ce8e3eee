namespace QuayMeadow.Shared;

/// <summary>What a thing is to the light.</summary>
public enum LaserObjType { None = 0, In = 1, Out = 2, Column = 3, BlockBlue = 4, BlockRed = 5 }

/// <summary>Where light goes, and what faces where: ahead to smaller y, left to smaller x.</summary>
public enum LaserDirect { None = 0, Forward = 1, Back = 2, Left = 3, Right = 4 }

/// <summary>What becomes of light: it ends at a block, gets lost, wakes an eye, or goes on to the next thing.</summary>
public enum LaserCastResult { None = 0, Block = 1, NoReciever = 2, Solved = 3, Success = 4 }

/// <summary>A lamp, a mirror, an eye or a block.</summary>
/// <param name="Hidden">Fog lies on it: no light gets there.</param>
public readonly record struct LaserPiece(int Id, Cell Place, LaserObjType Kind, LaserDirect Direct, bool Hidden);

/// <param name="From">The piece that it leaves, or ends at.</param>
/// <param name="To">The one that it reaches; 0 at its end.</param>
/// <param name="Travel">Where it goes; at its end where it came from.</param>
public readonly record struct LaserStep(int From, int To, LaserDirect Travel, LaserCastResult Result);

/// <summary>The way of light from a lamp over mirrors. What else stands on a map does not hold it.</summary>
public static class LaserBeam
{
    extension(LaserDirect direct)
    {
        /// <summary>A quarter turn on.</summary>
        public LaserDirect NextDirect => direct switch
        {
            LaserDirect.Forward => LaserDirect.Right,
            LaserDirect.Right => LaserDirect.Back,
            LaserDirect.Back => LaserDirect.Left,
            LaserDirect.Left => LaserDirect.Forward,
            _ => LaserDirect.None,
        };

        public LaserDirect Reverse => direct.NextDirect.NextDirect;

        /// <summary>To the next cell.</summary>
        public Cell Step => direct switch
        {
            LaserDirect.Forward => new(0, -1),
            LaserDirect.Back => new(0, 1),
            LaserDirect.Left => new(-1, 0),
            _ => new(1, 0),
        };
    }

    /// <summary>Where a mirror sends light; None when that meets its back.</summary>
    /// <param name="mirror">How it stands.</param>
    /// <param name="travel">Where the light is going.</param>
    public static LaserDirect Reflect(LaserDirect mirror, LaserDirect travel) =>
        travel == mirror ? mirror.NextDirect : travel == mirror.NextDirect.Reverse ? mirror.Reverse : LaserDirect.None;

    /// <summary>Follows the light of the first lamp.</summary>
    /// <param name="pieces">All of a map.</param>
    /// <param name="steps">Gets the way. The last step says how it ends; there is none when fog lies on the lamp.</param>
    public static void Trace(List<LaserPiece> pieces, List<LaserStep> steps)
    {
        steps.Clear();
        int at = pieces.FindIndex(static it => it.Kind == LaserObjType.Out);
        if (at < 0 || pieces[at].Hidden) return;
        var travel = pieces[at].Direct.Reverse;
        // it meets each mirror from two sides at most
        for (int left = 2 * pieces.Count; left > 0; left--)
        {
            int next = Nearest(pieces, pieces[at].Place, travel);
            if (next < 0 || !Takes(pieces[next], travel))
            {
                steps.Add(new(pieces[at].Id, 0, travel, LaserCastResult.NoReciever));
                return;
            }
            steps.Add(new(pieces[at].Id, pieces[next].Id, travel, LaserCastResult.Success));
            at = next;
            if (pieces[at].Kind != LaserObjType.Column)
            {
                steps.Add(new(pieces[at].Id, 0, travel, pieces[at].Kind == LaserObjType.In ? LaserCastResult.Solved : LaserCastResult.Block));
                return;
            }
            travel = Reflect(pieces[at].Direct, travel);
        }
    }

    private static bool Takes(LaserPiece piece, LaserDirect travel) => !piece.Hidden && piece.Kind switch
    {
        LaserObjType.Column => Reflect(piece.Direct, travel) != LaserDirect.None,
        LaserObjType.In => travel == piece.Direct || travel == piece.Direct.Reverse,
        LaserObjType.BlockBlue or LaserObjType.BlockRed => true,
        _ => false,
    };

    private static int Nearest(List<LaserPiece> pieces, Cell from, LaserDirect travel)
    {
        int best = -1, shortest = int.MaxValue;
        for (int i = 0; i < pieces.Count; i++)
        {
            var way = pieces[i].Place - from;
            int distance = travel switch
            {
                LaserDirect.Forward when way.x == 0 => -way.y,
                LaserDirect.Back when way.x == 0 => way.y,
                LaserDirect.Left when way.y == 0 => -way.x,
                LaserDirect.Right when way.y == 0 => way.x,
                _ => 0,
            };
            if (distance > 0 && distance < shortest) (best, shortest) = (i, distance);
        }
        return best;
    }
}
