/*
 * Holds the lighting colours, texture stage settings, render flags and blend factors of a surface
 * as a plain value. Read and Write move the fields in one fixed order without checking them, so
 * unknown flags or factors survive a round trip. Default is the start for a new material; a bare
 * default(Q7Material) is all zeros instead.
 */
namespace Velquor.Content.Formats;

/// <summary>How a surface is lit and blended, 92 bytes in a file.</summary>
public record struct Q7Material
{
    /// <summary>
    /// Single bits, joined with | in RenderFlags; a further flag needs a power of two that is not
    /// yet taken.
    /// </summary>
    public const int AlphaBlending = 1;
    public const int NotUseFog = 2;
    public const int DoubleSided = 4;
    public const int BoardY = 8;
    public const int PointSampling = 16;
    public const int Windy = 32;
    public const int NotUseLight = 64;
    public const int DiffuseAlpha = 128;
    public const int NotZWrite = 256;
    public const int UvClamp = 512;
    public const int NotZBuffer = 1024;

    /// <summary>
    /// Unlike the flags these are plain numbers, one to a factor: 3 is BlendSrcColor, not BlendZero
    /// and BlendOne together.
    /// </summary>
    public const uint BlendZero = 1;
    public const uint BlendOne = 2;
    public const uint BlendSrcColor = 3;
    public const uint BlendInvSrcColor = 4;
    public const uint BlendSrcAlpha = 5;
    public const uint BlendInvSrcAlpha = 6;
    public const uint BlendDestAlpha = 7;
    public const uint BlendInvDestAlpha = 8;
    public const uint BlendDestColor = 9;
    public const uint BlendInvDestColor = 10;

    /// <summary>White, half as bright in the shade, its texture tinted by the vertex colours.</summary>
    public static Q7Material Default => new()
    {
        Diffuse = new Color4(1, 1, 1, 1),
        Ambient = new Color4(0.5f, 0.5f, 0.5f, 1),
        ColorOp = 4,
        ColorArg1 = 2,
        SrcBlend = BlendSrcAlpha,
        DestBlend = BlendInvSrcAlpha,
    };

    public Color4 Diffuse { get; set; }

    public Color4 Ambient { get; set; }

    public Color4 Specular { get; set; }

    public Color4 Emissive { get; set; }

    public float Power { get; set; }

    /// <summary>How the texture stage mixes its two arguments, in the device's numbering.</summary>
    public uint ColorOp { get; set; }

    public uint ColorArg1 { get; set; }

    public uint ColorArg2 { get; set; }

    /// <summary>
    /// With 5, AlphaBlending and DoubleSided are set; Has(6) is then true through the 4 alone, so
    /// test one flag at a time when each matters.
    /// </summary>
    public int RenderFlags { get; set; }

    public uint SrcBlend { get; set; }

    public uint DestBlend { get; set; }

    /// <summary>Whether any of the given render flags is set.</summary>
    public readonly bool Has(int flag) => (RenderFlags & flag) != 0;

    /// <summary>Reads the material at the reader's position.</summary>
    public static Q7Material Read(ZUReader reader) => new()
    {
        Diffuse = reader.ReadColor4(),
        Ambient = reader.ReadColor4(),
        Specular = reader.ReadColor4(),
        Emissive = reader.ReadColor4(),
        Power = reader.ReadSingle(),
        ColorOp = reader.ReadUInt32(),
        ColorArg1 = reader.ReadUInt32(),
        ColorArg2 = reader.ReadUInt32(),
        RenderFlags = reader.ReadInt32(),
        SrcBlend = reader.ReadUInt32(),
        DestBlend = reader.ReadUInt32(),
    };

    public readonly void Write(ZUWriter writer)
    {
        // Four colours of 16 bytes and seven values of 4 make 64 + 28 = 92 bytes, in the order
        // that Read takes them.
        writer.WriteColor4(Diffuse);
        writer.WriteColor4(Ambient);
        writer.WriteColor4(Specular);
        writer.WriteColor4(Emissive);
        writer.WriteSingle(Power);
        writer.WriteUInt32(ColorOp);
        writer.WriteUInt32(ColorArg1);
        writer.WriteUInt32(ColorArg2);
        writer.WriteInt32(RenderFlags);
        writer.WriteUInt32(SrcBlend);
        writer.WriteUInt32(DestBlend);
    }
}
