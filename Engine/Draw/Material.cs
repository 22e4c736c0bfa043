namespace Ombra;

/// <summary>A shader with values for its properties. A change holds for everything that uses the material.</summary>
public sealed class Material(Shader? shader) : EngineObject
{
    private static Material? gui;

    /// <summary>What all GUI graphics use that have no material of their own.</summary>
    public static Material Gui => gui ??= new Material(Shader.Find("Gui")) { Name = "Gui" };

    /// <summary>A material with the same shader, values and keywords.</summary>
    public Material Copy() => new(Shader);

    public Shader? Shader { get; set; } = shader;

    /// <summary>Below 2500 opaque, from there on drawn back to front.</summary>
    public int Queue { get; set; } = 2000;

    /// <summary>The texture of "_BaseMap".</summary>
    public Texture? Main { get; set; }

    public bool Has(int id) => false;

    public void SetFloat(int id, float value) { }
    public void SetColor(int id, Color value) { }
    public void SetVector(int id, Vector4 value) { }
    public void SetTexture(int id, Texture? value) { }

    public float GetFloat(int id) => 0;
    public Color GetColor(int id) => default;
    public Vector4 GetVector(int id) => default;
    public Texture? GetTexture(int id) => null;

    public void Keyword(string name, bool on) { }

    public bool IsOn(string keyword) => false;

    /// <summary>Keeps a note with the material; it has no effect.</summary>
    public void Tag(string name, string value) { }
}
