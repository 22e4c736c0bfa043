using System.Runtime.CompilerServices;

namespace Velquor.Practice.Server;

/// <summary>Leads a click on an NPC to its services, which the features offer. One service is given at once; several, or none, make a menu.</summary>
internal sealed class NpcTalk(GameWorld world)
{
    public const byte PlainMenu = 2;

    private const int Entries = 12, NoEntry = -1, Goodbye = 3000;
    private const float Reach = 14;

    /// <summary>The last entry of a menu, which ends the talk.</summary>
    public static readonly NpcChoice Farewell = new(Goodbye, (_, _) => { });

    private readonly Dictionary<short, NpcPlan> _plans = JsonFile.Read<Dictionary<short, NpcPlan>>(Path.Combine(world.Realm.Folder, "npcs.json"));
    private readonly List<(Func<Visitor, Creature, bool> Applies, NpcChoice Choice, int Place)> _services = [];
    private readonly ConditionalWeakTable<Visitor, Conversation> _conversations = [];

    // Whom each player has talked to, the last first: the window of an earlier one may still be open.
    private readonly ConditionalWeakTable<Visitor, List<Creature>> _met = [];

    /// <summary>
    /// Has all NPCs of a role offer a service, under a row of the table "Quest_Menu". A menu begins with the lowest place, and of one place with
    /// what was offered first; so two features that join the world, in whichever order, need different ones at the same NPC.
    /// </summary>
    public void Offer(NpcRole role, int text, Action<Visitor, Creature> serve, int place = 0) =>
        Offer((_, npc) => PlanOf(npc)?.Role == role, text, serve, place);

    /// <summary>Offers a service where and when it applies.</summary>
    public void Offer(Func<Visitor, Creature, bool> applies, int text, Action<Visitor, Creature> serve, int place = 0) =>
        _services.Add((applies, new(text, serve), place));

    /// <summary>Null for monsters and objects.</summary>
    public NpcPlan? PlanOf(Creature npc) => _plans.GetValueOrDefault(npc.Origin.Prototype);

    /// <summary>The NPC that a request names; null unless it has the role, if one is asked for, and the player can talk to it.</summary>
    public Creature? Near(Visitor visitor, uint id, NpcRole? role = null) =>
        visitor.Zone.Find(id) is Creature npc && PlanOf(npc) is { } plan && (role ?? plan.Role) == plan.Role
        && visitor.IsAlive && visitor.DistanceTo(npc) <= Reach
            ? npc
            : null;

    /// <summary>The NPC that a player talked to last, while it is near.</summary>
    public Creature? Partner(Visitor visitor) => _conversations.TryGetValue(visitor, out var last) ? Near(visitor, last.Npc.Id) : null;

    /// <summary>The one of a role that he talked to last, while it is near: for requests that name none.</summary>
    public Creature? Partner(Visitor visitor, NpcRole role) => Partner(visitor, npc => PlanOf(npc)?.Role == role);

    /// <inheritdoc cref="Partner(Visitor, NpcRole)"/>
    public Creature? Partner(Visitor visitor, Func<Creature, bool> fits) =>
        _met.TryGetValue(visitor, out var met) ? met.Find(npc => fits(npc) && Near(visitor, npc.Id) == npc) : null;

    /// <summary>Whether an NPC of a role is near. A player who has left it is told so.</summary>
    public bool Hears(Visitor visitor, uint id, NpcRole role)
    {
        if (Near(visitor, id, role) != null)
            return true;
        TellTooFar(visitor);
        return false;
    }

    /// <summary>The same for the one of a role that he talked to last.</summary>
    public bool Hears(Visitor visitor, NpcRole role)
    {
        if (Partner(visitor, role) != null)
            return true;
        TellTooFar(visitor);
        return false;
    }

    /// <summary>For the living who have walked or travelled away while a window of an NPC was open.</summary>
    public static void TellTooFar(Visitor visitor)
    {
        if (visitor.IsAlive)
            Chat.Tell(visitor, "You are too far away to be heard. / Sesin duyulmayacak kadar uzaktasın.");
    }

    /// <summary>Which of several rewards came with a player's last answer.</summary>
    public int ChosenReward(Visitor visitor) => _conversations.TryGetValue(visitor, out var last) ? last.Reward : NoEntry;

    /// <summary>Shows a menu, whose talk is a row of the table "Quest_Talk". The flag may have the client show another window for it.</summary>
    public void Ask(Visitor visitor, Creature npc, int talk, IReadOnlyList<NpcChoice> choices, byte flag = PlainMenu, int quest = 0)
    {
        Remember(visitor, new Conversation(npc, choices));
        var menu = PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(npc.Id).U8(flag).I32(quest).I32(talk);
        for (var place = 0; place < Entries; place++)
            menu.I32(place < choices.Count ? choices[place].Text : NoEntry);
        visitor.Send(menu.Text8(ScriptOf(npc)));
    }

    /// <summary>Has the NPC say a row of the table "Quest_Talk", to which there is nothing to answer.</summary>
    public static void Say(Visitor visitor, int talk)
    {
        const int Pages = 10;
        var words = PacketWriter.Of(Packets.WIZ_NPC_SAY).U32(0).U32(0).I32(talk);
        for (var page = 1; page < Pages; page++)
            words.U32(0);
        visitor.Send(words);
    }

    [Answers(Packets.WIZ_NPC_EVENT, Stage.Playing)]
    public void TakeClick(Visitor visitor, Packet packet)
    {
        packet.read_byte();
        var id = packet.read_uint();
        packet.read_uint();
        if (packet.IsCut() || Near(visitor, id) is not { } npc)
            return;
        NpcChoice[] choices =
        [
            .. _services.Where(service => service.Applies(visitor, npc)).OrderBy(service => service.Place).Select(service => service.Choice).Take(Entries - 1),
        ];
        if (choices is [var only])
            Serve(visitor, npc, only);
        else
            Ask(visitor, npc, PlanOf(npc)!.Talk, [.. choices, Farewell]);
    }

    [Answers(Packets.WIZ_SELECT_MSG, Stage.Playing)]
    public void TakeChoice(Visitor visitor, Packet packet)
    {
        var place = packet.read_byte();
        var script = packet.readString(packet.read_byte());
        var reward = packet.read_byte();
        if (packet.IsCut() || !_conversations.TryGetValue(visitor, out var last) || script != ScriptOf(last.Npc) || place >= last.Choices.Count)
            return;
        if (Partner(visitor) is { } npc)
            Serve(visitor, npc, last.Choices[place], reward);
        else if (last.Choices[place].Text != Goodbye)
            TellTooFar(visitor);
    }

    // Clients echo it, which tells a reply to this NPC from a late one to another.
    private static string ScriptOf(Creature npc) => FormattableString.Invariant($"npc{npc.Origin.Prototype}");

    // A menu is answered once.
    private void Serve(Visitor visitor, Creature npc, NpcChoice choice, int reward = NoEntry)
    {
        Remember(visitor, new Conversation(npc, [], reward));
        choice.Serve(visitor, npc);
    }

    private void Remember(Visitor visitor, Conversation conversation)
    {
        _conversations.AddOrUpdate(visitor, conversation);
        var met = _met.GetOrCreateValue(visitor);
        met.Remove(conversation.Npc);
        met.Insert(0, conversation.Npc);
    }

    private sealed record Conversation(Creature Npc, IReadOnlyList<NpcChoice> Choices, int Reward = NoEntry);
}
