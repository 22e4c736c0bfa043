/*
 * Lets a player log in, choose a nation and then make or delete characters, and checks the code
 * that comes back for each request. Each row and each test starts a server of its own, so none
 * sees the characters of another. Within a test the order matters, because the answers depend on
 * the nation and the characters that earlier requests have left.
 */
namespace Velquor.Tests.Practice;

public class CharacterTests
{
    /// <summary>
    /// Strength and stamina of the accepted rows make 140: 74 + 65 = 139 gives 10 and 76 + 65 = 141
    /// gives 11, but 64 + 76 = 140 gives 11 as well.
    /// </summary>
    [Theory]
    [InlineData("Bea", 0, 12, 201, 75, 65, 0)]
    [InlineData("Şirin_2", 3, 12, 201, 65, 75, 0)]
    [InlineData("Bea", 1, 12, 201, 75, 65, 1)] // the place is taken
    [InlineData("Bea", 4, 12, 201, 75, 65, 1)]
    [InlineData("Bea", 0, 1, 101, 75, 65, 2)]
    [InlineData("ADA", 0, 12, 201, 75, 65, 3)]
    [InlineData("Be a", 0, 12, 201, 75, 65, 5)]
    [InlineData("", 0, 12, 201, 75, 65, 6)]
    [InlineData("Abcdefghijklmnopqrstu", 0, 12, 201, 75, 65, 6)]
    [InlineData("Bea", 0, 14, 213, 75, 65, 8)]
    [InlineData("Bea", 0, 11, 202, 75, 65, 9)]
    [InlineData("Bea", 0, 12, 201, 74, 65, 10)]
    [InlineData("Bea", 0, 12, 201, 76, 65, 11)]
    [InlineData("Bea", 0, 12, 201, 64, 76, 11)]
    public void A_character_is_made_when_everything_fits(string name, int slot, byte race, ushort job, byte strength, byte stamina, int expected)
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.LogIn("ada");
        player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
        // The rows with slot 1 and with the name ADA run into this character.
        Assert.Equal(0, player.Create("Ada", slot: 1));
        Assert.Equal(expected, player.Create(name, slot, race, job, strength, stamina));
    }

    [Fact]
    public void The_seal_code_deletes_a_character_and_the_last_one_frees_the_nation()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.LogIn("ada");
        player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
        // The first choice stands, so the answer is still 2.
        Assert.Equal(2, player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(1)).read_byte());
        player.Create("Ada", slot: 2);

        Assert.Equal((0, 2), Delete(2, "Ada", "00000000"));
        Assert.Equal((0, 1), Delete(1, "Ada", "59036147"));
        Assert.Equal((0, 200), Delete(200, "Ada", "59036147"));
        Assert.Equal((1, 2), Delete(2, "Ada", "59036147"));
        Assert.Equal(0, player.LogIn("ada"));
        Assert.Equal(1, player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(1)).read_byte());
        // Race 1 with job 101, refused for nation 2 in the test above, fits nation 1.
        Assert.Equal(0, player.Create("Ada", race: 1, job: 101));

        (int, int) Delete(byte slot, string name, string code)
        {
            var answer = player.Ask(PacketWriter.Of(Packets.WIZ_DEL_CHAR).U8(slot).Text16(name).Text16(code));
            return (answer.read_byte(), answer.read_byte());
        }
    }
}
