/*
 * Builds three tables once, in static initializers that search by reflection: handlers by
 * sub-code, mobile receivers by feature number, wiring steps by group. Marked finds the methods;
 * ReceiverOf and StepOf give static and instance ones the same delegate shape, so a caller passes
 * a CGameProcMain either way.
 */
using System.Reflection;

namespace Velquor.Core;

/// <summary>What the features have registered by attribute, each in its own file.</summary>
internal static class ExtensionRoutes
{
    /// <summary>
    /// DeclaredOnly matters where all types are searched: an instance method inherited by a marked
    /// type's subclass would be found twice and give a duplicate key.
    /// </summary>
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>By sub-code. Two handlers of one number fail here, at the first use.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, Packet>> Messages = Marked<ExtensionMessageAttribute>(typeof(CGameProcMain))
        .ToDictionary(found => found.Mark.SubCode, found => found.Method.CreateDelegate<Action<CGameProcMain, Packet>>());

    /// <summary>By feature number.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, byte, Packet>> MobileFeatures = typeof(CGameProcMain).Assembly.GetTypes()
        .SelectMany(Marked<MobileFeatureAttribute>).ToDictionary(found => found.Mark.Feature, found => ReceiverOf(found.Method));

    /// <summary>
    /// A lookup yields an empty sequence for a group without steps, so callers need no check.
    /// </summary>
    public static readonly ILookup<WiringGroup, Action<CGameProcMain>> Wiring = Marked<WiringAttribute>(typeof(CGameProcMain))
        .ToLookup(found => found.Mark.Group, found => StepOf(found.Method));

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>(Type type) where T : Attribute =>
        type.GetMethods(Any).Where(method => method.IsDefined(typeof(T), false)).Select(method => (method, method.GetCustomAttribute<T>()!));

    /// <summary>
    /// An instance method becomes an open delegate whose first argument is the object it runs on.
    /// </summary>
    private static Action<CGameProcMain, byte, Packet> ReceiverOf(MethodInfo method)
    {
        if (!method.IsStatic)
            return method.CreateDelegate<Action<CGameProcMain, byte, Packet>>();
        var receive = method.CreateDelegate<Action<byte, Packet>>();
        // A static method has no use for the object, so the wrapper drops it.
        return (_, operation, packet) => receive(operation, packet);
    }

    private static Action<CGameProcMain> StepOf(MethodInfo method)
    {
        if (!method.IsStatic)
            return method.CreateDelegate<Action<CGameProcMain>>();
        var step = method.CreateDelegate<Action>();
        return _ => step();
    }
}
