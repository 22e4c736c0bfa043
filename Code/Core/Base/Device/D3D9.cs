/*
 * Names the numbers with which Direct3D 9 speaks of states, their values, transforms, vertex
 * layouts and texture formats, so that callers such as CQ7AlphaPrimitiveManager can hand them to
 * the device. They are plain integers that mean something only beside the state or call they
 * belong to: 2 is D3DBLEND_ONE, D3DCULL_CW and D3DTOP_SELECTARG1 at once, and the compiler does
 * not notice a mix-up. Two methods pack colours, the opaque one through the general one. Nothing
 * here holds state.
 */
namespace Velquor.Core;

/// <summary>The numbers of the recorded device: states, operations, blends, vertex formats and kinds of primitives.</summary>
public static class D3D9
{
    /// <summary>The number of device lights.</summary>
    public const int MaxLights = 8;

    // Render states
    public const int D3DRS_ZENABLE = 7;
    /// <summary>
    /// Separate from D3DRS_ZENABLE, so that a translucent draw can be tested against the depth
    /// buffer and yet leave it unchanged; otherwise it would hide what is drawn behind it later.
    /// </summary>
    public const int D3DRS_ZWRITEENABLE = 14;
    public const int D3DRS_ALPHATESTENABLE = 15;
    public const int D3DRS_SRCBLEND = 19;
    public const int D3DRS_DESTBLEND = 20;
    public const int D3DRS_CULLMODE = 22;
    public const int D3DRS_ALPHAREF = 24;
    public const int D3DRS_ALPHABLENDENABLE = 27;
    public const int D3DRS_FOGENABLE = 28;
    public const int D3DRS_FOGCOLOR = 34;
    public const int D3DRS_FOGTABLEMODE = 35;
    public const int D3DRS_FOGSTART = 36;
    public const int D3DRS_FOGEND = 37;
    public const int D3DRS_FOGDENSITY = 38;
    public const int D3DRS_RANGEFOGENABLE = 48;
    public const int D3DRS_TEXTUREFACTOR = 60;
    public const int D3DRS_LIGHTING = 137;
    public const int D3DRS_AMBIENT = 139;
    public const int D3DRS_FOGVERTEXMODE = 140;
    public const int D3DRS_COLORVERTEX = 141;
    public const int D3DRS_DIFFUSEMATERIALSOURCE = 145;
    public const int D3DRS_BLENDOP = 171;

    public const int D3DMCS_MATERIAL = 0;
    /// <summary>
    /// Source times its factor plus destination times its factor: with D3DBLEND_SRCALPHA,
    /// D3DBLEND_INVSRCALPHA and an alpha of 0.25, a quarter of the new colour and three quarters of
    /// the old.
    /// </summary>
    public const int D3DBLENDOP_ADD = 1;

    // Texture stage states
    public const int D3DTSS_COLOROP = 1;
    public const int D3DTSS_COLORARG1 = 2;
    public const int D3DTSS_COLORARG2 = 3;
    public const int D3DTSS_ALPHAOP = 4;
    public const int D3DTSS_ALPHAARG1 = 5;
    public const int D3DTSS_ALPHAARG2 = 6;
    public const int D3DTSS_TEXCOORDINDEX = 11;

    // Texture operations and their arguments
    public const int D3DTOP_DISABLE = 1;
    /// <summary>
    /// Passes the first argument on and ignores the second; CQ7AlphaPrimitiveManager uses it with
    /// D3DTA_DIFFUSE for a primitive without a texture.
    /// </summary>
    public const int D3DTOP_SELECTARG1 = 2;
    public const int D3DTOP_SELECTARG2 = 3;
    public const int D3DTOP_MODULATE = 4;
    public const int D3DTOP_MODULATE2X = 5;
    public const int D3DTOP_MODULATE4X = 6;
    public const int D3DTOP_ADD = 7;
    public const int D3DTA_DIFFUSE = 0;
    public const int D3DTA_CURRENT = 1;
    public const int D3DTA_TEXTURE = 2;
    public const int D3DTA_TFACTOR = 3;

    // Sampler states
    public const int D3DSAMP_ADDRESSU = 1;
    public const int D3DSAMP_ADDRESSV = 2;
    public const int D3DSAMP_MAGFILTER = 5;
    public const int D3DSAMP_MINFILTER = 6;
    public const int D3DSAMP_MIPFILTER = 7;
    public const int D3DTADDRESS_WRAP = 1;
    public const int D3DTADDRESS_CLAMP = 3;
    public const int D3DTEXF_POINT = 1;
    public const int D3DTEXF_LINEAR = 2;

