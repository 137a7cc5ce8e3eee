namespace QuayMeadow.Game;

/// <summary>A hut: whoever lives in it works. A tap tells how many there are.</summary>
[Building(BuildType.Worker)]
public sealed class BuildWorkerGameObject : BuildGameObject
{
    // of all huts one tells at a time
    private static BuildWorkerGameObject? target_gameobject;

    private hud_worker_info? hud_obj;

    [Hears(EventConfig.EVENT_ON_CLICK_SCENE)]
    [Hears(EventConfig.EVENT_MAIN_MENU_HIDE)]
    public static void HideAllHUD() => target_gameobject?.HideHUD();

    public override void OnClick()
    {
        target_gameobject = this;
        ShowHUD();
    }

    public override void ShowHUD() => hud_obj ??= hud_worker_info.Show(this);

    public override void HideHUD()
    {
        if (target_gameobject == this) target_gameobject = null;
        hud_obj?.Hide();
        hud_obj = null;
    }

    public override void Clear()
    {
        base.Clear();
        HideHUD();
    }
}
