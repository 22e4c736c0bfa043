namespace Velquor.Tests.Practice;

/// <summary>The practice server is as strict as another would be, so that it does not hide the client's mistakes.</summary>
public class RefusalTests
{
    [Theory]
    [InlineData("there is no message 0x00", new byte[] { 0 })]
    [InlineData("the message 0x01 is too short", new byte[] { Packets.WIZ_LOGIN, 1, 0, (byte)'a' })]
    public void What_the_protocol_does_not_have_ends_the_connection(string why, byte[] message)
    {
        using var server = new ServerHost();
        using var player = new Player(server).Connect(server.GamePort);
        player.Link.Send(message);
        player.Until(() => player.End != null);
        Assert.Equal("BadPacket: " + why, player.End);
    }
}
