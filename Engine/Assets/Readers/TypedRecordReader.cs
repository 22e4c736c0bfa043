namespace Ombra;

/// <summary>Reads the game's own data assets: the record names their class.</summary>
internal sealed class TypedRecordReader : RecordAssetReader<Record>
{
    protected override object Decode(string key, RecordObject record, Action<string> fault)
    {
        var type = ComponentTypes.FindRecord(record.Type) ?? throw new InvalidDataException($"There is no record class \"{record.Type}\".");
        return (NameIn(key), type, new StoredFields(type, record, fault));
    }

    public override Record Finish(object decoded)
    {
        var (name, type, fields) = ((string, Type, StoredFields))decoded;
        var record = (Record)Activator.CreateInstance(type)!;
        record.Name = name;
        fields.Fill(record, LoadedAssets.Only);
        return record;
    }
}
