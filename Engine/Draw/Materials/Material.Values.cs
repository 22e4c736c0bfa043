/*
 * Keeps a material's numbers as bytes in its shader's layout, its textures in the shader's order,
 * and blending, depth and culling as a GpuState. Setters look the place up by property id, and a
 * successful Write zeroes turn, so that the next Prepare copies the bytes into the frame again.
 * When the shader changes, Take must reset everything before Keep brings over the former values by
 * id.
 */
namespace Ombra;

public sealed partial class Material
{
    internal static readonly int BaseMap = Shader.Id("_BaseMap");

    private byte[] values = [];
    private Texture?[] textures = [];
    private int baseMapAt = -1;

    /// <summary>The fixed steps of its draws.</summary>
    internal GpuState State { get; private set; }

    /// <summary>Whether the shader has the property.</summary>
    public bool Has(int id) => shader is not null && shader.Has(id);

    public void SetFloat(int id, float value)
    {
        if (!Alive)
            return;
        // A fixed step goes into State and also into the bytes; SetVector reaches only the bytes.
        if (MaterialState.Is(id))
            State = MaterialState.With(State, id, value);
        Write(id, new Vector4(value, 0, 0, 0));
    }

    public void SetColor(int id, Color value) => SetVector(id, value.ToVector());

    public void SetVector(int id, Vector4 value)
    {
        if (Alive)
            Write(id, value);
    }

    /// <summary>None reads as white.</summary>
    public void SetTexture(int id, Texture? value)
    {
        var at = shader?.TextureAt(id) ?? -1;
        if (at >= 0 && Alive)
            textures[at] = value;
    }

    /// <summary>
    /// Fixed steps come back as State holds them: 300 set for "_Cull" reads as 255.
    /// </summary>
    public float GetFloat(int id) => MaterialState.Is(id) ? MaterialState.Read(State, id) : Read(id).X;

    public Texture? GetTexture(int id)
    {
        var at = shader?.TextureAt(id) ?? -1;
        return at >= 0 ? textures[at] : null;
    }

    private Vector4 Read(int id) => shader?.Source.Values.Read(values, id) ?? default;

    private void Write(int id, Vector4 value)
    {
        if (shader is not null && shader.Source.Values.Write(values, id, value))
            turn = 0;
    }

    // Begins with the values that the shader's text gives.
    private void Take(Shader? next)
    {
        shader = next;
        values = next is null ? [] : [.. next.Source.Defaults];
        textures = next is null ? [] : new Texture?[next.Source.Textures.Count];
        State = next?.Source.States[0] ?? GpuState.Solid;
        (turn, keywordTurn) = (0, -1);
        baseMapAt = next?.TextureAt(BaseMap) ?? -1;
    }

    // Takes over what both shaders have.
    private void Keep(Shader from, byte[] itsValues, Texture?[] itsTextures, GpuState itsState)
    {
        // Copied whole, because the Write calls below bypass State.
        State = itsState;
        // Goes by id, since the same texture may have another index in the new shader.
        for (var i = 0; i < itsTextures.Length; i++)
            SetTexture(from.Source.Textures[i].Id, itsTextures[i]);
        foreach (var id in from.Source.Values.Ids)
            Write(id, from.Source.Values.Read(itsValues, id));
    }
}
