namespace Ombra;

internal sealed class TemplateReader : RecordAssetReader<Template>
{
    protected override object Decode(RecordObject record, Action<string> fault) => new StoredTree(record, fault);

    public override Template Finish(object decoded) => new(((StoredTree)decoded).BuildOne());
}
