namespace Ombra;

/// <summary>A shader with values for its properties. A change holds for everything that uses the material.</summary>
public sealed partial class Material : EngineObject
{
    private static Material? gui;
    private readonly List<string> keywords = [];
    private readonly Dictionary<string, string> tags = new(StringComparer.Ordinal);
    private Shader? shader;

    public Material(Shader? shader)
    {
        Take(shader);
        Queue = shader?.Source.Queue ?? 2000;
    }

    /// <summary>What all GUI graphics use that have no material of their own.</summary>
    public static Material Gui => gui ??= new Material(Shader.Find("Gui")) { Name = "Gui" };

    public Shader? Shader
    {
        get => shader;
        set
        {
            if (!Alive || ReferenceEquals(shader, value))
                return;
            var before = (shader, values, textures, State);
            Take(value);
            if (before.shader is not null)
                Keep(before.shader, before.values, before.textures, before.State);
        }
    }

    /// <summary>Below 2500 opaque, from there on drawn back to front.</summary>
    public int Queue { get; set; }

    /// <summary>The texture of "_BaseMap".</summary>
    public Texture? Main
    {
        get => GetTexture(BaseMap);
        set => SetTexture(BaseMap, value);
    }

    /// <summary>A material with the same shader, values and keywords.</summary>
    public Material Copy()
    {
        var copy = new Material(shader) { Name = Name, Queue = Queue };
        if (shader is not null)
            copy.Keep(shader, values, textures, State);
        copy.keywords.AddRange(keywords);
        foreach (var (name, value) in tags)
            copy.tags[name] = value;
        return copy;
    }

    public void Keyword(string name, bool on)
    {
        if (!Alive || keywords.Contains(name) == on)
            return;
        if (on)
            keywords.Add(name);
        else
            keywords.Remove(name);
        keywordTurn = -1;
    }

    public bool IsOn(string keyword) => keywords.Contains(keyword);

    /// <summary>Keeps a note with the material; it has no effect.</summary>
    public void Tag(string name, string value) => tags[name] = value;
}
