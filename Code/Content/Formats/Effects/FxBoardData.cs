using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A picture that faces the camera.</summary>
public sealed class FxBoardData() : FxPartData(FxPartType.Board, version: 9)
{
    /// <summary>The number of pictures.</summary>
    public int Num { get; set; } = 1;

    public float SizeX { get; set; }

    public float SizeY { get; set; }

    public bool TexLoop { get; set; }

    /// <summary>How far the picture is drawn towards the camera.</summary>
    public float Radius { get; set; }

    public bool RotateOnlyY { get; set; }

    public float ScaleVelX { get; set; }

    public float ScaleVelY { get; set; }

    public float ScaleAccelX { get; set; }

    public float ScaleAccelY { get; set; }

    public Matrix4x4 Rot { get; set; } = Matrix4x4.Identity;

    /// <summary>Whether the picture hangs in front of the camera.</summary>
    public bool OnScreen { get; set; }

    /// <summary>Whether the picture spins at a fixed rate.</summary>
    public bool RotationRate { get; set; }

    /// <summary>Whether a picture in front of the camera does not turn with it.</summary>
    public byte Ext8Flag { get; set; }

    public Vector3 Ext8 { get; set; }

    /// <summary>Columns, rows and frames of a texture that holds several pictures.</summary>
    public int[] Ext9 { get; set; } = [1, 1, 1];
}
