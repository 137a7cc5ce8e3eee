using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>An owl asks about the island. Each right answer takes the points of its question, so how far somebody is shows in the points that are left.</summary>
internal static class Riddles
{
    /// <summary>In the tables the first answer is the right one; players see them shuffled.</summary>
    private const int Right = 0;

    private const string Key = "hunting_answer_list";

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        var map = call.Map(entered.MapId);
        foreach (var owl in map.Items.Where(it => it.ResourceType == (int)OBJECT_TYPE.BUILD && call.QuestionsOf(map, it) != null))
            Tell(call, map, owl, answer: 0);
    }

    /// <param name="question_id">The question's place in the questionnaire.</param>
    [ServerAction("hunting_answer")]
    public static void Answer(Call call, int map_id, int item_id, int question_id, int answer_id)
    {
        var map = call.Map(map_id);
        var owl = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var questions = call.QuestionsOf(map, owl) ?? throw new Refusal($"{item_id} asks nothing");
        call.Require(question_id == Answered(call, owl, questions) && question_id < questions.Count, $"{item_id} does not ask question {question_id}");
        if (answer_id == Right)
        {
            owl.LeftCost -= questions[question_id].hp;
            map.Change(owl);
            // the owl has the last word
            if (call.IsAnswered(map, owl))
                map.ShowLater();
        }
        Tell(call, map, owl, answer: answer_id == Right ? 1 : 0);
    }

    extension(Call call)
    {
        /// <summary>What somebody asks; null for whom it is no habit.</summary>
        private List<TargetingSubQuestionConfig>? QuestionsOf(PlayerMap map, MapItem owl) =>
            (BuildType?)call.Tables.Find<MapBuildingConfig>(owl.ResourceId)?.type != BuildType.TargetingQuestion ? null
            : call.Tables.Find<TargetingQuestionConfig>(call.Tables.FindMap(map.Id)!.Find(owl.ItemId)?.targeting_question_id ?? 0)?.sub_question_ids
                .Select(id => call.Tables.Find<TargetingSubQuestionConfig>(id)!).ToList();

        /// <summary>Whether nothing is left to ask.</summary>
        public bool IsAnswered(PlayerMap map, MapItem owl) => call.QuestionsOf(map, owl) is { } questions && Answered(call, owl, questions) == questions.Count;
    }

    private static int Answered(Call call, MapItem owl, List<TargetingSubQuestionConfig> questions)
    {
        int taken = call.Tables.Find<MapBuildingConfig>(owl.ResourceId)!.total_cost - owl.LeftCost;
        return questions.TakeWhile(it => (taken -= it.hp) >= 0).Count();
    }

    private static void Tell(Call call, PlayerMap map, MapItem owl, int answer)
    {
        var questions = call.QuestionsOf(map, owl)!;
        int answered = Answered(call, owl, questions);
        call.Reply<HuntingAnswerList>(Key).HuntingAnswers.Add(new()
        {
            ItemId = owl.ItemId, IsAnswer = answer, Question = answered, QuestionStatus = answered < questions.Count ? 1 : 0,
        });
    }
}
