using Player;

namespace QuayMeadow.Shared;

/// <summary>
/// How furnaces melt: the client shows it, the server goes by it. What is put in counts points. They fill one pass after the
/// other, round and round; a full pass gives its product at once, and cools down before it can be filled again.
/// </summary>
public static class Melting
{
    public const int Passes = 3;

    /// <summary>The player's level from which ice cools a pass at once.</summary>
    public const int IceLevel = 7;

    /// <summary>A furnace that nothing was put into yet.</summary>
    public static MeltItem New(int building) => new() { ItemId = building, CurrentQueue = 1 };

    extension(MeltItem furnace)
    {
        /// <summary>Of the passes from 0: the one that is being filled.</summary>
        public int Current => furnace.CurrentQueue - 1;

        /// <summary>When a pass has cooled down.</summary>
        public int EndOf(int pass) => pass switch
        {
            0 => furnace.EndTime1,
            1 => furnace.EndTime2,
            _ => furnace.EndTime3,
        };

        public bool IsFree(int pass, int now) => furnace.EndOf(pass) <= now;

        /// <summary>Puts something in. What finds no free pass any more is lost.</summary>
        /// <param name="points">that it counts</param>
        /// <param name="room">points of a full pass</param>
        /// <param name="now">passes that have cooled down by then are free</param>
        /// <param name="cooled">when a pass that becomes full now will have cooled down</param>
        /// <returns>how many passes became full</returns>
        public int Feed(int points, int room, int now, int cooled)
        {
            int full = 0;
            while (room > 0 && furnace.TurnToFree(now))
            {
                furnace.CurrentQueuePoint += points;
                if (furnace.CurrentQueuePoint < room) break;
                points = furnace.CurrentQueuePoint - room;
                furnace.CurrentQueuePoint = 0;
                furnace.Cool(furnace.Current, cooled);
                full++;
            }
            return full;
        }

        /// <summary>Has a pass cool down until then.</summary>
        public void Cool(int pass, int end)
        {
            if (pass == 0) furnace.EndTime1 = end;
            else if (pass == 1) furnace.EndTime2 = end;
            else furnace.EndTime3 = end;
        }

        private bool TurnToFree(int now)
        {
            for (int i = 0; i < Passes; i++)
            {
                if (furnace.IsFree(furnace.Current, now)) return true;
                furnace.CurrentQueue = furnace.CurrentQueue % Passes + 1;
            }
            return false;
        }
    }
}
