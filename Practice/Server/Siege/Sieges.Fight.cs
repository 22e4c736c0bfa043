/*
 * Brings resident fighters into a siege and decides who may raise a banner. Each tick of a siege
 * runs Muster, which calls residents for clans that lack them and may let one from the residents'
 * own clan raise its banner. Players reach RaiseBanner through the banner keeper, and ObstacleTo
 * judges both by the same rules. The flags HoldsMirvane and BesiegesMirvane on the clans say who
 * fights for what.
 */
namespace Velquor.Practice.Server;

// The fight around the banner. Residents stand by each clan that has come, so that one player can lay siege or hold the castle.
internal sealed partial class Sieges
{
    private const int Defenders = 2, Attacking = 2;
    private const float Guarded = 9, Sight = 12, Camp = 8;

    private readonly Volunteers _volunteers;

    private Spot Banner => Castle.Creatures.Find(npc => _world.NpcTalk.PlanOf(npc)?.Role == NpcRole.BannerKeeper)?.Place ?? default;

    // The residents' own clan wants the castle whenever another has it.
    private Clan? Rivals => _world.Clans.Store.All.Find(clan =>
        clan.Flag >= Clan.FirstAccreditedFlag && clan.Members.Exists(member => member is { IsResident: true, Fame: ClanMember.Chief }));

    private void Challenge()
    {
        // Without an owner or an applicant there is nothing to fight for, so the residents' clan
        // does not apply, and Gather calls the siege off.
        if (Rivals is { HoldsMirvane: false } rivals && (Owner != null || Attackers.Count > 0) && ContenderBeside(rivals) == null)
            rivals.BesiegesMirvane = true;
    }

    // They come with the first player, and go with the last. A clan that follows later brings its own.
    private void Muster()
    {
        var players = Castle.Players.Where(player => player.Peer != null).ToList();
        // Average throws on an empty list, so this has to be checked first. Its fraction is cut:
        // levels 60 and 61 give 60.
        if (players.Count == 0)
            _volunteers.Dismiss();
        else
            Contenders.Where(clan => Lacks(clan, players)).ToList().ForEach(clan => Call(clan, (int)players.Average(player => player.Character.Level)));
        foreach (var resident in _volunteers.Present.Where(resident => resident.Clan == Rivals && resident.Place.DistanceTo(Banner) <= Guarded / 2))
        {
            // Asked here first, or RaiseBanner would tell a blocked resident of the obstacle on
            // each tick.
            if (ObstacleTo(resident) != null)
                continue;
            RaiseBanner(resident);
            // Once the banner is up the clan holds the castle, and ObstacleTo would turn the next
            // resident away.
            break;
        }
    }

    /// <summary>
    /// The residents' clan and the owner need no player here; another attacker gets residents only
    /// while one of its players is in the castle.
    /// </summary>
    private bool Lacks(Clan clan, List<Visitor> players) =>
        (clan == Rivals || clan == Owner || players.Exists(player => player.Clan == clan)) && !_volunteers.Present.Any(resident => resident.Clan == clan);

    private void Call(Clan clan, int playersLevel)
    {
        var orders = new Orders(
            resident => Orders.Nearest(resident, Castle.Players.Where(HasSetOut), Sight),
            resident => (Orders.Beside(resident, Banner), Orders.Run)) { Clan = clan, SecondsDead = 30 };
        _volunteers.Call(Castle, clan.Nation, clan.HoldsMirvane ? Defenders : Attacking, playersLevel, orders, clan.HoldsMirvane ? Banner : null);
    }

    // Clans of one nation rise in the same camp: there the residents of one would fell the other again and again.
    private bool HasSetOut(Visitor player) => player.Place.DistanceTo(Castle.Plan.HomeOf(player.Nation)) > Camp;

    /// <summary>
    /// Null means that the visitor may raise the banner. It also means that his clan isn't null and
    /// has applied, which RaiseBanner relies on.
    /// </summary>
    private string? ObstacleTo(Visitor visitor)
    {
        if (!Castle.IsBesieged)
            return "A banner is raised while a siege goes on. / Sancak, kuşatma sürerken çekilir.";
        if (visitor.Clan is { HoldsMirvane: true })
            return "Your banner flies already. Keep it there! / Sancağınız zaten dalgalanıyor. Onu koruyun!";
        if (visitor.Clan is not { BesiegesMirvane: true } clan)
        {
            return visitor.Clan is { } helpers && ContenderBeside(helpers) is { } ally
                ? $"You stand by {ally.Name}, so its members raise the banner. / {ally.Name} klanının yanındasın, sancağı onun üyeleri çeker."
                : "Only clans that have applied raise a banner here. / Burada yalnız başvurmuş klanlar sancak çeker.";
        }
        if (Owner is { } lord && clan.IsAlliedWith(lord))
            return $"The banner of your ally {lord.Name} flies here, and allies do not fight each other. Leave the alliance first."
                + $" / Burada müttefikin {lord.Name} klanının sancağı dalgalanıyor, müttefikler birbiriyle savaşmaz. Önce ittifaktan ayrıl.";
        return Castle.Players.Exists(other => other.Place.DistanceTo(Banner) <= Guarded && Fights.AreEnemies(visitor, other) && other.IsAlive)
            ? "Its defenders still stand around the pole. Beat them first. / Savunanlar hâlâ direğin başında. Önce onları yen."
            : null;
    }

    private void RaiseBanner(Visitor visitor)
    {
        if (ObstacleTo(visitor) is { } obstacle)
        {
            Chat.Tell(visitor, obstacle);
            return;
        }
        var clan = visitor.Clan!;
        // Marked before SetOwner, after which Owner is the new clan. That one keeps its own mark,
        // so until the siege ends it is both attacker and owner, and Contenders needs Distinct.
        if (Owner is { } former)
            former.BesiegesMirvane = true; // it may take the castle back
        SetOwner(clan);
        Shouts.Proclaim(_world, $"The banner of {clan.Name} flies over Mirvane. / Mirvane'de {clan.Name} klanının sancağı dalgalanıyor.");
    }

    private void Count(Fighter fallen, Fighter killer)
    {
        if (Castle.IsBesieged && killer.Player is { Clan: { } clan } && fallen is Visitor && killer.Zone == Castle)
            _kills[clan] = (ushort)(KillsOf(clan) + 1);
    }
}
