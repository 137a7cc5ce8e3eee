namespace QuayMeadow.Game;

/// <summary>An animal. It eats from what stands on the map, keeps what it gives until the player takes it, and leaves a chest when it is old.</summary>
[Building(BuildType.Livestock)]
public partial class LivestockBuildGameObject : BuildGameObject
{
    private const float BounceSeconds = 0.1f, BounceSize = 1.2f;

    protected AnimalData? animal_data;
    private bool is_chest;

    public LivestockBuildGameObject()
    {
        // nobody reaches for a house and finds that a hungry hen has carried her bubble under their finger
        AddSign(over => FindingFeedHud.Show(over, animal_data!.GetFeedItemID()), () => animal_data is { IsHungry: true } && !is_moving);
        AddSign(hud_chest_tips.Show, IsGoldChest);
    }

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        animal_data = AnimalDataManager.Instance.GetAnimalData(GetID());
        is_chest = IsGoldChest();
        // one that comes while something is being placed, or is that itself, waits like the others
        is_stop_ai = MapCameraController.instance is { InputStatus: not MapInputStatus.Normal };
        UpdateLivestockOutputsHuds();
    }

    public override void Clear()
    {
        base.Clear();
        StopAllAI();
    }

    public override void OnPlaced() => ForceMoveAI();

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        if (animator != null) CheckDir();
        SetIdleAI();
        UpdateLivestockOutputsHuds();
    }

    /// <summary>Takes over what is known of it now.</summary>
    public void SetAnimalData(AnimalData data)
    {
        animal_data = data;
        CorrectOutputHuds(data.GetWaiting());
        CheckGoldModel();
    }

    public bool IsGoldChest() => animal_data?.IsGoldChest() == true;

    /// <summary>Shows the chest that it leaves, as soon as it is due.</summary>
    public void CheckGoldModel()
    {
        if (is_chest == IsGoldChest()) return;
        is_chest = !is_chest;
        StopAllAI();
        SetModelName(m_data.GetResName(), null, force_load: false);
    }

    public override void UpdatePerSecond()
    {
        if (animal_data == null) return;
        if (animal_data.UpdateRetainNum()) UpdateLivestockOutputsHuds();
        CheckGoldModel();
        MakeRoom();
    }

    public override void OnClick()
    {
        if (animal_data == null) return;
        if (animal_data.retain_num > 0) AnimalDataManager.Instance.RequestProducts(animal_data, UpdateLivestockOutputsHuds);
        else if (animal_data.output_start_time > 0) AnimalInfoView.Show(animal_data, this);
        else if (IsGoldChest()) OpenGoldChest(new() { { "item_id", GetID() }, { "map_id", MapManager.Instance.GetSceneID() } });
        else FindingFeedHud.LeadTo(animal_data.GetFeedItemID());
        UpdateLivestockOutputsHuds();
    }

    /// <summary>Who carries something is not carried about. It is taken up where it has strayed to: that is no move.</summary>
    public override void OnEdit()
    {
        if (animal_data is { retain_num: not 0 }) return;
        ServerLogicPos = GetLogicPosition();
        base.OnEdit();
    }

    /// <summary>An icon for each thing that waits.</summary>
    public void UpdateLivestockOutputsHuds()
    {
        if (animal_data != null) UpdateCurrentOutputHuds(animal_data.GetWaiting());
    }

    protected void OpenGoldChest(Form form)
    {
        UIItemAnimationManager.Instance.cache_world_position = GetBaseWorldPos();
        // a second tap begins anew: it opens once
        Tween.Kill(Node);
        Tween.Scale(Node, BounceSize, BounceSeconds).Ease(Ease.OutQuad).OnDone(() =>
            Tween.Scale(Node, 1, BounceSeconds).Ease(Ease.InQuad).OnDone(() =>
            {
                SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
                NetworkManager.Instance.Request("livestock_receive_award", form, onFailed: () => SetRenderStyle(OBJ_RENDER_STYLE.NORMAL));
            }));
    }
}
