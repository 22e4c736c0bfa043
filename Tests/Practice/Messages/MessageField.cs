using System.Diagnostics;
using System.Reflection;
using System.Reflection.Emit;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>A place in the client's code that reads something out of a message.</summary>
/// <param name="Place">Its method, and the how-manieth read of the method it is, as in "MyInfo.Fields 11".</param>
/// <param name="Name">Where it puts what it reads, as "MyInfo.Rank"; the place when it does something else with that.</param>
internal sealed record MessageField(string Place, string Name)
{
    private const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    private static readonly Assembly s_records = typeof(ByteBuffer).Assembly;
    private static readonly Assembly[] s_client = [typeof(CGameProcMain).Assembly, typeof(TessunGame).Assembly, typeof(MobilKatman).Assembly];

    private static readonly Dictionary<MethodBase, Read[]> s_reads = [];

    private readonly record struct Read(int At, bool IsSkipped, FieldInfo? Into);

    /// <summary>All that the client reads, but for what it skips and what it keeps without ever looking at it.</summary>
    public static MessageField[] All()
    {
        var asked = s_client.SelectMany(MethodsOf).SelectMany(Instruction.Of).Where(static one => one.Code.Name!.StartsWith("ld", StringComparison.Ordinal))
            .Select(static one => one.Operand).OfType<FieldInfo>().ToHashSet();
        return
        [
            .. from method in s_client.Append(s_records).SelectMany(MethodsOf)
               where !IsReader(method)
               from read in ReadsOf(method).Index()
               where !read.Item.IsSkipped && (read.Item.Into == null || asked.Contains(read.Item.Into))
               let place = PlaceOf(method, read.Index)
               select new MessageField(place, read.Item.Into is { } field ? $"{field.DeclaringType!.Name}.{field.Name}" : place),
        ];
    }

    /// <summary>Where something is read at this moment, seen from a method that the buffer calls; null for a read that is none of the client's.</summary>
    public static string? Present()
    {
        for (var outer = 2; ; outer++)
        {
            var frame = new StackFrame(outer);
            if (frame.GetMethod() is not { } method)
                return null;
            if (IsReader(method))
                continue;
            if (method.Module.Assembly is var assembly && assembly != s_records && !s_client.Contains(assembly))
                return null;
            // A frame names the end of the call before, or where the statement begins.
            var at = frame.GetILOffset();
            var index = Array.FindIndex(ReadsOf(method), read => read.At >= at);
            return index < 0 ? null : PlaceOf(method, index);
        }
    }

    private static IEnumerable<MethodBase> MethodsOf(Assembly assembly) =>
        assembly.GetTypes().SelectMany(static type => type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)));

    // In a lambda "=>" and its number stand behind the method.
    private static string PlaceOf(MethodBase method, int index)
    {
        var (type, name) = (method.DeclaringType!, method.Name);
        while (type.Name.StartsWith('<') && type.DeclaringType is { } outer)
        {
            if (name == "MoveNext")
                name = type.Name[1..type.Name.IndexOf('>')];
            type = outer;
        }
        if (name.StartsWith('<'))
            name = $"{name[1..name.IndexOf('>')]}=>{name[(name.LastIndexOf('_') + 1)..]}";
        // Several windows have a row of the same name.
        return $"{(type.IsNested ? $"{type.DeclaringType!.Name}." : "")}{type.Name}.{name} {index + 1}";
    }

    private static Read[] ReadsOf(MethodBase method)
    {
        if (s_reads.TryGetValue(method, out var known))
            return known;
        var code = Instruction.Of(method);
        return s_reads[method] =
        [
            .. from call in code.Index()
               where call.Item.Operand is MethodInfo called && IsReader(called)
               let next = code[call.Index + 1]
               select new Read(call.Item.At, next.Code == OpCodes.Pop, next.Code == OpCodes.Stfld || next.Code == OpCodes.Stsfld ? (FieldInfo)next.Operand! : GivenTo(code, call.Index)),
        ];
    }

    // Records hand over the field itself.
    private static FieldInfo? GivenTo(Instruction[] code, int call) =>
        code[call].Operand is MethodInfo { DeclaringType: var reader } && (reader == typeof(IFields) || reader == typeof(FieldsExtensions))
            ? code[Math.Max(0, call - 2)..call].Select(static one => one.Operand).OfType<FieldInfo>().LastOrDefault()
            : null;

    // What gives a single number or text out of a message, whoever asks.
    private static bool IsReader(MethodBase method)
    {
        var type = method.DeclaringType;
        if (type == typeof(FieldReader) || type == typeof(FieldsExtensions) || type == typeof(IFields))
            return method.Name != nameof(IFields.Skip);
        return method is MethodInfo { IsSpecialName: false, ReturnType: var result }
            && (result.IsPrimitive || result.IsEnum || result == typeof(string) || result.IsGenericParameter)
            && (typeof(ByteBuffer).IsAssignableFrom(type)
                ? method.Name.StartsWith("read", StringComparison.Ordinal) || type!.Assembly != typeof(ByteBuffer).Assembly
                : method.IsStatic && result != typeof(bool) && method.GetParameters() is [{ ParameterType: var from }] && typeof(ByteBuffer).IsAssignableFrom(from));
    }
}
