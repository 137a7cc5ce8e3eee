namespace QuayMeadow.Game;

/// <summary>The method shows what an action dropped, when the server names one of these ways to show it: (List&lt;StructIDNum&gt; drops).</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DropOutAttribute(params DropOutType[] types) : Attribute
{
    public DropOutType[] Types => types;
}
