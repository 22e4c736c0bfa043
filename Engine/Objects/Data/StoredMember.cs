using System.Reflection;

namespace Ombra;

/// <summary>One field or property that assets fill and clones copy.</summary>
internal sealed class StoredMember(MemberInfo member)
{
    internal readonly MemberInfo Member = member;

    internal readonly string Name = member.Name;

    /// <summary>What its type takes.</summary>
    internal readonly StoredForm Form = StoredForm.Of(member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType);

    internal Type Type => Form.Type;

    internal object? Get(object owner) => Member is FieldInfo f ? f.GetValue(owner) : ((PropertyInfo)Member).GetValue(owner);

    /// <summary>Writes a value that already has the member's type.</summary>
    internal void Set(object owner, object? value)
    {
        if (Member is FieldInfo f)
            f.SetValue(owner, value);
        else
            ((PropertyInfo)Member).SetValue(owner, value);
    }
}
