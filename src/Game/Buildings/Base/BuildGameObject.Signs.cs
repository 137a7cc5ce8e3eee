using Player;

namespace QuayMeadow.Game;

// The bubbles over it. A kind declares them in its constructor; whether there is room for them is the same for all.
public partial class BuildGameObject
{
    private readonly List<Sign> signs = [];
    private readonly Listening menu = new();
    private DelayedCall? checking;

    /// <summary>
    /// Whether anything may hang over it. It comes and goes with the main menu, and whoever places something wants to see the ground.
    /// </summary>
    internal bool HasRoomForSigns => MainMenuView.IsOpen && MapCameraController.instance is not { InputStatus: not MapInputStatus.Normal }
        && !MapManager.Instance.is_current_visit && !HasStepsToPay && !m_data.IsInFog() && !GuideArrow.IsHiddenBySign(this);

    // while a story leads the player, a tap on anything else does nothing
    private bool CanBeTapped => !StoryDataManager.Instance.IsCurrentStoryPlaying() || StoryDataManager.Instance.Awaited.Means(m_data);

    /// <summary>Declares a bubble.</summary>
    /// <param name="show">hangs it up</param>
    /// <param name="when">there is something to say; asked once a second, and whenever the main menu comes back</param>
    /// <param name="says">what may change while it hangs there</param>
    /// <param name="for_guests">it is for those who visit the island, and not for its owner</param>
    protected void AddSign<T>(Func<BaseGameObject, T?> show, Func<bool> when, Action<T>? says = null, bool for_guests = false) where T : hud_object_info =>
        signs.Add(new(this, show, when, says == null ? null : bubble => says((T)bubble), for_guests));

    /// <summary>Declares the bubble that tells of an advert for a place.</summary>
    protected void AddAdvertSign(AdsUIType place) => AddSign(hud_ads_common.Show, () => AdsDataManager.Instance.GetAdsByType(place) != null);

    /// <summary>For what shall be seen at once: a tap has chosen it, or the server has answered.</summary>
    protected void CheckSigns()
    {
        // what lies ready hangs in the same place
        bool has_room = output_ui_item_objs.Count == 0 && HasRoomForSigns && CanBeTapped;
        foreach (var sign in signs) sign.Check(MapManager.Instance.is_current_visit, has_room);
    }

    private void PutUpSigns()
    {
        if (signs.Count == 0) return;
        menu.To(EventConfig.EVENT_MAIN_MENU_SHOW, _ => CheckSigns());
        menu.To(EventConfig.EVENT_MAIN_MENU_HIDE, _ => CheckSigns());
        checking = Every(1, CheckSigns);
    }

    private void TakeDownSigns()
    {
        menu.Stop();
        checking?.Cancel();
        foreach (var sign in signs) sign.TakeDown();
    }
}
