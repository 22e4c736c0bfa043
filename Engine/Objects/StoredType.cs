using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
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
    private Action<object, object>? copy;

    private StoredType(Type type)
    {
        this.type = type;
        var members = new List<StoredMember>();
        for (var t = type; t is not null && t != typeof(object) && t != typeof(EngineObject); t = t.BaseType)
            members.InsertRange(0, OwnMembers(t));
        Members = [.. members];
    }

    internal StoredMember[] Members { get; }

    internal static StoredType Of(Type type) => Known.GetOrAdd(type, static t => new StoredType(t));

    /// <summary>The member of this name, whatever its case.</summary>
    internal StoredMember? Find(string name) => Array.Find(Members, m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Copies all data from one object to another of the same class, with references as <see cref="Cloner"/> turns them.</summary>
    internal void Copy(object from, object to) => (copy ??= MakeCopy())(from, to);

    /// <summary>Whether a value of this type can be data.</summary>
    internal static bool CanStore(Type t)
    {
        if (Nullable.GetUnderlyingType(t) is { } inner) return CanStore(inner);
        if (t == typeof(string) || t.IsSubclassOf(typeof(EngineObject)) || t == typeof(EngineObject)) return true;
        if (t.IsArray) return t.GetArrayRank() == 1 && CanStore(t.GetElementType()!);
        if (t.IsGenericType && t.GetGenericTypeDefinition() == typeof(List<>)) return CanStore(t.GetGenericArguments()[0]);
        if (t.IsDefined(typeof(StoredAttribute), false)) return true;
        return t.IsValueType && !t.IsByRefLike && !t.IsPointer && !HasReferences(t);
    }

    internal static bool HasReferences(Type t) => (bool)typeof(RuntimeHelpers)
        .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(t).Invoke(null, null)!;

    private static IEnumerable<StoredMember> OwnMembers(Type t)
    {
        foreach (var field in t.GetFields(Own).OrderBy(f => f.MetadataToken))
        {
            if (field.IsInitOnly || field.IsDefined(typeof(NotStoredAttribute))) continue;
            if ((field.IsPublic || field.IsDefined(typeof(StoredAttribute))) && CanStore(field.FieldType)) yield return new StoredMember(field);
        }
        foreach (var property in t.GetProperties(Own).OrderBy(p => p.MetadataToken))
            if (property.IsDefined(typeof(StoredAttribute)) && property.CanWrite && CanStore(property.PropertyType))
                yield return new StoredMember(property);
    }

    private Action<object, object> MakeCopy()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var source = Expression.Variable(type);
        var target = Expression.Variable(type);
        var body = new List<Expression>
        {
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        };
        foreach (var member in Members)
        {
            Expression value = Expression.MakeMemberAccess(source, member.Member);
            if (Cloner.CopyMethod(member.Type) is { } method) value = Expression.Call(method, value);
            body.Add(Expression.Assign(Expression.MakeMemberAccess(target, member.Member), value));
        }
        body.Add(Expression.Empty());
        return Expression.Lambda<Action<object, object>>(Expression.Block([source, target], body), from, to).Compile();
    }
}
