namespace Velquor.Core;

/// <summary>How a surface is drawn; 92 bytes in files, in this order.</summary>
public struct __Material
{
    public __ColorValue Diffuse;
    public __ColorValue Ambient;
    public __ColorValue Specular;
    public __ColorValue Emissive;
    public float Power;
    public uint dwColorOp;
    public uint dwColorArg1;
    public uint dwColorArg2;

    /// <summary>The RF_ flags of <see cref="My3D"/>.</summary>
    public int nRenderFlags;

    public uint dwSrcBlend;
    public uint dwDestBlend;

    /// <summary>Sets a white surface whose texture is lit and which covers what lies behind it.</summary>
    public void Init()
    {
        this = default;
        Diffuse = new __ColorValue(1, 1, 1, 1);
        Ambient = new __ColorValue(0.5f, 0.5f, 0.5f, 1);
        dwColorOp = D3D9.D3DTOP_MODULATE;
        dwColorArg1 = D3D9.D3DTA_TEXTURE;
        dwColorArg2 = D3D9.D3DTA_DIFFUSE;
        dwSrcBlend = D3D9.D3DBLEND_SRCALPHA;
        dwDestBlend = D3D9.D3DBLEND_INVSRCALPHA;
    }

    /// <summary>The part that the device takes.</summary>
    public readonly __D3DMaterial9 ToD3D() => new()
    {
        Diffuse = Diffuse,
        Ambient = Ambient,
        Specular = Specular,
        Emissive = Emissive,
        Power = Power,
    };
}
