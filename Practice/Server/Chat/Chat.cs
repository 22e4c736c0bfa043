namespace Velquor.Practice.Server;

/// <summary>Passes on what players say to those whom its mode is for.</summary>
internal sealed class Chat
{
    public const byte General = 1, Whisper = 2, Party = 3, Force = 4, Shout = 5, Clan = 6, Public = 7, Alliance = 15, Room = 33, Newcomers = 34;
    public const byte ChoosePartner = 1;
    public const byte Merchant = 14;

    private const float HeardWithin = 50;
    private const int LongestLine = 127, LastNewcomerLevel = 50;

    // What a speaker is told whom nobody hears.
    private static readonly Dictionary<byte, string> s_refusals = new()
    {
        [Party] = "You are in no party. / Bir partide değilsin.",
        [Force] = "You are in no party. / Bir partide değilsin.",
        [Clan] = "You are not in a clan. / Bir klanda değilsin.",
        [Alliance] = "You are in no alliance. / Bir ittifakta değilsin.",
        [Room] = "You are in no chat room. / Bir sohbet odasında değilsin.",
        [Newcomers] = $"That channel is for the levels up to {LastNewcomerLevel}. / O kanal {LastNewcomerLevel}. seviyeye kadardır.",
        [Public] = ChatCommands.OperatorsOnly,
    };

    private readonly GameWorld _world;

    public Chat(GameWorld world)
    {
        _world = world;
        Audiences = new()
        {
            [General] = speaker => InZoneOf(speaker).Where(other => other.DistanceTo(speaker) <= HeardWithin),
            [Shout] = InZoneOf,
            [Public] = _ => TrustsEverybody ? world.Players.InWorld : [],
            [Newcomers] = speaker => IsNewcomer(speaker) ? world.Players.InWorld.Where(other => IsNewcomer(other) && other.Nation == speaker.Nation) : [],
        };
    }

    /// <summary>Somebody has whispered to another.</summary>
    public event Action<Visitor, Visitor>? Whispered;

    /// <summary>Who hears a speaker in each mode, he among them. Parties, clans and rooms add theirs.</summary>
    public Dictionary<byte, Func<Visitor, IEnumerable<Visitor>>> Audiences { get; }

    /// <summary>Is offered each line first. What it takes, by giving true, nobody hears.</summary>
    public Func<Visitor, string, bool>? Words { get; set; }

    /// <summary>A realm with words for trying things also grants what only operators may do.</summary>
    public bool TrustsEverybody => Words != null;

    /// <summary>A line of the realm itself, to one player.</summary>
    public static void Tell(Visitor visitor, string text) => visitor.Send(Line(Public, visitor.Nation, uint.MaxValue, "", Wording.For(visitor, text), rank: 0));

    /// <summary>Tells a player that the one whom he has named is not there.</summary>
    public static void TellNobody(Visitor visitor, string name) => Tell(visitor, $"Nobody here is called {name}. / Burada {name} adında kimse yok.");

    /// <summary>Tells a player why another was not asked what he wanted to ask him.</summary>
    public static void TellUnasked(Visitor asker, Visitor other, string why, string whyInTurkish)
    {
        var name = other.Character.Name;
        Tell(asker, $"{name} {why}, and was not asked. / {name} {whyInTurkish}; ona sorulmadı.");
    }

    /// <summary>Tells a player that he was being carried off while he asked another something.</summary>
    public static void TellOnTheWay(Visitor asker) => Tell(asker, "You were on your way, and nobody was asked. / Yoldaydın; kimseye sorulmadı.");

    [Answers(Packets.WIZ_CHAT, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var mode = packet.read_byte();
        if (ReadLine(visitor, mode, packet) is not { } line)
            return;
        Visitor[] audience = [.. Audiences.GetValueOrDefault(mode == Force ? Party : mode)?.Invoke(visitor) ?? []];
        foreach (var listener in audience)
            listener.Send(line);
        if (audience.Length == 0 && s_refusals.TryGetValue(mode, out var refusal))
            Tell(visitor, refusal);
    }

    [Answers(Packets.WIZ_CHAT, Whisper, Stage.InWorld)]
    public void TakeWhisper(Visitor speaker, Packet packet)
    {
        if (ReadLine(speaker, Whisper, packet) is not { } line)
            return;
        if (_world.Players.Named(speaker.WhisperPartner) is not { } partner)
        {
            if (speaker.WhisperPartner.Length > 0)
                speaker.Send(PartnerAnswer(speaker.WhisperPartner, isFound: false)); // he has left since
            else
                Tell(speaker, "Nobody heard your whisper. Write: @NAME TEXT / Fısıltını duyan olmadı. Şöyle yaz: @AD METİN");
            speaker.WhisperPartner = "";
            return;
        }
        partner.Send(line);
        Whispered?.Invoke(speaker, partner);
    }

    /// <summary>A name that is not found ends the talk with the last partner too: what follows was not meant for him.</summary>
    [Answers(Packets.WIZ_CHAT_TARGET, ChoosePartner, Stage.InWorld)]
    public void TakePartner(Visitor visitor, Packet packet)
    {
        var name = packet.ReadText();
        var partner = _world.Players.Named(name) is { } other && other != visitor ? other.Character.Name : null;
        visitor.WhisperPartner = partner ?? "";
        visitor.Send(PartnerAnswer(partner ?? name, isFound: partner != null));
    }

    private static PacketWriter PartnerAnswer(string name, bool isFound) =>
        PacketWriter.Of(Packets.WIZ_CHAT_TARGET).U8(ChoosePartner).I16(Convert.ToInt16(isFound)).Text16(name);

    // Who is on his way there is not among its players yet, and reads what he has said all the same.
    private static IEnumerable<Visitor> InZoneOf(Visitor speaker) => speaker.Zone.Players.Union([speaker]);

    private static bool IsNewcomer(Visitor visitor) => visitor.Character.Level <= LastNewcomerLevel;

    private static PacketWriter Line(byte mode, byte nation, uint sender, string name, string text, byte rank) =>
        PacketWriter.Of(Packets.WIZ_CHAT).U8(mode).U8(nation).U32(sender).Text8(name).Text16(text).U8(rank).Skip(2);

    // Null for what nobody hears: it is none, or a word for the realm itself.
    private PacketWriter? ReadLine(Visitor speaker, byte mode, Packet packet)
    {
        var text = packet.ReadText();
        return packet.IsCut() || text.Length is 0 or > LongestLine || Words?.Invoke(speaker, text) == true
            ? null
            : Line(mode, speaker.Nation, speaker.Id, speaker.Character.Name, text, speaker.ShownRank);
    }
}
