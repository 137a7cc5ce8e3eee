/*
 * Whenever the component is enabled, a routine asks for four file addresses in turn and passes
 * each outcome to Notes, the error if there is one and the text otherwise.
 */
using System.Collections;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery.Test;

/// <summary>Asks for files as if they were pages: what this machine has to say to that.</summary>
public sealed class TestFileReadAndWrite : Component
{
    public void TestFile() => StartRoutine(Ask());

    protected override void OnEnable() => TestFile();

    private static IEnumerator Ask()
    {
        var files = FileManager.Instance;
        string[] addresses =
        [
            $"file:///{files.GetWriteablePath()}version_config", $"{files.GetReadOnlyPath()}version_config", $"{files.GetBundleReadOnlyPath()}Android",
            $"file:///{files.GetBundleWriteablePath()}Android",
        ];
        foreach (string address in addresses)
        {
            var request = new WebRequest(address) { Form = [] }.Send();
            // The routine waits here, so Error and Text are read afterwards and requests do not
            // overlap.
            yield return request;
            Notes.Say($"{address}: {request.Error ?? request.Text}");
        }
    }
}
