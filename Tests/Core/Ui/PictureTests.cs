/*
 * Checks the pixel side of OfflineUI: registering pictures under a name, reading BMP files and
 * packing crests into 16 bits. Pixels go in and come out as 0xAARRGGBB numbers, while textures
 * hold them as bytes from blue to alpha. Bmp builds the files that the reading tests use, in the
 * depth and row order asked for.
 */
using System.Buffers.Binary;

namespace Velquor.Tests.Core;

public sealed class PictureTests
{
    [Fact]
    public void A_registered_picture_is_found_by_name_and_may_change()
    {
        List<string> told = [];
        OfflineUI.HostRegister = (name, _) => told.Add(name);
        var image = new CQ7UIImage();
        image.SetTex(@"offline\Mark_1.dxt");
        Assert.Null(image.m_pTexRef);

        // The image asked for this name before it existed, so the texture has to be looked up
        // again later, whatever the case of the letters.
        Assert.True(OfflineUI.RegisterTexture(@"Offline\MARK_1.dxt", 2, 1, [0xFF010203, 0x80040506]));
        var texture = image.m_pTexRef!;
        Assert.Equal([3, 2, 1, 255, 6, 5, 4, 128], texture.m_lpTexture!.Bits!);
        var record = texture.m_lpTexture;
        Assert.True(OfflineUI.RegisterTexture(@"offline\mark_1.dxt", 2, 1, [0, 0]));
        // With an unchanged size the same record is filled again; with another size the width and
        // the buffer follow, here 1 pixel of 4 bytes.
        Assert.Same(record, image.m_pTexRef!.m_lpTexture);
        Assert.True(OfflineUI.RegisterTexture(@"offline\mark_1.dxt", 1, 1, [0xFFFFFFFF]));
        Assert.Equal((1, 4), (image.m_pTexRef.Width, image.m_pTexRef.m_lpTexture!.Bits!.Length));
        Assert.Equal([@"offline\mark_1.dxt", @"offline\mark_1.dxt", @"offline\mark_1.dxt"], told);
        // One pixel cannot fill 2 × 2, so the registration is refused.
        Assert.False(OfflineUI.RegisterTexture("short", 2, 2, [0]));

        OfflineUI.HostRegister = null;
        image.Dispose();
    }

    [Theory]
    [InlineData(24, 2)]
    [InlineData(24, -2)]
    [InlineData(32, 2)]
    [InlineData(8, 2)]
    public void A_picture_file_is_read_from_its_top_row_on(int depth, int rows)
    {
        // A negative height means that rows are stored from the top, yet the height comes out as
        // 2. At 32 bits the fourth byte of a pixel is 0 in the file, and the result is opaque all
        // the same.
        Assert.Equal([0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0xFFFFFFFF], OfflineUI.ReadBmp(Bmp(depth, rows), out var width, out var height)!);
        Assert.Equal((2, 2), (width, height));
    }

    [Fact]
    public void A_damaged_picture_file_is_none()
    {
        Fuzz.Run<InvalidOperationException>(Bmp(24, 2), file => OfflineUI.ReadBmp(file, out _, out _));
        Fuzz.Run<InvalidOperationException>(Bmp(8, 2), file => OfflineUI.ReadBmp(file, out _, out _));
    }

    [Fact]
    public void Crests_travel_in_two_bytes_a_pixel()
    {
        var packed = OfflineUI.ToA1R5G5B5([0x00FF0000, 0xFF00FF08, 0xFF0000FF]);
        // Red becomes 0x7C00 plus the alpha bit 0x8000, stored as 00 FC, although its alpha was 0.
        // The blue part 8 shrinks to 1 and comes back as 8.
        Assert.Equal([0x00, 0xFC, 0xE1, 0x83, 0x1F, 0x80], packed);
        // Four pixels are asked of data for three; the last one stays 0.
        Assert.Equal([0xFFFF0000, 0xFF00FF08, 0xFF0000FF, 0], OfflineUI.FromA1R5G5B5(packed, 4));
    }

    // Blue and green over red and white.
    private static byte[] Bmp(int depth, int rows)
    {
        uint[] colors = [0x0000FF, 0x00FF00, 0xFF0000, 0xFFFFFF];
        var start = depth == 8 ? 54 + 1024 : 54;
        // Rows are padded to a multiple of 4 bytes: 6 becomes 8 at 24 bits, and 2 becomes 4 at 8
        // bits.
        var stride = (2 * depth / 8 + 3) / 4 * 4;
        var file = new byte[start + 2 * stride];
        "BM"u8.CopyTo(file);
        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
        Put(10, start);
        Put(14, 40);
        Put(18, 2);
        Put(22, rows);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(28), (short)depth);
        for (var i = 0; i < 4; i++)
        {
            // With a positive height the bottom row comes first, so colors 0 and 1 go into row 1
            // of the file.
            var row = rows < 0 ? i / 2 : 1 - i / 2;
            var at = start + row * stride + i % 2 * depth / 8;
            if (depth == 8)
            {
                // The pixel holds a palette index from 7 to 10, and the color itself goes into
                // that entry of 4 bytes, which start at 54.
                file[at] = (byte)(i + 7);
                at = 54 + 4 * (i + 7);
            }
            for (var part = 0; part < 3; part++)
                file[at + part] = (byte)(colors[i] >> 8 * part);
        }
        return file;
    }
}
