using System.Security.Cryptography;

namespace QuayMeadow.ContentBuilder;

/// <summary>The source tree that a developer's program was built in.</summary>
internal static class Checkout
{
    public static string Root { get; } = FindRoot();

    /// <summary>Brings the built content up to date and tells where it lies. What is wrong with it goes to the error output.</summary>
    public static string BuildContent()
    {
        string built = Path.Combine(Root, ".build", "content");
        var build = new ContentBuild(Path.Combine(Root, "content"), built);
        if (!build.Run())
            foreach (string line in build.Problems.Lines) Console.Error.WriteLine(line);
        return built;
    }

    /// <summary>Of all code in some folders: the same for debug and release builds, which so share their results.</summary>
    public static string HashOf(params ReadOnlySpan<string> folders)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string folder in folders)
            foreach (string file in Directory.GetFiles(Path.Combine(Root, folder), "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "QuayMeadow.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("This program only runs inside the source tree.");
        return folder.FullName;
    }
}
