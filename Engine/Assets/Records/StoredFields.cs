using System.Reflection;

namespace Ombra;

/// <summary>
/// The stored fields of one object, matched with the members of its class, in the members' order: a maximum is there before the value
/// that it limits, whatever the order of the source. What needs no other engine object is converted here, which any thread may do.
/// </summary>
internal readonly struct StoredFields
{
    private readonly Field[] fields;
    private readonly Action<string> fault;

    /// <param name="type">The class.</param>
    /// <param name="record">The stored object.</param>
    /// <param name="fault">Told of fields that the class lacks or cannot take; the object does without them.</param>
    internal StoredFields(Type type, RecordObject record, Action<string> fault)
    {
        this.fault = fault;
        var stored = StoredType.Of(type);
        var found = new List<Field>(record.Fields.Length);
        foreach (var (name, _) in record.Fields)
            if (stored.Find(name) is null)
                fault($"{type.Name} has no field \"{name}\"");
        foreach (var member in stored.Members)
        {
            var at = Array.FindLastIndex(record.Fields, f => f.Name.Equals(member.Name, StringComparison.OrdinalIgnoreCase));
            if (at < 0)
                continue;
            var field = new Field(member, record.Fields[at].Value, StoredValue.Refers(member.Type));
            if (field.Refers || Convert(ref field, null))
                found.Add(field);
        }
        fields = [.. found];
    }

    /// <summary>Writes them to an object of the class.</summary>
    internal void Fill(object target, IStoredReferences? references)
    {
        for (var i = 0; i < fields.Length; i++)
        {
            var field = fields[i];
            if (field.Refers && !Convert(ref field, references))
                continue;
            try
            {
                field.Member.Set(target, field.Value);
            }
            catch (TargetInvocationException e)
            {
                fault($"{Name(field)}: {e.InnerException!.Message}");
            }
        }
    }

    private bool Convert(ref Field field, IStoredReferences? references)
    {
        try
        {
            field = field with { Value = StoredValue.To(field.Member.Type, field.Value, references) };
            return true;
        }
        catch (InvalidDataException e)
        {
            fault($"{Name(field)}: {e.Message}");
            return false;
        }
    }

    private static string Name(in Field field) => $"{field.Member.Member.DeclaringType!.Name}.{field.Member.Name}";

    private readonly record struct Field(StoredMember Member, object? Value, bool Refers);
}
