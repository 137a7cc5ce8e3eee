using System.Collections;
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>Greeting cards: those that stand on islands, those that are being written, and pictures of them.</summary>
public sealed class GreetingCardDataManager : SessionSingleton<GreetingCardDataManager>
{
    private const string Folder = "ScreenShot/", KeptDate = "d'/'M'/'yyyy";

    // by whose island they stand on, 0 for the player's, and the kind of easel
    private readonly Dictionary<(int Owner, int Easel), GreetingCard> d_data = [];
    private readonly Dictionary<int, GreetingCardTemp> unsaved_data = [];
    private string last_screen_shot_path = "";

    /// <summary>The card of a kind of easel, on the island that is shown; null for none.</summary>
    public GreetingCard? GetCardInfoByResourceId(int resource_id) =>
        d_data.GetValueOrDefault((MapManager.Instance.is_current_visit ? MapManager.Instance.current_visit_user_id : 0, resource_id));

    public bool IsCardEdited(int resource_id) => GetCardInfoByResourceId(resource_id) != null;

    public static int GreetingCardId(int resource_id) => MapBuildingConfig.GetRow(resource_id)!.greeting_card_id;
    public static GreetingCardConfig DesignOf(int resource_id) => GreetingCardConfig.GetRow(GreetingCardId(resource_id))!;

    /// <summary>What the player has chosen so far. It waits until they come back.</summary>
    public GreetingCardTemp GetGreetingCardTempByResourceId(int resource_id) =>
        unsaved_data.TryGetValue(resource_id, out var card) ? card : unsaved_data[resource_id] = new(DesignOf(resource_id), PlayerDataManager.Instance.Player!.UserName);

    public bool AllInfoEdited(int resource_id) => unsaved_data.TryGetValue(resource_id, out var card) && card.NextMissing == null;

    /// <summary>The first part that is missing, from the top of the card to its end; the greeting when none is.</summary>
    public GreetingCardContentType NextTypeBlinking(int resource_id) => GetGreetingCardTempByResourceId(resource_id).NextMissing ?? GreetingCardContentType.Appellation;

    /// <summary>The same among what is chosen from a list of sentences.</summary>
    public GreetingCardContentType NextType(int resource_id) => GetGreetingCardTempByResourceId(resource_id).NextText ?? GreetingCardContentType.Appellation;

    /// <summary>The same among the lines: the first one when none is missing.</summary>
    public GreetingCardContentType NextTypeWithInText(int resource_id) => GetGreetingCardTempByResourceId(resource_id).NextLine ?? GreetingCardContentType.Text_01;

    /// <summary>What a written card says.</summary>
    /// <returns>what was chosen for each part, nothing for a card that cannot be read; who has signed it, and when</returns>
    public (int[] Chosen, string Username, string Date) RetrieveCardData(int resource_id)
    {
        if (GetCardInfoByResourceId(resource_id) is not { } card) return ([], "", "");
        // a name may have the sign that parts it from the date
        int end = card.Label.LastIndexOf('|');
        return (DesignOf(resource_id).Read(card.Content) ?? [], UserNames.Of(HomeMessageBoardDataManager.UseId, card.Label[..Math.Max(0, end)]), card.Label[(end + 1)..]);
    }

    private static DateTime Now => UtilsFunc.Local(TimeManager.Instance.GetServerTime());

    /// <summary>Day, month and year, as cards keep them in any language.</summary>
    public static string Today => Now.ToString(KeptDate, CultureInfo.InvariantCulture);

    /// <summary>The date of a card as the player's language writes it.</summary>
    public static string DateInWords(string kept) =>
        DateTime.TryParseExact(kept, KeptDate, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? UtilsFunc.WriteDate(date) : kept;

    public void RequestSaveCard(BaseGameObjectData easel, Action saved)
    {
        var card = GetGreetingCardTempByResourceId(easel.resource_id);
        NetworkManager.Instance.Request("save_card", new()
        {
            { "item_id", easel.id }, { "map_id", MapManager.Instance.CurMapId }, { "label", $"{card.player_name.Trim()}|{Today}" }, { "content", card.Content },
        }, saved);
    }

    [Reply("greeting_card_list", order: 1)]
    public void RpGreetingCardData(Player.GreetingCardList list)
    {
        // on the way to Pip nothing but his likes is asked for
        string? asked = NetworkManager.Instance.GetCurRequestField("visit_user_id") ?? NetworkManager.Instance.GetCurRequestField("like_user_id");
        _ = int.TryParse(asked, CultureInfo.InvariantCulture, out int owner);
        foreach (var card in list.GreetingCards) d_data[(owner, card.ResourceId)] = card;
        EventManager.Instance.PostEvent(EventConfig.GREETING_CARD_INFO_SET);
    }

    /// <summary>Takes a picture of the screen and keeps it as a file.</summary>
    /// <param name="taken">gets the picture once it is written</param>
    public IEnumerator ScreenShotCor(Action<Texture> taken)
    {
        yield return Wait.EndOfFrame;
        if (Capture.Screen() is not { } picture) yield break;
        string file = FileManager.Instance.GetWriteablePath() + string.Create(CultureInfo.InvariantCulture, $"{Folder}GreetingCard_{Now:ddMMyyyyHHmmss}.jpg");
        try
        {
            FileManager.WriteAllBytes(file, picture.ToJpeg(100));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Logger.LogError(error);
            picture.Destroy();
            yield break;
        }
        last_screen_shot_path = file;
        taken(picture);
    }

    /// <summary>Offers the last picture to others, once the player has seen it.</summary>
    public IEnumerator ShareToFaceBookCor()
    {
        yield return Wait.Seconds(1);
        PlatformManager.Instance.PlatformSDK.Share("name", "link", new Uri(last_screen_shot_path).AbsoluteUri, "desc");
    }
}
