namespace Velquor.Core;

/// <summary>A tile texture and a place in it.</summary>
public struct TERRAINTILETEXINFO
{
    public CQ7Texture? pTex;
    public float u;
    public float v;
}
