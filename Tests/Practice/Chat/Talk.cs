/*
 * Sets up the scene for tests of talk between two players and gives them short ways to act and to
 * wait. The constructor starts the client with its server, brings it into the world and lets Bob
 * follow. Tests then act through Client or Other and wait with the Until methods, because packets
 * take time to arrive. Main and Window read the game's static state, so they mean the client that
 * runs now.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A client in the village, and a second player to talk to.</summary>
internal sealed class Talk : IDisposable
{
    public const string OtherName = "Bob";

    public Talk(string language = "EN", bool isLively = false) : this(new ClientSetup { Language = language, IsLively = isLively })
    {
    }

    public Talk(ClientSetup setup)
    {
        Client = new WholeClient(setup).Start();
        Client.EnterWorld();
        Other = new Player(Client.Server);
        Other.Enter("bob", OtherName);
        // Only visitors with a connection count, so that the client and Bob make two whoever else
        // is in the world.
        Client.Until(() => Client.Server.World.Players.InWorld.Count(visitor => visitor.Peer != null) == 2);
    }

    public WholeClient Client { get; }

    public CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public Player Other { get; }

    public CUIChat Window => Main.m_pUIChatDlg;

    public Visitor Own => VisitorNamed("Tilda");

    /// <summary>Unlocks the log's window and drags it.</summary>
    public void MoveLog(int byX, int byY)
    {
        Client.Click("btn_msgwnd_lock");
        var (x, y) = (Main.m_pUIMsgDlg.m_rcRegion.left + 60, Main.m_pUIMsgDlg.m_rcRegion.top + 60);
        Client.Drag(x, y, x + byX, y + byY);
    }

    /// <summary>
    /// Throws unless exactly one visitor has the name.
    /// </summary>
    public Visitor VisitorNamed(string name) => Client.Server.World.Players.InWorld.Single(visitor => visitor.Character.Name == name);

    /// <summary>One more player. He is in the world when this returns.</summary>
    public Player Third(string name)
    {
        // The caller owns the player; Dispose below does not end him.
        var player = new Player(Client.Server);
        player.Enter(name.ToLowerInvariant(), name);
        Client.Until(() => Client.Server.World.Players.Named(name) != null);
        return player;
    }

    public void OtherSays(byte mode, string text) => Other.Send(PacketWriter.Of(Packets.WIZ_CHAT).U8(mode).Text16(text));

    public void OtherWhispers(string text)
    {
        // The target has to be named before the whisper, which carries none itself.
        Other.Send(PacketWriter.Of(Packets.WIZ_CHAT_TARGET).U8(1).Text16("Tilda"));
        OtherSays(Chat.Whisper, text);
        UntilRead($"{OtherName} : {text}");
    }

    /// <summary>The next line that the other player gets from somebody else.</summary>
    public (byte Mode, string Text) OtherHears()
    {
        while (true)
        {
            var packet = Other.NextOf(Packets.WIZ_CHAT);
            var mode = packet.read_byte();
            // The byte and the number before the name are read only to get past them. Lines by Bob
            // himself come back to him too and are skipped.
            packet.read_byte();
            packet.read_int();
            if (packet.readString(packet.read_byte()) != OtherName)
                return (mode, packet.ReadText());
        }
    }

    public void UntilRead(string line) => Client.Until(() => Client.ChatLines.Contains(line), line);

    /// <summary>
    /// A line told earlier satisfies this at once, so a text that repeats proves nothing new.
    /// </summary>
    public void UntilTold(string line) => Client.Until(() => Client.InfoLines.Contains(line), line);

    public void Click(CQ7UIBase window, string id) => Client.Click(COfflineUI.Find(window, id)!);

    public void Dispose()
    {
        // Bob goes first, as his connection leads to the client's server.
        Other.Dispose();
        Client.Dispose();
    }
}
