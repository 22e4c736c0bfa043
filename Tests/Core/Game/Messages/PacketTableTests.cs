/*
 * Checks PacketTable, which finds a handler by opcode alone or by opcode and sub-code. The
 * handlers made by Note write down their name and the next byte, which shows both who was called
 * and how far the packet had been read by then.
 */
namespace Velquor.Tests.Core;

public class PacketTableTests
{
    private static readonly PacketTable<List<string>> s_table = new()
    {
        [1] = Note("one"),
        [1, 7] = Note("one seven"),
        [2, 0] = Note("two zero"),
    };

    /// <summary>
    /// Sub-code 7 is known and used up, so its handler reads 9. Sub-code 8 is not, so opcode 1's
    /// handler still finds the 8. Opcode 2 has no handler of its own, so another sub-code, or none,
    /// is left untaken.
    /// </summary>
    [Theory]
    [InlineData("one seven 9", new byte[] { 1, 7, 9 })]
    [InlineData("one 8", new byte[] { 1, 8, 9 })]
    [InlineData("two zero 9", new byte[] { 2, 0, 9 })]
    [InlineData(null, new byte[] { 2, 1, 9 })]
    [InlineData(null, new byte[] { 2 })]
    [InlineData(null, new byte[] { 3, 7 })]
    public void A_sub_code_goes_to_its_own_handler_else_unread_to_the_opcodes(string? expected, byte[] message)
    {
        var taken = new List<string>();
        var packet = Packet.Wrap(message, 0, message.Length);
        Assert.Equal(expected != null, s_table.Process(taken, packet));
        Assert.Equal(expected, taken.SingleOrDefault());
        Assert.Equal(expected != null, packet.rpos > 0); // What nobody took goes unread to the next table
    }

    [Fact]
    public void A_second_handler_is_an_error_that_names_the_message()
    {
        // The space after the number tells this message from the one that goes on with a sub-code.
        Assert.Contains("0x01 ", Assert.Throws<InvalidOperationException>(() => s_table[1] = Note("again")).Message);
        Assert.Contains("0x01, sub-code 7", Assert.Throws<InvalidOperationException>(() => s_table[1, 7] = Note("again")).Message);
    }

    private static Action<List<string>, Packet> Note(string name) => (taken, packet) => taken.Add($"{name} {packet.read_byte()}");
}
