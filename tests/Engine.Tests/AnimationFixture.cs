/*
 * Starts the headless engine for a test and replaces Assets.Source, which is static, with Find, so
 * that models need no files. Dispose puts the former source back. Build sets a model below a
 * Listener, which counts the calls its clips make.
 */
namespace QuayMeadow.Engine.Tests;

/// <summary>A scene whose pictures are named white squares.</summary>
public abstract class AnimationFixture : IDisposable
{
    /// <summary>
    /// Read before the constructor body runs, so this is still the former source.
    /// </summary>
    private readonly Func<Type, string, string, object?> source = Assets.Source;

    protected AnimationFixture()
    {
        Headless.Start(static () => { });
        Assets.Source = Find;
    }

    public void Dispose()
    {
        Assets.Source = source;
        Headless.Start(static () => { });
    }

    /// <summary>A model below a node that hears its calls.</summary>
    protected static T Build<T>(string model) where T : Component
    {
        var parent = new Node("object", Node.Root);
        parent.Add<Listener>();
        return new Template(model, "Model.xml").Build(parent).Get<T>()!;
    }

    private static object? Find(Type type, string bundle, string name)
    {
        // Any sprite name is found, whatever the bundle, and any clip name gives the same rise to
        // 8 within a second.
        if (type == typeof(Sprite)) return Sprite.From(Texture.White, new(0.5f), 100, name);
        return type == typeof(Clip) ? Clip.Parse("""<clip name="bob" length="1"><track value="pos" keys="0:0,0 1:0,8"/></clip>""", name) : null;
    }
}

public sealed class Listener : Component
{
    public int Ends { get; private set; }
    public int Turns { get; private set; }
    /// <summary>
    /// Models call these methods by name, so a new name must be changed in their XML too.
    /// </summary>
    public void OnPlayEnd() => Ends++;
    public void OnTurn() => Turns++;
}
