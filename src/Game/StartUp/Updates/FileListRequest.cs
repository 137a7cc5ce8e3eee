using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Fetches a list of files and believes it only when the signature beside it is right, or when it has come safely from a server that signs nothing.</summary>
/// <param name="server">Where it lies.</param>
/// <param name="path">With the version: "1.0.2/update_file_list".</param>
internal sealed class FileListRequest(SourceServerUrlConfig server, string path)
{
    private const int Tries = 3;

    public string Text { get; private set; } = "";

    /// <summary>Null when no proper list came.</summary>
    public Dictionary<string, UpdateFileInfo>? Files { get; private set; }

    public IEnumerator Run()
    {
        string url = server.cdnUrl + path;
        for (int i = 0; i < Tries && Files == null; i++)
        {
            var list = new WebRequest(url).Send();
            var signature = server.IsSigned ? new WebRequest(url + FileListSignature.Extension).Send() : null;
            yield return list;
            if (signature != null) yield return signature;
            if ((list.Error ?? signature?.Error) != null) continue;

            bool valid = list.CameSafely;
            if (signature != null) yield return Background.Run(() => valid = FileListSignature.IsValid(server.public_key, path, list.Text, signature.Text));
            if (!valid) Logger.LogError($"{url} may be anybody's: nothing proves who made it");
            else if (FileUpdateManager.GetFileListInfo(list.Text, out bool whole) is var files && whole) (Text, Files) = (list.Text, files);
        }
    }
}
