using Player;

namespace QuayMeadow.Game;

/// <summary>The looks of the Like Sign, and the one that the player tries on.</summary>
public sealed class HomeLikeAppearanceDataManager : SessionSingleton<HomeLikeAppearanceDataManager>
{
    private enum Block { Owned, Reached, Affordable, Missing }

    // 0 for none
    private int tried_on;
    private bool have_to_see;

    private static SocialLike? Own => FriendDataManager.Instance.GetPraiseInfo(0);

    /// <summary>The player's sign shows a look that they have not decided for.</summary>
    public bool IsChangSkin => tried_on != 0;

    /// <summary>What the player's sign wears, whatever is tried on.</summary>
    public static int OldAppearanceID => Own?.Appearance ?? 0;

    /// <summary>The sign has its place; a new one that is being placed has nothing to tell yet.</summary>
    public static bool IsCreatSkin => MapCameraController.instance is not { InputStatus: MapInputStatus.Creating, CurEditingObj: BuildPraiseGameObject };

    /// <summary>The sign on this map; null for none.</summary>
    public static BaseGameObjectData? PraiseBaseGameData => MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(static it => it.mBaseGameObject is BuildPraiseGameObject);

    /// <summary>How the sign of the shown island looks, by bundle and asset; null before the server has told.</summary>
    public string[]? ModelOf(OBJ_ROTATE rotate) =>
        HomeLikeAppearanceConfig.GetRow(IsChangSkin && !MapManager.Instance.is_current_visit ? tried_on : FriendDataManager.Instance.GetPraiseInfo()?.Appearance ?? 0) is not { } row ? null
        : rotate == OBJ_ROTATE.RIGHT && row.mirror_like_style.Count == 2 ? [.. row.mirror_like_style] : [.. row.like_style];

    /// <summary>All looks but the one that the sign wears: those that the player has, then what likes or a level have earned, then what can be paid.</summary>
    public List<int> GetCurAllShopItemID() =>
    [
        .. from row in HomeLikeAppearanceConfig.config.Values
           where row.id != OldAppearanceID && Enum.IsDefined((AppearanceUnlockType)row.unlock_type)
           orderby BlockOf(row), row.sort
           select row.id,
    ];

    public static bool Owns(HomeLikeAppearanceConfig row) => row.unlock_type == (int)AppearanceUnlockType.Default || BagDataManager.Instance.GetItemCountById(row.id) > 0;

    /// <summary>Whether the player has what a look takes.</summary>
    public static bool CanBuy(HomeLikeAppearanceConfig row) => (AppearanceUnlockType)row.unlock_type switch
    {
        AppearanceUnlockType.Diamond => PlayerDataManager.Instance.GetGemNum() >= row.unlock_param,
        AppearanceUnlockType.Gold => PlayerDataManager.Instance.GetGoldNum() >= row.unlock_param,
        AppearanceUnlockType.Like => Own?.LikeCount >= row.unlock_param,
        AppearanceUnlockType.Level => PlayerDataManager.Instance.Player?.Level >= row.unlock_param,
        _ => false,
    };

    /// <summary>A look has been earned, and the player has not looked at them since the game began.</summary>
    public bool GetHaveNewItem()
    {
        if (have_to_see) return false;
        foreach (var row in HomeLikeAppearanceConfig.config.Values)
            if (row.id != OldAppearanceID && BlockOf(row) == Block.Reached) return true;
        return false;
    }

    public void SetSeen() => have_to_see = true;

    public static void Buy(int look) => Request("social_buy_appearance", look);

    /// <summary>Shows a look on the sign, which the player may also move then.</summary>
    /// <returns>false without a sign on this map</returns>
    public bool TryOn(int look)
    {
        if (PraiseBaseGameData is not { } sign) return false;
        ShowTried(look);
        MapCameraController.instance!.EditorBuilding(sign);
        return true;
    }

    /// <summary>The player has decided.</summary>
    /// <param name="keep">the sign wears it from now on</param>
    /// <returns>the look that it wore before; 0 when that has not changed</returns>
    public int EndTrial(bool keep)
    {
        if (!IsChangSkin) return 0;
        int old = OldAppearanceID;
        if (tried_on == old || !keep)
        {
            ShowTried(0);
            return 0;
        }
        // until the server has told, it goes on being tried
        Request("social_set_appearance", tried_on, () => ShowTried(0));
        return old;
    }

    private static Block BlockOf(HomeLikeAppearanceConfig row) =>
        Owns(row) ? Block.Owned
        : !CanBuy(row) ? Block.Missing
        : (AppearanceUnlockType)row.unlock_type is AppearanceUnlockType.Like or AppearanceUnlockType.Level ? Block.Reached : Block.Affordable;

    private static void Request(string action, int look, Action? answered = null) =>
        NetworkManager.Instance.Request(action, new() { { "item_id", look } }, answered, answered);

    private void ShowTried(int look)
    {
        tried_on = look;
        EventManager.Instance.PostEvent(EventConfig.FRIEND_INFO_UPDATE);
    }
}
