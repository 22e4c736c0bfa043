namespace Velquor.Core;

/// <summary>Flags of materials and objects, and the key test of the drawing code.</summary>
public static class My3D
{
    /// <summary>Passed to a tick in place of a frame: the object goes on by itself.</summary>
    public const float FRAME_SELFPLAY = float.Epsilon;

    /// <summary>Vertex format: position, colour, one texture pair.</summary>
    public const int FVF_XYZCOLORT1 = D3D9.D3DFVF_XYZ | D3D9.D3DFVF_DIFFUSE | D3D9.D3DFVF_TEX1;

    // How a material is drawn
    public const int RF_ALPHABLENDING = 0x1;
    public const int RF_NOTUSEFOG = 0x2;
    public const int RF_DOUBLESIDED = 0x4;
    public const int RF_BOARD_Y = 0x8;
    public const int RF_POINTSAMPLING = 0x10;
    public const int RF_WINDY = 0x20;
    public const int RF_NOTUSELIGHT = 0x40;
    public const int RF_DIFFUSEALPHA = 0x80;
    public const int RF_NOTZWRITE = 0x100;
    public const int RF_UV_CLAMP = 0x200;
    public const int RF_NOTZBUFFER = 0x400;

    // What an object is: the bits of CQ7Base.m_dwType
    public const uint OBJ_BASE = 0x1;
    public const uint OBJ_BASE_FILEACCESS = 0x2;
    public const uint OBJ_TRANSFORM = 0x4;
    public const uint OBJ_TEXTURE = 0x8;
    public const uint OBJ_TRANSFORM_COLLISION = 0x10;
    public const uint OBJ_CAMERA = 0x20;
    public const uint OBJ_LIGHT = 0x40;
    public const uint OBJ_ANIM_CONTROL = 0x80;
    public const uint OBJ_SHAPE = 0x400;
    public const uint OBJ_SHAPE_PART = 0x800;
    public const uint OBJ_SHAPE_EXTRA = 0x1000;
    public const uint OBJ_CHARACTER = 0x2000;
    public const uint OBJ_CHARACTER_PART = 0x4000;
    public const uint OBJ_CHARACTER_PLUG = 0x8000;
    public const uint OBJ_MESH = 0x100000;
    public const uint OBJ_MESH_PROGRESSIVE = 0x200000;
    public const uint OBJ_MESH_INDEXED = 0x400000;
    public const uint OBJ_MESH_VECTOR3 = 0x800000;
    public const uint OBJ_JOINT = 0x1000000;
    public const uint OBJ_SKIN = 0x2000000;
    public const uint OBJ_CHARACTER_PART_SKINS = 0x4000000;

    /// <summary>Whether a virtual key or mouse button is down. Callers may swap it and put it back.</summary>
    public static Func<int, bool> HostKeyDown = AllKeysUp;

    /// <summary>0x8000 while the virtual key is down, else 0.</summary>
    public static int _IsKeyDown(int virtualKey) => HostKeyDown(virtualKey) ? 0x8000 : 0;

    /// <summary>Unpacks 0xAARRGGBB.</summary>
    public static __ColorValue _D3DCOLOR_To_D3DCOLORVALUE(uint argb) => new(argb);

    /// <summary>The answer without a source of keys.</summary>
    public static bool AllKeysUp(int virtualKey) => false;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostKeyDown = AllKeysUp;
}
