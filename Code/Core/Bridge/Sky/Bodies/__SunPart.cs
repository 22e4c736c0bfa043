namespace Velquor.Core;

/// <summary>The disc of the sun, its glow or its flare.</summary>
public sealed class __SunPart
{
    public CQ7Texture? pTex;
    public readonly __VertexTransformed[] pVertices = new __VertexTransformed[4];
    public readonly CQ7ColorChange Color = new();

    /// <summary>Its size as a share of the screen.</summary>
    public readonly CQ7DeltaChange Delta = new();
}
