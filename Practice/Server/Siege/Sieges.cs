/*
 * Runs the siege from the call for applications to the payment. Gather waits 150 seconds, lets
 * Challenge add the residents' clan and calls Begin if anybody attacks. From then on Tick runs
 * Muster until _end has come, and Begin(0) leads to Conclude. Who holds and who attacks is looked
 * up each time from the flags on the clans, so a change of hands in SetOwner counts at once, and
 * Describe shows it to the players at the castle.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// The castle of Mirvane: clans apply to attack it, and while the siege goes on each of them may raise its banner there.
/// Whose banner flies at the end keeps the castle. The clans' file has who holds it and who has applied.
/// </summary>
internal sealed partial class Sieges
{
    public const ushort CastleZone = 30;
    public const int SecondsToGather = 150, SecondsOfASiege = 600;

    private const int ApplicationText = 3825, CastleText = 3826, JourneyText = 3827, BannerText = 3828, ReturnText = 3829;
    private const byte EventTimer = 7;
    private const string Word = "siege";

    private static readonly (short Prototype, byte Nation)[] s_banners = [(14004, 1), (14005, 2)];

    private readonly GameWorld _world;
    private readonly Dictionary<Clan, ushort> _kills = [];
    /// <summary>
    /// This is local time, while _end counts in the seconds of GameWorld.Now. During the gathering
    /// it is the planned start, still to come.
    /// </summary>
    private DateTime _began;
    private double _end;
    private short _flag;
    private bool _isGathering;

    public Sieges(GameWorld world)
    {
        _world = world;
        _volunteers = new Volunteers(world);
        var talk = world.NpcTalk;
        talk.Offer(NpcRole.Herald, ApplicationText, (visitor, _) => visitor.Send(SiegeCode.Of(SiegeCode.Information, SiegeCode.Menu)));
        talk.Offer((visitor, npc) => IsLord(visitor) && talk.PlanOf(npc)?.Role == NpcRole.Herald, CastleText, (visitor, _) => OpenCastle(visitor));
        talk.Offer(NpcRole.Herald, JourneyText, (visitor, _) => Take(visitor, CastleZone));
        talk.Offer(NpcRole.BannerKeeper, BannerText, (visitor, _) => RaiseBanner(visitor));
        talk.Offer(NpcRole.BannerKeeper, ReturnText, (visitor, _) => Take(visitor, world.Zones[0].Number));
        world.Events.Offer(Word, "the siege of Mirvane, for clans that have applied with the herald / Mirvane kuşatması, tellala başvuran klanlar için", Gather);
        world.Events.Greeting += Receive;
        world.Clans.Joined += SiegeColours.Show;
        world.Clans.Ties.Add(TieOf);
        world.Alliances.Obstacles.Add(RivalryBetween);
        world.Alliances.Changed += ShowSides;
        world.Fights.Died += Count;
        world.Ticked += Tick;
    }

    /// <summary>Who holds the castle; null when nobody does.</summary>
    public Clan? Owner => _world.Clans.Store.All.Find(clan => clan.HoldsMirvane);

    private List<Clan> Attackers => _world.Clans.Store.All.FindAll(clan => clan.BesiegesMirvane);

    /// <summary>The clans that fight for the castle, its owner among them.</summary>
    private IEnumerable<Clan> Contenders => Attackers.Concat(Owner is { } lord ? [lord] : []).Distinct();

    private Zone Castle => _world.ZoneOf(CastleZone)!;

    /// <summary>Gives the castle to a clan, with what its lands have paid.</summary>
    public void GiveCastle(Clan clan)
    {
        // Keep writes to the owner's taxes, so there has to be an owner first.
        SetOwner(clan);
        Keep(s_income);
    }

    /// <summary>Begins a siege of some seconds; 0 ends it.</summary>
    public void Begin(int seconds)
    {
        // Read before it is overwritten: only a siege that was on is concluded, and Begin(0) in
        // peace pays nobody. More seconds during a siege set a new end without concluding it.
        var wasBesieged = Castle.IsBesieged;
        _kills.Clear();
        (_end, _began, _isGathering) = (_world.Now + seconds, _world.LocalTime, false);
        // Drops what Gather has put off under the same key, or it would start the siege anew when
        // its time came.
        _world.Events.Cancel(this);
        Castle.IsBesieged = seconds > 0;
        Castle.Players.ForEach(Describe);
        SiegeColours.ShowAll(Castle);
        if (seconds == 0)
        {
            if (wasBesieged)
                Conclude();
            return;
        }
        Shouts.Proclaim(_world, "The siege of Mirvane has begun. The herald shows the way. / Mirvane kuşatması başladı. Yolu tellal gösterir.");
    }

    /// <summary>Tells a player at the castle who holds it. Clients then take the siege for over, so the time left follows at once.</summary>
    public void Describe(Visitor visitor)
    {
        if (visitor.Zone.Number != CastleZone)
            return;
        ShowBanner();
        // At least 1 while the siege lasts, because 0 goes out when there is none: 0.4 seconds
        // left are sent as 1, 599.7 as 599.
        var left = Castle.IsBesieged ? (uint)Math.Max(1, _end - _world.Now) : 0;
        visitor.Send(SiegeCode.Of(SiegeCode.Flag, 1).I16(Owner?.Id ?? 0).I16(_flag));
        visitor.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(0).U8(EventTimer).U64(0).U32(SiegeCode.TimerKind).U8(SiegeCode.TimerSubKind).U32(left));
    }

    private void Receive(Visitor visitor)
    {
        Describe(visitor);
        if (visitor.Zone != Castle)
            return;
        // ObstacleTo has an answer for whoever is no contender: during a siege, a visitor whose
        // clan neither holds nor besieges the castle is turned away there, as is one without a
        // clan.
        if (!Castle.IsBesieged)
            Chat.Tell(visitor, "Nobody fights for Mirvane now. Holt, the banner keeper, takes you back, and so does \"Return to town\". / Şu an Mirvane için savaşan yok. Sancaktar Holt seni geri götürür, \"Şehre dön\" de öyle.");
        else if (Owner is { } lord && StandsBy(visitor, lord))
            Chat.Tell(visitor, $"The banner of {lord.Name} flies here. Keep the attackers away from the pole until the siege ends, and it stays there. / Burada {lord.Name} klanının sancağı dalgalanıyor. Kuşatma bitene kadar saldıranları direğe yaklaştırmayın, o da yerinde kalsın.");
        else if (visitor.Clan is not { } clan || !Contenders.Contains(clan))
            Chat.Tell(visitor, ObstacleTo(visitor)!);
        else
            Chat.Tell(visitor, "Beat those who guard the pole in the castle, then have its keeper raise your clan's banner. Whose banner flies at the end keeps Mirvane. / Kaledeki direği koruyanları yen, sonra sancaktara klanının sancağını çektir. Sonunda kimin sancağı dalgalanıyorsa Mirvane onundur.");
    }

    // The last call for applications. A siege that has no attackers is called off.
    private void Gather(Visitor visitor)
    {
        if (_isGathering || Castle.IsBesieged)
        {
            Chat.Tell(visitor, "There is a siege already. / Zaten bir kuşatma var.");
            return;
        }
        (_isGathering, _began) = (true, _world.LocalTime.AddSeconds(SecondsToGather));
        Shouts.Proclaim(_world, "The siege of Mirvane is near. Clan leaders can still apply with the herald for two minutes and a half. / Mirvane kuşatması yakın. Klan liderleri iki buçuk dakika daha tellala başvurabilir.");
        _world.Events.After(SecondsToGather, this, () =>
        {
            _isGathering = false;
            // Has to come before the count, for it may add an attacker: a castle that is held can
            // be fought for even if no clan has applied.
            Challenge();
            if (Attackers.Count > 0)
            {
                Begin(SecondsOfASiege);
                return;
            }
            Shouts.Proclaim(_world, "No clan wants Mirvane today, so there is no siege. / Bugün Mirvane'yi isteyen klan yok, kuşatma yapılmıyor.");
            TellOfPeace();
        });
    }

    private void Conclude()
    {
        // Copied before the flags are cleared. Contenders is worked out anew at each use, and
        // would then give the owner alone.
        var fighters = Contenders.ToList();
        Attackers.ForEach(clan => clan.BesiegesMirvane = false);
        _world.Clans.Save();
        _volunteers.Dismiss();
        // Comes before the reminders, which name the sum of the taxes. Begin has already cleared
        // IsBesieged, so Remind tells of losses too.
        Collect();
        Shouts.Proclaim(_world, Owner is { } lord ? $"The siege is over. {lord.Name} holds Mirvane. / Kuşatma bitti. Mirvane {lord.Name} klanının."
            : "The siege is over, and Mirvane stands empty. / Kuşatma bitti. Mirvane boş kaldı.");
        foreach (var player in _world.Players.InWorld)
            Remind(player);
        // Both sides are paid, if they are at the castle now; the last argument marks those who
        // stand by the owner.
        foreach (var player in Castle.Players.Where(player => player.Peer != null && fighters.Exists(clan => StandsBy(player, clan))).ToList())
            EventPay.Give(_world, player, Word, StandsBy(player, Owner));
    }

    /// <summary>
    /// Leaves one holder at most. A clan that loses the castle keeps its taxes until Collect, so if
    /// it wins the castle back in the same siege, they are still there.
    /// </summary>
    private void SetOwner(Clan clan)
    {
        _world.Clans.Store.All.ForEach(other => other.HoldsMirvane = other == clan);
        clan.Taxes ??= new CastleTaxes(); // its lands pay at the end of the siege
        _world.Clans.Save();
        // Raised before Describe sends it, so that each change of hands goes out with a new
        // number.
        _flag++;
        Castle.Players.ForEach(Describe);
    }

    // On the pole are the colours of the owner's nation.
    private void ShowBanner()
    {
        foreach (var (prototype, nation) in s_banners)
        {
            // An owner of nation 1 opens 14004 and closes 14005; without an owner both are closed.
            // A banner that is right already is left alone, so Describe can ask for this with each
            // player.
            if (Castle.Creatures.Find(thing => thing.Origin.Prototype == prototype) is { } banner && banner.IsOpen != (Owner?.Nation == nation))
                ZoneObjects.Show(banner, !banner.IsOpen);
        }
    }

    private void Take(Visitor visitor, int zone)
    {
        if (_world.ZoneOf(zone) is { } there)
            _world.Travel.Send(visitor, there, there.Plan.HomeOf(visitor.Nation));
    }

    private void Tick()
    {
        if (!Castle.IsBesieged)
            return;
        // Begin(0) clears IsBesieged, so the next tick returns above and the siege is concluded
        // once.
        if (_world.Now >= _end)
            Begin(0);
        else
            Muster();
    }
}
