namespace QuayMeadow.Game;

// What fingers do with it.
public partial class BuildGameObject
{
    private const float HoldSeconds = 0.2f, ArrowSeconds = 0.6f;
    private const int ArrowSize = 4, ArrowOrder = 30101;

    // from the tap until the server has answered
    private bool box_clicked;

    /// <summary>The way of every tap: only what has nothing more urgent to say reaches the kind's own <see cref="OnClick"/>.</summary>
    public void OnBeforeClick()
    {
        SetIsClick();
        if (IsLevelLimited())
        {
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
            ShowLevelTip();
            return;
        }
        if (!box_clicked && !BoxClaimed() && build_config.box_drop_list_id != 0) OpenBox();
        if (IsPlain && build_config.click_tips != "" && BoxClaimed())
        {
            Tell(build_config.click_tips);
            return;
        }
        if (HasStepsToPay) BuildBuildingsView.Show(m_data);
        else CheckClick();
        StoryDataManager.Instance.OnDone(TapTarget.Field, GetID());
    }

    /// <summary>One walks over paths and floors. What does nothing of its own says what it is.</summary>
    public override void OnClick()
    {
        base.OnClick();
        if (build_config.walkable)
        {
            var centre = m_data.GetCenterPos();
            MapManager.Instance.OnClickScene(null, new((int)centre.X, (int)centre.Y), show_nearby: true, ignore_story: false);
        }
        else if (BoxClaimed()) Tell(build_config.desc);
    }

    /// <summary>Guests can use little of what they see. The rest says what it is.</summary>
    public override void OnClickOthers()
    {
        if (!build_config.walkable) Tell(build_config.desc);
    }

    public override void OnHold()
    {
        UpArrowEffect();
        PlayUpAnimation();
        After(HoldSeconds, OnEdit);
    }

    public override void OnEdit()
    {
        if (MayBeMoved()) MapCameraController.instance!.EditorBuilding(m_data);
    }

    public override void OnMouseKeyDown()
    {
        base.OnMouseKeyDown();
        PlayDownAnimation();
    }

    public override void OnMouseKeyUp()
    {
        base.OnMouseKeyUp();
        PlayUpAnimation();
    }

    /// <summary>The player has outgrown no animal.</summary>
    public bool IsLevelLimited() => !IsPoultry() && !IsLiveStock() && PlayerDataManager.Instance.Player!.Level < GetLevelLimited();
    public int GetLevelLimited() => build_config.unlock.FirstOrDefault();

    /// <summary>What is finished has given its drop.</summary>
    public bool BoxClaimed() => m_data.status == 0 || BoxBuildingDataManager.Instance.IsClaimed(GetID());

    /// <summary>An arrow lifts off what may be moved.</summary>
    public void UpArrowEffect()
    {
        if (!MayBeMoved()) return;
        const string Bundle = "pick_up_arrow", Asset = "UpArrowRoot";
        ObjectPoolManager.Instance().GetObject(Bundle, Asset, arrow =>
        {
            if (arrow == null) return;
            var centre = m_data.GetCenterPos();
            arrow.SetParent(Node.Root, true);
            arrow.Position = HudTransform?.Position ?? new(MapManager.Instance.Logic2WorldPos(centre.X, centre.Y), 0);
            arrow.Scale = new(ArrowSize);
            arrow.Active = true;
            arrow.InChildren<SpriteRenderer>()?.SortingOrder = ArrowOrder;
            CoroutineManager.instance!.After(ArrowSeconds, () => ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, arrow, false));
        }, false);
    }

    private bool IsPlain => GetType() == typeof(BuildGameObject);

    private bool HasStepsToPay => m_data.status != 0 && build_config.IsBuiltInSteps;

    private bool MayBeMoved()
    {
        if (MapCameraController.instance is not { InputStatus: not (MapInputStatus.Creating or MapInputStatus.Bomb) }) return false;
        if (IsLevelLimited()) ShowLevelTip();
        else if (m_data.can_edit) return true;
        else Tell("ui.unmovable");
        return false;
    }

    private void OpenBox()
    {
        box_clicked = true;
        if (Node.InChildren<SpriteRenderer>() is { } sprite) ChestGameObject.Bounce(sprite.Node, Claim);
        else Claim();
    }

    private void Claim()
    {
        BoxBuildingDataManager.Instance.RequestClaim(GetID(), () => box_clicked = false);
        UIItemAnimationManager.Instance.cache_world_position = new(MapManager.Instance.Logic2WorldPos(m_data.logic_pos.x, m_data.logic_pos.y), 0);
    }

    private void ShowLevelTip() => Tell("tips.levellimited", GetLevelLimited());

    /// <summary>A text beside it; not a second time while it is there.</summary>
    protected void Tell(string key, params object[] args) =>
        GUIManager.Instance.HUDController.AddTips(this, UtilsFunc.I18n(key, args), key);
}
