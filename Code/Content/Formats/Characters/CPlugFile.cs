using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A weapon or another thing that hangs on a joint of a character.</summary>
public sealed class CPlugFile
{
    private const int MaxPlugType = 10;

    public string Name { get; set; } = "";

    public int PlugType { get; set; }

    public int JointIndex { get; set; }

    public Vector3 Position { get; set; }

    /// <summary>The rotation as stored: rows that vectors are multiplied with from the left.</summary>
    public Matrix4x4 RotD3D { get; set; } = Matrix4x4.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public Q7Material Material { get; set; } = Q7Material.Default;

    public string MeshFile { get; set; } = "";

    public string TextureFile { get; set; } = "";

    /// <summary>Steps of the trail that a swung plug draws, 0 for none.</summary>
    public int TraceStep { get; set; }

    public uint TraceColor { get; set; }

    public float Trace0 { get; set; }

    public float Trace1 { get; set; }

    /// <summary>The mesh that glows around the plug, null for none.</summary>
    public Q7PMeshFile? FxMesh { get; set; }

    /// <summary>
    /// The character file that a plug of the kind ".q7chrplug" shows instead of a mesh; null for the other kinds. The game reads
    /// it; <see cref="Load(string)"/> counts its bytes among the trailing ones.
    /// </summary>
    public string? CharacterFile { get; set; }

    /// <summary>Bytes behind the glowing mesh.</summary>
    public int TrailingBytes { get; private set; }

    /// <summary>The stored rotation, the identity when the matrix is none.</summary>
    public Quaternion Rotation
    {
        get
        {
            var m = RotD3D;
            m.M14 = 0;
            m.M24 = 0;
            m.M34 = 0;
            m.Translation = default;
            m.M44 = 1;
            return Matrix4x4.Decompose(m, out var scale, out var rotation, out _) && scale.X * scale.Y * scale.Z != 0 ? rotation : Quaternion.Identity;
        }
    }

    /// <summary>Reads a whole plug file.</summary>
    public static CPlugFile Load(string path) => Parse(ZUReader.Open(path));

    /// <summary>Reads the plug at the reader's position.</summary>
    public static CPlugFile Parse(ZUReader reader)
    {
        var plug = new CPlugFile
        {
            Name = reader.ReadString(),
            PlugType = reader.ReadInt32(),
            JointIndex = reader.ReadInt32(),
            Position = reader.ReadVector3(),
            RotD3D = reader.ReadArray<Matrix4x4>(1)[0],
            Scale = reader.ReadVector3(),
            Material = Q7Material.Read(reader),
            MeshFile = reader.ReadString(),
            TextureFile = reader.ReadString(),
        };
        if (reader.Remaining == 0)
            return plug;
        plug.TraceStep = reader.ReadInt32();
        if (plug.TraceStep > 0)
        {
            plug.TraceColor = reader.ReadUInt32();
            plug.Trace0 = reader.ReadSingle();
            plug.Trace1 = reader.ReadSingle();
        }
        if (reader.Remaining == 0)
            return plug;
        if (reader.ReadBool32())
            plug.FxMesh = Q7PMeshFile.Read(reader);
        plug.TrailingBytes = reader.Remaining;
        return plug;
    }

    /// <summary>The plug as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(PlugType is >= 0 and <= MaxPlugType, $"a plug of type {PlugType}");
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteInt32(PlugType);
        writer.WriteInt32(JointIndex);
        writer.WriteVector3(Position);
        writer.WriteArray([RotD3D]);
        writer.WriteVector3(Scale);
        Material.Write(writer);
        writer.WriteString(MeshFile);
        writer.WriteString(TextureFile);
        writer.WriteInt32(TraceStep);
        if (TraceStep > 0)
        {
            writer.WriteUInt32(TraceColor);
            writer.WriteSingle(Trace0);
            writer.WriteSingle(Trace1);
        }
        writer.WriteBool32(FxMesh != null);
        FxMesh?.Write(writer);
        if (CharacterFile == null)
            return;
        writer.WriteString(CharacterFile, 260);
        writer.WriteZeros(4 + 24);
    });
}
