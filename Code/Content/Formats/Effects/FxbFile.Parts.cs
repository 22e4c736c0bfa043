/*
 * Reads the body of each effect part, field by field in file order. Read takes the type and start
 * time of a slot and then calls the method for that type. This method has ReadBase fill the common
 * fields before it reads its own. The file holds no field names or lengths, so a field read at the
 * wrong width or under the wrong version shifts all that follows, the next slots too. BaseVersion
 * decides which common fields exist, Version which of the type's own; missing ones keep their
 * defaults unless a method sets them. Read sets Slot and StartTime afterwards.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

public sealed partial class FxbFile
{
    /// <summary>
    /// Width of a name field in the file. The write methods use it too, so both sides change
    /// together.
    /// </summary>
    private const int PathBytes = 260;
    private const int MaxTextures = 1000;
    /// <summary>
    /// Bounds reading only; WriteParticles holds to the lower NumKeyColor.
    /// </summary>
    private const int MaxColorKeys = 4096;

    /// <summary>
    /// Fills the object that the caller made and returns it under its own type. It has to run
    /// first, because the callers test the Version it sets.
    /// </summary>
    private static T ReadBase<T>(ZUReader reader, T part) where T : FxPartData
    {
        part.Version = reader.ReadByte();
        part.BaseVersion = reader.ReadByte();
        // ReadLife caps the value at 10: 25 becomes 10, as does NaN, while 4 and negative numbers
        // stay.
        part.Life = ReadLife(reader);
        if (part.BaseVersion > 2)
        {
            part.HideTime = reader.ReadSingle();
            part.ShowTime = reader.ReadSingle();
        }
        // Read has already chosen the method by the type ahead of the start time. The byte must
        // still be passed, or Velocity would begin one byte early.
        reader.Skip(1); // the type once more
        part.Velocity = reader.ReadVector3();
        part.Acceleration = reader.ReadVector3();
        part.RotVelocity = reader.ReadVector3();
        part.OnGround = reader.ReadByte() != 0;
        part.Pos = reader.ReadVector3();
        part.NumTex = reader.ReadInt32();
        part.TexFPS = reader.ReadSingle();
        part.TexName = reader.ReadFixedString(PathBytes);
        // Common versions 0 and 1 keep Alpha as a field of its own, ahead of the blend factors;
        // later ones take it from RenderFlags below.
        if (part.BaseVersion < 2)
            part.Alpha = reader.ReadBool32();
        part.SrcBlend = reader.ReadUInt32();
        part.DestBlend = reader.ReadUInt32();
        part.FadeOut = reader.ReadSingle();
        part.FadeIn = reader.ReadSingle();
        if (part.BaseVersion >= 2)
        {
            part.RenderFlags = reader.ReadUInt32();
            part.Alpha = (part.RenderFlags & Q7Material.AlphaBlending) != 0;
        }
        if (part.BaseVersion > 3)
            part.TexName2 = reader.ReadFixedString(PathBytes);
        // The cast turns a negative count into a huge one, so a single comparison refuses both -1
        // and 1001 but lets 0 and 1000 pass.
        if ((uint)part.NumTex > MaxTextures)
            throw reader.Refusal($"implausible fx texture count {part.NumTex}");
        return part;
    }

    private static FxParticleData ReadParticles(ZUReader reader)
    {
        var part = ReadBase(reader, new FxParticleData());
        if (part.Version < 3)
            throw reader.Error("particle part version < 3 unsupported");
        part.NumParticle = reader.ReadInt32();
        part.SizeMin = reader.ReadSingle();
        // Version 3 stores a single size, which then serves as both ends of the range.
        part.SizeMax = part.Version >= 4 ? reader.ReadSingle() : part.SizeMin;
        part.LifeMin = reader.ReadSingle();
        part.LifeMax = reader.ReadSingle();
        part.MinCreateRange = reader.ReadVector3();
        part.MaxCreateRange = reader.ReadVector3();
        part.CreateDelay = reader.ReadSingle();
        part.NumCreate = reader.ReadInt32();
        part.EmitType = (FxEmitType)reader.ReadInt32();
        // Only these two kinds of emitter carry an extra field here; with another number the
        // direction follows at once.
        if (part.EmitType == FxEmitType.Gather)
            part.GatherPoint = reader.ReadVector3();
        if (part.EmitType == FxEmitType.Spread)
            part.EmitAngle = reader.ReadSingle();
        part.PtEmitDir = reader.ReadVector3();
        part.PtVelocity = reader.ReadSingle();
        part.PtAccel = reader.ReadSingle();
        part.PtRotVelocity = reader.ReadSingle();
        part.PtGravity = reader.ReadSingle();
        part.ChangeColor = reader.ReadByte() != 0;
        // The colour count is itself part of the optional block: without the flag the file has
        // neither count nor colours, and ColorKeys stays empty.
        if (part.ChangeColor)
            part.ColorKeys = reader.ReadUInt32s(reader.ReadCount(MaxColorKeys, "implausible colour key count "));
        part.AnimKey = reader.ReadByte() != 0;
        if (part.AnimKey)
        {
            part.MeshFPS = reader.ReadSingle();
            part.ShapeFile = reader.ReadFixedString(PathBytes);
        }
        // The steps from here on add up. A version 7 part has 12 bytes from version 5 and one byte
        // each from 6 and 7, so 14 in all; a version 9 part has 35.
        if (part.Version >= 5)
        {
            part.TexRotateVelocity = reader.ReadSingle();
            part.ScaleVelX = reader.ReadSingle();
            part.ScaleVelY = reader.ReadSingle();
        }
        if (part.Version >= 6)
            part.DistanceNumFix = reader.ReadByte() != 0;
        if (part.Version >= 7)
            part.YAxisFix = reader.ReadByte() != 0;
        if (part.Version >= 8)
        {
            part.Ext8Flag = reader.ReadByte();
            part.Ext8 = reader.ReadVector3();
        }
        if (part.Version >= 9)
            part.Ext9 = reader.ReadSingles(2);
        if (part.Version >= 10)
        {
            part.Ext10Flag = reader.ReadByte();
            // The number is there only when its flag is set, so version 10 adds either one byte or
            // five.
            if (part.Ext10Flag != 0)
                part.Ext10 = reader.ReadSingle();
        }
        if (part.Version >= 11)
            part.Ext11 = reader.ReadBytes(16);
        return part;
    }

    /// <summary>
    /// Boards have no lowest version: below 3, the part ends with Radius.
    /// </summary>
    private static FxBoardData ReadBoard(ZUReader reader)
    {
        var part = ReadBase(reader, new FxBoardData());
        part.Num = reader.ReadInt32();
        part.SizeX = reader.ReadSingle();
        part.SizeY = reader.ReadSingle();
        part.TexLoop = reader.ReadByte() != 0;
        part.Radius = reader.ReadSingle();
        if (part.Version >= 3)
            part.RotateOnlyY = reader.ReadByte() != 0;
        if (part.Version >= 4)
        {
            part.ScaleVelX = reader.ReadSingle();
            part.ScaleVelY = reader.ReadSingle();
            part.ScaleAccelX = reader.ReadSingle();
            part.ScaleAccelY = reader.ReadSingle();
        }
        // The matrix is read as an array of one, whose only element is taken.
        if (part.Version >= 5)
            part.Rot = reader.ReadArray<Matrix4x4>(1)[0];
        if (part.Version >= 6)
            part.OnScreen = reader.ReadByte() != 0;
        if (part.Version >= 7)
            part.RotationRate = reader.ReadByte() != 0;
        if (part.Version >= 8)
        {
            part.Ext8Flag = reader.ReadByte();
            part.Ext8 = reader.ReadVector3();
        }
        if (part.Version >= 9)
            part.Ext9 = reader.ReadInt32s(3);
        return part;
    }

    private static FxMeshData ReadMesh(ZUReader reader)
    {
        var part = ReadBase(reader, new FxMeshData());
        part.ShapeFile = reader.ReadFixedString(PathBytes);
        // The byte is signed: 255 becomes -1, and WriteMesh casts it back.
        part.TextureMoveDir = (sbyte)reader.ReadByte();
        part.U = reader.ReadSingle();
        part.V = reader.ReadSingle();
        part.ScaleVel = reader.ReadVector3();
        if (part.Version >= 2)
            part.TexLoop = reader.ReadByte() != 0;
        if (part.Version >= 3)
            part.ScaleAccel = reader.ReadVector3();
        if (part.Version >= 4)
            part.MeshFPS = reader.ReadSingle();
        // Records whether the file held a scale, which UnitScale alone would not tell. WriteMesh
        // goes by Version instead.
        part.HasUnitScale = part.Version >= 5;
        if (part.HasUnitScale)
            part.UnitScale = reader.ReadVector3();
        if (part.Version >= 6)
            part.ShapeLoop = reader.ReadByte() != 0;
        if (part.Version >= 7)
            part.ViewFix = reader.ReadByte() != 0;
        if (part.Version >= 8)
            part.Ext8 = reader.ReadByte();
        if (part.Version >= 9)
            part.ShapeFile2 = reader.ReadFixedString(PathBytes);
        return part;
    }

    /// <summary>
    /// Ground boards count their versions from 0, which ends with TexLoop; versions 1, 2 and 3 add
    /// one field each.
    /// </summary>
    private static FxBottomBoardData ReadBottomBoard(ZUReader reader)
    {
        var part = ReadBase(reader, new FxBottomBoardData());
        part.SizeX = reader.ReadSingle();
        part.SizeZ = reader.ReadSingle();
        part.ScaleVelX = reader.ReadSingle();
        part.ScaleVelZ = reader.ReadSingle();
        part.TexLoop = reader.ReadByte() != 0;
        if (part.Version >= 1)
            part.Gap = reader.ReadSingle();
        if (part.Version >= 2)
            part.Ext2 = reader.ReadByte();
        if (part.Version >= 3)
            part.Ext3 = reader.ReadByte();
        return part;
    }
}
