/*
 * Turns the bytes of a compiled method into a list of instructions, in one pass from the first
 * byte to the last. Of looks up each code, finds the size of its operand from the operand's type
 * and steps over it; OperandOf resolves the token of a text, field or method. A wrong size would
 * make every later byte be read out of place.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Velquor.Tests.Practice;

/// <summary>An instruction of a compiled method: its place among the bytes, and the text, field or method that it names.</summary>
internal readonly record struct Instruction(int At, OpCode Code, object? Operand)
{
    private static readonly Dictionary<short, OpCode> s_codes = typeof(OpCodes).GetFields().Select(static field => field.GetValue(null)).OfType<OpCode>()
        .ToDictionary(static code => code.Value);

    /// <summary>All of a method, none for one without a body.</summary>
    public static Instruction[] Of(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } bytes)
            return [];
        var code = new List<Instruction>();
        for (var at = 0; at < bytes.Length;)
        {
            var start = at;
            // Codes of two bytes begin with 0xFE. Both bytes go into one short, as in
            // OpCode.Value: FE 01 becomes 0xFE01, which is negative.
            short value = bytes[at++];
            if (value == 0xFE)
                value = (short)(0xFE00 | bytes[at++]);
            var op = s_codes[value];
            // A switch has a count and then four bytes for each target, so three targets take 4 +
            // 4 * 3 = 16 bytes. What falls to the last case, such as tokens and long branches,
            // takes four.
            var size = op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
            code.Add(new Instruction(start, op, OperandOf(op, size == 4 ? BitConverter.ToInt32(bytes, at) : 0, method)));
            at += size;
        }
        return [.. code];
    }

    private static object? OperandOf(OpCode op, int token, MethodBase method)
    {
        // Tokens within generic code may name type parameters, which resolve only with the
        // arguments of the type and the method.
        var (module, ofType) = (method.Module, method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null);
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        return op.OperandType switch
        {
            OperandType.InlineString => module.ResolveString(token),
            OperandType.InlineField => module.ResolveField(token, ofType, ofMethod),
            OperandType.InlineMethod => module.ResolveMethod(token, ofType, ofMethod),
            _ => null,
        };
    }
}
