namespace QuayMeadow.Game;

/// <summary>Checks names while they are typed.</summary>
public static class NameCreateHelper
{
    /// <inheritdoc cref="PlayerNames.Check"/>
    public static int CheckNameLegality(string name) => PlayerNames.Check(name, WordFilterConfig.config.Keys);
}
