namespace Ombra;

/// <summary>
/// A sprite has a "texture", its "pixels" there and, where they differ from those of a new one, "pivot", "perUnit", "border", "seam" and "rows".
/// In an atlas it has a "name" too.
/// </summary>
internal sealed class SpriteReader : RecordAssetReader<Sprite>
{
    internal const string Texture = "texture", Pixels = "pixels", Pivot = "pivot", PerUnit = "perUnit", Border = "border", Seam = "seam", Rows = "rows", Name = "name";

    protected override object Decode(RecordObject record, Action<string> fault) => record;

    public override Sprite Finish(object decoded) => Make("", (RecordObject)decoded);

    internal static Sprite Make(string name, RecordObject record)
    {
        var texture = record[Texture] is AssetRef key ? LoadedAssets.Find(key) as Texture : null;
        if (!texture)
            throw new InvalidDataException($"The picture of the sprite \"{name}\" is missing.");
        return new Sprite(texture, record.Get<RectF>(Pixels, default), record.Get(Pivot, new Vector2(0.5f)), record.Get(PerUnit, 100f), record.Get<Vector4>(Border, default))
        {
            Name = name, Seam = record.Get<Seam>(Seam, default), Rows = record.Get<Seam>(Rows, default),
        };
    }
}
