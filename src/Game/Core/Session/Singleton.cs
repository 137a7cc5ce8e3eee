namespace QuayMeadow.Game;

/// <summary>One instance for the whole process, safe to ask for from any thread.</summary>
public class Singleton<T> where T : Singleton<T>, new()
{
    private static readonly Lock sync = new();
    private static T? instance;

    public static T Instance
    {
        get
        {
            if (instance != null) return instance;
            lock (sync) return instance ??= new T();
        }
    }
}
