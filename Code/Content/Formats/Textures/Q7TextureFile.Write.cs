namespace Velquor.Content.Formats;

public sealed partial class Q7TextureFile
{
    /// <summary>The texture as a file of its own.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(Write);

    /// <summary>Writes the texture, which may stand in the middle of another file.</summary>
    public void Write(ZUWriter writer)
    {
        ZUWriter.Require(Width is >= 1 and <= TextureFormat.MaxSide && Height is >= 1 and <= TextureFormat.MaxSide, $"a texture of {Width} x {Height}");
        ZUWriter.Require(Version != EncipheredVersion, $"an enciphered texture");
        ZUWriter.Require(MipCount == MipLevelCount(Width, Height, HasMipMaps), $"a texture of {Width} x {Height} with {MipCount} levels");

        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteArray("QTF"u8);
        writer.WriteByte((byte)Version);
        writer.WriteInt32(Width);
        writer.WriteInt32(Height);
        writer.WriteInt32((int)Format);
        writer.WriteBool32(HasMipMaps);
        for (var i = 0; i < MipCount; i++)
        {
            var size = LevelBytes(Format, Width >> i, Height >> i);
            ZUWriter.Require(Mips[i].Length == size, $"level {i} with {Mips[i].Length} bytes: {size} are needed");
            writer.WriteArray<byte>(Mips[i]);
        }
        // Readers pass over the smaller copies by size alone, so blank room does for them.
        writer.WriteZeros(TextureFormat.CopyBytes(Format, Width, Height, MipCount));
    }
}
