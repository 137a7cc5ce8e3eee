namespace QuayMeadow.Game;

/// <summary>
/// Notices that the server has gone, also while the player does nothing that it would have to answer at once. What they clear and
/// build from then on would be lost.
/// </summary>
internal sealed class ServerWatch(NetworkManager network, ServerSocket socket)
{
    private const float LongestAnswer = 8;

    private WebRequest? question;

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        // a server without this socket may be well
        if (question == null && socket.Silence > Exchange.Patience) question = new WebRequest(network.GetCurGameSeverUrl()) { TimeLimit = LongestAnswer }.Send();
        if (question is not { Done: true }) return;
        if (question.Status == 0) RestartDialog.Show("network.failure.tips");
        question = null;
        socket.Forgive();
    }
}
