using System.Collections.Concurrent;

namespace QuayMeadow.ContentBuilder;

internal static class ParallelWork
{
    /// <summary>The results in the order of the items. Each thread takes one item at a time, because some take a hundred times as long as others.</summary>
    public static TResult[] InParallel<T, TResult>(this IReadOnlyList<T> items, Func<T, TResult> work)
    {
        var results = new TResult[items.Count];
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, items.Count), EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, i => results[i] = work(items[i]));
        return results;
    }
}
