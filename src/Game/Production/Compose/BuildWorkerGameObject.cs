namespace QuayMeadow.Game;

/// <summary>A hut: whoever lives in it works. A tap tells how many there are.</summary>
[Building(BuildType.Worker)]
public sealed class BuildWorkerGameObject : BuildGameObject
{
    // of all huts one tells at a time
    private static BuildWorkerGameObject? target_gameobject;

    public BuildWorkerGameObject() => AddSign(hud_worker_info.Show, () => target_gameobject == this);

    [Hears(EventConfig.EVENT_ON_CLICK_SCENE)]
    [Hears(EventConfig.EVENT_MAIN_MENU_HIDE)]
    public static void HideAllHUD() => Choose(null);

    public override void OnClick() => Choose(this);

    private static void Choose(BuildWorkerGameObject? hut)
    {
        var before = target_gameobject;
        target_gameobject = hut;
        if (before.Alive()) before.CheckSigns();
        hut?.CheckSigns();
    }
}
