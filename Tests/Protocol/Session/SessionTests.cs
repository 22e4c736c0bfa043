namespace Velquor.Tests.Protocol;

public class SessionTests
{
    [Fact]
    public void Every_kind_of_frame_arrives_over_the_network()
    {
        using var pair = new SessionPair().Open();
        Assert.Equal("Test", pair.Client.ServerName);
        Assert.Equal(VelquorCaps.All, pair.Client.AcceptedCaps);

        var large = new byte[3000];
        large[0] = 14;
        Assert.True(pair.Client.Send([1, 2, 3]));
        Assert.True(pair.Client.Send(large));
        Assert.True(pair.Peer!.Send([4]));
        Assert.True(pair.Peer.SendBatch([5], [6, 7]));
        Assert.True(pair.Peer.SendCompressed(large));
        pair.Until(() => pair.ServerGot.Count == 2 && pair.ClientGot.Count == 4);
        Assert.True(pair.Peer.SendSequenced([8]));
        pair.Until(() => pair.ClientGot.Count == 5);

        Assert.Equal([[1, 2, 3], large], pair.ServerGot);
        Assert.Equal([[4], [5], [6, 7], large, [8]], pair.ClientGot);
        Assert.Equal((1L, 1L, 1L), (pair.Client.MultiFramesIn, pair.Client.ZFramesIn, pair.Client.SeqFramesIn));
    }
}
