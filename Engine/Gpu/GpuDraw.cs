using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>One draw call with everything that it needs beside the camera and the globals.</summary>
internal struct GpuDraw
{
    internal int Program, Geometry;
    internal MeshKind Kind;
    internal int Start, Count, BaseVertex, Instances;
    internal GpuState State;

    /// <summary>Where its values lie in those of the frame. Objects are <see cref="Instances"/> records in a row, or the bones of one.</summary>
    internal int Material, MaterialSize, Objects;

    internal GpuTextures Textures;
    internal int TextureCount;

    /// <summary>Nothing is drawn outside; none = the whole part of the target.</summary>
    internal RectI? Clip;
}

/// <summary>The textures of a draw, each with the way in which it is read.</summary>
[InlineArray(Most)]
internal struct GpuTextures
{
    internal const int Most = 8;

    private GpuTexture first;
}

/// <summary>One that <c>Compares</c> is a shadow map: reading it tells whether a depth lies before the stored one.</summary>
internal readonly record struct GpuTexture(int Name, SamplerState Sampler, bool Array, bool Compares = false)
{
    /// <summary>Quarters of a level by which smaller levels are read sooner, -4 to 3.</summary>
    internal sbyte Coarser { get; init; }
}
