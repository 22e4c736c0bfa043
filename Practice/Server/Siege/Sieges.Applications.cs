/*
 * Answers what players ask about the siege of Mirvane and lets clan chiefs apply for it or
 * withdraw. TakeApplication passes requests on to Apply and Cancel, which set or clear
 * BesiegesMirvane on the clan, save the clans and return a byte for the client. TakeQuestion and
 * SendRanking only read: the next date, the owner, and the contenders with their kills. TieOf uses
 * the same flag to tell why a clan may not break up yet.
 */
namespace Velquor.Practice.Server;

// What the herald writes down, and what he tells of the siege.
internal sealed partial class Sieges
{
    private const uint Fee = 1_000_000;
    private const byte NoSuchRank = 4, HasApplied = 2, NotNow = 3, HoldsCastle = 5, TooPoor = 6;

    /// <summary>
    /// While a siege is gathering or under way this is its own beginning, otherwise the next time
    /// that the calendar has for the event started by Word. It is null when the plan has no such
    /// event.
    /// </summary>
    private DateTime? Next => Castle.IsBesieged || _isGathering ? _began
        : _world.Notices.Plan.Events.FirstOrDefault(happening => happening.Starts == Word)?.After(_world.LocalTime);

    [Answers(Packets.WIZ_SIEGE, SiegeCode.Application, Stage.Playing)]
    public void TakeApplication(Visitor visitor, Packet packet)
    {
        // A request other than these three gets no answer.
        switch (packet.read_byte())
        {
            case SiegeCode.Apply: visitor.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Apply).U8(Apply(visitor))); break;
            case SiegeCode.Cancel: visitor.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Cancel).U8(Cancel(visitor))); break;
            case SiegeCode.Applicants:
                var list = SiegeCode.Of(SiegeCode.Application, SiegeCode.Applicants).U8((byte)Attackers.Count);
                Attackers.ForEach(clan => list.I16(clan.Id).Text8(clan.Name).U8(clan.Nation).I16((short)clan.Members.Count));
                visitor.Send(list);
                break;
        }
    }

    [Answers(Packets.WIZ_SIEGE, SiegeCode.Information, Stage.Playing)]
    public void TakeQuestion(Visitor visitor, Packet packet)
    {
        var what = packet.read_byte();
        var answer = SiegeCode.Of(SiegeCode.Information, what).I16(0);
        switch (what)
        {
            // Without a next siege the day, hour and minute all go out as 0, which cannot be
            // mistaken for a weekday, as those run from 1 to 7.
            case SiegeCode.Schedule: visitor.Send(answer.I16(1).U8(Next is { } day ? DayOf(day) : (byte)0).U8((byte)(Next?.Hour ?? 0)).U8((byte)(Next?.Minute ?? 0))); break;

            // Applications are always taken, so today's hours are the ones to name.
            case SiegeCode.Terms: visitor.Send(answer.U8(0).Text8("").U8(0).I16(0).U8(DayOf(_world.LocalTime)).U8(0).U8(0)); break;
            case SiegeCode.Owner: visitor.Send(answer.U8(0).Text8(Owner?.Name).U8(Owner?.Nation ?? 0).I16((short)(Owner?.Members.Count ?? 0))); break;
        }
    }

    [Answers(Packets.WIZ_SIEGE, SiegeCode.Ranking, Stage.Playing)]
    public void SendRanking(Visitor visitor, Packet packet)
    {
        // The sort is stable, so clans with equal kills stay in the order of Contenders and still
        // get different places, counted from 1.
        var clans = Contenders.OrderByDescending(KillsOf).ToList();
        var list = SiegeCode.Of(SiegeCode.Ranking, SiegeCode.Clans).U16((ushort)clans.Count);
        foreach (var (place, clan) in clans.Index())
            list.I16(clan.Id).U16(0).Text16(clan.Name).U8(0).U16(KillsOf(clan)).U8(0).U8((byte)(place + 1));
        visitor.Send(list);
    }

    // From Monday, 1, to Sunday, 7
    private static byte DayOf(DateTime moment) => (byte)(moment.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)moment.DayOfWeek);

    /// <summary>
    /// A clan without an entry has 0 kills.
    /// </summary>
    private ushort KillsOf(Clan clan) => _kills.GetValueOrDefault(clan);

    // Who breaks up his clan would lose what it has paid or may still levy, and its members their fight.
    private string? TieOf(Clan clan) =>
        Castle.IsBesieged && Contenders.Contains(clan) ? "Your clan fights for Mirvane. Wait until the siege is over. / Klanın Mirvane için savaşıyor. Kuşatma bitene kadar bekle."
        : clan.BesiegesMirvane ? "Your clan has applied for the siege of Mirvane. Withdraw that with the herald first. / Klanın Mirvane kuşatmasına başvurdu. Önce tellalda başvuruyu geri çek."
        : clan.HoldsMirvane && Taxes.Sum > 0 ? "The herald keeps Mirvane's taxes for your clan. Levy them first. / Tellal, Mirvane'nin vergilerini klanın için saklıyor. Önce onları al."
        : null;

    private byte Apply(Visitor visitor)
    {
        // The pattern fails for a player without a clan as well as for one who is not its chief or
        // whose clan's flag is too low.
        if (visitor is not { Clan: { Flag: >= Clan.FirstAccreditedFlag } clan, Fame: ClanMember.Chief })
            return NoSuchRank;
        // Only a siege under way closes the list; applications are still taken while one is
        // gathering.
        if (Castle.IsBesieged)
            return NotNow;
        if (clan.HoldsMirvane)
            return HoldsCastle;
        if (clan.BesiegesMirvane)
            return HasApplied;
        if (ContenderBeside(clan) is { } ally)
        {
            Chat.Tell(visitor, $"Your ally {ally.Name} fights for Mirvane, and allies do not fight each other. Stand by its side, or leave the alliance first."
                + $" / Müttefikin {ally.Name} Mirvane için savaşıyor, müttefikler birbiriyle savaşmaz. Onun yanında dur ya da önce ittifaktan ayrıl.");
            return NotNow;
        }
        // The fee of 1,000,000 is the last hurdle because SpendMoney takes it at once. The
        // refusals above therefore cost nothing.
        if (!_world.Bags.SpendMoney(visitor, Fee))
            return TooPoor;
        clan.BesiegesMirvane = true;
        _world.Clans.Save();
        // The invariant culture keeps the date in the same form whatever the language of the
        // machine. Without a known date the application still counts, just without this message.
        if (Next is { } day)
            Chat.Tell(visitor, FormattableString.Invariant($"The siege begins on {day:yyyy-MM-dd} at {day:HH:mm}. / Kuşatmanın başlangıcı: {day:dd.MM.yyyy}, saat {day:HH:mm}."));
        return SiegeCode.Done;
    }

    private byte Cancel(Visitor visitor)
    {
        // Withdrawing needs an application, the chief and no siege under way; each of these
        // failures gives the same answer. The fee is not paid back here.
        if (visitor is not { Clan: { BesiegesMirvane: true } clan, Fame: ClanMember.Chief } || Castle.IsBesieged)
            return NotNow;
        clan.BesiegesMirvane = false;
        _world.Clans.Save();
        return SiegeCode.Done;
    }
}
