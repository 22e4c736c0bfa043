namespace Ombra;

/// <summary>An atlas has a list of "sprites", as <see cref="SpriteReader"/> reads them.</summary>
internal sealed class AtlasReader : RecordAssetReader<Atlas>
{
    internal const string Sprites = "sprites";

    protected override object Decode(string key, RecordObject record, Action<string> fault) => (NameIn(key), record[Sprites] as object?[] ?? []);

    public override Atlas Finish(object decoded)
    {
        var (name, sprites) = ((string, object?[]))decoded;
        return new Atlas(sprites.OfType<RecordObject>().Select(static s => SpriteReader.Make(s.Get(SpriteReader.Name, ""), s))) { Name = name };
    }
}
