using System.Numerics;

namespace Velquor.View;

/// <summary>One mesh of a <see cref="ZUFxShapeAsset"/>.</summary>
[Stored]
public sealed class ZUFxShapePart
{
    public Mesh? mesh;
    public Vector3 pivot;

    /// <summary>The pictures of a mesh that has several; its material shows them.</summary>
    public TextureArray? frames;

    public int frameCount;
    public float texFps;
}
