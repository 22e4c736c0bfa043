using System.Reflection;
using System.Reflection.Emit;

namespace Velquor.Tests.Practice;

/// <summary>Follows a setting through the client's compiled code, to where something goes by it.</summary>
/// <param name="isWindow">Whether a type is a window that changes settings.</param>
/// <param name="isKeeper">Whether a type keeps settings and hands them on: what it does with one is no use of it.</param>
internal sealed class CodeFlow(Func<Type, bool> isWindow, Func<Type, bool> isKeeper)
{
    // Where each text and field is read, and which methods call each other one. The number is the instruction's place.
    private readonly Dictionary<object, List<(Instruction[] Code, int At, MethodBase Method)>> _reads = [];
    private readonly HashSet<object> _seen = [];

    /// <summary>The fields that the windows set.</summary>
    public HashSet<FieldInfo> SetByWindows { get; } = [];

    public void Add(Assembly assembly)
    {
        const BindingFlags all = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        foreach (var type in assembly.GetTypes())
        {
            foreach (var method in type.GetMethods(all).Concat<MethodBase>(type.GetConstructors(all)))
                Add(method);
        }
    }

    /// <summary>Whether something goes by a setting: the name of an option, or a field.</summary>
    public bool IsUsed(object setting)
    {
        _seen.Clear();
        return Follow(setting);
    }

    private static Type Outer(MethodBase method)
    {
        var type = method.DeclaringType!;
        while (type.DeclaringType is { } outer && type.Name.StartsWith('<'))
            type = outer;
        return type;
    }

    private bool Follow(object what) => _seen.Add(what) && _reads.TryGetValue(what, out var reads) && reads.Exists(read => IsUse(read.Code, read.At, read.Method));

    private bool IsUse(Instruction[] code, int at, MethodBase method)
    {
        var type = Outer(method);
        if (isWindow(type))
            return false;
        for (var next = at + 1; next < code.Length; next++)
        {
            var (_, op, operand) = code[next];
            switch (op.FlowControl)
            {
                case FlowControl.Call when operand is MethodBase called:
                    if (called.DeclaringType == typeof(CIni) || IsWriter(called))
                        return false; // it is kept
                    if (!IsAccessor(called) && (!isKeeper(Outer(called)) || called is MethodInfo { ReturnType: var result } && result == typeof(void)))
                        return true;
                    break;
                case FlowControl.Cond_Branch when !isKeeper(type):
                    return true;
                case FlowControl.Return:
                    return Follow(method); // whoever asks for it
                default:
                    if (operand is FieldInfo field && (op == OpCodes.Stfld || op == OpCodes.Stsfld))
                        return Follow(field);
                    if (!isKeeper(type) && (operand is string || op == OpCodes.Stelem_Ref || op == OpCodes.Stelem))
                        return true;
                    break;
            }
        }
        return false;

        // It takes the name of an option and gives the value.
        static bool IsAccessor(MethodBase called) => called is MethodInfo { ReturnType: var result } && result != typeof(void)
            && (called.GetParameters() is [{ ParameterType: var first }, ..] && first == typeof(string) && called.DeclaringType != typeof(CIni)
                || called.DeclaringType == typeof(Math) || called.DeclaringType == typeof(MathF));

        // It takes the name of an option and its value.
        bool IsWriter(MethodBase called) => isKeeper(Outer(called)) && called is MethodInfo { ReturnType: var result } && result == typeof(void)
            && called.GetParameters() is [{ ParameterType: var first }, _, ..] && first == typeof(string);
    }

    private void Add(MethodBase method)
    {
        var code = Instruction.Of(method);
        for (var at = 0; at < code.Length; at++)
        {
            var (_, op, operand) = code[at];
            var isWrite = op == OpCodes.Stfld || op == OpCodes.Stsfld;
            if (operand is FieldInfo field && (isWrite || op == OpCodes.Ldflda || op == OpCodes.Ldsflda) && isWindow(Outer(method)))
                SetByWindows.Add(field);
            if (operand == null || isWrite)
                continue;
            if (!_reads.TryGetValue(operand, out var reads))
                _reads[operand] = reads = [];
            reads.Add((code, at, method));
        }
    }
}
