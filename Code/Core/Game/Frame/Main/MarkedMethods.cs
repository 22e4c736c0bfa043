using System.Reflection;

namespace Velquor.Core;

/// <summary>
/// What the features have registered by attribute, each in its own file: static methods of any class of the core, and methods of
/// <see cref="CGameProcMain"/>. A mark on any other method fails at the first use.
/// </summary>
internal static class MarkedMethods
{
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>By opcode. Two handlers of one number fail here, at the first use.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, Packet>> GameMessages = Marked<GameMessageAttribute>()
        .ToDictionary(found => found.Mark.Opcode, found => TakerOf(found.Method));

    /// <summary>By sub-code.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, Packet>> ExtensionMessages = Marked<ExtensionMessageAttribute>()
        .ToDictionary(found => found.Mark.SubCode, found => TakerOf(found.Method));

    /// <summary>By feature number.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, byte, Packet>> MobileFeatures = Marked<MobileFeatureAttribute>()
        .ToDictionary(found => found.Mark.Feature, found => ReceiverOf(found.Method));

    public static readonly ILookup<WiringGroup, Action<CGameProcMain>> Wiring = Marked<WiringAttribute>()
        .ToLookup(found => found.Mark.Group, found => StepOf(found.Method));

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : Attribute =>
        from type in typeof(CGameProcMain).Assembly.GetTypes()
        from method in type.GetMethods(Any)
        where method.IsDefined(typeof(T), false)
        from mark in method.GetCustomAttributes<T>()
        select (method, mark);

    private static Action<CGameProcMain, Packet> TakerOf(MethodInfo method)
    {
        // Some also tell whether they have done it, which no message asks.
        if (method.ReturnType == typeof(bool))
        {
            if (!method.IsStatic)
            {
                var its = method.CreateDelegate<Func<CGameProcMain, Packet, bool>>();
                return (main, packet) => its(main, packet);
            }
            var does = method.CreateDelegate<Func<Packet, bool>>();
            return (_, packet) => does(packet);
        }
        if (!method.IsStatic)
            return method.CreateDelegate<Action<CGameProcMain, Packet>>();
        var take = method.CreateDelegate<Action<Packet>>();
        return (_, packet) => take(packet);
    }

    private static Action<CGameProcMain, byte, Packet> ReceiverOf(MethodInfo method)
    {
        if (!method.IsStatic)
            return method.CreateDelegate<Action<CGameProcMain, byte, Packet>>();
        var receive = method.CreateDelegate<Action<byte, Packet>>();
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
