namespace QuayMeadow.Game;

/// <summary>How water finds its way through pipes that lie line by line.</summary>
internal static class PipeFlow
{
    /// <param name="springs">the places where it comes from</param>
    /// <param name="count">of all pipes</param>
    /// <param name="width">pipes in a line</param>
    /// <param name="openings">where the pipe of a place is open; null for none</param>
    /// <returns>for each place how many pipes lie between it and the nearest spring; -1 where no water comes</returns>
    public static int[] From(int[] springs, int count, int width, Func<int, PipeRollItemConfig.sub_direction?> openings)
    {
        int[] steps = new int[count];
        Array.Fill(steps, -1);
        foreach (int spring in springs) steps[spring] = 0;
        var next = new Queue<int>(springs);
        while (next.TryDequeue(out int from))
        {
            if (openings(from) is not { } pipe) continue;
            if (pipe.x == 1 && (from + 1) % width != 0 && openings(from + 1)?.x1 == 1) Run(from + 1);
            if (pipe.x1 == 1 && from % width != 0 && openings(from - 1)?.x == 1) Run(from - 1);
            if (pipe.z == 1 && from + width < count && openings(from + width)?.z1 == 1) Run(from + width);
            if (pipe.z1 == 1 && from >= width && openings(from - width)?.z == 1) Run(from - width);

            void Run(int to)
            {
                if (steps[to] >= 0) return;
                steps[to] = steps[from] + 1;
                next.Enqueue(to);
            }
        }
        return steps;
    }
}
