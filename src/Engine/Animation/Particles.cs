using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// Many small copies of a picture that fly, fade and vanish. Lengths are world units, in a window too. It begins anew
/// whenever the node is switched on.
/// </summary>
public sealed class Particles : Drawable, IStepped
{
    private const float CanvasUnits = 100;
    private static readonly StepList<Particles> flying = new();
    private static readonly Colour[] FadeOut = [Colour.White, Colour.White, Colour.Clear];

    private struct Particle
    {
        public Vector2 Position, Speed;
        public float Age, Life, Size, Angle, Spin;
    }

    public Sprite? Sprite;
    /// <summary>How many come at once, at the beginning of each pass.</summary>
    public int Burst;
    /// <summary>How many come each second.</summary>
    public float Rate;
    /// <summary>Seconds of one pass.</summary>
    public float Length = 1;
    public bool Loop = true;
    /// <summary>Method that is called when all is over: on this node or the nearest above that has it.</summary>
    public string? End;

    /// <summary>Seconds that one is seen.</summary>
    public float Life = 1;
    public float Speed = 1;
    /// <summary>Degrees; 90 is up.</summary>
    public float Direction = 90;
    /// <summary>Degrees around the direction.</summary>
    public float Spread = 360;
    /// <summary>They begin somewhere in this rectangle around the node.</summary>
    public Vector2 Area;
    /// <summary>How much each second pulls them down.</summary>
    public float Gravity;
    /// <summary>Degrees a second, either way.</summary>
    public float Spin;
    /// <summary>By which share life, speed and size differ from one to the next.</summary>
    public float Vary = 0.3f;
    /// <summary>Size over life.</summary>
    public Curve? Growth;
    /// <summary>Colours over life, evenly spaced.</summary>
    [InLayout("colors")] public Colour[] Colours = FadeOut;

    private Particle[] all = [];
    private int count;
    private float passed, owed;
    private bool fresh = true, over;

    public override string Shows => Sprite?.Name ?? Node.Name;

    bool IStepped.Moving => Running && !over;
    bool IStepped.Listed { get; set; }

    internal static void StepAll() => flying.Step();

    protected override void OnEnable()
    {
        int most = (int)(Burst + Rate * Life * (1 + Vary)) + 1;
        if (all.Length < most) Array.Resize(ref all, most);
        flying.Add(this);
    }

    private protected override void OnLeaveTree() => (count, passed, owed, fresh, over) = (0, 0, 0, true, false);

    void IStepped.Step(float seconds)
    {
        Fly(seconds);
        if (Loop || passed < Length) Emit(seconds);
        passed += seconds;
        if (Loop && passed >= Length) (passed, fresh) = (passed % Math.Max(Length, seconds), true);
        if (Loop || count > 0 || passed < Length) return;
        over = true;
        if (End != null) NodeCall.Run(Node, End);
    }

    internal override void Draw(Painter painter)
    {
        if (Sprite == null) return;
        var world = painter.World;
        float unit = Node.Rect == null ? 1 : CanvasUnits;
        for (int i = 0; i < count; i++)
        {
            ref readonly var it = ref all[i];
            float age = it.Age / it.Life, size = it.Size * unit * (Growth?.At(age * Growth.End) ?? 1);
            var (sin, cos) = MathF.SinCos(it.Angle * (MathF.PI / 180));
            painter.World = new Matrix3x2(size * cos, size * sin, -size * sin, size * cos, it.Position.X * unit, it.Position.Y * unit) * world;
            painter.Quad(Sprite.Texture, Sprite.Bounds, Sprite.Uv, painter.Pack(Colour * ColourAt(age)));
        }
    }

    private void Fly(float seconds)
    {
        for (int i = count - 1; i >= 0; i--)
        {
            ref var it = ref all[i];
            it.Age += seconds;
            if (it.Age >= it.Life)
            {
                // the others keep their order, so that none jumps before another
                all.AsSpan(i + 1, --count - i).CopyTo(all.AsSpan(i));
                continue;
            }
            it.Speed.Y -= Gravity * seconds;
            it.Position += it.Speed * seconds;
            it.Angle += it.Spin * seconds;
        }
    }

    private void Emit(float seconds)
    {
        owed += Rate * seconds + (fresh ? Burst : 0);
        fresh = false;
        for (; owed >= 1; owed--)
        {
            if (count == all.Length) Array.Resize(ref all, count * 2);
            var (sin, cos) = MathF.SinCos((Direction + Between(-0.5f, 0.5f) * Spread) * (MathF.PI / 180));
            all[count++] = new Particle
            {
                Position = Area * new Vector2(Between(-0.5f, 0.5f), Between(-0.5f, 0.5f)),
                Speed = new Vector2(cos, sin) * Varied(Speed),
                Life = Math.Max(0.01f, Varied(Life)), Size = Varied(1),
                Angle = Spin == 0 ? 0 : Between(0, 360), Spin = Between(-Spin, Spin),
            };
        }
    }

    private Colour ColourAt(float age)
    {
        if (Colours.Length == 0) return Colour.White;
        float place = age * (Colours.Length - 1);
        int stop = Math.Min((int)place, Colours.Length - 1);
        return Colour.Lerp(Colours[stop], Colours[Math.Min(stop + 1, Colours.Length - 1)], place - stop);
    }

    private float Varied(float value) => value * Between(1 - Vary, 1 + Vary);

    // not the game's own chance: what is on the screen must not change what is thrown next
    private static float Between(float low, float high) => low + (high - low) * Random.Shared.NextSingle();
}
