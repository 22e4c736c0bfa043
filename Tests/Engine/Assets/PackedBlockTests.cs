/*
 * Packs generated bytes with PackedBlock and unpacks them again. One test expects the same bytes
 * back, the other overwrites and cuts blocks and looks for writes outside the target span. Both
 * draw their input from Sample with a fixed seed, so a failing round comes back on the next run.
 */
namespace Velquor.Tests.Engine.Assets;

public class PackedBlockTests
{
    private const int Around = 64;

    [Fact]
    public void What_was_packed_comes_out_as_it_was()
    {
        var random = new Random(1);
        for (var round = 0; round < 300; round++)
        {
            byte[] bytes = Sample(random, random.Next(1, 3000)), block = PackedBlock.Pack(bytes, bytes.Length + 100)!, into = new byte[bytes.Length];
            Assert.True(PackedBlock.Unpack(block, into));
            Assert.Equal(bytes, into);
            // The target must have exactly the packed length: one byte more or one less makes
            // Unpack return false.
            Assert.False(PackedBlock.Unpack(block, new byte[bytes.Length + 1]));
            Assert.False(PackedBlock.Unpack(block, new byte[bytes.Length - 1]));
        }
    }

    [Fact]
    public void A_damaged_block_writes_nothing_beside_its_place()
    {
        var random = new Random(2);
        for (var round = 0; round < 3000; round++)
        {
            byte[] bytes = Sample(random, 500), block = PackedBlock.Pack(bytes, 600)!, room = new byte[bytes.Length + 2 * Around];
            for (var i = 0; i < 3; i++)
                block[random.Next(block.Length)] = (byte)random.Next(256);
            // The result is ignored, because a changed block may still unpack. Only the 64 zero
            // bytes on either side of the target count.
            PackedBlock.Unpack(block.AsSpan(0, random.Next(block.Length + 1)), room.AsSpan(Around, bytes.Length));
            Assert.False(room.AsSpan(0, Around).ContainsAnyExcept((byte)0) || room.AsSpan(Around + bytes.Length).ContainsAnyExcept((byte)0));
        }
    }

    // Runs of a few bytes again and again, as in pictures, and some that are new.
    private static byte[] Sample(Random random, int length)
    {
        var bytes = new byte[length];
        for (var at = 0; at < length;)
        {
            int back = random.Next(1, 40), count = Math.Min(random.Next(1, 400), length - at);
            // A count divisible by three gives new bytes; others repeat what stands back places
            // earlier, even bytes of the same run: back 2 after A B goes on A B A B.
            for (var i = 0; i < count; i++, at++)
                bytes[at] = count % 3 > 0 && at >= back ? bytes[at - back] : (byte)random.Next(256);
        }
        return bytes;
    }
}
