/*
 * Reads and writes one part of a shape: pivot, mesh name, material and a list of texture names
 * with their rate. The record has no field marks, so Read and Write must keep the same order.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A mesh of a shape with its material and textures, which follow each other in time.</summary>
public sealed class Q7SPart
{
    private const int MaxTextures = 256;

    public Vector3 Pivot { get; set; }

    public string MeshFile { get; set; } = "";

    public Q7Material Material { get; set; } = Q7Material.Default;

    public float TexFPS { get; set; } = 10;

    public string[] Textures { get; set; } = [];

    /// <summary>Reads the part at the reader's position.</summary>
    public static Q7SPart Read(ZUReader reader)
    {
        // The initialisers consume the reader in the order written; rearranging them would misread
        // the file.
        var part = new Q7SPart { Pivot = reader.ReadVector3(), MeshFile = reader.ReadString(), Material = Q7Material.Read(reader) };
        // The rate stands between the count and the names, so the count is held until the array
        // can be made.
        var textures = reader.ReadCount(MaxTextures, "implausible texture count ");
        part.TexFPS = reader.ReadSingle();
        part.Textures = new string[textures];
        foreach (ref var texture in part.Textures.AsSpan())
            texture = reader.ReadString();
        return part;
    }

    public void Write(ZUWriter writer)
    {
        // Applies the limit that Read enforces, so that a part that is written can be loaded
        // again.
        ZUWriter.Require(Textures.Length <= MaxTextures, $"a shape part with {Textures.Length} textures");
        writer.WriteVector3(Pivot);
        writer.WriteString(MeshFile);
        Material.Write(writer);
        writer.WriteInt32(Textures.Length);
        writer.WriteSingle(TexFPS);
        foreach (var texture in Textures)
            writer.WriteString(texture);
    }
}
