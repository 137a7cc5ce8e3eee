using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Four sums for two threads. Whoever has no patience can stop them.</summary>
public sealed class TestJobQueue : Component
{
    private static readonly (int Count, string Name)[] sums = [(200, "200 iterations"), (20, "Do 20 iterations"), (9001, "over 9000"), (50_000_000, "50M")];

    private JobQueue<CalcLimit2>? queue;

    protected override void OnEnable()
    {
        queue = new(2);
        foreach (var (count, name) in sums) queue.AddJob(new() { count = count, CustomName = name });
    }

    protected override void OnUpdate() => queue!.Update();

    protected override void OnDisable() => queue?.ShutdownQueue();

    /// <summary>Adds up a half to the powers from 0 on, which comes to 2 in the end.</summary>
    public sealed class CalcLimit2 : JobItem
    {
        private const int Stretch = 100;

        public string CustomName { get; init; } = "";
        public int count { get; init; } = 5;
        public float Result { get; private set; }

        public override void DoWork()
        {
            float sum = 0;
            for (int power = 0; power < count; power++)
            {
                if (power % Stretch == 0 && IsAborted) return;
                sum += MathF.Pow(0.5f, power);
            }
            Result = sum;
        }

        public override void OnFinished() => Notes.Say($"Job: {CustomName} has finished with the result: {Result}");
    }
}
