using System.Reflection;

namespace Ombra;

/// <summary>
/// Exceptions of hooks, steps, routines and listeners: they are logged and the next one runs.
/// One that comes again and again is written five times, then every 300th time.
/// </summary>
internal static class Faults
{
    private const int InFull = 5, Then = 300;

    private static readonly Lock Gate = new();
    private static readonly Dictionary<(Type, MethodBase?, MemberInfo?, string), int> Seen = [];

    /// <param name="owner">Whose code it was; an engine object, a delegate or none.</param>
    /// <param name="place">The hook or step.</param>
    internal static void Report(Exception e, object? owner, string place)
    {
        int count;
        lock (Gate)
        {
            var key = (e.GetType(), e.TargetSite, owner is Delegate d ? d.Method : (MemberInfo?)owner?.GetType(), place);
            count = Seen.GetValueOrDefault(key) + 1;
            Seen[key] = count;
        }
        if (count > InFull && count % Then != 0)
            return;
        EngineLog.Error($"{place} of {Name(owner)} failed{(count > InFull ? $" for the {count}th time" : "")}.");
        EngineLog.Exception(e);
    }

    internal static void Forget()
    {
        lock (Gate)
            Seen.Clear();
    }

    private static string Name(object? owner) => owner switch
    {
        null => "the engine",
        Delegate d => $"{d.Method.DeclaringType?.Name}.{d.Method.Name}",
        _ => owner.ToString() ?? "",
    };
}
