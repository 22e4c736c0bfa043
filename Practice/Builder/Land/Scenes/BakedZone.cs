/*
 * Packs a zone's heights, collision and an all-zero event section into one byte array. Write
 * gathers the sections, Body lays out a table of entries followed by the padded contents, and
 * Write then puts a header with the hash of that body before it.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Writes the heights and the collision of a zone into one file with a checksum.</summary>
internal static class BakedZone
{
    private const short Version = 1, HeaderSize = 64;
    /// <summary>
    /// An entry is a tag of 4 bytes and three integers of 4.
    /// </summary>
    private const int EntrySize = 16, Alignment = 4;

    public static byte[] Write(GtdFile ground, OpdFile objects)
    {
        (string Tag, byte[] Content)[] sections =
        [
            ("HGHT", MemoryMarshal.AsBytes(ground.Heights.AsSpan()).ToArray()),
            ("COLL", ZUWriter.ToArray(objects.WriteCollision)),
            ("TEVT", new byte[ground.Heights.Length * sizeof(short)]), // no cell has an event
        ];
        // Built before the header, which holds its length and hash; the hash does not cover the
        // header itself.
        var body = Body(sections);
        return ZUWriter.ToArray(writer =>
        {
            writer.WriteArray("VELBAKE\0"u8);
            writer.WriteArray([Version, HeaderSize]);
            writer.WriteArray([0, ground.MapSize]);
            writer.WriteSingle(GtdFile.TileSize);
            writer.WriteArray([sections.Length, body.Length]);
            writer.WriteArray<byte>(SHA256.HashData(body));
            writer.WriteArray<byte>(body);
        });
    }

    private static byte[] Body((string Tag, byte[] Content)[] sections) => ZUWriter.ToArray(writer =>
    {
        // Offsets count from the start of the file, header included: with three sections the first
        // content begins at 64 + 3 * 16 = 112.
        var offset = HeaderSize + sections.Length * EntrySize;
        foreach (var (tag, content) in sections)
        {
            writer.WriteArray<byte>(Encoding.ASCII.GetBytes(tag));
            writer.WriteArray([0, offset, content.Length]);
            offset += content.Length + Padding(content);
        }
        foreach (var (_, content) in sections)
        {
            writer.WriteArray<byte>(content);
            writer.WriteZeros(Padding(content));
        }
    });

    /// <summary>
    /// Fills up to the next multiple of 4: 5 bytes get 3 more, 8 get none.
    /// </summary>
    private static int Padding(byte[] content) => -content.Length & Alignment - 1;
}
