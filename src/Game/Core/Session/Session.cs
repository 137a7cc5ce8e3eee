namespace QuayMeadow.Game;

/// <summary>Everything that knows something of the logged-in account. A restart drops all of it, so nothing reaches the next account.</summary>
public static class Session
{
    /// <summary>The place of the connection to the server: who leaves before it may still ask for the user.</summary>
    public const int Connection = 900;

    private static readonly List<ISessionMember> members = [];

    /// <summary>Tears all down by their places; one that fails does not keep the others.</summary>
    /// <param name="before">the first place that stays</param>
    public static void TearDown(int before = int.MaxValue)
    {
        // a member may wake another while it says good-bye, but two that wake each other must come to an end
        var gone = new HashSet<Type>();
        while (members.MinBy(static it => it.TearDownPlace) is { } next && next.TearDownPlace < before)
        {
            members.Remove(next);
            if (gone.Add(next.GetType())) Guard.Run(next, static it => it.Destroy());
            next.Forget();
        }
    }

    internal static void Add(ISessionMember member) => members.Add(member);
}

/// <summary>See <see cref="SessionSingleton{T}"/>.</summary>
public interface ISessionMember
{
    /// <summary>Smaller ones go first. The map is saved before the data behind it goes.</summary>
    int TearDownPlace { get; }
    void Destroy();
    internal void Forget();
}

/// <summary>A manager that holds account data: made at first use, gone with the session.</summary>
public abstract class SessionSingleton<T> : ISessionMember where T : SessionSingleton<T>, new()
{
    private static T? instance;

    public static T Instance
    {
        get
        {
            if (instance != null) return instance;
            instance = new T();
            Session.Add(instance);
            instance.Init();
            return instance;
        }
    }

    /// <summary>Whether anybody has used it in this session.</summary>
    public static bool Exists => instance != null;

    public virtual int TearDownPlace => 100;

    public virtual void Init() { }
    public virtual void Destroy() { }

    void ISessionMember.Forget() => instance = null;
}
