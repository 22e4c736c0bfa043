using System.Linq.Expressions;
using System.Reflection;

namespace Ombra;

/// <summary>One field or property that assets fill and clones copy.</summary>
internal sealed class StoredMember(MemberInfo member)
{
    private Func<object, object?>? get;
    private Action<object, object?>? set;

    internal readonly MemberInfo Member = member;

    internal string Name => Member.Name;

    internal Type Type => Member is FieldInfo f ? f.FieldType : ((PropertyInfo)Member).PropertyType;

    internal object? Get(object owner) => (get ??= MakeGet())(owner);

    /// <summary>Writes a value that already has the member's type.</summary>
    internal void Set(object owner, object? value) => (set ??= MakeSet())(owner, value);

    private Func<object, object?> MakeGet()
    {
        var owner = Expression.Parameter(typeof(object));
        var read = Expression.MakeMemberAccess(Expression.Convert(owner, Member.DeclaringType!), Member);
        return Expression.Lambda<Func<object, object?>>(Expression.Convert(read, typeof(object)), owner).Compile();
    }

    private Action<object, object?> MakeSet()
    {
        if (Member.DeclaringType!.IsValueType) return Member is FieldInfo f ? f.SetValue : ((PropertyInfo)Member).SetValue;
        var owner = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(object));
        var target = Expression.MakeMemberAccess(Expression.Convert(owner, Member.DeclaringType), Member);
        return Expression.Lambda<Action<object, object?>>(Expression.Assign(target, Expression.Convert(value, Type)), owner, value).Compile();
    }
}
