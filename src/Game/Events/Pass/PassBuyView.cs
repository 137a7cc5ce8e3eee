/*
 * Offers either the pass and the top pass side by side, or the upgrade alone, as
 * IsUpgrateSuperGoldPass decides. OnShow ties the pay buttons to their payment rows, fills the
 * treats of each offer, and lets the two offers fly in from the sides. FlyOut, set as
 * before_hide_func, takes them out again. PlaceOf and Fly share the rule that an offer's x at rest
 * is its home, so it must be restored after each flight.
 */
namespace QuayMeadow.Game;

/// <summary>Sells the pass, the top pass, and the way from the one to the other.</summary>
public sealed class PassBuyView : LayoutBase
{
    private const float Outside = 1300, FlySeconds = 0.3f;

    /// <summary>The three offers.</summary>
    public Node GeneralMo, GoldMo, upgrade_gold;
    public PayButton btn_general_buy, btn_gold_buy, btn_upgrade_gold;
    /// <summary>They lead to what the season is proud of.</summary>
    public Node[] helps;
    /// <summary>What the pass gives.</summary>
    public Label words;
    /// <summary>What this season is about.</summary>
    public Label season_reward_des;
    /// <summary>Of each offer: two things that come with it.</summary>
    public PassTreat[] general, gold, upgrade;

    private static PassDataManager Data => PassDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.PassBuyView);

    public override void OnShow()
    {
        foreach (var help in helps) EventListener.Get(help).onClick = static _ => PassUnlockView.Show(false);
        btn_general_buy.SetData(PaymentConfig.GetRow(PassSeason.Pass)!, WhileOpen(Hide));
        btn_gold_buy.SetData(PaymentConfig.GetRow(PassSeason.TopPass)!, WhileOpen(Hide));
        btn_upgrade_gold.SetData(PaymentConfig.GetRow(PassSeason.Upgrade)!, WhileOpen(Hide));

        bool is_upgrade = Data.IsUpgrateSuperGoldPass();
        GeneralMo.Active = GoldMo.Active = !is_upgrade;
        upgrade_gold.Active = is_upgrade;
        if (Data.Season == null) return;
        season_reward_des.Text = UtilsFunc.I18n(Data.GetCurPassConfig()!.reward_desc);
        words.Text = UtilsFunc.I18n("passbattle.title.42", Data.Season.LastLevel);
        var proud = Data.GetRewardShow(true).ConvertAll(static it => new BagItemData(it.ItemId)).FindAll(static it => it.type == BagItemType.building);
        // Take drops the buildings for which there is no place; with fewer buildings, the
        // remaining places are left as they are.
        foreach (var (place, building) in proud.Take(general.Length).Index()) general[place].SetData(building, building.Name);
        var top = PaymentConfig.GetRow(PassSeason.TopPass)!;
        var own = new BagItemData(Data.Season.BuildingOf(top));
        // The top pass and the upgrade show the same two things, a building and pass experience,
        // both worked out from the row of the top pass.
        foreach (var offer in (PassTreat[][])[gold, upgrade])
        {
            offer[0].SetData(own, own.Name);
            offer[1].SetData(new(FlyTargets.PassExp), UtilsFunc.I18n("passbattle.title.44", top.offer_num));
        }
        if (is_upgrade) return;
        // PlaceOf is evaluated before Fly moves the offer outside, so the target is the place at
        // rest.
        Fly(GeneralMo, -Outside, PlaceOf(GeneralMo));
        Fly(GoldMo, Outside, PlaceOf(GoldMo));
        before_hide_func = FlyOut;
    }

    private void FlyOut(Action finish)
    {
        Tween.Fade(Node.Get<CanvasGroup>()!, 0, FlySeconds).Ease(Ease.InQuad);
        foreach (var (offer, to) in ((Node, float)[])[(GeneralMo, -Outside), (GoldMo, Outside)])
        {
            float home = PlaceOf(offer);
            Fly(offer, home, to).OnDone(() =>
            {
                // Back home once the flight is over; otherwise the next showing would take the
                // place outside for the home.
                offer.LocalPosition = offer.LocalPosition with { X = home };
                // Both flights take equally long, and finish is meant to run once, so one of the
                // two offers calls it.
                if (offer == GoldMo) finish();
            });
        }
    }

    /// <summary>Where it belongs, also when it is still on its way.</summary>
    private static float PlaceOf(Node offer)
    {
        // Completing puts a running flight at its end; a plain kill would leave the offer halfway,
        // and that x would be taken for its home.
        Tween.Kill(offer, complete: true);
        return offer.LocalPosition.X;
    }

    private static Tween Fly(Node offer, float from, float to)
    {
        offer.LocalPosition = offer.LocalPosition with { X = from };
        return Tween.LocalMoveX(offer, to, FlySeconds);
    }
}

/// <summary>Something that comes with an offer.</summary>
public sealed class PassTreat : Component
{
    public RawImage icon;
    public Label lbl_name;

    public void SetData(BagItemData item, string name)
    {
        icon.SetTexture(item.icon);
        lbl_name.Text = name;
    }
}
