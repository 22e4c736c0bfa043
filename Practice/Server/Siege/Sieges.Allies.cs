namespace Velquor.Practice.Server;

// Allies do not fight each other, so one clan of an alliance can contend for the castle. The others may stand by its side.
internal sealed partial class Sieges
{
    private Clan? ContenderBeside(Clan clan) => Contenders.FirstOrDefault(clan.IsAlliedWith);

    private static bool StandsBy(Visitor player, Clan? side) => player.Clan is { } clan && side != null && (clan == side || clan.IsAlliedWith(side));

    // Nobody is to be bound by a new alliance when he has paid for a fight, nor to escape one so.
    private string? RivalryBetween(Clan leading, Clan asked) =>
        Wants(asked) && _world.Clans.Store.All.Exists(clan => Wants(clan) && (clan == leading || clan.IsAlliedWith(leading)))
            ? "Both sides want Mirvane, and allies do not fight each other. Wait until the siege is over."
                + " / İki taraf da Mirvane'yi istiyor, müttefikler birbiriyle savaşmaz. Kuşatma bitene kadar bekle."
            : null;

    // The residents' clan attacks after the last call.
    private bool Wants(Clan clan) => Contenders.Contains(clan) || (_isGathering && clan == Rivals);

    private void ShowSides()
    {
        if (Castle.IsBesieged)
            SiegeColours.ShowAll(Castle);
    }

    // An ally's castle is left alone, and its lands pay at the end of a siege only.
    private void TellOfPeace()
    {
        if (Owner is not { } lord || Rivals is not { } rivals || !rivals.IsAlliedWith(lord))
            return;
        foreach (var member in _world.Clans.Present(lord))
            Chat.Tell(member, $"{rivals.Name} does not attack its allies. Mirvane's lands pay after a siege: end the alliance if you want one."
                + $" / {rivals.Name} müttefiklerine saldırmaz. Mirvane toprakları kuşatmadan sonra öder: kuşatma istiyorsan ittifakı bitir.");
    }
}
