/*
 * Resolves the record's class and matches its stored fields in Decode, then creates an instance
 * and fills it in Finish.
 */
namespace Ombra;

/// <summary>Reads the game's own data assets: the record names their class.</summary>
internal sealed class TypedRecordReader : RecordAssetReader<Record>
{
    protected override object Decode(RecordObject record, Action<string> fault)
    {
        var type = ComponentTypes.FindRecord(record.Type) ?? throw new InvalidDataException($"There is no record class \"{record.Type}\".");
        return (type, new StoredFields(type, record, fault));
    }

    public override Record Finish(object decoded)
    {
        var (type, fields) = ((Type, StoredFields))decoded;
        var record = (Record)Activator.CreateInstance(type)!;
        // Members that may refer to engine objects are converted only at this point, against
        // assets already loaded.
        fields.Fill(record, LoadedAssets.Only);
        return record;
    }
}
