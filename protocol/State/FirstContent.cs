using System.Collections;
using System.Reflection;

namespace Velquor.Protocol;

/// <summary>What the fields of an object held once it was made, and the way back: for objects that outlive the character they serve.</summary>
/// <remarks>
/// Arrays and lists get their first content back. Whatever else has come into a field is only let go of, so who made it releases it before.
/// </remarks>
public sealed class FirstContent
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly object _holder;
    private readonly List<(FieldInfo Field, object? Value)> _values = [];
    private readonly List<(Array Array, Array Content)> _arrays = [];
    private readonly List<Action> _clear = [];

    /// <summary>Takes down the fields that the object's class declares, and those of the classes between it and an inherited one.</summary>
    public FirstContent(object holder, Type inherited)
    {
        _holder = holder;
        for (var type = holder.GetType(); type != inherited; type = type.BaseType!)
        {
            foreach (var field in type.GetFields(Declared))
                Take(field);
        }
    }

    public void Restore()
    {
        foreach (var (field, value) in _values)
            field.SetValue(_holder, value);
        foreach (var (array, content) in _arrays)
            Array.Copy(content, array, array.Length);
        foreach (var clear in _clear)
            clear();
    }

    private void Take(FieldInfo field)
    {
        var value = field.GetValue(_holder);
        if (!field.IsInitOnly)
            _values.Add((field, value));
        if (value is Array array)
            _arrays.Add((array, (Array)array.Clone()));
        else if (value is IEnumerable items and not string && value.GetType().GetMethod("Clear", Type.EmptyTypes) is { } clear)
            TakeList(field, items, clear);
    }

    private void TakeList(FieldInfo field, IEnumerable items, MethodInfo clear)
    {
        object?[] content = [.. items];
        _clear.Add(clear.CreateDelegate<Action>(items));
        if (content.Length == 0)
            return;
        if (items is not IList list)
            throw new NotSupportedException($"{field.DeclaringType!.Name}.{field.Name} begins with content that cannot be put back.");
        _clear.Add(() => Array.ForEach(content, item => list.Add(item)));
    }
}
