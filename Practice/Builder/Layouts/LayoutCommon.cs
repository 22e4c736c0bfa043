namespace Velquor.Practice.Builder;

/// <summary>What layouts share: "parts" that nodes can be like, the looks of "plates", "atlases" of such plates for the code of small screens, and the "font" of texts without one.</summary>
internal sealed class LayoutCommon
{
    private readonly SourceValue _source;

    public LayoutCommon(SourceValue source)
    {
        _source = source;
        foreach (var (key, value) in source.Members ?? throw source.Fault("the common file is an object"))
        {
            if (key is not ("parts" or "plates" or "atlases" or "font"))
                throw value.Fault($"the common file has no \"{key}\"");
        }
    }

    public SourceValue? Font => _source["font"];

    /// <summary>The atlases with the names, looks and sizes of their pictures.</summary>
    public IEnumerable<(string Name, IEnumerable<(string Sprite, byte[] Png)> Pictures)> Atlases =>
        (_source["atlases"]?.Members ?? []).Select(atlas => (atlas.Key, (atlas.Value.Members ?? []).Select(picture => (picture.Key, Draw(picture.Value)))));

    public SourceValue? Part(string name) => _source["parts"]?[name];

    public SourceValue? Plate(string look) => _source["plates"]?[look];

    private byte[] Draw(SourceValue picture)
    {
        if (picture.Items is not [{ Text: { } look }, { Number: { } width }, { Number: { } height }] || Plate(look) is not { } plate)
            throw picture.Fault("a picture of an atlas is a plate with its width and height");
        return new Plate(plate).Draw((int)width, (int)height).ToPng();
    }
}
