/*
 * Keeps alliances as a number on each clan: Alliance holds the id of the leading clan, and 0 means
 * none. An offer passes TakeOffer, waits in _offers and is settled by TakeAnswer, which tests the
 * same conditions again. Leaving, removal and other callers all end in Release. Each change is
 * saved first, then told to the clans concerned, and then announced through Changed.
 */
namespace Velquor.Practice.Server;

/// <summary>Alliances of clans of one nation. The clan that offers a new one leads it, and gives it its id.</summary>
internal sealed class Alliances
{
    private const int MostClans = 4, LongestNotice = 128, LeadersShown = 4;
    private const double SecondsToAnswer = 60;

    private readonly GameWorld _world;
    /// <summary>
    /// Keyed by the chief who is asked, so he has one offer at most. Until is in the seconds of
    /// world.Now; once it has passed, another host may overwrite the entry.
    /// </summary>
    private readonly Dictionary<Visitor, (Visitor Host, double Until)> _offers = [];

    public Alliances(GameWorld world)
    {
        _world = world;
        world.Chat.Audiences[Chat.Alliance] = speaker => ClansOf(speaker.Clan).SelectMany(world.Clans.Present);
        world.Players.Left += visitor =>
        {
            // Removing entries does not disturb the enumeration of a Dictionary in current .NET;
            // adding some here would. Offers go whether the one who left made them or was asked.
            foreach (var (asked, (host, _)) in _offers)
            {
                if (asked == visitor || host == visitor)
                    _offers.Remove(asked);
            }
        };
    }

    /// <summary>A chief has been offered an alliance.</summary>
    public event Action<Visitor>? Offered;

    /// <summary>A clan has joined an alliance or left one.</summary>
    public event Action? Changed;

