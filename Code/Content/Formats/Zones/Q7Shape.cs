using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A static thing of the world. As a file of its own it serves the game for single shapes and for those of effects.</summary>
public sealed class Q7Shape : Q7PlacedData
{
    /// <summary>The type flag of shapes whose parts can move, such as gates.</summary>
    public const uint TypeExtra = 0x1000;

    private const int MaxParts = 4096;

    /// <summary>The fewest bytes of a shape in a file.</summary>
    internal const int MinSize = 4 + 40 + 12 + 8 + 4 + 20;

    public uint TypeFlags { get; set; } = 0x400;

    public string CollisionMeshFile { get; set; } = "";

    public string ClimbMeshFile { get; set; } = "";

    public Q7SPart[] Parts { get; set; } = [];

    public int Belong { get; set; }

    /// <summary>The number under which the server knows the shape, 0 for mere scenery.</summary>
    public int EventID { get; set; }

    public int EventType { get; set; }

    public int NpcID { get; set; }

    public int NpcStatus { get; set; }

    public bool IsExtra => (TypeFlags & TypeExtra) != 0;

    /// <summary>The rotation; the identity when the file has none.</summary>
    public Quaternion EffectiveRotation => Rotation.W != 0 ? Rotation : Quaternion.Identity;

    /// <summary>Reads the shape at the reader's position.</summary>
    public static Q7Shape Read(ZUReader reader, uint typeFlags)
    {
        var shape = new Q7Shape { TypeFlags = typeFlags };
        shape.ReadTransform(reader);
        shape.CollisionMeshFile = reader.ReadString();
        shape.ClimbMeshFile = reader.ReadString();
        shape.Parts = new Q7SPart[reader.ReadCount(MaxParts, "implausible part count ")];
        foreach (ref var part in shape.Parts.AsSpan())
            part = Q7SPart.Read(reader);
        shape.Belong = reader.ReadInt32();
        shape.EventID = reader.ReadInt32();
        shape.EventType = reader.ReadInt32();
        shape.NpcID = reader.ReadInt32();
        shape.NpcStatus = reader.ReadInt32();
        return shape;
    }

    /// <summary>The shape as a file of its own, which does not hold its type flags.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(Write);

    public void Write(ZUWriter writer)
    {
        ZUWriter.Require(Parts.Length <= MaxParts, $"a shape with {Parts.Length} parts");
        WriteTransform(writer);
        writer.WriteString(CollisionMeshFile);
        writer.WriteString(ClimbMeshFile);
        writer.WriteInt32(Parts.Length);
        foreach (var part in Parts)
            part.Write(writer);
        writer.WriteInt32(Belong);
        writer.WriteInt32(EventID);
        writer.WriteInt32(EventType);
        writer.WriteInt32(NpcID);
        writer.WriteInt32(NpcStatus);
    }
}
