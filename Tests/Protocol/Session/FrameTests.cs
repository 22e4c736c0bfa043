/*
 * Feeds hand-built frames straight into a client through LocalSession and checks which packets
 * come out and whether the session survives. A frame is a kind byte and a payload, which
 * LocalSession seals unless told not to. The client handles it within Receive, so the asserts
 * follow without polling. The fuzz test replaces each session that the damage has closed.
 */
namespace Velquor.Tests.Protocol;

public class FrameTests
{
    [Fact]
    public void Frames_that_were_not_agreed_are_skipped_unopened()
    {
        // The welcome grants nothing, so kinds 5 to 7 must be passed over like the unknown 99.
        // Their payloads carry no seal, and a client that tried to open them could fail before the
        // last packet.
        using var session = new LocalSession(VelquorCaps.None);
        session.Receive(5, [1, 0, 41, 1, 0, 42], isSealed: false);
        session.Receive(6, new byte[20], isSealed: false);
        session.Receive(7, new byte[20], isSealed: false);
        session.Receive(99, [1], isSealed: false);
        session.Receive(4, [7]);
        Assert.Equal([[7]], session.Got);
    }

    /// <summary>
    /// Kind 5 holds entries of a two-byte little-endian length and its bytes: 0100 41 and 0200 4243
    /// give 41 and 4243. Kind 6 starts with the unpacked length in four such bytes, so 01000100
    /// announces 65,537 for a block of two.
    /// </summary>
    [Theory]
    [InlineData(5, "010041020042 43", "41|4243")]
    [InlineData(5, "010041", null)] // one entry
    [InlineData(5, "0000010041", null)] // an empty entry
    [InlineData(5, "01004101004200", null)] // a byte too many
    [InlineData(5, "010041020042", null)] // a byte too few
    [InlineData(5, "", null)]
    [InlineData(6, "02000000 010200FDFF4142", "4142")] // a stored block of two bytes
    [InlineData(6, "01000000 010200FDFF4142", null)] // more than announced
    [InlineData(6, "03000000 010200FDFF4142", null)] // less than announced
    [InlineData(6, "00000000 010200FDFF4142", null)]
    [InlineData(6, "01000100 010200FDFF4142", null)]
    [InlineData(6, "02000000 FFFFFFFF", null)]
    public void A_packed_frame_is_taken_whole_or_ends_the_session(byte kind, string payload, string? packets)
    {
        using var session = new LocalSession(VelquorCaps.All);
        session.Receive(kind, Convert.FromHexString(payload.Replace(" ", "")));
        Assert.Equal(packets ?? "", string.Join('|', session.Got.Select(Convert.ToHexString)));
        Assert.Equal(packets != null, session.Client.IsOpen);
        Assert.Equal(packets != null ? "" : kind == 5 ? "bozuk coklu cerceve" : "bozuk sikistirilmis paket", session.Client.LastError);
    }

    [Fact]
    public void A_frame_with_a_wrong_tag_ends_the_session()
    {
        using var session = new LocalSession(VelquorCaps.All);
        // Nine bytes are one of payload and the eight that sealing adds, so the length fits and
        // the tag is what fails.
        session.Receive(4, new byte[9], isSealed: false);
        session.Receive(4, [1]);
        Assert.Empty(session.Got);
        Assert.Equal("sunucu paketi etiket tutmadi", session.Client.LastError);
    }

    [Fact]
    public void Damaged_frames_end_at_most_their_session()
    {
        byte[][] payloads = [[1, 0, 65, 2, 0, 66, 67], VelquorDeflate.Compress(new byte[500]), [14, .. new byte[40]]];
        Fuzz.Run<InvalidOperationException>(payloads[1], copy => VelquorDeflate.Decompress(copy, 0, copy.Length), rounds: 20_000);

        var session = new LocalSession(VelquorCaps.All);
        var random = new Random(3);
        var sessions = 0;
        foreach (var payload in payloads)
        {
            foreach (var copy in Fuzz.Copies(payload, rounds: 9000))
            {
                // Half of them are sealed well, so that the damage reaches the readers behind the tag.
                session.Receive((byte)random.Next(4, 8), copy, isSealed: random.Next(2) == 0);
                if (session.Client.IsOpen)
                    continue;
                session.Dispose();
                session = new LocalSession(VelquorCaps.All);
                sessions++;
            }
        }
        session.Receive(4, [1]);
        Assert.Equal([1], session.Got[^1]);
        session.Dispose();
        // The three payloads give 3 x 9003 = 27,009 frames. The lower bound proves that damage
        // does close sessions, the upper one that some frames leave them open.
        Assert.InRange(sessions, 3000, 27_000);
    }
}
