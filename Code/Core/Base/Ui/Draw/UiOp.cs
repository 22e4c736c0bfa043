namespace Velquor.Core;

/// <summary>One recorded draw operation, in pixels of the virtual screen with y down. Which fields count depends on its kind.</summary>
public struct UiOp
{
    /// <summary>How many kinds of operations there are.</summary>
    public const int KindCount = 11;

    public UiOpKind Kind;
    public UiOpLayer Layer;

    /// <summary>How many copies of a screen text are drawn: 5 with an outline, else 1.</summary>
    public ushort RecordCalls;

    /// <summary>Bits of <see cref="UiOpState"/>.</summary>
    public uint State;

    /// <summary>The control that recorded the operation.</summary>
    public CQ7UIBase? Owner;

    /// <summary>What is drawn: the image, the string control, the font or the host's texture.</summary>
    public object? Src;

    public IDirect3DTexture9? Tex;

    /// <summary>The rectangle; of a line its two ends.</summary>
    public float L, T, R, B;

    /// <summary>The part of the texture.</summary>
    public float U0, V0, U1, V1;

    /// <summary>Colours in 0xAARRGGBB.</summary>
    public uint Color, Color2, Color3;

    /// <summary>How far a cooldown has come.</summary>
    public float F;

    /// <summary>Texture address mode of an image; first point, points, bottom points and arrow corners of a minimap.</summary>
    public int I0, I1, I2, I3;
}
