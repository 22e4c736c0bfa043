/*
 * Decodes a stored entity tree off the blob, builds the prototype from it in Finish, and gives the
 * template a function that decodes and builds again.
 */
namespace Ombra;

internal sealed class TemplateReader : RecordAssetReader<Template>
{
    public override object Decode(AssetBlob blob) => ((StoredTree)base.Decode(blob), blob.Again(again => ((StoredTree)base.Decode(again)).BuildOne()));

    public override Template Finish(object decoded)
    {
        var (tree, again) = ((StoredTree, Func<Entity>?))decoded;
        return new Template(tree.BuildOne(), again);
    }

    protected override object Decode(RecordObject record, Action<string> fault) => new StoredTree(record, fault);
}
