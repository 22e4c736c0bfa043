/*
 * Reads and writes a list of further collision triangles together with the size of their zone.
 * Load tells two header layouts apart by peeking at the first bytes, then reads size and faces the
 * same way for both. ToArray knows only the layout with a readable name, so objects loaded from
 * the other need a Name before they can be written.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>Further collision faces of a zone.</summary>
public sealed class OpdExtFile
{
    private const int FaceBytes = 36;

    public short Version { get; set; }

    /// <summary>The header's name, null when it is scrambled.</summary>
    public string? Name { get; set; }

    public float MapWidth { get; set; }

    public float MapLength { get; set; }

    /// <summary>Three corners a face.</summary>
    public Vector3[] CollisionVertices { get; set; } = [];

    /// <summary>Bytes behind the faces.</summary>
    public int UnparsedBytes { get; private set; }

    public int FaceCount => CollisionVertices.Length / 3;

    /// <summary>Reads a whole extension file.</summary>
    public static OpdExtFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static OpdExtFile Load(ZUReader file)
    {
        var objects = new OpdExtFile();
        var scrambled = file.PeekInt32(0);
        // A plausible length followed by unprintable bytes means a scrambled name; anything else
        // is read as a version with a plain name.
        if (scrambled is < 1 or > ZUReader.MaxZoneName || file.PeekPrintable(4, scrambled))
        {
            objects.Version = file.ReadInt16();
            objects.Name = file.ReadString();
            file.Skip(2);
        }
        else
        {
            // Steps over the length and the scrambled name, leaving Name null; here the version
            // comes after the name and takes four bytes instead of two.
            file.Skip(4 + scrambled);
            objects.Version = (short)file.ReadInt32();
        }
        (objects.MapWidth, objects.MapLength) = OpdFile.ReadMapSize(file);
        var faces = file.ReadInt32();
        // Dividing the remaining bytes avoids the overflow that multiplying a huge count could
        // cause, and also keeps 3 * faces in range.
        if (faces < 0 || faces > file.Remaining / FaceBytes)
            throw file.Refusal($"implausible face count {faces}");
        objects.CollisionVertices = file.ReadArray<Vector3>(3 * faces);
        // Only the number of these bytes is kept, so ToArray does not write them back.
        objects.UnparsedBytes = file.Remaining;
        return objects;
    }

    /// <summary>The faces as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(!string.IsNullOrEmpty(Name), $"an extension file without a name");
        writer.WriteInt16(Version);
        writer.WriteString(Name);
        writer.WriteZeros(2);
        writer.WriteSingle(MapWidth);
        writer.WriteSingle(MapLength);
        writer.WriteInt32(FaceCount);
        // Leaves out corners that form no whole face: 7 vertices are written as 2 faces with 6.
        writer.WriteArray<Vector3>(CollisionVertices.AsSpan(0, 3 * FaceCount));
    });
}
