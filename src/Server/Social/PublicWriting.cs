using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What somebody writes for others goes through here, wherever it will stand.</summary>
internal static class PublicWriting
{
    extension(Call call)
    {
        /// <returns>the text as others may read it: without what cannot be seen at its ends or in it</returns>
        public string ReadText(string written, int longest)
        {
            string text = string.Concat(written.Where(static it => !char.IsControl(it) || it == '\n')).Trim();
            call.Require(text != "" && text.Length <= longest, $"Nobody reads a text of {text.Length} letters here");
            call.Require(!PublicTexts.HasForbiddenWord(text, call.Tables.All<CooperativeFitterWordConfig>()), "There is a word in it that nobody may write");
            return text;
        }
    }
}
