namespace QuayMeadow.Game;

// Who wants nothing still has something to say. On some islands each of them has lines of their own, a new one each day.
public sealed partial class ActorGameObject
{
    private NpcTalkHudEx? small_talk;
    // waits until the player can see who says it
    private string? unsaid;

    /// <summary>The key of what they say today: "smalltalk.MAP.PERSON.NUMBER". Null where they have no lines.</summary>
    public static string? SmallTalkOf(int map, int person, int day)
    {
        string lines = $"smalltalk.{map}.{person}.";
        int count = 0;
        while (i18nConfig.GetRow($"{lines}{count + 1}") != null) count++;
        return count == 0 ? null : $"{lines}{day % count + 1}";
    }

    private void Chat()
    {
        if (SmallTalkOf(MapManager.Instance.CurMapId, GetConfigID(), Calendar.DayOf(TimeManager.Instance.GetServerTime())) is { } words) Say(words);
    }

    /// <summary>Says something as soon as the player can see it: an errand may have brought a new level, whose window comes first.</summary>
    /// <param name="words">a text key</param>
    public void Say(string words)
    {
        StopTalking();
        if (InTurn.Instance.IsFirst)
        {
            unsaid = words;
            return;
        }
        small_talk = NpcHud.Take<NpcTalkHudEx>("npc_talk_ui_ex", this);
        small_talk?.Say(words, StopTalking);
    }

    private void SayWhatWaits()
    {
        if (unsaid != null && !InTurn.Instance.IsFirst) Say(unsaid);
    }

    private void StopTalking()
    {
        unsaid = null;
        small_talk?.Return();
        small_talk = null;
    }
}
