namespace Ombra;

/// <summary>Values that one draw or one renderer puts over its material's. They are copied when handed over.</summary>
public sealed class MaterialBlock
{
    public bool IsEmpty => true;

    public void SetFloat(int id, float value) { }
    public void SetColor(int id, Color value) { }
    public void SetVector(int id, Vector4 value) { }
    public void SetTexture(int id, Texture? value) { }

    public float GetFloat(int id) => 0;
    public Color GetColor(int id) => default;
    public Vector4 GetVector(int id) => default;
    public Texture? GetTexture(int id) => null;

    public void Clear() { }
}
