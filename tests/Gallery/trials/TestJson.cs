using System.Text;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery.Test;

/// <summary>Reads an answer of the server. One that cannot be read stands in the log.</summary>
public sealed class TestJson : Component
{
    public string test_json_string = "";

    protected override void OnStart() => _ = Response_info.Read(Encoding.UTF8.GetBytes(test_json_string));
}
