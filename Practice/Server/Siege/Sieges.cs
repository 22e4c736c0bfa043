namespace Velquor.Practice.Server;

/// <summary>
/// The castle of Mirvane: clans apply to attack it, and while the siege goes on each of them may raise its banner there.
/// Whose banner flies at the end keeps the castle. All of it ends with the server.
/// </summary>
internal sealed partial class Sieges
{
    public const ushort CastleZone = 30;

    private const int ApplicationText = 3825, CastleText = 3826, JourneyText = 3827, BannerText = 3828, ReturnText = 3829;
    private const uint Fee = 1_000_000;
    private const byte EventTimer = 7;
    private const byte NoSuchRank = 4, HasApplied = 2, NotNow = 3, HoldsCastle = 5, TooPoor = 6;

    private readonly GameWorld _world;
    private readonly List<Clan> _attackers = [];
    private readonly Dictionary<Clan, ushort> _kills = [];
    private Clan? _owner;
    private double _end;
    private short _flag;

    public Sieges(GameWorld world)
    {
        _world = world;
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Herald, ApplicationText, (visitor, _) => visitor.Send(SiegeCode.Of(SiegeCode.Information, SiegeCode.Menu)));
        talk.Offer((visitor, npc) => IsLord(visitor) && talk.PlanOf(npc)?.Role == NpcRole.Herald, CastleText, (visitor, _) => OpenCastle(visitor));
        talk.Offer(NpcRole.Herald, JourneyText, (visitor, _) => Take(visitor, CastleZone));
        talk.Offer(NpcRole.BannerKeeper, BannerText, (visitor, _) => RaiseBanner(visitor));
        talk.Offer(NpcRole.BannerKeeper, ReturnText, (visitor, _) => Take(visitor, world.Zones[0].Number));
        world.Travel.Arrived += Describe;
        world.Fights.Died += Count;
        world.Ticked += Tick;
    }

    /// <summary>Who holds the castle; null when nobody does, or the clan is no more.</summary>
    public Clan? Owner => _owner is { } clan && Exists(clan) ? clan : null;

    private Zone Castle => _world.ZoneOf(CastleZone)!;

    /// <summary>Gives the castle to a clan, with what its lands have paid.</summary>
    public void GiveCastle(Clan clan)
    {
        _owner = clan;
        _flag++;
        _taxes = NewTaxes;
        Castle.Players.ForEach(Describe);
    }

    /// <summary>Begins a siege of some seconds; 0 ends it.</summary>
    public void Begin(int seconds)
    {
        _kills.Clear();
        _end = _world.Now + seconds;
        Castle.IsBesieged = seconds > 0;
        if (seconds == 0)
            _attackers.Clear();
        Castle.Players.ForEach(Describe);
        Announce(seconds > 0 ? "The siege of Mirvane has begun. The herald shows the way. / Mirvane kuşatması başladı. Yolu tellal gösterir."
            : Owner is { } lord ? $"The siege is over. {lord.Name} holds Mirvane. / Kuşatma bitti. Mirvane sahibini buldu."
            : "The siege is over, and Mirvane stands empty. / Kuşatma bitti. Mirvane boş kaldı.");
    }

    /// <summary>Tells a player at the castle who holds it. Clients then take the siege for over, so the time left follows at once.</summary>
    public void Describe(Visitor visitor)
    {
        if (visitor.Zone.Number != CastleZone)
            return;
        var left = Castle.IsBesieged ? (uint)Math.Max(1, _end - _world.Now) : 0;
        visitor.Send(SiegeCode.Of(SiegeCode.Flag, 1).I16(Owner?.Id ?? 0).I16(_flag));
        visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(EventTimer).U64(0).U32(SiegeCode.TimerKind).U8(SiegeCode.TimerSubKind).U32(left));
    }

    public void TakeApplication(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case SiegeCode.Apply: visitor.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Apply).U8(Apply(visitor))); break;
            case SiegeCode.Cancel when visitor is { Clan: { } clan, Fame: ClanMember.Chief } && !Castle.IsBesieged && _attackers.Remove(clan):
                visitor.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Cancel).U8(SiegeCode.Done));
                break;
            case SiegeCode.Cancel: visitor.Send(SiegeCode.Of(SiegeCode.Application, SiegeCode.Cancel).U8(NotNow)); break;
            case SiegeCode.Applicants:
                _attackers.RemoveAll(clan => !Exists(clan));
                var list = SiegeCode.Of(SiegeCode.Application, SiegeCode.Applicants).U8((byte)_attackers.Count);
                _attackers.ForEach(clan => list.I16(clan.Id).Text8(clan.Name).U8(clan.Nation).I16((short)clan.Members.Count));
                visitor.Send(list);
                break;
        }
    }

    public void TakeQuestion(Visitor visitor, Packet packet)
    {
        var (what, now) = (packet.read_byte(), _world.Date.ToLocalTime());
        var day = (byte)(now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)now.DayOfWeek);
        var answer = SiegeCode.Of(SiegeCode.Information, what).I16(0);
        switch (what)
        {
            // No calendar begins a siege here, so only one that goes on is on the list.
            case SiegeCode.Schedule: visitor.Send(answer.I16(1).U8(Castle.IsBesieged ? day : (byte)0).U8((byte)now.Hour).U8((byte)now.Minute)); break;
            case SiegeCode.Terms: visitor.Send(answer.U8(0).Text8("").U8(0).I16(0).U8(day).U8(0).U8(0)); break;
            case SiegeCode.Owner: visitor.Send(answer.U8(0).Text8(Owner?.Name).U8(Owner?.Nation ?? 0).I16((short)(Owner?.Members.Count ?? 0))); break;
        }
    }

    public void SendRanking(Visitor visitor, Packet packet)
    {
        var clans = _attackers.Where(Exists).Concat(Owner is { } lord ? [lord] : []).Distinct().OrderByDescending(KillsOf).ToList();
        var list = SiegeCode.Of(SiegeCode.Ranking, SiegeCode.Clans).U16((ushort)clans.Count);
        foreach (var (place, clan) in clans.Index())
            list.I16(clan.Id).U16(0).Text16(clan.Name).U8(0).U16(KillsOf(clan)).U8(0).U8((byte)(place + 1));
        visitor.Send(list);
    }

    private bool Exists(Clan clan) => _world.Clans.Store.All.Contains(clan);

    private ushort KillsOf(Clan clan) => _kills.GetValueOrDefault(clan);

    private void Announce(string news)
    {
        foreach (var player in _world.Players.InWorld)
            Chat.Tell(player, news);
    }

    private void Take(Visitor visitor, int zone)
    {
        if (_world.ZoneOf(zone) is { } there)
            _world.Travel.Send(visitor, there, there.Plan.HomeOf(visitor.Nation));
    }

    private byte Apply(Visitor visitor)
    {
        if (visitor is not { Clan: { Flag: >= Clan.FirstAccreditedFlag } clan, Fame: ClanMember.Chief })
            return NoSuchRank;
        if (Castle.IsBesieged)
            return NotNow;
        if (clan == Owner)
            return HoldsCastle;
        if (_attackers.Contains(clan))
            return HasApplied;
        if (!_world.Bags.SpendMoney(visitor, Fee))
            return TooPoor;
        _attackers.Add(clan);
        return SiegeCode.Done;
    }

    private void RaiseBanner(Visitor visitor)
    {
        if (!Castle.IsBesieged || visitor.Clan is not { } clan || !_attackers.Contains(clan))
        {
            Chat.Tell(visitor, "That is for clans that have applied, while a siege goes on. / Bu, kuşatma sürerken başvurmuş klanlar içindir.");
            return;
        }
        GiveCastle(clan);
        Announce($"The banner of {clan.Name} flies over Mirvane. / Mirvane'de yeni bir sancak dalgalanıyor.");
    }

    private void Count(Fighter fallen, Fighter killer)
    {
        if (Castle.IsBesieged && killer is Visitor { Clan: { } clan } && fallen is Visitor && killer.Zone == Castle)
            _kills[clan] = (ushort)(KillsOf(clan) + 1);
    }

    private void Tick()
    {
        if (Castle.IsBesieged && _world.Now >= _end)
            Begin(0);
    }
}
