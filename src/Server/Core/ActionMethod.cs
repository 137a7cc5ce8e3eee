/*
 * Turns the fields of a posted form into arguments for a static method and calls it. The
 * constructor pairs each parameter after the first with a reader chosen by its type, and Run reads
 * them in that order behind the call. A missing field without a default, or one its reader
 * rejects, ends in a Refusal before the method is entered.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace QuayMeadow.Server;

/// <summary>The method behind an action. The fields of the form become its parameters.</summary>
internal sealed class ActionMethod(MethodInfo method, ServerActionAttribute action)
{
    private const int LongestList = 1000;

    /// <summary>
    /// A parameter whose exact type has no entry here makes the constructor throw, not the first
    /// request.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(int)] = text => ReadNumber(text),
        [typeof(bool)] = text => text == "1",
        [typeof(int[])] = ReadItems,
    };

    private readonly MethodInvoker invoker = MethodInvoker.Create(method);
    private readonly (ParameterInfo parameter, Func<string, object> read)[] fields =
        [.. method.GetParameters().Skip(1).Select(parameter => (parameter, readers[parameter.ParameterType]))];

    public bool BeforeLogin => action.BeforeLogin;

    /// <summary>
    /// MethodInvoker does not wrap exceptions, so a Refusal from the method reaches ActionRunner.Do
    /// as a Refusal.
    /// </summary>
    public void Run(Call call, IFormCollection form) =>
        invoker.Invoke(null, [call, .. fields.Select(field => Read(field.parameter, field.read, form))]);

    private static object? Read(ParameterInfo parameter, Func<string, object> read, IFormCollection form)
    {
        // a name may come more than once: the last one counts
        var text = form[parameter.Name!].LastOrDefault();
        // Only an absent field takes the default; an empty one still goes to its reader.
        if (text == null)
            return parameter.HasDefaultValue ? parameter.DefaultValue : throw new Refusal($"The field {parameter.Name} is missing");
        try
        {
            return read(text);
        }
        catch (Exception)
        {
            throw new Refusal($"The field {parameter.Name} cannot be \"{text}\"");
        }
    }

    /// <summary>The lowest number has no opposite, and nobody means it.</summary>
    private static int ReadNumber(string text) =>
        int.Parse(text, CultureInfo.InvariantCulture) is > int.MinValue and var number ? number : throw new FormatException("The number is too low");

    /// <summary>Reads a list as the client writes it: {"Items":[1,2]} or 1|2.</summary>
    private static int[] ReadItems(string text)
    {
        // "1|2" gives 1 and 2, while an empty text splits into one empty item, which int.Parse
        // rejects.
        if (!text.StartsWith('{'))
            return [.. text.Split('|').Select(item => ReadNumber(item))];
        using var json = JsonDocument.Parse(text);
        var items = json.RootElement.GetProperty("Items");
        return items.GetArrayLength() <= LongestList ? [.. items.EnumerateArray().Select(item => item.GetInt32())] : throw new FormatException("The list is too long");
    }
}
