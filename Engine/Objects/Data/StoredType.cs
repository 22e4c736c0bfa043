using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>
/// The data of a class: its public instance fields and its members marked <see cref="StoredAttribute"/>, base classes first,
/// in the order of their declaration. Delegates, signals and classes that are not data themselves are never among them.
/// </summary>
internal sealed class StoredType
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, StoredType> Known = new();

    private readonly Type type;
    private readonly Dictionary<string, int> places = new(StringComparer.OrdinalIgnoreCase);
    private Action<object, object>? copy;

    private StoredType(Type type)
    {
        this.type = type;
        var members = new List<StoredMember>();
        for (var t = type; t is not null && t != typeof(object) && t != typeof(EngineObject); t = t.BaseType)
            members.InsertRange(0, [.. OwnMembers(t).Where(m => !members.Exists(o => o.Name == m.Name))]); // an override counts once
        Members = [.. members];
        for (var i = 0; i < Members.Length; i++)
            places.TryAdd(Members[i].Name, i);
    }

    internal StoredMember[] Members { get; }

    internal static StoredType Of(Type type) => Known.GetOrAdd(type, static t => new StoredType(t));

    /// <summary>The member of this name, whatever its case.</summary>
    internal StoredMember? Find(string name) => IndexOf(name) is >= 0 and var at ? Members[at] : null;

    /// <summary>Where among <see cref="Members"/> the one of this name stands, whatever its case; -1 when there is none.</summary>
    internal int IndexOf(string name) => places.GetValueOrDefault(name, -1);

    /// <summary>Copies all data from one object to another of the same class, with references as <see cref="Cloner"/> turns them.</summary>
    internal void Copy(object from, object to) => (copy ??= MakeCopy())(from, to);

    /// <summary>Whether a value of this type can be data.</summary>
    internal static bool CanStore(Type t)
    {
        if (Nullable.GetUnderlyingType(t) is { } inner)
            return CanStore(inner);
        if (t == typeof(string) || t.IsSubclassOf(typeof(EngineObject)) || t == typeof(EngineObject))
            return true;
        if (t.IsArray)
            return t.GetArrayRank() == 1 && CanStore(t.GetElementType()!);
        if (t.IsGenericType && t.GetGenericTypeDefinition() == typeof(List<>))
            return CanStore(t.GetGenericArguments()[0]);
        if (t.IsDefined(typeof(StoredAttribute), false))
            return true;
        return t.IsValueType && !t.IsByRefLike && !t.IsPointer && !HasReferences(t);
    }

    internal static bool HasReferences(Type t) => (bool)typeof(RuntimeHelpers)
        .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(t).Invoke(null, null)!;

    private static IEnumerable<StoredMember> OwnMembers(Type t)
    {
        foreach (var field in t.GetFields(Own).OrderBy(f => f.MetadataToken))
        {
            if (field.IsInitOnly || field.IsDefined(typeof(NotStoredAttribute)))
                continue;
            if ((field.IsPublic || field.IsDefined(typeof(StoredAttribute))) && CanStore(field.FieldType))
                yield return new StoredMember(field);
        }
        foreach (var property in t.GetProperties(Own).OrderBy(p => p.MetadataToken))
            if (property.IsDefined(typeof(StoredAttribute)) && property.CanWrite && CanStore(property.PropertyType))
                yield return new StoredMember(property);
    }

    // Cloning a window copies thousands of members, so each class gets a method that does it without reflection.
    private Action<object, object> MakeCopy()
    {
        var method = new DynamicMethod($"Copy{type.Name}", null, [typeof(object), typeof(object)], type, skipVisibility: true);
        var il = method.GetILGenerator();
        for (var i = 0; i < 2; i++)
        {
            il.DeclareLocal(type);
            il.Emit(OpCodes.Ldarg_S, (byte)i);
            il.Emit(OpCodes.Castclass, type);
            il.Emit(OpCodes.Stloc_S, (byte)i);
        }
        foreach (var member in Members)
        {
            il.Emit(OpCodes.Ldloc_1);
            il.Emit(OpCodes.Ldloc_0);
            var (field, property) = (member.Member as FieldInfo, member.Member as PropertyInfo);
            if (field is not null)
                il.Emit(OpCodes.Ldfld, field);
            else
                il.Emit(OpCodes.Callvirt, property!.GetMethod!);
            if (Cloner.CopyMethod(member.Type) is { } copyOne)
                il.Emit(OpCodes.Call, copyOne);
            if (field is not null)
                il.Emit(OpCodes.Stfld, field);
            else
                il.Emit(OpCodes.Callvirt, property!.SetMethod!);
        }
        il.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object>>();
    }
}
