namespace QuayMeadow.Server;

/// <summary>
/// What the client asks after each login and on each map, and to which the answer is still "nothing".
/// A feature that has more to say takes its question out of here.
/// </summary>
internal static class OpenQuestions
{
    [ServerAction("input_user_info")]
    public static void Nothing(Call call)
    {
    }
}
