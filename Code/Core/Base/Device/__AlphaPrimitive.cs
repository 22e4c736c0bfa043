namespace Velquor.Core;

/// <summary>One translucent draw of the frame, filled by whoever took it from <see cref="CQ7AlphaPrimitiveManager"/>.</summary>
public sealed class __AlphaPrimitive
{
    /// <summary>The farther, the earlier it is drawn.</summary>
    public float fCameraDistance;

    public uint dwBlendSrc;
    public uint dwBlendDest;

    /// <summary>The RF_ flags of <see cref="My3D"/>.</summary>
    public int nRenderFlags;

    public IDirect3DTexture9? lpTex;
    public uint dwFVF;

    /// <summary>A D3DPT_ number of <see cref="D3D9"/>.</summary>
    public int ePrimitiveType;

    public int nPrimitiveCount;

    /// <summary>Bytes of a vertex.</summary>
    public uint dwPrimitiveSize;

    public bool bUseVB;

    /// <summary>Null when the vertices are drawn in their own order.</summary>
    public ushort[]? pwIndices;

    public int nVertexCount;

    /// <summary>An array of some kind of <see cref="IQ7Vertex"/>. It is read when the frame is drawn, not before.</summary>
    public Array? pVertices;

    /// <summary>The first vertex, without indices.</summary>
    public int nVertexStart;

    public __Matrix44 MtxWorld = __Matrix44.GetIdentity();

    /// <summary>The draw belongs to an effect.</summary>
    public bool bFx;

    /// <summary>Puts every field back, so that nothing of the last user is left.</summary>
    internal void Clear()
    {
        fCameraDistance = 0;
        dwBlendSrc = dwBlendDest = 0;
        nRenderFlags = 0;
        lpTex = null;
        dwFVF = 0;
        ePrimitiveType = 0;
        nPrimitiveCount = 0;
        dwPrimitiveSize = 0;
        bUseVB = false;
        pwIndices = null;
        nVertexCount = 0;
        pVertices = null;
        nVertexStart = 0;
        MtxWorld.Identity();
        bFx = false;
    }
}
