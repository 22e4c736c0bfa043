namespace Velquor.Content.Formats;

/// <summary>The animation table of a character.</summary>
public sealed class Q7AnimFile
{
    private const int MaxAnims = 1024;
    private const int HeadBytes = 64;

    /// <summary>
    /// The 16 bytes that mark an enciphered table somewhere in its first 64. The marker of foreign files is not known here;
    /// whoever knows it sets it.
    /// </summary>
    public static byte[] EncryptedMagic { get; set; } = "VELQUOR-CIPHERED"u8.ToArray();

    public List<Q7AnimData> Anims { get; } = [];

    /// <summary>Whether the file at <paramref name="path"/> is an enciphered table.</summary>
    public static bool IsEncrypted(string path)
    {
        using var file = File.OpenRead(path);
        Span<byte> head = stackalloc byte[HeadBytes];
        return IsEncrypted(head[..file.ReadAtLeast(head, HeadBytes, throwOnEndOfStream: false)]);
    }

    /// <summary>Reads a whole animation table; an enciphered one is refused.</summary>
    public static Q7AnimFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7AnimFile Load(ZUReader file)
    {
        if (IsEncrypted(file.ReadBytes(Math.Min(HeadBytes, file.Remaining))))
            throw new ZUFormatException(file.FileName + ": encrypted animation table (v2450 private-server cipher)");
        file.Position = 0;

        var table = new Q7AnimFile();
        var count = file.ReadCount(MaxAnims, "implausible animation count ");
        for (var i = 0; i < count; i++)
        {
            file.Skip(4);
            table.Anims.Add(new Q7AnimData
            {
                FrameStart = file.ReadSingle(),
                FrameEnd = file.ReadSingle(),
                FramesPerSec = file.ReadSingle(),
                PlugTraceStart = file.ReadSingle(),
                PlugTraceEnd = file.ReadSingle(),
                Sound0 = file.ReadSingle(),
                Sound1 = file.ReadSingle(),
                TimeBlend = file.ReadSingle(),
                BlendFlags = file.ReadInt32(),
                Strike0 = file.ReadSingle(),
                Strike1 = file.ReadSingle(),
                Name = file.ReadString(),
            });
        }
        file.ExpectEof();
        return table;
    }

    /// <summary>The table as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Anims.Count <= MaxAnims, $"{Anims.Count} animations");
        writer.WriteInt32(Anims.Count);
        foreach (var anim in Anims)
        {
            writer.WriteZeros(4);
            writer.WriteSingle(anim.FrameStart);
            writer.WriteSingle(anim.FrameEnd);
            writer.WriteSingle(anim.FramesPerSec);
            writer.WriteSingle(anim.PlugTraceStart);
            writer.WriteSingle(anim.PlugTraceEnd);
            writer.WriteSingle(anim.Sound0);
            writer.WriteSingle(anim.Sound1);
            writer.WriteSingle(anim.TimeBlend);
            writer.WriteInt32(anim.BlendFlags);
            writer.WriteSingle(anim.Strike0);
            writer.WriteSingle(anim.Strike1);
            writer.WriteString(anim.Name);
        }
    });

    private static bool IsEncrypted(ReadOnlySpan<byte> head) => head.IndexOf(EncryptedMagic) >= 0;
}
