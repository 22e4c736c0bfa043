namespace Ombra;

/// <summary>An atlas has a list of "sprites", as <see cref="SpriteReader"/> reads them.</summary>
internal sealed class AtlasReader : RecordAssetReader<Atlas>
{
    internal const string Sprites = "sprites";

    protected override object Decode(RecordObject record, Action<string> fault) => record[Sprites] as object?[] ?? [];

    public override Atlas Finish(object decoded) =>
        new(((object?[])decoded).OfType<RecordObject>().Select(static s => SpriteReader.Make(s.Get(SpriteReader.Name, ""), s)));
}
