using Player;

namespace QuayMeadow.Game;

/// <summary>What the player's statues wear, and the statue whose window is open.</summary>
public sealed class TrimmingManager : SessionSingleton<TrimmingManager>
{
    private readonly Dictionary<int, Trimming> trimming_dic = [];

    // the statue that was opened last: its kind, and its object on the map
    private int rasource_id, build_id;
    private int[] trimming_sel_ids = [];

    /// <summary>Null before any statue has been opened.</summary>
    public TrimmingConfig? Config { get; private set; }

    /// <summary>What it wears: a piece for each slot, or 0. The caller may change the copy.</summary>
    public int[] TrimmingSelIds => [.. trimming_sel_ids];

    /// <summary>Its gifts that have been taken.</summary>
    public IReadOnlyCollection<int> ClaimedIndexs => GetPlayerTrimming(build_id)?.ClaimedIndexs ?? [];

    [Reply("trimming_list", order: 1)]
    public void RefreshTrimmingData(Player.TrimmingList message)
    {
        foreach (var statue in message.Trimmings) trimming_dic[statue.ItemId] = statue;
        if (rasource_id != 0) SetData(rasource_id, build_id);
        EventManager.Instance.PostEvent(EventConfig.TRIMMING_INFO_REDER);
    }

    public void SetData(int resource_id, int build_id)
    {
        Config = TrimmingConfig.GetRow(resource_id);
        if (Config == null) return;
        (rasource_id, this.build_id) = (resource_id, build_id);
        trimming_sel_ids = PiecesOn(build_id, Config);
    }

    /// <summary>A piece for each slot of a statue; 0 where it wears none, or where the server has left that out.</summary>
    public int[] PiecesOn(int build_id, TrimmingConfig row)
    {
        var pieces = new int[row.trimming_ids.Count];
        var worn = GetPlayerTrimming(build_id)?.ItemIds ?? [];
        Array.Copy(worn, pieces, Math.Min(worn.Length, pieces.Length));
        return pieces;
    }

    public Trimming? GetPlayerTrimming(int build_id) => trimming_dic.GetValueOrDefault(build_id);

    /// <summary>Where the chosen piece of a slot stands in its list, counted from 1; 0 for none.</summary>
    public int GetIndexByTrimmingIds(int list_index) => Array.IndexOf(Config!.trimming_ids[list_index].Items, trimming_sel_ids.ElementAtOrDefault(list_index)) + 1;

    public int GetHaveItemNum() => GetHaveItemNum(rasource_id);

    /// <summary>How many of its pieces the player has.</summary>
    public int GetHaveItemNum(int resource_id) => TrimmingConfig.GetRow(resource_id)?.OwnedPieces(BagDataManager.Instance.GetItemCountById) ?? 0;

    /// <summary>From 0 to 1: how far the player is on the way to the last gift.</summary>
    public float GetSchedule() => Config == null ? 0 : Math.Min(1, GetHaveItemNum() / (float)Config.foundation[^1]);

    /// <summary>The finest stand that the player has; 0 for none.</summary>
    public int GetPedestalIndex(int resource_id)
    {
        var row = TrimmingConfig.GetRow(resource_id);
        for (int i = row?.pedestal_foundation.Length - 1 ?? -1; i >= 0; i--)
            if (PedestalOf(row!, row!.GiftOfPedestal(i)) is var stand and not 0 && BagDataManager.Instance.GetItemCountById(stand) > 0) return stand;
        return 0;
    }

    /// <summary>The stand that a gift of the open statue gives; 0 for none.</summary>
    public int GetPedestalOfGift(int gift) => Config == null ? 0 : PedestalOf(Config, gift);

    public int GetPedestalGiftInFoundationByIndex(int i) => Config?.GiftOfPedestal(i) ?? -1;
    public int GetFoundationInPedestalGiftByIndex(int i) => Config?.PedestalOfGift(i) ?? -1;

    /// <summary>Whether the player has a piece that was never tried on.</summary>
    public bool GetHaveNewItem(int resource_id)
    {
        if (TrimmingConfig.GetRow(resource_id) is not { } row) return false;
        string seen = Prefs.GetString(SeenKey(resource_id), "");
        return row.trimming_ids.Exists(slot => Array.Exists(slot.Items, id => IsNew(id, seen)));
    }

    /// <inheritdoc cref="GetHaveNewItem"/>
    /// <param name="resource_id">the kind of statue</param>
    /// <param name="item_id">one piece</param>
    public bool IsNewItem(int resource_id, int item_id) => IsNew(item_id, Prefs.GetString(SeenKey(resource_id), ""));

    /// <summary>The piece has been tried on.</summary>
    public void SetSeen(int resource_id, int item_id)
    {
        if (IsNewItem(resource_id, item_id)) Prefs.SetString(SeenKey(resource_id), $"{Prefs.GetString(SeenKey(resource_id), "")}|{item_id}");
    }

    /// <param name="saved">the statue wears it</param>
    public void GetSaveTrimming(int[] choice, Action saved)
    {
        trimming_sel_ids = choice;
        NetworkManager.Instance.Request("trimming_save", new() { { "item_id", build_id }, { "map_id", MapManager.Instance.GetSceneID() }, { "item_ids", string.Join('|', choice) } },
            // what was refused can be saved again
            saved, () => SetData(rasource_id, build_id));
    }

    /// <param name="position">the gift</param>
    public void GetClainTrimming(int position) => NetworkManager.Instance.Request("trimming_claim",
        new() { { "item_id", build_id }, { "map_id", MapManager.Instance.GetSceneID() }, { "index", position } },
        // what was locked can be tried again
        onFailed: static () => EventManager.Instance.PostEvent(EventConfig.TRIMMING_INFO_REDER));

    private static int PedestalOf(TrimmingConfig row, int gift) =>
        OrderRewardConfig.GetRow(row.foundation_rewards_id.ElementAtOrDefault(gift))?.item_reward_ids.FirstOrDefault() ?? 0;

    private static string SeenKey(int resource_id) => $"Trimming__items_{PlayerDataManager.Instance.Player!.UserId}_{resource_id}";

    private static bool IsNew(int id, string seen) => BagDataManager.Instance.GetItemCountById(id) > 0 && !seen.Split('|').Contains($"{id}");
}
