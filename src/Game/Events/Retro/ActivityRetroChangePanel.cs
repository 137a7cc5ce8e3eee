using Player;

namespace QuayMeadow.Game;

/// <summary>A building that the player may keep or change for coins, or things that have become coins.</summary>
public sealed class ActivityRetroChangePanel : Component
{
    public Node buildPanel, itemPanel;
    public RawImage build_icon, exchange_coin, coin;
    public Label tx_build_exchange_coin, tx_num;
    /// <summary>Keep it, or take the coins.</summary>
    public Node[] selete_items, selete_frame;
    public RawImage[] rewards;

    public static int WorthOf(int map_id, List<StructIDNum> prizes) => prizes.Sum(it => it.ItemNum * ActivityRetroDataManager.Instance.GetExchangeCoinNum(map_id, it.ItemId));

    /// <param name="map_id">the event's map</param>
    /// <param name="prizes">a building, or two other things at most</param>
    /// <param name="choose">gets whether the player takes the coins; null when there is nothing to choose</param>
    public void SetData(int map_id, List<StructIDNum> prizes, Action<bool>? choose)
    {
        buildPanel.Active = choose != null;
        itemPanel.Active = choose == null;
        var icon = ActivityRetroDataManager.Instance.GetRetroCoin(map_id)?.icon;
        exchange_coin.SetTexture(icon);
        coin.SetTexture(icon);
        build_icon.SetTexture(new BagItemData(prizes[0].ItemId).icon);
        tx_build_exchange_coin.Text = tx_num.Text = $"x{WorthOf(map_id, prizes)}";
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Node.Active = i < prizes.Count;
            if (i < prizes.Count) rewards[i].SetTexture(new BagItemData(prizes[i].ItemId).icon);
        }
        for (int i = 0; i < selete_items.Length; i++)
        {
            int option = i;
            selete_frame[i].Active = false;
            EventListener.Get(selete_items[i]).onClick = _ =>
            {
                for (int k = 0; k < selete_frame.Length; k++) selete_frame[k].Active = k == option;
                choose?.Invoke(option == 1);
            };
        }
    }
}
