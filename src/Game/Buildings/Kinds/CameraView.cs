namespace QuayMeadow.Game;

/// <summary>Looks through the lens: each turn costs something and clears the view, and at last the picture is taken.</summary>
public sealed class CameraView : LayoutBase
{
    public const float CameraSpeed = 4;

    private const int TurnDegrees = -60;
    private const float TurnSeconds = 1.3f, FlightDelay = 0.3f, ShotSeconds = 1;

    /// <summary>From the first look to a clear view.</summary>
    public float[] blurValue = [];
    public float progressChangeTime = 1.3f;

    public Node mask, btnClose, btn_turn, btnTakePhoto, transFocus;
    public Slider slider_power, left_cost;
    public Label cur_power, text_cost_num, left_cost_value;
    public RawImage cost_item, blurMask, imgPhoto, imgPhotoFly;
    public Animator animatorFocus, animatorPhotoSwitcher, animatorPhotoFly;

    [Unbound] public BaseGameObjectData? m_building_data;

    // the lens turns, or the picture is being taken
    private bool is_playing;
    private EnergyBar? energy;

    private MapBuildingConfig Row => MapBuildingConfig.GetRow(m_building_data!.resource_id)!;

    public override void OnShow()
    {
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        is_playing = false;
        animatorFocus.Node.Active = false;
        // it pulsed for the last picture
        btnTakePhoto.Scale = new(1);
        btnTakePhoto.GetOrAdd<CanvasGroup>().Alpha = 1;
        ShowPhoto();
        EventListener.Get(mask).onClick = EventListener.Get(btnClose).onClick = _ => CheckHide();
        EventListener.Get(btn_turn).onClick = _ => RequestTurn();
        EventListener.Get(btnTakePhoto).onClick = _ => TakePhoto();
    }

    public override void OnHide()
    {
        CameraController.Instance?.MoveZPosRevert(CameraSpeed);
        MainMenuView.Show(false);
    }

    public void SetData(BaseGameObjectData building)
    {
        m_building_data = building;
        cost_item.SetTexture(new BagItemData(Row.turntable_cost_item).icon);
        text_cost_num.Text = $"{Row.turntable_cost_count}";
        if (Row.compose_item_id is [var photo, ..] && ItemConfig.GetRow(photo)?.photo_image is [var bundle, var asset])
        {
            imgPhoto.SetTexture(bundle, asset);
            imgPhotoFly.SetTexture(bundle, asset);
        }
        UpdateBlurValueAndPhoto();
    }

    public void UpdateBlurValueAndPhoto()
    {
        int total = Row.total_cost, done = total - m_building_data!.LeftCost;
        float progress = total == 0 ? 1 : (float)done / total;
        Tween.Kill(left_cost);
        Tween.Slide(left_cost, progress, progressChangeTime);
        left_cost_value.Text = $"{done}/{total}";
        btnTakePhoto.SetButtonEffect(done == total, true);
        // each part of the way has its own; the last is for the end alone
        int step = (int)(progress * (blurValue.Length - 1));
        if (step >= 0 && step < blurValue.Length) blurMask.OwnMaterial.Set("_Size", blurValue[step]);
    }

    public void RequestTurn()
    {
        if (is_playing || m_building_data == null) return;
        if (m_building_data.LeftCost == 0) HUDController.Tell("tips.takephoto.noneed.to.focus");
        else if (CheckRequestFocus()) FocusRequest();
    }

    /// <summary>Whether the player can pay for a turn; if not, they are told what is missing.</summary>
    public bool CheckRequestFocus() => TurnCost.IsThere(Row);

    public void FocusRequest()
    {
        is_playing = true;
        NetworkManager.Instance.Request("turn_table", new() { { "map_id", MapManager.Instance.CurMapId }, { "building_id", m_building_data!.id } }, () =>
        {
            is_playing = false;
            if (isShow) UpdateBlurValueAndPhoto();
        }, () =>
        {
            is_playing = false;
            if (isShow) HUDController.Tell("tips.takephoto.noneed.to.focus");
        }, pending: TurnCost.Spend(Row));
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cameraPhotoFocus);
        Tween.Kill(transFocus, complete: true);
        Tween.Turn(transFocus, transFocus.Angle + TurnDegrees, TurnSeconds);
        Restart(animatorFocus);
    }

    public void TakePhoto()
    {
        if (is_playing || m_building_data == null) return;
        if (m_building_data.LeftCost != 0)
        {
            HUDController.Tell("tips.takephoto.not.ready");
            return;
        }
        is_playing = true;
        TakePhotoAnimation();
        After(FlightDelay, PhotoFlyAnimate);
        After(ShotSeconds, TakePhotoRequest);
    }

    public void TakePhotoAnimation()
    {
        Restart(animatorPhotoSwitcher);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cameraTakePhoto);
    }

    /// <summary>The picture leaves the camera, whose shutter stays closed.</summary>
    public void PhotoFlyAnimate()
    {
        imgPhoto.Node.Active = false;
        Restart(animatorPhotoFly);
    }

    /// <summary>The picture is what all the turns were for, so the player sees it before it goes into the bag.</summary>
    public void TakePhotoRequest()
    {
        // the building is the next view by the time of the answer
        var photo = ItemConfig.GetRow(Row.compose_item_id.FirstOrDefault())?.photo_image;
        NetworkManager.Instance.Request("building_change", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", m_building_data!.id } }, () =>
        {
            is_playing = false;
            Hide();
            if (photo is [_, _]) GUIManager.Instance.ShowLayout<CameraPhotoView>(view => view.SetData([.. photo]));
        }, () =>
        {
            is_playing = false;
            ShowPhoto();
        });
    }

    public void CheckHide()
    {
        if (!is_playing) Hide();
    }

    protected override void OnUpdate() => (energy ??= new(slider_power, cur_power)).Refresh();

    private void ShowPhoto()
    {
        animatorPhotoSwitcher.Node.Active = animatorPhotoFly.Node.Active = false;
        imgPhoto.Node.Active = true;
    }

    private static void Restart(Animator animator)
    {
        animator.Node.Active = false;
        animator.Node.Active = true;
    }
}
