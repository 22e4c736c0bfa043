/*
 * Turns an effect into the bytes of its file, in the order in which Read takes them. ToArray
 * writes the head, then all slots, then the closing fields; for each filled slot it calls
 * WriteBase and then the method for the class of the part. The version tests mirror those of the
 * read methods, so a field added on one side needs its twin on the other. ZUWriter.Require refuses
 * versions, slots and counts outside the ranges written here. Read does not fill the properties
 * declared here, so a caller sets them before ToArray.
 */
namespace Velquor.Content.Formats;

// The game reads the fields below behind all others; Read only counts their bytes.
public sealed partial class FxbFile
{
    /// <summary>How the camera shakes, by the number of the manner; 0 for not at all.</summary>
    public int ShakeRange { get; set; }

    /// <summary>The seconds until it does.</summary>
    public float ShakeStrength { get; set; }

    /// <summary>Whether the camera shakes only for the player who started the effect.</summary>
    public bool ShakeOwnOnly { get; set; }

    /// <summary>Whether the effect may live longer than ten seconds.</summary>
    public bool NoLifeCap { get; set; }

    /// <summary>
    /// Goes into the file from version 6 on; lower versions leave it out.
    /// </summary>
    public bool PartsFollowJoint { get; set; }

    /// <summary>The effect as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        // From version 3 on Read expects MaxParts slots, the number that the loop below writes;
        // older versions have 8 or 16.
        ZUWriter.Require(Version is >= 3 and <= 6, $"an effect of version {Version}");
        writer.WriteInt32(Version);
        // Written as it stands, though ReadLife caps it on the way back: 15 is read as 10.
        writer.WriteSingle(Life0);
        writer.WriteSingle(Velocity);
        writer.WriteBool(DependScale);
        // Slots must lie between 0 and 25 and differ from each other. The loop below takes the
        // first part it finds for a slot, so a second one there, or one outside the range, would
        // be left out unnoticed.
        ZUWriter.Require(Parts.All(part => part.Slot is >= 0 and < MaxParts) && Parts.DistinctBy(part => part.Slot).Count() == Parts.Count,
            $"the slots {string.Join(", ", Parts.Select(part => part.Slot))}");
        // Goes through the slots and not the list, so the order of Parts does not matter and gaps
        // are kept.
        for (var slot = 0; slot < MaxParts; slot++)
        {
            var part = Parts.Find(part => part.Slot == slot);
            // An empty slot is just the number 0, without a start time, as Read expects.
            writer.WriteInt32((int)(part?.Type ?? FxPartType.None));
            if (part == null)
                continue;
            writer.WriteSingle(part.StartTime);
            WriteBase(writer, part);
            // The number in front comes from Type, but the choice here goes by class. A new kind
            // of part needs a case of its own, or only its common fields would be written and the
            // next slot would begin too early.
            switch (part)
            {
                case FxParticleData particles: WriteParticles(writer, particles); break;
                case FxBoardData board: WriteBoard(writer, board); break;
                case FxMeshData mesh: WriteMesh(writer, mesh); break;
                case FxBottomBoardData board: WriteBottomBoard(writer, board); break;
            }
        }
        writer.WriteBool(Static);
        // The range is stored twice: here squeezed into a byte, and from version 4 on once more in
        // full. A value of 300 gives 255 here and 300 below.
        writer.WriteByte((byte)Math.Clamp(ShakeRange, 0, 255));
        writer.WriteSingle(ShakeStrength);
        // Behind Static, version 3 has 5 bytes, version 4 has 10, version 5 has 11 and version 6
        // has 12. Read reports this number as IgnoredTailBytes.
        if (Version >= 4)
        {
            writer.WriteInt32(ShakeRange);
            writer.WriteBool(ShakeOwnOnly);
        }
        if (Version >= 5)
            writer.WriteBool(NoLifeCap);
        if (Version >= 6)
            writer.WriteBool(PartsFollowJoint);
    });

    /// <summary>
    /// The counterpart of ReadBase, with the same tests of BaseVersion in the same order.
    /// </summary>
    private static void WriteBase(ZUWriter writer, FxPartData part)
    {
        ZUWriter.Require(part.BaseVersion is >= 0 and <= 4, $"an effect part with the common version {part.BaseVersion}");
        ZUWriter.Require((uint)part.NumTex <= MaxTextures, $"an effect part with {part.NumTex} textures");
        // The cast keeps only the low eight bits, so 265 would turn into 9. The method for the
        // type checks the full number afterwards and refuses it.
        writer.WriteByte((byte)part.Version);
        writer.WriteByte((byte)part.BaseVersion);
        writer.WriteSingle(part.Life);
        if (part.BaseVersion > 2)
        {
            writer.WriteSingle(part.HideTime);
            writer.WriteSingle(part.ShowTime);
        }
        // Repeats the type that already stands ahead of the start time; ReadBase skips this byte.
        writer.WriteByte((byte)part.Type);
        writer.WriteVector3(part.Velocity);
        writer.WriteVector3(part.Acceleration);
        writer.WriteVector3(part.RotVelocity);
        writer.WriteBool(part.OnGround);
        writer.WriteVector3(part.Pos);
        writer.WriteInt32(part.NumTex);
        writer.WriteSingle(part.TexFPS);
        writer.WriteFixedString(part.TexName, PathBytes);
        if (part.BaseVersion < 2)
            writer.WriteBool32(part.Alpha);
        writer.WriteUInt32(part.SrcBlend);
        writer.WriteUInt32(part.DestBlend);
        writer.WriteSingle(part.FadeOut);
        writer.WriteSingle(part.FadeIn);
        // Alpha decides the lowest bit, whatever RenderFlags says: flags 5 without Alpha are
        // written as 4, and flags 4 with Alpha as 5. The property itself stays unchanged.
        if (part.BaseVersion >= 2)
            writer.WriteUInt32(part.RenderFlags & ~1u | (part.Alpha ? 1u : 0));
        if (part.BaseVersion > 3)
            writer.WriteFixedString(part.TexName2, PathBytes);
    }

    private static void WriteParticles(ZUWriter writer, FxParticleData part)
    {
        // The game takes versions above 9 otherwise than this reader, and drops all colours after the first hundred.
        ZUWriter.Require(part.Version is >= 3 and <= 9, $"particles of version {part.Version}");
        // Checked even when ChangeColor is off and no colours would be written.
        ZUWriter.Require(part.ColorKeys.Length <= NumKeyColor, $"particles with {part.ColorKeys.Length} colours");
        writer.WriteInt32(part.NumParticle);
        writer.WriteSingle(part.SizeMin);
        // In version 3 SizeMax is left out, and reading sets it to SizeMin.
        if (part.Version >= 4)
            writer.WriteSingle(part.SizeMax);
        writer.WriteSingle(part.LifeMin);
        writer.WriteSingle(part.LifeMax);
        writer.WriteVector3(part.MinCreateRange);
        writer.WriteVector3(part.MaxCreateRange);
        writer.WriteSingle(part.CreateDelay);
        writer.WriteInt32(part.NumCreate);
        writer.WriteInt32((int)part.EmitType);
        // Must test the same two kinds as ReadParticles, since the file has no other sign that the
        // field is there.
        if (part.EmitType == FxEmitType.Gather)
            writer.WriteVector3(part.GatherPoint);
        if (part.EmitType == FxEmitType.Spread)
            writer.WriteSingle(part.EmitAngle);
        writer.WriteVector3(part.PtEmitDir);
        writer.WriteSingle(part.PtVelocity);
        writer.WriteSingle(part.PtAccel);
        writer.WriteSingle(part.PtRotVelocity);
        writer.WriteSingle(part.PtGravity);
        writer.WriteBool(part.ChangeColor);
        // Count and colours go together behind the flag; an empty list under a set flag still
        // writes its count of 0.
        if (part.ChangeColor)
        {
            writer.WriteInt32(part.ColorKeys.Length);
            writer.WriteArray<uint>(part.ColorKeys);
        }
        writer.WriteBool(part.AnimKey);
        if (part.AnimKey)
        {
            writer.WriteSingle(part.MeshFPS);
            writer.WriteFixedString(part.ShapeFile, PathBytes);
        }
        if (part.Version >= 5)
        {
            writer.WriteSingle(part.TexRotateVelocity);
            writer.WriteSingle(part.ScaleVelX);
            writer.WriteSingle(part.ScaleVelY);
        }
        if (part.Version >= 6)
            writer.WriteBool(part.DistanceNumFix);
        if (part.Version >= 7)
            writer.WriteBool(part.YAxisFix);
        if (part.Version >= 8)
        {
            writer.WriteByte(part.Ext8Flag);
            writer.WriteVector3(part.Ext8);
        }
        // The file has room for exactly two numbers: a longer array is cut, a shorter one makes
        // AsSpan throw.
        if (part.Version >= 9)
            writer.WriteArray<float>(part.Ext9.AsSpan(0, 2));
    }

    private static void WriteBoard(ZUWriter writer, FxBoardData part)
    {
        ZUWriter.Require(part.Version is >= 0 and <= 9, $"a billboard of version {part.Version}");
        writer.WriteInt32(part.Num);
        writer.WriteSingle(part.SizeX);
        writer.WriteSingle(part.SizeY);
        writer.WriteBool(part.TexLoop);
        writer.WriteSingle(part.Radius);
        if (part.Version >= 3)
            writer.WriteBool(part.RotateOnlyY);
        if (part.Version >= 4)
        {
            writer.WriteSingle(part.ScaleVelX);
            writer.WriteSingle(part.ScaleVelY);
            writer.WriteSingle(part.ScaleAccelX);
            writer.WriteSingle(part.ScaleAccelY);
        }
        // Wrapped in an array of one, to match how ReadBoard takes it.
        if (part.Version >= 5)
            writer.WriteArray([part.Rot]);
        if (part.Version >= 6)
            writer.WriteBool(part.OnScreen);
        if (part.Version >= 7)
            writer.WriteBool(part.RotationRate);
        if (part.Version >= 8)
        {
            writer.WriteByte(part.Ext8Flag);
            writer.WriteVector3(part.Ext8);
        }
        // Exactly three numbers, as ReadBoard expects; a shorter array throws.
        if (part.Version >= 9)
            writer.WriteArray<int>(part.Ext9.AsSpan(0, 3));
    }

    private static void WriteMesh(ZUWriter writer, FxMeshData part)
    {
        ZUWriter.Require(part.Version is >= 0 and <= 9, $"a mesh part of version {part.Version}");
        writer.WriteFixedString(part.ShapeFile, PathBytes);
        writer.WriteByte((byte)part.TextureMoveDir);
        writer.WriteSingle(part.U);
        writer.WriteSingle(part.V);
        writer.WriteVector3(part.ScaleVel);
        if (part.Version >= 2)
            writer.WriteBool(part.TexLoop);
        if (part.Version >= 3)
            writer.WriteVector3(part.ScaleAccel);
        if (part.Version >= 4)
            writer.WriteSingle(part.MeshFPS);
        // Version alone decides here, not HasUnitScale, so raising Version to 5 also adds
        // UnitScale to the file.
        if (part.Version >= 5)
            writer.WriteVector3(part.UnitScale);
        if (part.Version >= 6)
            writer.WriteBool(part.ShapeLoop);
        if (part.Version >= 7)
            writer.WriteBool(part.ViewFix);
        if (part.Version >= 8)
            writer.WriteByte(part.Ext8);
        if (part.Version >= 9)
            writer.WriteFixedString(part.ShapeFile2, PathBytes);
    }

    /// <summary>
    /// The only part type whose versions end at 3; the bound matches the last field that
    /// ReadBottomBoard knows.
    /// </summary>
    private static void WriteBottomBoard(ZUWriter writer, FxBottomBoardData part)
    {
        ZUWriter.Require(part.Version is >= 0 and <= 3, $"a ground board of version {part.Version}");
        writer.WriteSingle(part.SizeX);
        writer.WriteSingle(part.SizeZ);
        writer.WriteSingle(part.ScaleVelX);
        writer.WriteSingle(part.ScaleVelZ);
        writer.WriteBool(part.TexLoop);
        if (part.Version >= 1)
            writer.WriteSingle(part.Gap);
        if (part.Version >= 2)
            writer.WriteByte(part.Ext2);
        if (part.Version >= 3)
            writer.WriteByte(part.Ext3);
    }
}
