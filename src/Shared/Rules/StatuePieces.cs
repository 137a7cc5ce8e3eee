namespace QuayMeadow.Shared;

/// <summary>What a statue may wear, and the gifts for whoever finds its pieces: the client shows it, the server goes by it.</summary>
public static class StatuePieces
{
    extension(TrimmingConfig row)
    {
        /// <summary>How many of its pieces the player has.</summary>
        /// <param name="countOf">how many there are of an item in the bag</param>
        public int OwnedPieces(Func<int, int> countOf) => row.trimming_ids.Sum(slot => slot.Items.Count(id => countOf(id) > 0));

        /// <summary>Whether a choice, one piece for each slot or 0, can be worn.</summary>
        public bool CanWear(IReadOnlyList<int> pieces, Func<int, int> countOf) => pieces.Count == row.trimming_ids.Count
            && !pieces.Where((id, slot) => id != 0 && (countOf(id) <= 0 || !row.trimming_ids[slot].Items.Contains(id))).Any();

        /// <summary>The gift that gives a stand, as its place among all gifts; -1 when there is none.</summary>
        public int GiftOfPedestal(int pedestal) => pedestal < row.pedestal_foundation.Length ? Array.IndexOf(row.foundation, row.pedestal_foundation[pedestal]) : -1;

        /// <summary>The place of a gift among those that give a stand; -1 for the others.</summary>
        public int PedestalOfGift(int gift) => gift < row.foundation.Length ? Array.IndexOf(row.pedestal_foundation, row.foundation[gift]) : -1;

        /// <summary>Stands are given in their order; other gifts in any.</summary>
        public bool IsNextGift(int gift, IReadOnlyCollection<int> claimed)
        {
            for (int earlier = row.PedestalOfGift(gift) - 1; earlier >= 0; earlier--)
                if (!claimed.Contains(row.GiftOfPedestal(earlier))) return false;
            return true;
        }
    }
}
