namespace QuayMeadow.Game;

/// <summary>What people say to each other in a story, as its row has it: who says which line.</summary>
internal static class Conversation
{
    private const int Wren = 101;

    /// <summary>The steps of a story in which people do nothing but talk.</summary>
    public static Node Build(StoryConfig story)
    {
        var steps = new Node("conversation", Node.Root).Add<StoryTriggerManager>();
        steps.is_scene = true;
        var lines = story.talk.Select((_, i) => Step(new NPCTalkTrigger { line = i + 1 }));
        // what has just been built stays in view while they talk about it
        steps.triggers = (StoryTriggerType)story.trigger_type == StoryTriggerType.BuildComplete ? [.. lines] : [Step(new LookAtTrigger { people = PeopleOf(story.talk) }), .. lines];
        return steps.Node;

        StoryTrigger Step(StoryTrigger step) => (StoryTrigger)new Node("step", steps.Node).Add(step);
    }

    /// <summary>Whose pictures are shown at a line, the first being 1. A third person takes the place of whoever has not spoken last.</summary>
    public static (int Left, int Right) FacesAt(int[] talk, int line)
    {
        int[] people = PeopleOf(talk);
        var (left, right) = (people[0], people.ElementAtOrDefault(1));
        for (int i = 1; i < line; i++)
        {
            if (talk[i] == left || talk[i] == right) continue;
            if (talk[i - 1] == left) right = talk[i];
            else left = talk[i];
        }
        return (left, right);
    }

    /// <summary>In the order in which they speak, but Wren last: the others are who the player has come to hear.</summary>
    private static int[] PeopleOf(int[] talk) => [.. talk.Distinct().OrderBy(static it => it == Wren)];
}
