namespace QuayMeadow.Game;

/// <summary>An object of the map that goes back to its pool some time after it was switched on.</summary>
public sealed class DelayRecoveryItem : Component
{
    public float delay_time = 1;
    public string bundle_name = "";

    public void RecoveryFun() => ObjectPoolManager.Instance().ReturnObject(bundle_name, Node.Name, Node, false);

    protected override void OnEnable() => After(delay_time, RecoveryFun);

    // taken again before its time, it has its whole time
    protected override void OnDisable() => CancelCalls();
}
