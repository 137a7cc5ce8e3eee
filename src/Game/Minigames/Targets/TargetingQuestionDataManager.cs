using System.Text.Json;
using Player;

namespace QuayMeadow.Game;

/// <summary>How far the player is with the owls that ask something, and in which order each question shows its answers.</summary>
public sealed class TargetingQuestionDataManager : SessionSingleton<TargetingQuestionDataManager>
{
    /// <summary>Comes with the event when it is about the answer that the player has just given; then follows whether that was right.</summary>
    public const string IsAnswerRight = "IS_ANSWER_RIGHT";

    private const int Answers = 4;

    private readonly Dictionary<int, HuntingAnswerList> d_data = [];
    // whose question is being answered; 0 = nobody's
    private int answered;

    private static int Map => MapManager.Instance.CurMapId;

    /// <summary>The button of the answer that was given last.</summary>
    public int last_success_select { get; set; }

    [Reply("hunting_answer_list", order: 1)]
    public void RpHuntingListInfo(HuntingAnswerList data)
    {
        if (!d_data.TryGetValue(Map, out var known)) d_data[Map] = known = new();
        foreach (var answer in data.HuntingAnswers)
        {
            known.HuntingAnswers.RemoveAll(it => it.ItemId == answer.ItemId);
            known.HuntingAnswers.Add(answer);
        }
        // also who enters a map with one owl hears of one
        if (data.HuntingAnswers is [var only] && only.ItemId == answered)
        {
            answered = 0;
            EventManager.Instance.PostEvent(EventConfig.TARGETING_QUESTION_INFO_UPDATE, IsAnswerRight, only.IsAnswer == 1);
        }
        else EventManager.Instance.PostEvent(EventConfig.TARGETING_QUESTION_INFO_UPDATE);
    }

    /// <summary>Whether there is a question left.</summary>
    public bool GetQuestionStateByData(BaseGameObjectData data) => Find(data.id) is not { QuestionStatus: not 1 };

    /// <summary>The place of the current question.</summary>
    public int GetAnswerProgressByUniqueId(int uniqueId) => Find(uniqueId)?.Question ?? 0;

    public static TargetingQuestionConfig GetQuestionConfigByObjectData(BaseGameObjectData data) => TargetingQuestionConfig.GetRow(data.targeting_question_id)!;

    public TargetingSubQuestionConfig GetCurSubCfgByData(BaseGameObjectData data) =>
        TargetingSubQuestionConfig.GetRow(GetQuestionConfigByObjectData(data).sub_question_ids[GetAnswerProgressByUniqueId(data.id)])!;

    /// <summary>The order in which the current question shows its answers: the same one, however often it is asked.</summary>
    public IntIntList_Answer GetAnswerOrder(int uniqueId)
    {
        string key = $"KEY_TARGETING_QUESTION_{Map}_{uniqueId}_{GetAnswerProgressByUniqueId(uniqueId)}";
        if (Read(UtilsFunc.GetString(key)) is { } kept) return kept;
        int[] places = [.. Enumerable.Range(0, Answers)];
        Random.Shared.Shuffle(places);
        var order = new IntIntList_Answer { answers = [.. places.Select(static (answer, place) => new IntInt_Answer { list_index = place, cfg_index = answer })] };
        UtilsFunc.SetString(key, Json.Write(order));
        return order;
    }

    /// <param name="cfgIndex">the answer: 0 = A</param>
    /// <param name="uniqueId">who asks</param>
    public void RequestAnswer(int cfgIndex, int uniqueId)
    {
        if (answered != 0) return;
        answered = uniqueId;
        NetworkManager.Instance.Request("hunting_answer",
            new() { { "answer_id", cfgIndex }, { "map_id", Map }, { "item_id", uniqueId }, { "question_id", GetAnswerProgressByUniqueId(uniqueId) } },
            () =>
            {
                answered = 0;
                // whoever has left meanwhile waits for nothing
                if (!GUIManager.IsShow(LayoutType.TargetingQuestionView)) MapManager.Instance.LateRefreshServerDatas();
            }, () => answered = 0);
    }

    private HuntingAnswer? Find(int uniqueId) => d_data.GetValueOrDefault(Map)?.HuntingAnswers.Find(it => it.ItemId == uniqueId);

    /// <summary>Null for what is no order of all answers.</summary>
    private static IntIntList_Answer? Read(string record)
    {
        if (record == "") return null;
        try
        {
            var order = Json.Read<IntIntList_Answer>(record);
            return IsWhole(order.answers.Select(static it => it.list_index)) && IsWhole(order.answers.Select(static it => it.cfg_index)) ? order : null;
        }
        catch (JsonException)
        {
            return null;
        }

        static bool IsWhole(IEnumerable<int> places) => places.Order().SequenceEqual(Enumerable.Range(0, Answers));
    }

    public sealed class IntIntList_Answer
    {
        public IntInt_Answer[] answers = [];
    }

    /// <summary>On which button an answer stands.</summary>
    public sealed class IntInt_Answer
    {
        public int list_index, cfg_index;
    }
}
