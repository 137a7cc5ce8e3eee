using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The action is not allowed. Nothing of it is kept, and the client gets the code.</summary>
/// <param name="code">See <see cref="AnswerCode"/>.</param>
internal sealed class Refusal(string reason, int code = AnswerCode.NotAllowed) : Exception(reason)
{
    public int Code => code;
}
