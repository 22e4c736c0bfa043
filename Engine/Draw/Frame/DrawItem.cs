namespace Ombra;

/// <summary>A part of a mesh that is to be drawn, with all that was said about it.</summary>
internal struct DrawItem
{
    internal Mesh Mesh;
    internal Material Material;
    internal Matrix4x4 World;
    internal SamplerState? Sampler;

    /// <summary>Values over the material's: a range of an array that stays as it is until the draw.</summary>
    internal BlockValue[]? Block;
    internal int BlockStart, BlockCount;

    internal int Part;

    /// <summary>See <see cref="GpuTexture.Coarser"/>.</summary>
    internal sbyte Coarser;

    /// <summary>When it is skinned, <see cref="Object"/> is the place of its bones from the start.</summary>
    internal ShaderVariant Variant;

    /// <summary>Whether the matrix turns the faces over.</summary>
    internal bool Mirrors;

    /// <summary>Where the values of the object lie in those of the frame, and those of the material with the block over them.</summary>
    internal int Object, Values;

    /// <summary>How many items from this one on are one draw; 0 = the item belongs to one before it.</summary>
    internal int Run;

    internal readonly ReadOnlySpan<BlockValue> BlockValues => Block.AsSpan(BlockStart, BlockCount);

    internal readonly bool Skinned => (Variant & ShaderVariant.Skinned) != 0;

    /// <summary>Whether both can be one draw.</summary>
    internal readonly bool Joins(in DrawItem other) =>
        ReferenceEquals(Mesh, other.Mesh) && Part == other.Part && ReferenceEquals(Material, other.Material)
        && BlockCount == 0 && other.BlockCount == 0 && Sampler == other.Sampler && Mirrors == other.Mirrors
        && Variant == other.Variant && Coarser == other.Coarser && !Skinned;
}
