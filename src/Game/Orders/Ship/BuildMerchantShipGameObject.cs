namespace QuayMeadow.Game;

/// <summary>The harbour. The merchant ship lies at its quay while she is in port.</summary>
[Building(BuildType.MerchantShip)]
public sealed class BuildMerchantShipGameObject : CargoBuilding
{
    private static readonly List<int> pay = [ItemIds.HarbourPay], nothing = [];

    private BuildShipNode? spr_ship;
    private bool ship_is_active;

    public BuildMerchantShipGameObject()
    {
        AddSign(ship_bubble.Show, static () => Ships.IsAwaited);
        AddAdvertSign(Player.AdsUIType.TradeShip);
    }

    /// <summary>The one on this map.</summary>
    public static int build_id { get; private set; }

    protected override bool IsOpen => Ships.IsOpen;
    protected override string NotOpen => "friend.help.tips2";
    protected override bool IsHelpWanted => Ships.IsHaveAskHelp();
    protected override bool IsFriendOpen => Ships.IsFriendOpen();

    /// <summary>Whether she lies at the quay. Before the player's eyes she sails in and out.</summary>
    private bool ShipActive
    {
        set
        {
            if (value == ship_is_active) return;
            ship_is_active = value;
            spr_ship?.Sail(value);
        }
    }

    private static bool IsInPort => Ships.CurInfo is { } ship && OrderMerchantShipDataManager.IsInPort(ship);

    private static OrderMerchantShipDataManager Ships => OrderMerchantShipDataManager.Instance;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        build_id = data.id;
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        spr_ship = Node.InChildren<BuildShipNode>();
        ship_is_active = IsInPort;
        spr_ship?.Stand(ship_is_active);
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        ShipActive = IsInPort;
    }

    protected override void LookAfter()
    {
        var ship = Ships.CurInfo;
        if (ship == null || OrderMerchantShipDataManager.GetStayLeft(ship) <= 0) Ships.RequestShip();
        // what she has paid is handed over by a window of its own
        CorrectOutputHuds(ship is { LastRewardIds.Count: > 0 } ? pay : nothing);
    }

    public override void OnClick() => MerchantShipView.Show();

    /// <summary>Nobody moves a harbour.</summary>
    public override void OnEdit() { }
}

/// <summary>The Patience is in port.</summary>
public sealed class ship_bubble : hud_object_info
{
    protected override bool IsKeptBelowMenu => true;

    public static ship_bubble? Show(BaseGameObject harbour) => HangOver<ship_bubble>(nameof(ship_bubble), harbour);
}
