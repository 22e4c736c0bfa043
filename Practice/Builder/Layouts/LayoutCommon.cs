namespace Velquor.Practice.Builder;

/// <summary>What layouts share: "parts" that nodes can be like, the looks of "plates", and the "font" of texts without one.</summary>
internal sealed class LayoutCommon
{
    private readonly SourceValue _source;

    public LayoutCommon(SourceValue source)
    {
        _source = source;
        foreach (var (key, value) in source.Members ?? throw source.Fault("the common file is an object"))
        {
            if (key is not ("parts" or "plates" or "font"))
                throw value.Fault($"the common file has no \"{key}\"");
        }
    }

    public SourceValue? Font => _source["font"];

    public SourceValue? Part(string name) => _source["parts"]?[name];

    public SourceValue? Plate(string look) => _source["plates"]?[look];
}
