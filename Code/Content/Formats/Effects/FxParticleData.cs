using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>An emitter of particles.</summary>
public sealed class FxParticleData() : FxPartData(FxPartType.Particle, version: 9)
{
    /// <summary>The most particles at a time.</summary>
    public int NumParticle { get; set; }

    public float SizeMin { get; set; }

    public float SizeMax { get; set; }

    public float LifeMin { get; set; }

    public float LifeMax { get; set; }

    /// <summary>One corner of the box in which particles begin.</summary>
    public Vector3 MinCreateRange { get; set; }

    public Vector3 MaxCreateRange { get; set; }

    /// <summary>Seconds between two launches.</summary>
    public float CreateDelay { get; set; }

    /// <summary>Particles a launch.</summary>
    public int NumCreate { get; set; }

    public FxEmitType EmitType { get; set; }

    /// <summary>The width of a spreading cone in degrees.</summary>
    public float EmitAngle { get; set; }

    /// <summary>Where gathering particles fly to.</summary>
    public Vector3 GatherPoint { get; set; }

    public Vector3 PtEmitDir { get; set; }

    public float PtVelocity { get; set; }

    public float PtAccel { get; set; }

    public float PtRotVelocity { get; set; }

    public float PtGravity { get; set; }

    public bool ChangeColor { get; set; }

    /// <summary>The colours of a particle over its life, when it changes them.</summary>
    public uint[] ColorKeys { get; set; } = [];

    /// <summary>Whether the emitter follows an animated shape.</summary>
    public bool AnimKey { get; set; }

    public float MeshFPS { get; set; }

    public string ShapeFile { get; set; } = "";

    public float TexRotateVelocity { get; set; }

    public float ScaleVelX { get; set; }

    public float ScaleVelY { get; set; }

    /// <summary>Whether there are as many particles far away as close by.</summary>
    public bool DistanceNumFix { get; set; }

    /// <summary>Whether particles stay upright.</summary>
    public bool YAxisFix { get; set; }

    /// <summary>Whether particles keep the turn that <see cref="Ext8"/> gives.</summary>
    public byte Ext8Flag { get; set; }

    /// <summary>A turn about each axis in degrees.</summary>
    public Vector3 Ext8 { get; set; }

    /// <summary>The distances between which the particles become fewer; 0 for the usual ones.</summary>
    public float[] Ext9 { get; set; } = new float[2];

    public byte Ext10Flag { get; set; }

    public float Ext10 { get; set; }

    public byte[] Ext11 { get; set; } = [];
}
