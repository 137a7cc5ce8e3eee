/*
 * Draws one look of the sign in one of three states: owned with a use button, obtainable with a
 * buy button, or masked with a hint on what is lacking. SetData works the state out from
 * HomeLikeAppearanceDataManager and the unlock type, and sets the tap handlers to match. Using a
 * look starts a trial on the map and closes the view, while buying sends a request, after a
 * question if it costs gold or gems.
 */
namespace QuayMeadow.Game;

/// <summary>A look of the Like Sign: to be worn, to be had, or what it takes.</summary>
public sealed class ThumbUpBrandItem : Component
{
    public Label txt_name, txt_price;
    public RawImage img_icon, img_price;
    public Node btn_use, btn_buy, heart, item_mask;
    public Image buy_image;

    public void SetData(int config_id, ThumbUpBrandView view)
    {
        var (row, item) = (HomeLikeAppearanceConfig.GetRow(config_id)!, new BagItemData(config_id));
        var type = (AppearanceUnlockType)row.unlock_type;
        txt_name.Text = item.Name;
        img_icon.SetTexture(item.icon);
        // Never both true; when both are false the look is masked.
        bool owned = HomeLikeAppearanceDataManager.Owns(row), can_buy = !owned && HomeLikeAppearanceDataManager.CanBuy(row);
        // CanBuy is true only for the two currencies, likes and level, so what is left after the
        // currencies is a goal reached.
        bool is_paid = type is AppearanceUnlockType.Diamond or AppearanceUnlockType.Gold, is_earned = can_buy && !is_paid;
        btn_use.Active = owned;
        btn_buy.Active = !owned;
        item_mask.Active = !owned && !can_buy;
        buy_image.SetGreyColor(!can_buy);

        img_price.Node.Active = is_paid;
        if (is_paid) img_price.SetTexture(new BagItemData(type == AppearanceUnlockType.Diamond ? ItemIds.Gem : ItemIds.Gold).icon);
        // At 40 of 100 likes the heart stands beside "100"; at 100 it goes and the text says that
        // the look is earned.
        heart.Active = type == AppearanceUnlockType.Like && !is_earned;
        txt_price.Text = is_earned ? UtilsFunc.I18n("homelike.desc15") : type switch
        {
            AppearanceUnlockType.Level => UtilsFunc.I18n("homelike.desc20", row.unlock_param),
            AppearanceUnlockType.Item => UtilsFunc.I18n("homelike.desc11"),
            _ => $"{row.unlock_param}",
        };

        EventListener.Get(btn_use).onClick = _ =>
        {
            // Without a sign on this map TryOn returns false and the view stays open.
            if (HomeLikeAppearanceDataManager.Instance.TryOn(config_id)) view.Hide();
        };
        EventListener.Get(btn_buy).onClick = _ =>
        {
            // Earned looks cost nothing, so they are requested without a question.
            if (!is_paid)
            {
                HomeLikeAppearanceDataManager.Buy(config_id);
                return;
            }
            bool costs_gems = type == AppearanceUnlockType.Diamond;
            string question = UtilsFunc.I18n(costs_gems ? "homelike.desc16" : "homelike.desc17", item.Name, row.unlock_param);
            // The purchase is sent only from this callback, once the player has agreed.
            ConfirmView.Show(UtilsFunc.I18n("ui.attention"), question, spr: false, () => HomeLikeAppearanceDataManager.Buy(config_id),
                oneBtn: false, null, null, null, item.icon, show_gem: costs_gems, end_gold_effect: false, ConfirmView.Top);
        };
        // Default looks count as owned and keep the mask off, so the last case serves Item.
        EventListener.Get(item_mask).onClick = _ => HUDController.Tell(type switch
        {
            AppearanceUnlockType.Diamond => "homelike.desc8",
            AppearanceUnlockType.Gold => "homelike.desc12",
            AppearanceUnlockType.Like => "homelike.desc10",
            AppearanceUnlockType.Level => "homelike.desc9",
            _ => "homelike.desc14",
        });
    }
}
