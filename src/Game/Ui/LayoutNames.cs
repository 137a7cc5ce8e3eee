namespace QuayMeadow.Game;

/// <summary>
/// Views by their names. Those that tables and patches know have a number in <see cref="LayoutType"/>; any other view gets one when it
/// is first asked for, and needs no line there.
/// </summary>
public static class LayoutNames
{
    private const int FirstWithoutNumber = 1000;
    private static readonly List<string> others = [];

    extension(LayoutType type)
    {
        /// <summary>The view of this class, or null where there is none.</summary>
        public static LayoutType? Named(string name)
        {
            if (Enum.TryParse(name, out LayoutType known) && Enum.IsDefined(known)) return known;
            int index = others.IndexOf(name);
            if (index >= 0) return (LayoutType)(FirstWithoutNumber + index);
            if (ComponentTypes.Find(name)?.IsSubclassOf(typeof(LayoutBase)) != true) return null;
            others.Add(name);
            return (LayoutType)(FirstWithoutNumber + others.Count - 1);
        }

        public static LayoutType Of<T>() where T : LayoutBase => LayoutType.Named(typeof(T).Name)!.Value;

        /// <summary>Its class, and its layout file.</summary>
        public string Name => type.HasNoNumber ? others[(int)type - FirstWithoutNumber] : type.ToString();

        public bool HasNoNumber => (int)type >= FirstWithoutNumber && (int)type < FirstWithoutNumber + others.Count;
    }
}
