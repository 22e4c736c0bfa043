/*
 * Converts decoded record values into the types that members declare, and copies converted values
 * for further objects. To tries its cases in a fixed order, from an exact match down to data
 * classes, and comes back to itself for elements and, through StoredFields, for nested fields. A
 * value that does not fit raises an InvalidDataException. The references matter only for nodes and
 * assets, which become null without them.
 */
using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>Turns the plain values of records into what fields hold.</summary>
internal static class StoredValue
{
    /// <summary>The value as the type wants it.</summary>
    /// <exception cref="InvalidDataException">The type cannot hold it.</exception>
    internal static object? To(Type type, object? value, IStoredReferences? references = null) => To(StoredForm.Of(type), value, references);

    /// <inheritdoc cref="To(Type, object, IStoredReferences)"/>
    internal static object? To(StoredForm form, object? value, IStoredReferences? references = null)
    {
        var type = form.Type;
        if (value is not null && value.GetType() == type)
            return value;
        // A boxed nullable is just its inner value, so converting to the inner type is enough.
        if (form.Inner is { } inner)
            return value is null ? null : To(inner, value, references);
        // Null suits classes, arrays and lists, but for an int member it throws "None is no
        // Int32".
        if (value is null)
            return type.IsValueType ? throw Wrong(type, value) : null;
        if (type.IsInstanceOfType(value))
            return value;
        if (type.IsEnum)
            return form.Enumeration(value);
        if (type.IsPrimitive)
            return Number(type, value);
        if (form.IsObject)
            return Reference(type, value, references);
        // Four floats are read as a Color first, which is then cast to Color32.
        if (type == typeof(Color32) && value is float[] and [_, _, _, _])
            return (Color32)(Color)To(typeof(Color), value)!;
        if (NumberStruct.Of(type) is { } numbers)
            return numbers.From(value) ?? throw Wrong(type, value);
        if (form.Element is { } element)
            return Many(type, element, value, references);
        if (value is not RecordObject record || !form.IsData)
            throw Wrong(type, value);

        // A structure starts zeroed without running a constructor and stays boxed, so Fill writes
        // into the very object returned. A class runs its parameterless constructor, so members
        // that the record lacks keep their initial values.
        var made = type.IsValueType ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type)!;
        // An unknown or unfit field inside a nested object throws here instead of being skipped,
        // so the whole value is rejected.
        new StoredFields(type, record, static fault => throw new InvalidDataException(fault)).Fill(made, references);
        return made;
    }

    /// <summary>The same value for one more object: arrays and lists can be changed, all else is shared.</summary>
    internal static object? Copy(object? value)
    {
        switch (value)
        {
            // An empty array has nothing to change, so it falls to the default case and is shared.
            case Array { Length: > 0 } many:
                var copy = (Array)many.Clone();
                // Clone is shallow, which is enough for float[]. In float[][] or List<int>[] the
                // elements can be changed as well, so each is copied in turn.
                if (ElementOf(copy.GetType()) is { } element && ElementOf(element) is not null)
                    for (var i = 0; i < copy.Length; i++)
                        copy.SetValue(Copy(copy.GetValue(i)), i);
                return copy;
            case IList { IsFixedSize: false } list:
                var same = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list)
                    same.Add(Copy(item));
                return same;
            default:
                return value;
        }
    }

    /// <summary>What an array or a list holds; none for all other types.</summary>
    internal static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    internal static InvalidDataException Wrong(Type type, object? value) => new($"{Shown(value)} is no {type.Name}");

    private static object Number(Type type, object value)
    {
        // A stored bool has already matched a bool member exactly; this keeps ChangeType from
        // turning a number such as 1 into true.
        if (value is not (int or long or float or double) || type == typeof(bool) || type == typeof(char))
            throw Wrong(type, value);
        // Whole-number types take a float only without a fraction: 3.0 becomes 3, while 2.5
        // throws, as ChangeType would round it. NaN differs from itself and throws too.
        if (value is float or double && type != typeof(float) && type != typeof(double))
        {
            var number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
            if (number != Math.Truncate(number))
                throw Wrong(type, value);
        }
        try
        {
            return Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            // Reached when the number is out of range, such as 300 for a byte.
            throw Wrong(type, value);
        }
    }

    private static EngineObject? Reference(Type type, object value, IStoredReferences? references)
    {
        var found = value switch
        {
            NodeRef node => references?.Find(node),
            AssetRef asset => references?.Find(asset),
            string name when type == typeof(FontFace) => FontFace.Named(name),
            string name when type == typeof(Shader) => Shader.Find(name),
            _ => throw Wrong(type, value),
        };
        // A target that is not found gives null without an error; one that is found but has
        // another class throws.
        return found is null || type.IsInstanceOfType(found) ? found : throw Wrong(type, value);
    }

    private static object Many(Type type, StoredForm element, object value, IStoredReferences? references)
    {
        if (value is not Array values)
            throw Wrong(type, value);
        // Elements are converted into an array first, even for a list: a stored int[] of 1 and 2
        // for a List<float> becomes a float[], then the list. One bad element throws, so no
        // partial collection gets out.
        var made = Array.CreateInstance(element.Type, values.Length);
        for (var i = 0; i < values.Length; i++)
            made.SetValue(To(element, values.GetValue(i), references), i);
        if (type.IsArray)
            return made;
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var item in made)
            list.Add(item);
        return list;
    }

    /// <summary>
    /// Gives the start of the message in Wrong: an int[] of three for a string member reads "A list
    /// of 3 is no String".
    /// </summary>
    private static string Shown(object? value) => value switch
    {
        null => "None",
        string text => $"\"{text}\"",
        NodeRef node => node.Type.Length > 0 ? node.Type : "An entity",
        AssetRef asset => $"The {asset.Kind} \"{asset.Key}\"",
        Array many => $"A list of {many.Length}",
        RecordObject => "An object",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };
}
