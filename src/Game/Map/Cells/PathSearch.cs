namespace QuayMeadow.Game;

/// <summary>One step of a way.</summary>
public sealed class AStarNode
{
    /// <summary>A corner.</summary>
    public int x, y;

    /// <summary>What the way took so far, what it still takes at a guess, and both together.</summary>
    public int g, h, f;

    public AStarNode? parent;
}

/// <summary>Finds ways over a grid with A*. It keeps its storage: only a way that was found is new.</summary>
internal sealed class PathSearch(int width, int height)
{
    private const int Straight = 10, Diagonal = 14, MAX_G_VALUE = 300;

    private enum State : byte { New, Open, Closed }

    private readonly PriorityQueue<int, int> open = new();
    private readonly State[] states = new State[width * height];
    private readonly int[] costs = new int[width * height], parents = new int[width * height];

    public List<AStarNode>? Run(bool[] blocked, Cell start, Cell end)
    {
        Array.Clear(states);
        open.Clear();
        int first = start.x + start.y * width;
        costs[first] = 0;
        parents[first] = -1;
        open.Enqueue(first, 0);
        while (open.TryDequeue(out int node, out _))
        {
            // a corner that was reached again by a shorter way waits here twice
            if (states[node] == State.Closed) continue;
            states[node] = State.Closed;
            var at = new Cell(node % width, node / width);
            if (Math.Abs(end.x - at.x) <= 1 && Math.Abs(end.y - at.y) <= 1 && end != at) return Way(node, end);
            for (int x = Math.Max(0, at.x - 1); x <= Math.Min(width - 1, at.x + 1); x++)
                for (int y = Math.Max(0, at.y - 1); y <= Math.Min(height - 1, at.y + 1); y++)
                {
                    int next = x + y * width;
                    // a step askew needs room on one side
                    if (blocked[next] || blocked[at.x + y * width] && blocked[x + at.y * width]) continue;
                    Reach(next, node, costs[node] + (x == at.x || y == at.y ? Straight : Diagonal), Guess(x, y, end));
                }
        }
        return null;
    }

    private void Reach(int next, int from, int cost, int guess)
    {
        if (states[next] == State.Closed || cost > MAX_G_VALUE || states[next] == State.Open && cost >= costs[next]) return;
        states[next] = State.Open;
        costs[next] = cost;
        parents[next] = from;
        open.Enqueue(next, cost + guess);
    }

    private static int Guess(int x, int y, Cell end) => Straight * (Math.Abs(end.x - x) + Math.Abs(end.y - y));

    private List<AStarNode> Way(int last, Cell end)
    {
        int steps = 2;
        for (int node = last; parents[node] >= 0; node = parents[node]) steps++;
        var way = new List<AStarNode>(steps);
        Add(last);
        way.Add(new() { x = end.x, y = end.y, parent = way[^1] });
        return way;

        void Add(int node)
        {
            if (parents[node] >= 0) Add(parents[node]);
            var (x, y, cost) = (node % width, node / width, costs[node]);
            int guess = way.Count == 0 ? 0 : Guess(x, y, end);
            way.Add(new() { x = x, y = y, g = cost, h = guess, f = cost + guess, parent = way.Count == 0 ? null : way[^1] });
        }
    }
}
