namespace Ombra;

/// <summary>Values that one draw or one renderer puts over its material's. They are copied when handed over.</summary>
public sealed class MaterialBlock
{
    private BlockValue[] values = new BlockValue[4];
    private int count;

    public bool IsEmpty => count == 0;

    internal ReadOnlySpan<BlockValue> Values => values.AsSpan(0, count);

    /// <summary>Where the values lie, from 0 on.</summary>
    internal BlockValue[] Array => values;

    public void SetFloat(int id, float value) => Set(new BlockValue(id, new Vector4(value, 0, 0, 0)));

    public void SetColor(int id, Color value) => Set(new BlockValue(id, value.ToVector()));

    public void SetVector(int id, Vector4 value) => Set(new BlockValue(id, value));

    /// <summary>None reads as white, whatever the material has.</summary>
    public void SetTexture(int id, Texture? value) => Set(new BlockValue(id, default, value, true));

    public float GetFloat(int id) => Get(id).Vector.X;

    public Color GetColor(int id)
    {
        var v = Get(id).Vector;
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    public Vector4 GetVector(int id) => Get(id).Vector;

    public void Clear()
    {
        System.Array.Clear(values, 0, count);
        count = 0;
    }

    /// <summary>Becomes a copy of another block.</summary>
    internal void Take(MaterialBlock from)
    {
        if (values.Length < from.count)
            values = new BlockValue[from.values.Length];
        from.Values.CopyTo(values);
        if (count > from.count)
            System.Array.Clear(values, from.count, count - from.count);
        count = from.count;
    }

    private BlockValue Get(int id)
    {
        foreach (var value in Values)
            if (value.Id == id)
                return value;
        return default;
    }

    private void Set(BlockValue value)
    {
        var at = 0;
        while (at < count && values[at].Id != value.Id)
            at++;
        if (at == values.Length)
            System.Array.Resize(ref values, at * 2);
        values[at] = value;
        if (at == count)
            count++;
    }
}

/// <summary>One value of a block: a number or vector, or a texture.</summary>
internal readonly record struct BlockValue(int Id, Vector4 Vector, Texture? Texture = null, bool IsTexture = false);
