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
        var members = stored.Members;
        var found = new List<Field>(record.Fields.Length);
        var places = new int[members.Length]; // where the last field for each member stands, from 1
        for (var i = 0; i < record.Fields.Length; i++)
        {
            var at = stored.IndexOf(record.Fields[i].Name);
            if (at < 0)
                fault($"{type.Name} has no field \"{record.Fields[i].Name}\"");
            else
                places[at] = i + 1;
        }
        for (var i = 0; i < members.Length; i++)
        {
            if (places[i] == 0)
                continue;
            var field = new Field(members[i], record.Fields[places[i] - 1].Value);
            if (field.Member.Form.Refers || Convert(ref field, null))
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
            if (field.Member.Form.Refers && !Convert(ref field, references))
                continue;
            try
            {
                field.Member.Set(target, AssetStock.Room > 0 ? StoredValue.Copy(field.Value) : field.Value);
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
            field = field with { Value = StoredValue.To(field.Member.Form, field.Value, references) };
            return true;
        }
        catch (InvalidDataException e)
        {
            fault($"{Name(field)}: {e.Message}");
            return false;
        }
    }

    private static string Name(in Field field) => $"{field.Member.Member.DeclaringType!.Name}.{field.Member.Name}";

    private readonly record struct Field(StoredMember Member, object? Value);
}
