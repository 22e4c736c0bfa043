using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>An animated shape.</summary>
public sealed class FxMeshData() : FxPartData(FxPartType.Mesh, version: 9)
{
    public string ShapeFile { get; set; } = "";

    /// <summary>Above 0, the texture scrolls.</summary>
    public sbyte TextureMoveDir { get; set; }

    /// <summary>How far the texture scrolls across in a second.</summary>
    public float U { get; set; }

    public float V { get; set; }

    public Vector3 ScaleVel { get; set; }

    public bool TexLoop { get; set; }

    public Vector3 ScaleAccel { get; set; }

    public float MeshFPS { get; set; } = 30;

    public Vector3 UnitScale { get; set; } = Vector3.One;

    /// <summary>Whether the file gave <see cref="UnitScale"/>.</summary>
    public bool HasUnitScale { get; set; }

    /// <summary>Whether the shape's animation begins again at its end.</summary>
    public bool ShapeLoop { get; set; }

    /// <summary>Whether the shape turns with the camera.</summary>
    public bool ViewFix { get; set; }

    /// <summary>Whether a blinking part fades with each blink.</summary>
    public byte Ext8 { get; set; }

    /// <summary>The shape that replaces the first one while post-processing is on.</summary>
    public string ShapeFile2 { get; set; } = "";
}
