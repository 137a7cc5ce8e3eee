/*
 * Fills one shelf of the special sets and hands its set in on a click. The number of earlier
 * claims drives it: it lights the stars, picks the next reward and decides whether the set is
 * finished. The counts come from SpecialCollectionDataManager, which also sends the claim.
 */
namespace QuayMeadow.Game;

/// <summary>A special set on its shelf, with a star for each time that it was handed in, and what it is worth the next time.</summary>
public sealed class SpecialCollectionItem : Component
{
    private const float StarSeconds = 0.6f;

    public Label txtName, txtRewardNum, lbl_source;
    public Node btnStar, objClaim, objClaimed, btnClaim;
    public Image[] stars;
    public Sprite starNormal, starGrey;
    public SpecialCollectionSingleItem[] goods;
    public RawImage imgReward;

    private static SpecialCollectionDataManager Collections => SpecialCollectionDataManager.Instance;

    /// <param name="config_id">the set</param>
    /// <param name="celebrate">gets the place of its pieces when they are handed in</param>
    public void SetData(int config_id, Action<Node> celebrate)
    {
        var set = SpecialCollectionConfig.GetRow(config_id)!;
        int sold = Collections.SoldOf(config_id);
        txtName.Text = UtilsFunc.I18n(set.name);
        EventListener.Get(btnStar).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.SpecialStarTipsView);
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].Node.Active = i < set.reward.Count;
            // After two claims, stars 0 and 1 are lit, and star 2 belongs to the next one.
            stars[i].Sprite = i < sold ? starNormal : starGrey;
        }
        for (int i = 0; i < goods.Length; i++)
        {
            goods[i].Node.Active = i < set.set_ids.Length;
            if (i < set.set_ids.Length) goods[i].SetData(set.set_ids[i]);
        }
        bool is_over = sold >= set.reward.Count;
        objClaim.Active = !is_over;
        objClaimed.Active = is_over;
        // A finished set has no reward at index sold, so the code below would read past the end of
        // the list.
        if (is_over) return;

        var reward = new BagItemData(set.reward[sold].ids);
        imgReward.SetTexture(reward.icon);
        txtRewardNum.Text = $"x{set.reward[sold].nums}";
        ItemTipsView.ShowWhileHeld(imgReward.Node, reward.Id);
        EventListener.Get(imgReward.Node).onClick = static _ => HUDController.Tell("ui.collection.reward");
        btnClaim.Active = Collections.CanClaimRewards(set);
        // The source stands in for the button while pieces are missing; its words are those for
        // the set's first piece.
        lbl_source.Node.Active = !btnClaim.Active;
        lbl_source.Text = ItemSources.WordsFor(set.set_ids[0])!;
        EventListener.Get(btnClaim).onClick = _ =>
        {
            if (Input.IsSecondClick) return;
            UIItemAnimationManager.Instance.PlayClaimRewardsAnim(reward, imgReward.Node.Position);
            celebrate(goods[goods.Length / 2].Node);
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
            foreach (var piece in goods) ButtonEffect.Bounce(piece.Node);
            // The click keeps the sold from when the shelf was filled, so this is the first grey
            // star, the one this claim earns.
            Tween.Punch(stars[sold].Node, new(0.6f), StarSeconds, vibrato: 2);
            Collections.RequestClaim(set);
        };
    }
}
