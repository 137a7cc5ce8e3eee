/*
 * Ties a workshop on the map to its queue in ComposeDataManager, which is read anew on each use
 * and kept nowhere here. OnUpdate hangs the finished products over the building, and OnClick
 * collects them or opens the workshop's window. A sign over it shows when an advert is offered for
 * this very building.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A workshop. What is ready in it hangs over it and is collected with a tap; else a tap opens it.</summary>
[Building(BuildType.Compose)]
public sealed class BuildComposeGameObject : BuildGameObject
{
    private readonly List<int> item_ids = [];

    public BuildComposeGameObject() => AddSign(over => hud_compose_ads.Show(over, OfferedHere()), () => OfferedHere() != AdsUIType.None);

    private List<ComposeItem> Queue => ComposeDataManager.Instance.GetComposeListByBuilding(GetID());

    /// <summary>
    /// Finished pieces count too until they are collected, as they stay in the queue.
    /// </summary>
    public override bool IsWorking() => Queue.Count > 0;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        SetIsWorking(IsWorking(), force: true);
    }

    public override void OnClick()
    {
        var compose = ComposeDataManager.Instance;
        int now = TimeManager.Instance.GetServerTime();
        // The queue is sorted by end time, so the first piece tells whether anything is ready. At
        // time 100 a piece ending at 100 is ready, one ending at 101 is not.
        if (Queue is [var first, ..] && first.EndTime - now < 1)
        {
            compose.RequestGetProduction(GetID());
            // who was sent here for something else has yet to make it
            if (!GuideArrow.HasLedTo(this) || Queue.Exists(it => it.EndTime <= now && compose.IsChosen(m_data, it.ResourceId))) return;
        }
        // Products still locked by level do not make this empty, because GetComposeIds includes
        // the first locked one.
        if (compose.GetComposeIds(GetConfigID()).Count > 0) ItemComposeView.Show(m_data);
        else if (build_config.click_tips != "") Tell(build_config.click_tips);
    }

    public override void OnEdit()
    {
        if (Queue.Count > 0) Tell("item.composite.move");
        else base.OnEdit();
    }

    protected override void OnUpdate()
    {
        int now = TimeManager.Instance.GetServerTime();
        item_ids.Clear();
        foreach (var item in Queue)
            if (item.EndTime <= now) item_ids.Add(item.ResourceId);
        UpdateCurrentOutputHuds(item_ids);
    }

    private AdsUIType OfferedHere()
    {
        // The order decides when several adverts point here: speed, then queue, then workers, and
        // the last only while the workshop is not staffed.
        if (IsOffered(AdsUIType.ComposeSpeed)) return AdsUIType.ComposeSpeed;
        if (IsOffered(AdsUIType.ComposeQueue)) return AdsUIType.ComposeQueue;
        return IsOffered(AdsUIType.Worker) && !WorkerDataManager.Instance.IsStaffed(m_data) ? AdsUIType.Worker : AdsUIType.None;
    }

    /// <summary>
    /// Without an advert null is compared with the number, which gives false.
    /// </summary>
    private bool IsOffered(AdsUIType place) => AdsDataManager.Instance.GetAdsByType(place)?.building_id == GetID();
}
