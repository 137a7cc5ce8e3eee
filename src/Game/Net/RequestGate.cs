namespace QuayMeadow.Game;

/// <summary>Lets one request through at a time: a second tap must neither pay twice nor throw away what comes next.</summary>
public sealed class RequestGate
{
    /// <summary>Seconds after which what has not come is asked for again.</summary>
    private const int Patience = 5;

    private int next_question;

    public bool IsBusy { get; private set; }

    /// <returns>false when another one is still on its way; then nothing is asked</returns>
    public bool Request(string action, Form? form, Action? done = null, Action? refused = null)
    {
        if (IsBusy) return false;
        IsBusy = true;
        NetworkManager.Instance.Request(action, form, () =>
        {
            IsBusy = false;
            done?.Invoke();
        }, () =>
        {
            IsBusy = false;
            refused?.Invoke();
        });
        return true;
    }

    /// <summary>For what may be wanted in every frame until it has come: asks now and then.</summary>
    public void Ask(string action)
    {
        int now = TimeManager.Instance.GetServerTime();
        if (now < next_question) return;
        next_question = now + Patience;
        Request(action, null);
    }
}
