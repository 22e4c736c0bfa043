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

    private static readonly MethodInfo[] s_marked =
    [
        .. from type in typeof(CGameProcMain).Assembly.GetTypes()
           from method in type.GetMethods(Any)
           where method.IsDefined(typeof(MarkAttribute), false)
           select method,
    ];

    /// <summary>By opcode. Two handlers of one number fail here, at the first use.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, Packet>> GameMessages = Marked<GameMessageAttribute>()
        .ToDictionary(found => found.Mark.Opcode, found => TakerOf(found.Method));

    /// <summary>By sub-code.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, Packet>> ExtensionMessages = Marked<ExtensionMessageAttribute>()
        .ToDictionary(found => found.Mark.SubCode, found => TakerOf(found.Method));

    /// <summary>By feature number.</summary>
    public static readonly Dictionary<byte, Action<CGameProcMain, byte, Packet>> MobileFeatures = Marked<MobileFeatureAttribute>()
        .ToDictionary(found => found.Mark.Feature, found => ReceiverOf(found.Method));

    public static readonly CGameProcMain.FrameStep[] EachFrame = FrameSteps(int.MinValue, int.MaxValue);

    public static readonly ILookup<WiringGroup, Action<CGameProcMain>> Wiring = Marked<WiringAttribute>()
        .ToLookup(found => found.Mark.Group, found => StepOf(found.Method));

    /// <summary>What the features do in each frame, by its turns.</summary>
    public static CGameProcMain.FrameStep[] FrameSteps(int firstTurn, int lastTurn) =>
    [
        .. from found in Marked<EachFrameAttribute>()
           where found.Mark.Turn >= firstTurn && found.Mark.Turn <= lastTurn
           let name = $"{found.Method.DeclaringType!.Name}.{found.Method.Name}"
           orderby found.Mark.Turn, name
           select new CGameProcMain.FrameStep(name, StepOf(found.Method), Code: name),
    ];

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : MarkAttribute =>
        from method in s_marked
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
        if (!method.IsStatic || method.GetParameters().Length > 0)
            return method.CreateDelegate<Action<CGameProcMain>>();
        var step = method.CreateDelegate<Action>();
        return _ => step();
    }
}
