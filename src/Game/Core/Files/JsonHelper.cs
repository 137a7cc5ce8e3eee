namespace QuayMeadow.Game;

/// <summary>Lists as the server takes them in a field: {"Items":[3,5,8]}.</summary>
public static class JsonHelper
{
    public static string ToJson<T>(IEnumerable<T> array, bool prettyPrint = false) => Json.Write(new Wrapper<T>([.. array]), prettyPrint);

    public static T[] FromJson<T>(string json) => Json.Read<Wrapper<T>>(json).Items;

    private sealed record Wrapper<T>(T[] Items);
}
