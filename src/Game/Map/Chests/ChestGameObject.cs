using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A chest. The one that the player's actor stands next to says that it can be opened.</summary>
public sealed class ChestGameObject : BaseGameObject
{
    private const float Near = 2, BounceSeconds = 0.1f, OpenSeconds = 0.9f, FadeSeconds = 0.3f;

    private static ChestGameObject? nearest_obj;

    private hud_chest_tips? hud_obj;
    // from the tap until the server has answered
    private bool is_click;
    private bool is_open;
    private bool is_won;

    private bool IsShut => !is_click && !is_open;

    public static string[] GetResName(BaseGameObjectData data) => [.. MapChestModelConfig.GetRow(data.resource_id)?.res_name ?? ["", ""]];

    /// <summary>Decides anew which chest tells that it can be opened.</summary>
    public static void CheckChestTipsInfo()
    {
        if (nearest_obj.Alive() && IsChestNearActor(nearest_obj.m_data)) return;
        HideChestTips();
        EventManager.Instance.PostEvent(EventConfig.CHECK_CHEST_SHOW);
    }

    public static void HideChestTips()
    {
        if (nearest_obj.Alive()) nearest_obj.HideHUD();
        nearest_obj = null;
    }

    /// <summary>Where a story has put the menu away, the player only looks on.</summary>
    private static bool IsOnStage => StoryDataManager.Instance.is_story_playing && !GUIManager.IsShow(LayoutType.MainMenuView);

    /// <summary>Lets a chest tell it, unless another one does already.</summary>
    public static void PreShowTips(ChestGameObject obj)
    {
        if (nearest_obj.Alive() && IsChestNearActor(nearest_obj.m_data)) return;
        HideChestTips();
        if (obj.m_data.IsInFog() || obj.m_data.IsLocked() || !IsChestNearActor(obj.m_data) || IsOnStage) return;
        nearest_obj = obj;
        obj.ShowHUD();
    }

    public static bool IsChestNearActor(BaseGameObjectData target_data)
    {
        if (MapManager.Instance.CurPlayerGameobject is not { } actor || MapChestConfig.GetRow(target_data.chest_id) is not { hide_tips: 0 }) return false;
        var (at, size) = (actor.FloatActorPos, target_data.GetSize());
        return IsNear(target_data.logic_pos.x - at.X, size.x) && IsNear(target_data.logic_pos.y - at.Y, size.y);

        static bool IsNear(float edge, int size) => Math.Abs(edge) <= Near || Math.Abs(edge + size) <= Near;
    }

    /// <summary>What has something in it answers the finger, before it gives that away.</summary>
    public static void Bounce(Node picture, Action then)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.click_chest);
        var scale = picture.Scale;
        picture.Scale = scale * 0.9f;
        Tween.Scale(picture, scale * 1.2f, BounceSeconds).Ease(Ease.OutQuad).OnDone(() => Tween.Scale(picture, scale, BounceSeconds).Ease(Ease.InQuad).OnDone(then));
    }

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        EventManager.Instance.RegisterEvent(EventConfig.CHECK_CHEST_SHOW, EventCheckHUDShow);
        is_click = is_open = false;
        is_won = Victory.Leaves(data.chest_id);
    }

    /// <summary>What a game has left is pointed at until it is taken. Where several wait, it is the one in sight.</summary>
    public override void UpdatePerSecond()
    {
        if (!is_won || !IsShut || m_data.IsInFog() || MapManager.Instance.is_current_visit) return;
        if (!IsInSight)
        {
            if (GuideArrow.is_current_force_show && GuideArrow.Instance?.GetFollowObj == this) GuideArrow.Hide(true);
        }
        else if (GuideArrow.IsFree) GuideArrow.Remind(this);
    }

    public override void Clear()
    {
        base.Clear();
        EventManager.Instance.UnRegisterEvent(EventConfig.CHECK_CHEST_SHOW, EventCheckHUDShow);
    }

    public override void ShowHUD() => hud_obj ??= hud_chest_tips.Show(this);

    public override void HideHUD()
    {
        hud_obj?.Hide();
        hud_obj = null;
    }

    public override void OnClick()
    {
        // without its picture it is not there yet
        if (!IsShut || Node.InChildren<SpriteRenderer>() is not { } sprite) return;
        is_click = true;
        var drops = UIItemAnimationManager.Instance;
        drops.cache_world_position = GetBaseWorldPos();
        drops.cache_chest_id = m_data.chest_id;
        Bounce(sprite.Node, RequestChest);
        if (nearest_obj != this) return;
        HideChestTips();
        CheckChestTipsInfo();
    }

    /// <summary>The lid opens, and there it stands for a moment.</summary>
    public override IEnumerator DestoryGameObjectCo()
    {
        is_open = true;
        Node.InChildren<Animator>()?.Play("open");
        yield return Wait.Seconds(OpenSeconds);
        List<SpriteRenderer> pictures = [];
        Node.InChildren(pictures);
        foreach (var picture in pictures) Tween.Fade(picture, 0, FadeSeconds);
        yield return Wait.Seconds(FadeSeconds);
        yield return base.DestoryGameObjectCo();
    }

    protected override void OnDestroy() => HideHUD();

    private void EventCheckHUDShow(object[] _)
    {
        if (IsShut && GetID() != 0) PreShowTips(this);
    }

    private void RequestChest()
    {
        Form form = new() { { "map_id", MapManager.Instance.GetSceneID() }, { "item_id", GetID() } };
        if (StoryDataManager.Instance.Awaited.Is(TapTarget.Chest, m_data.chest_id)) StoryDataManager.Instance.AddStepTo(form);
        NetworkManager.Instance.Request("receive_chest", form, () => is_click = false, () => is_click = false);
    }
}
