using System.Collections;

namespace QuayMeadow.Game;

/// <summary>One question to a server. It is asked again, with growing pauses, until an answer comes or the time is over.</summary>
/// <param name="ask">Makes the request; its answer is read by <see cref="Reply.Read"/>.</param>
/// <param name="patience">Seconds.</param>
internal sealed class Exchange(Func<WebRequest> ask, float patience = Exchange.Patience)
{
    /// <summary>Seconds. Whoever has their line back by then notices nothing.</summary>
    public const float Patience = 60;

    private const float FirstPause = 0.5f, LongestPause = 8, PauseOfTheRefused = 10;
    private const int Refused = 403;

    /// <summary>Null when the server was never heard.</summary>
    public Reply? Reply { get; private set; }

    /// <summary>This machine has no network: asking on makes no sense.</summary>
    public bool Offline { get; private set; }

    /// <summary>Where the server believes this client to be; only some answers tell.</summary>
    public string? ClientIp { get; private set; }

    /// <summary>Milliseconds between the question and its answer.</summary>
    public int Delay { get; private set; }

    public IEnumerator Run()
    {
        double end = Time.Now + patience;
        float pause = FirstPause;
        while (true)
        {
            double asked = Time.Now;
            var request = ask().Send();
            yield return request;
            bool refused = request.Status == Refused;
            StartUpProgressInfo.Instance?.SetReturnTipsEnable(refused);

            Reply = request.Result as Reply;
            if (Reply != null)
            {
                ClientIp = request.ResponseHeader("Client-Ip");
                Delay = (int)((Time.Now - asked) * 1000);
                yield break;
            }
            Offline = request.Status == 0 && !Device.Reaches(request.Url);
            if (Offline) yield break;
            if (Time.Now >= end) yield break;
            // the last try comes at the very end
            yield return Wait.Seconds(Math.Min(refused ? PauseOfTheRefused : pause, (float)(end - Time.Now)));
            pause = Math.Min(pause * 2, LongestPause);
        }
    }
}
