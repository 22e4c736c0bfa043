using System.Runtime.CompilerServices;

namespace Velquor.Tests.Practice;

/// <summary>A client of the practice server that speaks the messages of the road from log-in into the world.</summary>
internal sealed class Player(ServerHost server) : IDisposable
{
    private readonly Queue<Packet> _inbox = new();
    private ZuNetClient? _link;

    public ZuNetClient Link => _link!;

    /// <summary>How the last connection ended; null while it stands.</summary>
    public string? End { get; private set; }

    /// <summary>Leaves the last connection and opens one to a port. A server that is a program gives up on a client that the machine keeps waiting.</summary>
    public Player Connect(int port)
    {
        Open(port);
        Until(() =>
        {
            if (End != null)
                Open(port);
            return Link.IsOpen;
        }, "the connection opens");
        return this;
    }

    public void Send(PacketWriter request)
    {
        Assert.True(Link.Send(request.Written));
        Link.Flush();
    }

    /// <summary>The next packet, with the position behind its opcode, which must be the one expected.</summary>
    public Packet Next(byte opcode)
    {
        Packet packet;
        do
        {
            Until(() => _inbox.Count > 0);
            packet = _inbox.Dequeue();
        }
        while (packet.GetOpcode() is Packets.WIZ_NPC_MOVE or Packets.WIZ_USER_ACHIEVE && packet.GetOpcode() != opcode); // they come at any time
        Assert.Equal(opcode, packet.read_byte());
        return packet;
    }

    /// <summary>Drops packets until one with this opcode comes.</summary>
    public void SkipTo(byte opcode) => Until(() => _inbox.TryDequeue(out var packet) && packet.GetOpcode() == opcode);

    /// <summary>The same, and gives that packet with the position behind its opcode.</summary>
    public Packet NextOf(byte opcode)
    {
        Packet? packet = null;
        Until(() => _inbox.TryDequeue(out packet) && packet.read_byte() == opcode);
        return packet!;
    }

    /// <summary>The same; false when the connection ends before.</summary>
    public bool TrySkipTo(byte opcode)
    {
        Until(() => End != null || _inbox.TryDequeue(out var packet) && packet.GetOpcode() == opcode);
        return End == null;
    }

    /// <summary>Sends a request and gives its answer, which has the same opcode.</summary>
    public Packet Ask(PacketWriter request)
    {
        Send(request);
        return Next(request.Written[0]);
    }

    /// <summary>Logs in at the game and gives the account's nation.</summary>
    public int LogIn(string account, string password = ServerHost.Password)
    {
        Connect(server.GamePort);
        return Ask(PacketWriter.Of(Packets.WIZ_LOGIN).Text16(account).Text16(password)).read_byte();
    }

    /// <summary>Asks for a Vantiel warrior and gives the result.</summary>
    public int Create(string name, int slot = 0, byte race = 12, ushort job = 201, byte strength = 75, byte stamina = 65) => Ask(PacketWriter
        .Of(Packets.WIZ_NEW_CHAR).U8((byte)slot).Text16(name).U8(race).U16(job).U8(3).U32(0x112233_02)
        .U8(strength).U8(stamina).U8(60).U8(50).U8(50)).read_byte();

    /// <summary>Logs in. A new account gets its nation, and the character when one is named.</summary>
    public void Prepare(string account, string? character)
    {
        if (LogIn(account) != 0)
            return;
        Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
        if (character != null)
            Assert.Equal(0, Create(character));
    }

    /// <summary>Logs in, makes a character when there is none, and enters the world.</summary>
    public MyInfo Enter(string account, string character)
    {
        Prepare(account, character);
        Assert.Equal(1, Ask(PacketWriter.Of(Packets.WIZ_SEL_CHAR).Text16(account).Text16(character).U8(1)).read_byte());
        Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(1).Text8(character));
        var info = MyInfo.Read(Next(Packets.WIZ_MYINFO));
        Next(Packets.WIZ_HELMET);
        Next(Packets.WIZ_ZONEABILITY);
        Next(Packets.WIZ_TIME);
        Next(Packets.WIZ_WEATHER);
        Next(VelquorMoveBands.Opcode);
        Next(Packets.WIZ_GAMESTART);
        Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(2).Text8(character));
        return info;
    }

    /// <summary>Lets server and client run until the condition holds.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Patience.Until(condition, () =>
    {
        server.Poll();
        _link!.Poll();
    }, () => End, what);

    private void Open(int port)
    {
        Dispose();
        _inbox.Clear();
        End = null;
        _link = new ZuNetClient("1.0", manual: true, updateTimeMs: 1) { Caps = VelquorCaps.All };
        server.Polling += _link.Poll;
        _link.PacketReceived += body => _inbox.Enqueue(Packet.Wrap(body, 0, body.Length));
        _link.Disconnected += why => End = why;
        Assert.True(_link.Connect("127.0.0.1", port));
    }

    public void Dispose()
    {
        if (_link == null)
            return;
        server.Polling -= _link.Poll;
        _link.Dispose();
    }
}
