namespace Velquor.Content.Formats;

/// <summary>How a river or pond looks. Only newer terrain files say more than the first texture.</summary>
public abstract class GtdWater
{
    private const int ParamCount = 19;

    /// <summary>The longest texture name that the game takes for water.</summary>
    internal const int MaxTextureName = 50;

    public string Texture { get; set; } = "";

    public string Texture2 { get; set; } = "";

    public float[] ShaderParams { get; private set; } = new float[ParamCount];

    public int ShaderFlag { get; set; }

    internal void ReadShader(ZUReader reader)
    {
        Texture2 = reader.ReadString();
        ShaderParams = reader.ReadSingles(ParamCount);
        ShaderFlag = reader.ReadInt32();
    }

    internal void WriteShader(ZUWriter writer)
    {
        writer.WriteString(Texture2, 260);
        writer.WriteArray<float>(ShaderParams);
        writer.WriteInt32(ShaderFlag);
    }
}
