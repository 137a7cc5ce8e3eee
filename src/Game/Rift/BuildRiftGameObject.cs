namespace QuayMeadow.Game;

/// <summary>The Tide Gate: the way down, and while there is none, the keys to it.</summary>
[Building(BuildType.Rift)]
public sealed class BuildRiftGameObject : BuildGameObject
{
    public override bool IsWorking() => RiftDataManager.Instance.IsRiftOpen();

    public override void OnClick()
    {
        if (IsWorking()) RiftDataManager.Instance.EnterMap();
        else RiftView.Show();
    }
}
