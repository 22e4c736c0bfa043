namespace Ombra;

/// <summary>What a search for one type tests first: a bit that every matching entity has, and the classes that match.</summary>
internal static class TypeSearch<T> where T : class
{
    internal static readonly ulong Bit = ComponentType.BitOf(typeof(T));

    private static ComponentType[] seen = [];
    private static ComponentType[] matching = [];

    internal static ComponentType[] Matching
    {
        get
        {
            var all = ComponentType.All;
            if (ReferenceEquals(seen, all))
                return matching;
            matching = Array.FindAll(all, static t => typeof(T).IsAssignableFrom(t.Class));
            seen = all;
            return matching;
        }
    }
}
