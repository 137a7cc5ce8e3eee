namespace QuayMeadow.Game;

/// <summary>Lets one request through at a time: a second tap must neither pay twice nor throw away what comes next.</summary>
public sealed class RequestGate
{
    public bool IsBusy { get; private set; }

    /// <returns>false when another one is still on its way; then nothing is asked</returns>
    public bool Request(string action, Form? form, Action? done = null)
    {
        if (IsBusy) return false;
        IsBusy = true;
        NetworkManager.Instance.Request(action, form, () =>
        {
            IsBusy = false;
            done?.Invoke();
        }, () => IsBusy = false);
        return true;
    }
}
