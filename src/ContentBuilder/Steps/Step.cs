using System.Security.Cryptography;
using System.Text;
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>A part of the build that runs only when something it is made of has changed.</summary>
/// <param name="Name">Tells it from the others.</param>
/// <param name="Sources">The files that it reads.</param>
/// <param name="Make">Writes the results and tells what is wrong.</param>
/// <param name="Also">Whatever else the result depends on.</param>
internal sealed record Step(string Name, IReadOnlyList<Source> Sources, Action<StepOutput> Make, string Also = "")
{
    private static readonly string builder = Checkout.HashOf("src/ContentBuilder", "src/Engine/Assets", "src/Engine/Sound");

    /// <summary>Changes when any input changes, or the builder itself.</summary>
    public string Key
    {
        get
        {
            var text = new StringBuilder(builder).Append('\n').Append(Also);
            foreach (var source in Sources) text.Append('\n').Append(source.Path).Append(' ').Append(source.Hash);
            return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
        }
    }
}

/// <summary>Where a step leaves its results.</summary>
internal sealed class StepOutput(string folder, Problems problems)
{
    public Problems Problems => problems;

    /// <summary>Paths below the output folder.</summary>
    public List<string> Written { get; } = [];

    public void Write(string path, byte[] bytes)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string aside = file + ".new";
        File.WriteAllBytes(aside, bytes);
        FileSwap.Move(aside, file);
        Written.Add(path);
    }
}
