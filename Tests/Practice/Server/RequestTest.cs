using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>A character at a server without a client. A request is done with when the method that sends it returns.</summary>
public abstract partial class RequestTest : IDisposable
{
    private const int Dorvask = 1;

    private static readonly JsonSerializerOptions s_byLine = new() { WriteIndented = true };

    private readonly Player _player;

    // What the character was told last, by the opcode.
    private readonly byte[][] _told = new byte[byte.MaxValue + 1][];

    private readonly StringBuilder _chat = new();

    private int _answered;

    private protected RequestTest()
    {
        Server = new ServerHost(clock: Clock, isLively: true);
        _player = new Player(Server);
        _player.Prepare("Bob", "Osric");
        _player.Enter("Ada", "Tilda");
        _player.Until(() => World.Players.Named("Tilda") is { } tilda && tilda.Zone.Players.Contains(tilda));
        Hero = World.Players.Named("Tilda")!;
        Hero.Hears = packet =>
        {
            _told[packet[0]] = packet;
            if (packet[0] == WIZ_CHAT)
                _chat.Append(Encoding.ASCII.GetString(packet));
        };
        Server.Door = (_, answer) =>
        {
            answer();
            _answered++;
        };
    }

    private protected StoppedClock Clock { get; } = new();

    private protected ServerHost Server { get; }

    private protected Visitor Hero { get; }

    private protected GameWorld World => Server.World;

    private protected Character Own => Hero.Character;

    public virtual void Dispose()
    {
        _player.Dispose();
        Server.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>All that the account has, but for the place where the player stands.</summary>
    private protected string[] Kept()
    {
        Hero.Place = default;
        return JsonSerializer.Serialize(Hero.Account, s_byLine).Split('\n');
    }

    /// <summary>
    /// What a server finds that is killed at some moment of an action: accounts and clans, each state once. At the end it must find all that is.
    /// </summary>
    private protected string[] KilledDuring(Action action)
    {
        List<string> states = [];
        World.Players.SaveAll();
        var files = World.Players.Accounts.Files;
        files.Writing = Look;
        action();
        files.Writing = null;
        Look();
        Assert.Equal(Written(World.Players.Accounts, World.Clans.Store), states[^1]);
        return [.. states.Distinct()];

        void Look()
        {
            using var copy = new TempFolder();
            foreach (var file in Directory.GetFiles(Server.Data, "*.json"))
                File.Copy(file, copy[Path.GetFileName(file)]);
            var found = new KeptFiles(copy.Path);
            states.Add(Written(new AccountStore(found), new ClanStore(found)));
        }

        // But for the places where players stand, which are written only now and then.
        static string Written(AccountStore accounts, ClanStore clans) =>
            Place().Replace(JsonSerializer.Serialize(new { Accounts = accounts.All.OrderBy(account => account.Name), Clans = clans.All }, s_byLine), "");
    }

    [GeneratedRegex("\"[XZ]\": [0-9]+")]
    private static partial Regex Place();

    private protected void Put(int slot, Prize one)
    {
        if (one.Count > 0)
            Own.Items[ItemSlot.Bag + slot] = World.Bags.Make(one.Item, one.Count);
        else
            Own.Items.Remove(ItemSlot.Bag + slot);
    }

    private protected void Send(params PacketWriter[] requests)
    {
        foreach (var request in requests)
        {
            var before = _answered;
            _player.Send(request);
            _player.Until(() => _answered > before);
        }
    }

    /// <summary>Sends a request and gives its answer, which has the same opcode.</summary>
    private protected byte[] Ask(PacketWriter request)
    {
        _told[request.Written[0]] = [];
        Send(request);
        return _told[request.Written[0]];
    }

    /// <summary>What the character reads in its chat while something is done. Only the English letters are as they were.</summary>
    private protected string ReadDuring(Action action)
    {
        _chat.Clear();
        action();
        return _chat.ToString();
    }

    /// <summary>Goes to an NPC and has spoken to it.</summary>
    private protected Creature Before(NpcRole role) => Before(Hero.Zone.Creatures.First(npc => World.NpcTalk.PlanOf(npc)?.Role == role && npc.Nation != Dorvask));

    private protected void SendBefore(NpcRole role, params PacketWriter[] requests)
    {
        Before(role);
        Send(requests);
    }

    private protected void SendBefore(short prototype, params PacketWriter[] requests)
    {
        Before(Hero.Zone.Creatures.First(npc => npc.Origin.Prototype == prototype));
        Send(requests);
    }

    /// <summary>Picks rows of the table "Quest_Menu" at an NPC.</summary>
    private protected void Choose(NpcRole role, params int[] texts)
    {
        const int head = 14;
        Send(PacketWriter.Of(WIZ_NPC_EVENT).U8(1).U32(Before(role).Id).U32(0));
        foreach (var text in texts)
        {
            var menu = _told[WIZ_SELECT_MSG];
            var place = Enumerable.Range(0, 12).First(entry => BitConverter.ToInt32(menu, head + 4 * entry) == text);
            Send(PacketWriter.Of(WIZ_SELECT_MSG).U8((byte)place).Bytes(menu.AsSpan(head + 4 * 12)).U8(0));
        }
    }

    private Creature Before(Creature npc)
    {
        Hero.Place = npc.Place;
        World.NpcTalk.Ask(Hero, npc, 0, []);
        return npc;
    }
}
