/*
 * Converts a value for a field of a known type into numbers, text, arrays, references and nested
 * records. For is the entry: program objects go through Of, which looks at the value alone, and
 * JSON sources through Read, which lets the field type decide. Both recurse into lists and stored
 * classes, and nested source values pass through For again, so each is checked against its own
 * type.
 */
using System.Globalization;

namespace Ombra;

/// <summary>Turns what builders and sources give for a field into the plain values that records hold.</summary>
internal static class PlainValue
{
    /// <param name="value">An object of the program, or a <see cref="SourceValue"/>.</param>
    /// <param name="type">The type of the field.</param>
    /// <param name="nodes">Finds what "&amp;name" stands for.</param>
    /// <exception cref="InvalidDataException">The field cannot hold it.</exception>
    /// <exception cref="SourceFault">The field cannot hold the value of a source.</exception>
    internal static object? For(Type type, object? value, INodeNames? nodes)
    {
        var source = value as SourceValue;
        try
        {
            var plain = source is null ? Of(value) : Read(type, source, nodes);
            // The result is dropped: the call is there to throw when the type cannot hold the
            // plain value.
            StoredValue.To(type, plain); // says what is wrong
            return plain;
        }
        catch (InvalidDataException e) when (source is not null)
        {
            // Only sources know their place in a file; for program objects the
            // InvalidDataException passes through unchanged.
            throw source.Fault(e.Message);
        }
    }

    /// <summary>An object of the program as a plain value.</summary>
    private static object? Of(object? value)
    {
        switch (value)
        {
            // Has to stand before the list case: float[], int[] and byte[] are lists too and would
            // become object arrays.
            case null or bool or int or long or float or double or string or float[] or int[] or byte[] or NodeRef or AssetRef: return value;
            case Enum or byte or sbyte or short or ushort or uint: return Whole(Convert.ToInt64(value, CultureInfo.InvariantCulture));
            case System.Collections.IList many: return many.Cast<object?>().Select(Of).ToArray();
        }
        var type = value.GetType();
        if (NumberStruct.Of(type) is { } numbers)
            return numbers.Numbers(value);
        if (type.IsDefined(typeof(StoredAttribute), false))
            return new RecordObject("", [.. StoredType.Of(type).Members.Select(m => (m.Name, Of(m.Get(value))))]);
        throw new InvalidDataException($"a {type.Name} cannot be stored");
    }

    private static object? Read(Type type, SourceValue source, INodeNames? nodes)
    {
        // A nullable field is read as its inner type, since the comparisons below know only that
        // one.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (source.IsNull)
            return null;
        if (source.Flag is { } flag)
            return flag;
        // A float field gets a float and a double field keeps its double, even for 3; other types
        // get a whole number where there is no fraction.
        if (source.Number is { } number)
            return type == typeof(float) ? (float)number : type == typeof(double) ? number : Whole(number);
        if (source.Text is { } text)
            return Read(type, text, nodes);
        if (source.Members is { } members)
            return Object(type, source, members, nodes);

        var items = source.Items!;
        if (NumberStruct.Of(type) is { } numbers)
            return Numbers(numbers.Number, items);
        if (StoredValue.ElementOf(type) is not { } element)
            throw StoredValue.Wrong(type, items.ToArray());
        if (element == typeof(float) || element == typeof(int))
            return Numbers(element, items);
        // Going through For item by item makes a fault point to the bad item instead of the whole
        // list.
        return items.Select(item => For(element, item, nodes)).ToArray();
    }

    private static object? Read(Type type, string text, INodeNames? nodes)
    {
        // Enums stay text here, while Of turns those of program objects into numbers.
        if (type == typeof(string) || type.IsEnum || type == typeof(FontFace) || type == typeof(Shader))
            return text;
        // The text has alpha first, the stored numbers have it last. Text that is no colour falls
        // through to the checks below.
        if ((type == typeof(Color) || type == typeof(Color32)) && ColorText.TryRead(text, out var color))
            return new[] { color.R, color.G, color.B, color.A };
        // "&door" looks up "door". Without a node lookup, as for records and meshes, it ends in
        // the same exception as an unknown name.
        if (text.StartsWith('&') && (type == typeof(Entity) || type == typeof(RectNode) || type.IsAssignableTo(typeof(Component))))
            return nodes?.Find(text[1..], type) ?? throw new InvalidDataException($"there is no {type.Name} \"{text}\"");
        // Empty text means no asset and is stored as null.
        if (AssetKinds.Of(type) is { } kind)
            return text.Length > 0 ? new AssetRef(text, kind) : null;
        throw StoredValue.Wrong(type, text);
    }

    private static RecordObject Object(Type type, SourceValue source, IReadOnlyList<KeyValuePair<string, SourceValue>> members, INodeNames? nodes)
    {
        if (!type.IsDefined(typeof(StoredAttribute), false))
            throw StoredValue.Wrong(type, new RecordObject("", []));
        return new RecordObject("", Fields(type, members.Select(static m => (m.Key, (object?)m.Value)), nodes, source));
    }

    /// <summary>The fields of an object of this class.</summary>
    internal static (string, object?)[] Fields(Type type, IEnumerable<(string Name, object? Value)> fields, INodeNames? nodes, SourceValue? source = null)
    {
        var plain = new List<(string, object?)>();
        foreach (var (name, value) in fields)
        {
            var member = StoredType.Of(type).Find(name);
            if (member is null)
            {
                var why = $"{type.Name} has no field \"{name}\"";
                // The fault points to the value if it came from a source, else to the object
                // around it; with neither, only the message is left.
                throw (value as SourceValue ?? source) is { } where ? where.Fault(why) : new InvalidDataException(why);
            }
            plain.Add((member.Name, For(member.Type, value, nodes)));
        }
        return [.. plain];
    }

    private static object Numbers(Type number, IReadOnlyList<SourceValue> items)
    {
        if (number == typeof(float))
            return items.Select(static i => (float)(i.Number ?? throw i.Fault($"{i} is no number"))).ToArray();
        return items.Select(static i => (int)(For(typeof(int), i, null) ?? throw i.Fault($"{i} is no number"))).ToArray();
    }

    private static object Whole(double number)
    {
        // 2.5 stays a double, so that the check in For sees the fraction instead of a silently cut
        // number.
        if (number != Math.Truncate(number))
            return number;
        // 3 becomes an int, 3000000000 a long. The cast to object keeps the conditional from
        // widening the int to long before boxing.
        return number is >= int.MinValue and <= int.MaxValue ? (int)number : (object)(long)number;
    }
}

/// <summary>The nodes of a tree that is being written, by name.</summary>
internal interface INodeNames
{
    /// <summary>The first node with this label, else with this name, or what of it the type wants.</summary>
    NodeRef? Find(string name, Type type);
}
