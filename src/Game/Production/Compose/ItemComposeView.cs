using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The window of a workshop, around the workshop itself: what it can make, of what, and what is in its queue. The player drags
/// the ingredients onto it.
/// </summary>
public sealed class ItemComposeView : BuildingWindow
{
    /// <summary>Leads to what the academy can teach this workshop.</summary>
    public Node btn_Up_lv;
    public Label lbl_academy_lv;
    public GridView gv_targets;
    public ComposeRecipePanel recipe;
    public ComposeQueuePanel queue;
    /// <summary>What adverts would bring, with the time for which they are offered.</summary>
    public SliderEffect compose_speed_effect, add_queue_num_effect, worker_effect;

    private List<int> tb_target_items = [];

    private static ComposeDataManager Data => ComposeDataManager.Instance;

    /// <summary>Goes to a workshop and opens it, at the product that was looked at last.</summary>
    public static void Show(BaseGameObjectData targetData)
    {
        Approach(targetData);
        GUIManager.Instance.ShowLayout<ItemComposeView>(view =>
        {
            view.SetData(targetData);
            int last = Data.compose_index_cache.GetValueOrDefault(targetData.id);
            if (view.tb_target_items.Count > 0) view.SetSelectItem(last >= 0 && last < view.tb_target_items.Count ? last : 0);
        });
    }

    /// <summary>What is about to be begun flies into the queue.</summary>
    public static void s_ShowEffect()
    {
        if (GUIManager.Live<ItemComposeView>() is { } view) view.queue.ShowEffect(view.recipe.cur_select_item, view.drag_root);
    }

    public override void OnShow()
    {
        base.OnShow();
        Listen(EventConfig.MAP_INFO_UPDATE, EventUpdate);
        Listen(EventConfig.BAG_INFO_UPDATE, EventUpdate);
        Listen(EventConfig.WORKER_INFO_UPDATE, EventUpdate);
        Listen(EventConfig.COMPOSE_INFO_UPDATE, EventUpdate);
        Listen(EventConfig.COMPOSE_QUEUE, EventUpdate);
        Listen(EventConfig.ADS_INFO_REDER, EventUpdate);
        recipe.Open();
        gv_targets.OfferProducts(() => tb_target_items, () => recipe.cur_select_item, OnSelectItem, pressed => recipe.ShowGuide(0, pressed));
    }

    public override void OnHide()
    {
        base.OnHide();
        queue.Clear();
    }

    public void SetData(BaseGameObjectData building)
    {
        SetBuilding(building);
        Data.RequestCurBuildingId(building.id);
        btn_Up_lv.Active = AcademyDataManager.Instance is var academy && academy.IsAcademyUnlocked() && academy.getAllUnlockBuilding().Contains(building.resource_id);
        Refresh();
    }

    public void Refresh()
    {
        if (m_building_data is not { } building) return;
        lbl_academy_lv.Text = $"{AcademyDataManager.Instance.getBuildingLv(building.resource_id)}";
        queue.SetData(building);
        tb_target_items = Data.GetComposeIds(building.resource_id);
        gv_targets.ReloadData();
        RefreshADS();
    }

    public void RefreshADS()
    {
        Offer(compose_speed_effect, AdsUIType.ComposeSpeed);
        Offer(add_queue_num_effect, AdsUIType.ComposeQueue);
        Offer(worker_effect, AdsUIType.Worker);
    }

    public void SetSelectItem(int index)
    {
        OnSelectItem(tb_target_items[index]);
        gv_targets.MoveToItemPos(index, false);
    }

    public void OnSelectItem(int item_id)
    {
        if (m_building_data is not { } building) return;
        Data.compose_index_cache[building.id] = tb_target_items.IndexOf(item_id);
        recipe.SetData(item_id, building);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_Up_lv).onClick = _ => GoToAcademy();
        EventListener.Get(worker_effect.Node).onClick = static _ => GemChargeView.Show(GemChargeView.GemCostType.worker);
        EventListener.Get(compose_speed_effect.Node).onClick = _ => Watch(AdsUIType.ComposeSpeed, queue.FinishForAdvert);
        EventListener.Get(add_queue_num_effect.Node).onClick = _ => Watch(AdsUIType.ComposeQueue, Data.RequestAddQueue);
    }

    private void GoToAcademy()
    {
        AcademyUpgradeView.Show(m_building_data!.resource_id, m_building_data);
        if (AcademyDataManager.Instance.IsAcademyBuildFinish()) Hide();
    }

    private void EventUpdate()
    {
        if (m_building_data is not { } building) return;
        m_building_data = MapManager.Instance.GetGameObjectData(building.id);
        if (m_building_data == null)
        {
            Hide();
            return;
        }
        Refresh();
        OnSelectItem(recipe.cur_select_item);
    }

    private void Offer(SliderEffect effect, AdsUIType place)
    {
        var offer = AdsDataManager.Instance.GetAdsByType(place);
        // workers come to the whole island
        bool here = offer != null && (place == AdsUIType.Worker || offer.building_id == m_building_data?.id);
        effect.Node.Active = here;
        effect.Node.SetButtonEffect(here, false);
        if (here) effect.SetData(place, left => effect.Node.Active = left > 0);
    }

    /// <summary>Plays the advert that is offered. What it pays goes to the workshop that it was offered for.</summary>
    private static void Watch(AdsUIType place, Action<int, int> reward)
    {
        if (AdsDataManager.Instance.GetAdsByType(place) is { } offer) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => reward(offer.building_id, offer.id), null);
    }
}
