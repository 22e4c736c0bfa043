using System.Globalization;
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>What every part of an effect has: its time, motion, textures and blending.</summary>
public abstract class FxPartData(FxPartType type, int version)
{
    public FxPartType Type { get; } = type;

    /// <summary>The part's place in the bundle.</summary>
    public int Slot { get; set; }

    /// <summary>Seconds after the bundle's start.</summary>
    public float StartTime { get; set; }

    /// <summary>Which fields of its type the part has.</summary>
    public int Version { get; set; } = version;

    /// <summary>Which of these fields the part has.</summary>
    public int BaseVersion { get; set; } = 4;

    public float Life { get; set; }

    /// <summary>Seconds that a blinking part stays hidden.</summary>
    public float HideTime { get; set; }

    /// <summary>Seconds that a blinking part stays in view; 0 for a steady one.</summary>
    public float ShowTime { get; set; }

    public Vector3 Velocity { get; set; }

    public Vector3 Acceleration { get; set; }

    public Vector3 RotVelocity { get; set; }

    public bool OnGround { get; set; }

    public Vector3 Pos { get; set; }

    /// <summary>The number of texture frames.</summary>
    public int NumTex { get; set; }

    public float TexFPS { get; set; } = 30;

    /// <summary>What the names of all texture frames begin with.</summary>
    public string TexName { get; set; } = "";

    public bool Alpha { get; set; }

    public uint SrcBlend { get; set; } = Q7Material.BlendSrcAlpha;

    public uint DestBlend { get; set; } = Q7Material.BlendInvSrcAlpha;

    public float FadeOut { get; set; }

    public float FadeIn { get; set; }

    /// <summary>The render flags of <see cref="Q7Material"/>.</summary>
    public uint RenderFlags { get; set; }

    /// <summary>As <see cref="TexName"/>, for the textures that replace the first ones while post-processing is on.</summary>
    public string TexName2 { get; set; } = "";

    public bool ZEnable => !Has(Q7Material.NotZBuffer);

    public bool ZWrite => !Has(Q7Material.NotZWrite);

    public bool DoubleSided => Has(Q7Material.DoubleSided);

    public bool UseLight => !Has(Q7Material.NotUseLight);

    /// <summary>The file of a texture frame.</summary>
    public string TextureFile(int frame) => string.Create(CultureInfo.InvariantCulture, $"{TexName}{frame:0000}.dxt");

    private bool Has(int flag) => (RenderFlags & flag) != 0;
}
