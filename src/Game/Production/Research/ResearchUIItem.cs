/*
 * Fills one cell of the potting shed's list and asks the server to grow its plant when the button
 * is tapped. The same id finds both the plant's row and its recipe, so both must exist. A tap with
 * enough gold sends the request and closes the list without waiting for a reply.
 */
namespace QuayMeadow.Game;

/// <summary>A plant that can be grown in the potting shed: what it gives, how long it takes, and its price.</summary>
public sealed class ResearchUIItem : Component
{
    public Label lbl_name, lbl_cost_time, lbl_cost_gold;
    public RawImage tex_target_res, tex_output_res;
    public Node btn_research;

    public void SetData(int research_id)
    {
        var plant = MapResourceConfig.GetRow(research_id)!;
        var recipe = ItemComposeConfig.GetRow(research_id)!;
        int price = recipe.cost_num[0];
        lbl_name.Text = UtilsFunc.I18n(plant.name);
        lbl_cost_time.Text = UtilsFunc.FormatH2M2S2Trim(recipe.cost_time, 0);
        lbl_cost_gold.Text = $"{price}";
        tex_target_res.SetTexture(plant.icon);
        tex_output_res.SetTexture(new BagItemData(plant.output_id[0]).icon);
        EventListener.Get(btn_research).onClick = _ =>
        {
            // Gold is read at the tap, the price when the cell was filled; holding exactly the
            // price is enough.
            if (PlayerDataManager.Instance.GetGoldNum() < price)
            {
                PaymentView.Show(PaymentView.GoldPage);
                return;
            }
            RequestResearch(research_id);
            GUIManager.Instance.HideLayout(LayoutType.ResearchView);
        };
    }

    public void RequestResearch(int research_id) => NetworkManager.Instance.Request("graduate", new() { { "product_id", research_id } });
}
