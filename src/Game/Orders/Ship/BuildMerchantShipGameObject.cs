namespace QuayMeadow.Game;

/// <summary>The harbour. The merchant ship lies at its quay while she is in port.</summary>
[Building(BuildType.MerchantShip)]
public sealed class BuildMerchantShipGameObject : CargoBuilding
{
    private const int hud_item_id = 10272;

    private static readonly List<int> pay = [hud_item_id], nothing = [];

    private Node? spr_ship;

    /// <summary>The one on this map.</summary>
    public static int build_id { get; private set; }

    protected override bool IsOpen => Ships.IsOpen;
    protected override string NotOpen => "friend.help.tips2";
    protected override bool IsHelpWanted => Ships.IsHaveAskHelp();

    private static OrderMerchantShipDataManager Ships => OrderMerchantShipDataManager.Instance;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        build_id = data.id;
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        List<BuildShipNode> ships = [];
        Node.InChildren(ships, inactive: true);
        spr_ship = ships.FirstOrDefault()?.Node;
        ShowShip();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        ShowShip();
        if (MapManager.Instance.is_current_visit || m_data.status != 0) return;
        var ship = Ships.CurInfo;
        if (ship == null || OrderMerchantShipDataManager.GetStayLeft(ship) <= 0) Ships.RequestShip();
        ShowAdvert(Player.AdsUIType.TradeShip);
        // what she has paid is handed over by a window of its own
        CorrectOutputHuds(ship is { LastRewardIds.Count: > 0 } ? pay : nothing);
    }

    public override void OnClick() => MerchantShipView.Show();

    /// <summary>Nobody moves a harbour.</summary>
    public override void OnEdit() { }

    private void ShowShip()
    {
        bool in_port = Ships.CurInfo is { } ship && OrderMerchantShipDataManager.IsInPort(ship);
        if (spr_ship == null || spr_ship.Active == in_port) return;
        spr_ship.Active = in_port;
        MatchLooks();
    }
}
