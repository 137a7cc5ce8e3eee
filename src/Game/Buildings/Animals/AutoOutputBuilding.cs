namespace QuayMeadow.Game;

/// <summary>A well, or a tree in a pot: it works by itself and keeps what it has made until the player takes it.</summary>
[Building(BuildType.AutoOutput)]
public class AutoOutputBuilding : BuildGameObject
{
    private AnimalData? animal_data;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        if (AnimalDataManager.Instance.GetAnimalData(GetID()) is { } known) SetAnimalData(known);
    }

    /// <summary>Takes over what is known of it now.</summary>
    public void SetAnimalData(AnimalData data)
    {
        animal_data = data;
        CorrectOutputHuds(data.GetWaiting());
    }

    public override void UpdatePerSecond()
    {
        if (animal_data?.UpdateRetainNum() == true) UpdateAutoOutputsHuds();
    }

    public override void OnClick()
    {
        if (animal_data == null) return;
        if (animal_data.retain_num < 1)
        {
            if (animal_data.output_start_time > 0) AnimalInfoView.Show(animal_data, this);
            return;
        }
        if (animal_data.retain_num == animal_data.GetMaxRetainNum()) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
        UIItemAnimationManager.Instance.cache_world_position = GetBaseWorldPos();
        AnimalDataManager.Instance.RequestProducts(animal_data, UpdateAutoOutputsHuds);
        UpdateAutoOutputsHuds();
    }

    /// <summary>An icon for each thing that waits.</summary>
    public void UpdateAutoOutputsHuds()
    {
        if (animal_data != null) UpdateCurrentOutputHuds(animal_data.GetWaiting());
    }
}

/// <summary>The same with a pace of its own.</summary>
[Building(BuildType.AutoOutputCycle)]
public sealed class AutoOutputCycleBuilding : AutoOutputBuilding;
