namespace Velquor.Practice.Builder;

/// <summary>
/// What layouts share: "parts" that nodes can be like, the looks of "plates", "atlases" of such plates for the code of small screens, and the "font"
/// of texts without one. Each folder of layouts may add to them.
/// </summary>
internal sealed class LayoutCommon
{
    private readonly Dictionary<string, SourceValue> _parts = [], _plates = [], _atlases = [];

    public LayoutCommon(IEnumerable<SourceValue> sources)
    {
        foreach (var (key, value) in sources.SelectMany(source => source.Members ?? throw source.Fault("the common file is an object")))
        {
            switch (key)
            {
                case "parts": AddAll(_parts, value); break;
                case "plates": AddAll(_plates, value); break;
                case "atlases": AddAll(_atlases, value); break;
                case "texts": Texts.AddRange(value.Items ?? throw value.Fault("\"texts\" is a list")); break;
                case "font": Font = Font == null ? value : throw Twice(key, value, Font); break;
                default: throw value.Fault($"the common file has no \"{key}\"");
            }
        }
    }

    public SourceValue? Font { get; }

    /// <summary>The English and Turkish wording of what the code writes into windows, and no layout has.</summary>
    public List<SourceValue> Texts { get; } = [];

    /// <summary>The names of the atlases that have plates.</summary>
    public IEnumerable<string> Atlases => _atlases.Keys;

    /// <summary>The plates of an atlas, none for one that has only files.</summary>
    public IEnumerable<(string Sprite, byte[] Png, int Border)> DrawAtlas(string name) =>
        (_atlases.GetValueOrDefault(name)?.Members ?? []).Select(picture => Draw(picture.Key, picture.Value));

    public bool HasPicture(string atlas, string sprite) => _atlases.GetValueOrDefault(atlas)?[sprite] != null;

    public SourceValue? Part(string name) => _parts.GetValueOrDefault(name);

    public SourceValue? Plate(string look) => _plates.GetValueOrDefault(look);

    private static void AddAll(Dictionary<string, SourceValue> known, SourceValue group)
    {
        foreach (var (name, value) in group.Members ?? throw group.Fault($"{group} is no object"))
        {
            if (!known.TryAdd(name, value))
                throw Twice(name, value, known[name]);
        }
    }

    private static SourceFault Twice(string name, SourceValue again, SourceValue first) => again.Fault($"\"{name}\" is in {first.File}({first.Line}) already");

    private (string, byte[], int) Draw(string name, SourceValue picture)
    {
        if (picture.Items is not [{ Text: { } look }, { Number: { } width }, { Number: { } height }, ..] items || items.Count > 4)
            throw picture.Fault("a picture of an atlas is a plate or \"paint:\" and a painting, its width and height, and perhaps how thick its lines are");
        if (look.StartsWith(LayoutPictures.PaintingMark, StringComparison.Ordinal))
        {
            var painting = Paintings.Begin(look[LayoutPictures.PaintingMark.Length..], (int)width, (int)height) ?? throw picture.Fault($"there is no painting \"{look}\"");
            return (name, new BuiltPicture(painting).ToPng(), 0);
        }
        var plate = Plate(look) ?? throw picture.Fault($"there is no plate \"{look}\"");
        var drawn = new Plate(plate).Draw((int)width, (int)height, (int)(items.ElementAtOrDefault(3)?.Number ?? 1));
        return (name, drawn.ToPng(), drawn.Border);
    }
}
