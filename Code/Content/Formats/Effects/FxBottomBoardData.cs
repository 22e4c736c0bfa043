namespace Velquor.Content.Formats;

/// <summary>A picture that lies on the ground.</summary>
public sealed class FxBottomBoardData() : FxPartData(FxPartType.BottomBoard, version: 3)
{
    public float SizeX { get; set; }

    public float SizeZ { get; set; }

    public float ScaleVelX { get; set; }

    public float ScaleVelZ { get; set; }

    public bool TexLoop { get; set; }

    /// <summary>The height above the ground.</summary>
    public float Gap { get; set; }

    /// <summary>Whether the texture is a quarter of the picture.</summary>
    public byte Ext2 { get; set; }

    /// <summary>Whether that quarter belongs to the look with post-processing.</summary>
    public byte Ext3 { get; set; }
}
