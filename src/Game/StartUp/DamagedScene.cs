namespace QuayMeadow.Game;

/// <summary>Tells that the files which the game came with are damaged. It needs none of them, neither for its looks nor for its words.</summary>
public static class DamagedScene
{
    private const string Layout = """
        <layout name="damaged">
          <camera name="UICamera" ui="true" clearColor="#2c6f8f"/>
          <node name="UIRoot" at="stretch">
            <CanvasScaler/>
            <Canvas order="0"/>
            <text name="lbl_text" font="40" size="1500,800"/>
          </node>
        </layout>
        """;

    /// <param name="file">the first that is damaged</param>
    public static void Build(string file)
    {
        Logger.LogWarning($"{file} is damaged");
        var label = new Template(Layout, "the damaged scene").Build(Node.Root).Find("UIRoot/lbl_text")!.Get<Label>()!;
        label.Text = $"""
            A file of the game is damaged: {file}
            Your island is safe. Please install the game again.

            游戏的一个文件损坏了：{file}
            你的小岛没有事。请重新安装游戏。
            """;
    }
}