    // Fog and culling
    public const int D3DFOG_EXP2 = 2;
    public const int D3DCULL_NONE = 1;
    public const int D3DCULL_CW = 2;
    /// <summary>
    /// Names the winding that is dropped, not the one that is drawn: triangles whose corners run
    /// counter-clockwise on the screen vanish.
    /// </summary>
    public const int D3DCULL_CCW = 3;

    // Kinds of primitives
    public const int D3DPT_POINTLIST = 1;
    public const int D3DPT_LINELIST = 2;
    public const int D3DPT_LINESTRIP = 3;
    public const int D3DPT_TRIANGLELIST = 4;
    public const int D3DPT_TRIANGLESTRIP = 5;
    public const int D3DPT_TRIANGLEFAN = 6;

    // Transforms
    public const int D3DTS_VIEW = 2;
    public const int D3DTS_PROJECTION = 3;
    public const int D3DTS_WORLD = 256;

    // Blend factors
    public const int D3DBLEND_ZERO = 1;
    public const int D3DBLEND_ONE = 2;
    public const int D3DBLEND_SRCCOLOR = 3;
    public const int D3DBLEND_INVSRCCOLOR = 4;
    public const int D3DBLEND_SRCALPHA = 5;
    public const int D3DBLEND_INVSRCALPHA = 6;
    public const int D3DBLEND_DESTALPHA = 7;
    public const int D3DBLEND_INVDESTALPHA = 8;
    public const int D3DBLEND_DESTCOLOR = 9;
    public const int D3DBLEND_INVDESTCOLOR = 10;

    // Vertex formats
    public const int D3DFVF_XYZ = 0x2;
    /// <summary>
    /// A position already in screen space, which skips the transforms; it stands in place of
    /// D3DFVF_XYZ, not beside it.
    /// </summary>
    public const int D3DFVF_XYZRHW = 0x4;
    public const int D3DFVF_NORMAL = 0x10;
    public const int D3DFVF_DIFFUSE = 0x40;
    public const int D3DFVF_TEX1 = 0x100;
    /// <summary>
    /// A count kept from bit 8 upwards, not a flag: TEX1 | TEX2 would be 0x300, three sets of
    /// coordinates. Position, colour and one set make 0x2 | 0x40 | 0x100 = 0x142.
    /// </summary>
    public const int D3DFVF_TEX2 = 0x200;

    // Kinds of lights
    public const int D3DLIGHT_POINT = 1;
    public const int D3DLIGHT_SPOT = 2;
    public const int D3DLIGHT_DIRECTIONAL = 3;

    // What a clear clears
    public const int D3DCLEAR_TARGET = 1;
    /// <summary>
    /// A bit, as D3DCLEAR_TARGET is, so 1 | 2 = 3 clears colour and depth in one call.
    /// </summary>
    public const int D3DCLEAR_ZBUFFER = 2;

    // Texture formats
    public const int D3DFMT_R8G8B8 = 20;
    public const int D3DFMT_A8R8G8B8 = 21;
    public const int D3DFMT_X8R8G8B8 = 22;
    public const int D3DFMT_R5G6B5 = 23;
    public const int D3DFMT_X1R5G5B5 = 24;
    public const int D3DFMT_A1R5G5B5 = 25;
    public const int D3DFMT_A4R4G4B4 = 26;
    /// <summary>
    /// Four characters, the first in the lowest byte: 0x44, 0x58, 0x54 and 0x31 give 0x31545844.
    /// Shifts bind tighter than the or, so the line needs no brackets.
    /// </summary>
    public const int D3DFMT_DXT1 = 'D' | 'X' << 8 | 'T' << 16 | '1' << 24;
    public const int D3DFMT_DXT2 = 'D' | 'X' << 8 | 'T' << 16 | '2' << 24;
    public const int D3DFMT_DXT3 = 'D' | 'X' << 8 | 'T' << 16 | '3' << 24;
    public const int D3DFMT_DXT4 = 'D' | 'X' << 8 | 'T' << 16 | '4' << 24;
    public const int D3DFMT_DXT5 = 'D' | 'X' << 8 | 'T' << 16 | '5' << 24;

    /// <summary>Packs a colour as 0xAARRGGBB; of each number the low byte counts.</summary>
    public static uint D3DCOLOR_ARGB(int a, int r, int g, int b) =>
        (uint)(byte)a << 24 | (uint)(byte)r << 16 | (uint)(byte)g << 8 | (byte)b;

    /// <summary>Packs an opaque colour.</summary>
    public static uint D3DCOLOR_XRGB(int r, int g, int b) => D3DCOLOR_ARGB(255, r, g, b);
}
