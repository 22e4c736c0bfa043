using System.Reflection;

namespace Velquor.UI.Mobil;

/// <summary>The methods of the layer that wait for a window, found once by their marks.</summary>
internal static class WindowSteps
{
    /// <summary>By window id, in the order in which they run.</summary>
    public static readonly ILookup<string, Action<UiWindow>> WhenOpened = Marked<OnOpeningAttribute>()
        .OrderBy(found => found.Mark.Turn)
        .SelectMany(found => found.Mark.Ids, (found, id) => (Id: id, Step: found.Method.CreateDelegate<Action<UiWindow>>()))
        .ToLookup(found => found.Id, found => found.Step, StringComparer.Ordinal);

    /// <summary>By window id.</summary>
    public static readonly Dictionary<string, Action<UiWindow>> Arrangements = Marked<ArrangesAttribute>()
        .SelectMany(found => found.Mark.Ids, (found, id) => (Id: id, Step: found.Method.CreateDelegate<Action<UiWindow>>()))
        .ToDictionary(found => found.Id, found => found.Step, StringComparer.Ordinal);

    /// <summary>The ids of the windows that are arranged again when they change.</summary>
    public static readonly HashSet<string> Watched = Marked<ArrangesAttribute>()
        .Where(found => found.Mark.Watched)
        .SelectMany(found => found.Mark.Ids)
        .ToHashSet(StringComparer.Ordinal);

    /// <summary>By the name of the inner window's object.</summary>
    public static readonly Dictionary<string, Action<UiWindow, Entity>> InnerArrangements = Marked<ArrangesInnerAttribute>()
        .SelectMany(found => found.Mark.Ids, (found, id) => (Id: id, Step: found.Method.CreateDelegate<Action<UiWindow, Entity>>()))
        .ToDictionary(found => found.Id, found => found.Step, StringComparer.Ordinal);

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : Attribute =>
        from type in typeof(WindowSteps).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(T), inherit: false)
        select (method, method.GetCustomAttribute<T>()!);
}
