namespace QuayMeadow.Game;

/// <summary>The Great Lantern. It grows brighter with each step that all together have reached.</summary>
[Building(BuildType.MakeSnowman)]
public sealed class BuildMakeSnowmanGameObject : BuildGameObject
{
    private readonly Listening changes = new();

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        changes.To(EventConfig.MAP_INFO_UPDATE, _ => UpdateModels());
    }

    public override void Clear()
    {
        changes.Stop();
        base.Clear();
    }

    public override void OnClick() => MakeSnowmanView.Show(m_data);

    private void UpdateModels() => SetModelName(m_data.GetResName(), null, force_load: false);
}
