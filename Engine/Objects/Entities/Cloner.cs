/*
 * Copies component data in steps that Entity.Clone drives: Begin notes where its pairs start, Pair
 * links each original to its copy through Twin while the tree is built, and CopyData then fills
 * the components. Data waits until the whole tree is paired, since a reference may point to an
 * entity that is copied later. StoredType asks CopyMethod once per member while it builds its
 * copier, so the declared type picks the method. End must run even after a failure, or Twin would
 * go on pointing to the copies.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Ombra;

/// <summary>Copies trees of entities: first all objects, then their data, in which what pointed into the old tree points into the new one.</summary>
internal static class Cloner
{
    // Each original with its copy, and with the copy of a clone that is still being made further up.
    private static readonly List<(Entity Original, Entity Copy, Entity? Before)> Pairs = [];

    internal static void Pair(Entity original, Entity copy)
    {
        // A clone begun while another is being made may meet the same original, so the earlier
        // Twin is kept for End to put back.
        Pairs.Add((original, copy, original.Twin));
        original.Twin = copy;
    }

    internal static int Begin() => Pairs.Count;

    internal static void CopyData(int from)
    {
        for (var i = from; i < Pairs.Count; i++)
        {
            var originals = Pairs[i].Original.Components;
            var copies = Pairs[i].Copy.Components;
            // Counted by the copy, which has no components if it was dead when they were put in
            // place.
            for (var k = 0; k < copies.Length; k++)
                originals[k].Type.Stored.Copy(originals[k], copies[k]);
        }
    }

    internal static void End(int from)
    {
        // Backwards, so that an original paired twice ends with the Twin it had before the first
        // pair.
        for (var i = Pairs.Count - 1; i >= from; i--)
            Pairs[i].Original.Twin = Pairs[i].Before;
        Pairs.RemoveRange(from, Pairs.Count - from);
    }

    /// <summary>The method that copies a value of this type; none when the value itself will do.</summary>
    internal static MethodInfo? CopyMethod(Type type)
    {
        if (type.IsAssignableTo(typeof(EngineObject)))
        {
            // Assets are shared.
            var inTree = type == typeof(EngineObject) || type == typeof(Entity) || type == typeof(RectNode) || type.IsAssignableTo(typeof(Component));
            return inTree ? Method(nameof(Twin), type) : null;
        }
        if (type.IsArray)
            return Method(nameof(CopyArray), type.GetElementType()!);
        // A List of Entity gets CopyList, whose Element finds Twin and so turns each item of the
        // new list.
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Method(nameof(CopyList), type.GetGenericArguments()[0]);
        if (type == typeof(string) || !StoredType.HasReferences(type))
            return null;
        return Method(type.IsValueType ? nameof(CopyStruct) : nameof(CopyRecord), type);

        static MethodInfo Method(string name, Type t) =>
            typeof(Cloner).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(t);
    }

    /// <summary>
    /// What has no twin, such as an entity outside the tree or a NoClone child, stays the same
    /// reference.
    /// </summary>
    private static T? Twin<T>(T? original) where T : EngineObject => original switch
    {
        Entity entity => entity.Twin as T,
        RectNode rect => rect.Entity.Twin?.Rect as T,
        Component { Entity: { } entity } component => entity.TwinOf(component) as T,
        _ => null,
    } ?? original;

    private static T[]? CopyArray<T>(T[]? original)
    {
        if (original is null)
            return null;
        if (original.Length == 0)
            return original;
        var copy = (T[])original.Clone();
        if (Element<T>.Copy is { } copyOne)
            for (var i = 0; i < copy.Length; i++)
                copy[i] = copyOne(copy[i]);
        return copy;
    }

    private static List<T>? CopyList<T>(List<T>? original)
    {
        if (original is null)
            return null;
        var copy = new List<T>(original);
        if (Element<T>.Copy is { } copyOne)
            for (var i = 0; i < copy.Count; i++)
                copy[i] = copyOne(copy[i]);
        return copy;
    }

    [return: NotNullIfNotNull(nameof(original))]
    private static T? CopyRecord<T>(T? original) where T : class
    {
        if (original is null)
            return null;
        var copy = Activator.CreateInstance(original.GetType())!;
        StoredType.Of(original.GetType()).Copy(original, copy);
        return (T)copy;
    }

    private static T CopyStruct<T>(T original) where T : struct
    {
        // Boxed once, so that each Set writes into the same box; members without references
        // already came with the value.
        object copy = original;
        foreach (var member in StoredType.Of(typeof(T)).Members)
            if (CopyMethod(member.Type) is { } method)
                member.Set(copy, method.Invoke(null, [member.Get(original)]));
        return (T)copy;
    }

    private static class Element<T>
    {
        internal static readonly Func<T, T>? Copy = CopyMethod(typeof(T))?.CreateDelegate<Func<T, T>>();
    }
}
