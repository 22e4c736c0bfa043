using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Velquor.Tests.Practice;

/// <summary>What the core holds at one moment: its static fields, what those hold, and so on, down to numbers, texts and the contents of lists.</summary>
/// <remarks>
/// A value is known by the way to it. What several fields share has its values on the shortest way. Of what comes from the content (models, sounds,
/// controls, rows of tables) and of an object's hooks only the kind counts.
/// </remarks>
internal sealed class CoreMemory
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const int MostNumbers = 32;
    private const string Nothing = "nothing";

    private static readonly Assembly s_core = typeof(CQ7Base).Assembly;
    private static readonly Assembly[] s_ours = [s_core, typeof(TablePackage).Assembly, typeof(Log).Assembly];

    private readonly Dictionary<string, Entry> _entries = [];
    private readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);
    private readonly Queue<(string Way, string Field, object Holder)> _ahead = [];
    private readonly Predicate<string> _isLeftOut;

    /// <summary>Reads it all but for the fields, named like "CQ7Base.s_hWndBase", and the types that are left out.</summary>
    public CoreMemory(Predicate<string> isLeftOut)
    {
        _isLeftOut = isLeftOut;
        foreach (var type in s_core.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<')).OrderBy(type => type.FullName))
        {
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            ReadFields("", "", type, null);
        }
        while (_ahead.TryDequeue(out var next))
            ReadContents(next.Way, next.Field, next.Holder);
    }

    private sealed record Entry(string Holder, string Field, string Value);

    /// <summary>What is otherwise than before, a line for each field.</summary>
    public string[] Since(CoreMemory before) =>
    [
        .. from way in _entries.Keys.Union(before._entries.Keys)
           let now = _entries.GetValueOrDefault(way)
           let then = before._entries.GetValueOrDefault(way)
           where now?.Value != then?.Value
           let one = now ?? then
           where Holds(one.Holder) && before.Holds(one.Holder)
           group $"{way}: {then?.Value ?? Nothing} -> {now?.Value ?? Nothing}" by one.Field into changes
           orderby changes.Key
           select $"{changes.Key} ({changes.Count()}): {changes.First()}",
    ];

    // What lies in an object that was not there before is no news of its own.
    private bool Holds(string way) => way.Length == 0 || _entries.TryGetValue(way, out var entry) && entry.Value != Nothing;

    private static string NameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name; // of a property

    // Static hooks and tables of them are the same for every character.
    private static bool IsWiring(FieldInfo field) =>
        field.IsStatic && field.FieldType.GenericTypeArguments.Append(field.FieldType).Any(type => type.IsAssignableTo(typeof(Delegate)));

    private static bool IsOurs(Type type) => s_ours.Contains(type.Assembly);

    private static bool IsContent(object value) => value is CQ7BaseFileAccess and not CQ7UIBase
        || value.GetType().Name is var name && (name.StartsWith("CQ7UI", StringComparison.Ordinal) || name.StartsWith("__TABLE", StringComparison.Ordinal));

    private void ReadFields(string way, string within, Type type, object? holder)
    {
        if (_isLeftOut(type.Name))
            return;
        foreach (var field in type.GetFields(Declared | (holder == null ? BindingFlags.Static : BindingFlags.Instance)))
        {
            var name = $"{type.Name}.{NameOf(field)}";
            if (!field.IsLiteral && !field.FieldType.IsPointer && !IsWiring(field) && !_isLeftOut(name))
                Read(way, holder == null ? name : $"{way}.{NameOf(field)}", within.Length > 0 ? within : name, field.GetValue(holder));
        }
    }

    private void Read(string holder, string way, string field, object? value)
    {
        var type = value?.GetType();
        if (type is { IsValueType: true, IsPrimitive: false, IsEnum: false } && IsOurs(type))
        {
            ReadFields(way, field, type, value);
            _entries[way] = new Entry(holder, field, type.Name);
            return;
        }
        _entries[way] = new Entry(holder, field, value switch
        {
            null => Nothing,
            string or decimal or Pointer => value.ToString()!,
            Delegate => "a hook",
            _ when type!.IsPrimitive || type.IsEnum => Convert.ToString(value, CultureInfo.InvariantCulture)!,
            _ => type.Name,
        });
        if (value is null or string or Delegate or Pointer || type!.IsPrimitive || type.IsEnum || IsContent(value) || _isLeftOut(type.Name))
            return;
        if (type.IsValueType || _seen.Add(value))
            _ahead.Enqueue((way, field, value));
    }

    private void ReadContents(string way, string field, object holder)
    {
        if (holder is IEnumerable items)
        {
            ReadItems(way, field, items);
            return;
        }
        for (var type = holder.GetType(); type != null && IsOurs(type); type = type.BaseType)
            ReadFields(way, "", type, holder);
    }

    private void ReadItems(string way, string field, IEnumerable items)
    {
        var holder = _entries[way].Holder;
        if (items is Array { Length: > MostNumbers } numbers && numbers.GetType().GetElementType()!.IsPrimitive)
        {
            var hash = new HashCode();
            foreach (var number in numbers)
                hash.Add(number);
            _entries[way] = new Entry(holder, field, $"{numbers.Length} numbers, {hash.ToHashCode():X}");
            return;
        }
        var count = 0;
        foreach (var item in items)
        {
            if (item?.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
                Read(way, $"{way}[{type.GetProperty("Key")!.GetValue(item)}]", field, type.GetProperty("Value")!.GetValue(item));
            else
                Read(way, $"{way}[{count}]", field, item);
            count++;
        }
        _entries[way] = new Entry(holder, field, $"{count} in {items.GetType().Name}");
    }
}