    /// <summary>Each tells what keeps two clans from becoming allies; null when nothing does. The first leads the alliance.</summary>
    public List<Func<Clan, Clan, string?>> Obstacles { get; } = [];

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyCreate, Stage.InWorld)]
    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyInsert, Stage.InWorld)]
    public void TakeOffer(Visitor host, Packet packet)
    {
        // Whatever is not a player, or is not found, becomes null here and is turned down by
        // WhyNot.
        var asked = host.Zone.Find(packet.read_ushort()) as Visitor;
        if (packet.IsCut())
            return;
        // An answer names no host: a second offer would get the answer to the first one.
        var earlier = asked == null ? default : _offers.GetValueOrDefault(asked);
        // An offer made at 100 is open until 160: another host is refused at 130 and may ask at
        // 160. Without an offer, the default Until of 0 stands for one long past.
        var isAsked = _world.Now < earlier.Until;
        // The same host asking again changes nothing, so he can't prolong his offer or send the
        // question twice.
        if (isAsked && earlier.Host == host)
            return;
        if (isAsked)
        {
            Refuse(host);
            Chat.TellUnasked(host, asked!, "has another offer to answer", "başka bir teklife yanıt verecek");
            return;
        }
        if (WhyNot(host, asked) is { } why)
        {
            Refuse(host);
            Chat.Tell(host, why);
            return;
        }
        // WhyNot gave null, so both are chiefs with clans, which is what makes the "!" here and
        // below hold. Only the host hears of an obstacle, as the other chief has not been asked
        // yet.
        if (IsHindered(host, asked!, host))
            return;
        _offers[asked!] = (host, _world.Now + SecondsToAnswer);
        asked!.Send(Success(ClanCode.AllyAsk).Text8(host.Clan!.Name).I16(host.Clan.Id));
        Offered?.Invoke(asked);
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyAsk, Stage.InWorld)]
    public void TakeAnswer(Visitor asked, Packet packet)
    {
        var accepts = packet.read_byte() == 1;
        if (packet.IsCut())
            return;
        // The offer is used up by whatever answer comes. Without one, host is null, and the test
        // of isOpen must stay first so that WhyNot never gets it.
        var isOpen = _offers.Remove(asked, out var offer);
        var host = offer.Host;
        // Either may have changed clan, rank or alliance since the offer, so everything is tested
        // again.
        if (!isOpen || !accepts || WhyNot(host, asked) != null)
        {
            if (isOpen)
                Refuse(host);
            if (accepts)
                Chat.Tell(asked, "That offer no longer stands. / O teklif artık geçerli değil.");
            return;
        }
        // Here both chiefs are told, because the asked one has just accepted and waits for an
        // outcome.
        if (IsHindered(host, asked, host, asked))
            return;
        var (leading, clan) = (host.Clan!, asked.Clan!);
        // This founds an alliance as well as extends one: when clan 7 takes in clan 12, both get
        // 7, and a clan 7 that led already keeps its 7.
        clan.Alliance = leading.Alliance = leading.Id;
        _world.Clans.Save();
        // ClansOf looks at Alliance as it is now, so telling after the change reaches the new clan
        // too.
        Tell(ClansOf(leading), Change(ClanCode.AllyInsert, leading.Id, clan));
        Changed?.Invoke();
    }

    /// <summary>There is no refusal that a client would show.</summary>
    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyRemove, Stage.Playing)]
    public void TakeLeaving(Visitor visitor, Packet packet)
    {
        // Any member clan's chief may do this, also the leading one's, which ends the whole
        // alliance in Release.
        if (visitor is { Clan: { Alliance: > 0 } clan, Fame: ClanMember.Chief })
            Release(clan, ClanCode.AllyRemove);
    }

    /// <inheritdoc cref="TakeLeaving"/>
    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyPunish, Stage.Playing)]
    public void TakeRemoval(Visitor visitor, Packet packet)
    {
        var clan = _world.Clans.Store.WithId(packet.read_ushort());
        // The leading clan can't name itself here; it goes by way of TakeLeaving.
        if (!packet.IsCut() && clan != null && clan != visitor.Clan && Leads(visitor) && clan.Alliance == visitor.Clan!.Id)
            Release(clan, ClanCode.AllyPunish);
    }

    public void TakeNotice(Visitor visitor, string notice)
    {
        var answer = ClanCode.Of(ClanCode.Memo).U8(ClanCode.AllianceNotice);
        if (!Leads(visitor) || notice.Length > LongestNotice)
        {
            visitor.Send(answer.U8(ClanResult.Failed));
            return;
        }
        // The notice is kept with the leading clan alone, and SendList reads it from there.
        visitor.Clan!.AllianceNotice = notice;
        _world.Clans.Save();
        Tell(ClansOf(visitor.Clan), answer.U8(ClanResult.Done).Text16(notice));
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyList, Stage.Playing)]
    public void SendList(Visitor visitor, Packet packet) => SendList(visitor);

    public void SendList(Visitor visitor)
    {
        Clan[] clans = [.. ClansOf(visitor.Clan)];
        var list = ClanCode.Of(ClanCode.AllyList).U8((byte)clans.Length);
        // ClansOf puts the leading clan first, so this is its notice. Without an alliance the list
        // is only a count of 0, with no notice behind it.
        if (clans.Length > 0)
            list.Text16(clans[0].AllianceNotice);
        foreach (var clan in clans)
        {
            // Lowest Fame first, and no more than four of each clan.
            ClanMember[] leaders = [.. clan.Members.OrderBy(member => member.Fame).Take(LeadersShown)];
            list.I16(clan.Id).Text8(clan.Name).U8(1).U8((byte)leaders.Length);
            foreach (var member in leaders)
                list.U8(member.Fame).Text8(member.Name);
        }
        visitor.Send(list);
    }

    /// <summary>Takes a clan out of its alliance. That ends when its leading clan goes, or stays alone.</summary>
    public void Release(Clan clan, byte how = ClanCode.AllyRemove)
    {
        // Copied before anything changes: ClansOf is evaluated late and would no longer find the
        // clans whose Alliance is cleared, and the one that goes must be told as well.
        Clan[] all = [.. ClansOf(clan)];
        if (all.Length == 0)
            return;
        var leading = all[0];
        clan.Alliance = 0;
        // With clans 7, 12 and 15 led by 7, releasing 15 leaves 7 and 12 allied. Releasing 12
        // after that clears 7 too, and releasing 7 at any time clears all.
        if (clan == leading || all.Length == 2)
            Array.ForEach(all, member => member.Alliance = 0);
        _world.Clans.Save();
        Tell(all, Change(how, leading.Id, clan));
        // The message names only the clan that went, so a leading clan left alone also gets its
        // list, now empty.
        if (clan != leading && leading.Alliance == 0)
        {
            foreach (var member in _world.Clans.Present(leading))
                SendList(member);
        }
        Changed?.Invoke();
    }

    private static PacketWriter Success(byte subCode) => ClanCode.Of(subCode).U8(ClanResult.Done);

    private static PacketWriter Change(byte subCode, short alliance, Clan clan) => Success(subCode).I16(alliance).I16(clan.Id).I16(0);

    private static void Refuse(Visitor host) => host.Send(ClanCode.Of(ClanCode.AllyAsk).U8(ClanResult.Failed));

    /// <summary>
    /// A clan leads when its Alliance is its own id; a clan without an alliance has 0 there.
    /// </summary>
    private static bool Leads(Visitor visitor) => visitor is { Clan: { } clan, Fame: ClanMember.Chief } && clan.Alliance == clan.Id;

    // The leading one first; none without an alliance.
    private IEnumerable<Clan> ClansOf(Clan? clan) => clan is not { Alliance: > 0 and var id }
        ? []
        : _world.Clans.Store.All.Where(other => other.Alliance == id).OrderByDescending(other => other.Id == id);

    // The client has one text for all of it.
    private string? WhyNot(Visitor host, Visitor? asked) =>
        host is not { Clan: { } leading, Fame: ClanMember.Chief } ? "Only the leader of a clan offers an alliance. / İttifakı yalnız bir klanın lideri önerir."
        : leading.Alliance != 0 && leading.Alliance != leading.Id
            ? "Another clan leads your alliance: only its leader takes in more. / İttifakını başka bir klan yönetiyor: yenilerini yalnız onun lideri alır."
        : asked is not { Clan: { } clan, Fame: ClanMember.Chief } || clan == leading || clan.Nation != leading.Nation
            ? "Offer that to the leader of another clan of your nation. / Bunu ulusundan başka bir klanın liderine öner."
        : clan.Alliance != 0 ? $"{clan.Name} has an alliance already. / {clan.Name} zaten bir ittifakta."
        : ClansOf(leading).Count() >= MostClans ? $"An alliance has no more than {MostClans} clans. / Bir ittifakta en çok {MostClans} klan olur."
        : null;

    private bool IsHindered(Visitor host, Visitor asked, params ReadOnlySpan<Visitor> told)
    {
        // The obstacles are asked one by one and only up to the first that objects, so their order
        // decides which words are shown.
        if (Obstacles.Select(between => between(host.Clan!, asked.Clan!)).FirstOrDefault(words => words != null) is not { } obstacle)
            return false;
        Refuse(host);
        foreach (var visitor in told)
            Chat.Tell(visitor, obstacle);
        return true;
    }

    private void Tell(IEnumerable<Clan> clans, PacketWriter message)
    {
        foreach (var clan in clans)
            _world.Clans.Tell(clan, message);
    }
}
