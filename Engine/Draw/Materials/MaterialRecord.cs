namespace Ombra;

/// <summary>A material as assets hold it: its shader, and what it has other than the shader says.</summary>
public sealed class MaterialRecord : Record
{
    public Shader? Shader;

    /// <summary>-1 = the shader's own.</summary>
    public int Queue = -1;

    public string[] Keywords = [];
    public MaterialRecordValue[] Values = [];

    internal Material Make()
    {
        var material = new Material(Shader) { Name = Name };
        if (Queue >= 0)
            material.Queue = Queue;
        foreach (var keyword in Keywords)
            material.Keyword(keyword, true);
        Shader?.Expect(Shader.Source.Mask([.. Keywords]));
        foreach (var value in Values)
        {
            var id = Ombra.Shader.Id(value.Name);
            var numbers = value.Numbers;
            if (numbers.Length == 0)
                material.SetTexture(id, value.Array ?? value.Texture);
            else if (numbers.Length == 1)
                material.SetFloat(id, numbers[0]);
            else
                material.SetVector(id, new Vector4(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3)));
        }
        return material;
    }
}

/// <summary>A property by its name, with up to four numbers or a texture or an array of them.</summary>
[Stored]
public sealed class MaterialRecordValue
{
    public string Name = "";
    public float[] Numbers = [];
    public Texture? Texture;
    public TextureArray? Array;
}
