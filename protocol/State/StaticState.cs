using System.Reflection;

namespace Velquor.Protocol;

/// <summary>Has the owners of static state reset it, by their methods with a <see cref="ResetAttribute"/>. Main thread only.</summary>
public static class StaticState
{
    private const string OurAssemblies = "Velquor";
    private const BindingFlags OwnStatics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Assembly, (Lifetime Lifetime, Action Run)[]> s_resets = [];

    /// <summary>Ends a lifetime, after the shorter ones.</summary>
    /// <exception cref="AggregateException">Resets failed; all others have run.</exception>
    public static void End(Lifetime lifetime)
    {
        var faults = new List<Exception>();
        End(lifetime, (_, fault) => faults.Add(fault));
        if (faults.Count > 0)
            throw new AggregateException("Static state could not be reset.", faults);
    }

    /// <summary>Ends a lifetime, after the shorter ones. Resets that fail are told with their owner, and all others run.</summary>
    public static void End(Lifetime lifetime, Action<Type, Exception> failed)
    {
        var resets = AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(ResetsOf);
        foreach (var (_, run) in resets.Where(reset => reset.Lifetime <= lifetime).OrderBy(reset => reset.Lifetime))
        {
            try
            {
                run();
            }
            catch (Exception fault)
            {
                failed(run.Method.DeclaringType!, fault);
            }
        }
    }

    private static bool IsOurs(Assembly assembly) => assembly.FullName!.StartsWith(OurAssemblies, StringComparison.Ordinal);

    private static (Lifetime Lifetime, Action Run)[] ResetsOf(Assembly assembly)
    {
        if (s_resets.TryGetValue(assembly, out var known))
            return known;
        return s_resets[assembly] =
        [
            .. from type in assembly.GetTypes()
               from method in type.GetMethods(OwnStatics)
               where method.IsDefined(typeof(ResetAttribute), inherit: false)
               select (method.GetCustomAttribute<ResetAttribute>()!.Lifetime, method.CreateDelegate<Action>()),
        ];
    }
}
