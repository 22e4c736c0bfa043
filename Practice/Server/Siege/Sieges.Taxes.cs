namespace Velquor.Practice.Server;

// What the lands of Mirvane pay to the clan that holds it. Higher rates bring it more, and make the shops there dearer.
internal sealed partial class Sieges
{
    private const short NothingToLevy = -2;

    // Of each siege, at the usual rates.
    private static readonly CastleTaxes s_income = new() { Dungeon = 5_000, Pellisar = 15_000, Mirvane = 10_000 };

    private CastleTaxes Taxes => Owner?.Taxes ?? s_income;

    /// <summary>The tax of a zone, in per cent. Pellisar's holds wherever it isn't Mirvane's.</summary>
    public short TaxIn(Zone zone) => zone == Castle ? Taxes.MirvaneRate : Taxes.PellisarRate;

    // What the clan that has held its castle did not levy before is still there. One that has lost it loses that, too.
    private void Collect()
    {
        foreach (var clan in _world.Clans.Store.All)
            clan.Taxes = clan.HoldsMirvane ? Taxes.With(s_income) : null;
        _world.Clans.Save();
        _world.Shops.TellTariff();
    }

    [Answers(Packets.WIZ_SIEGE, SiegeCode.Taxes, Stage.Playing)]
    public void TakeTax(Visitor visitor, Packet packet)
    {
        var (what, value) = (packet.read_byte(), packet.read_short());
        if (packet.IsCut())
            return;
        var answer = SiegeCode.Of(SiegeCode.Taxes, what);
        var taxes = Taxes;
        switch (what)
        {
            case SiegeCode.Collected:
                visitor.Send(answer.I16(SiegeCode.Done).I16(taxes.PellisarRate).I16(taxes.MirvaneRate).U32(IsLord(visitor) ? taxes.Sum : 0));
                break;
            case SiegeCode.Levy when IsLord(visitor) && !Bags.HasRoom(visitor, taxes.Sum, told: visitor): break;
            case SiegeCode.Levy when IsLord(visitor) && taxes.Sum is > 0 and var money:
                visitor.Send(answer.I16(SiegeCode.Done).U32(money));
                _world.Bags.GiveMoney(visitor, money);
                Keep(taxes with { Dungeon = 0, Pellisar = 0, Mirvane = 0 });
                break;
            case SiegeCode.Levy: visitor.Send(answer.I16(IsLord(visitor) ? NothingToLevy : (short)0)); break;
            case SiegeCode.PellisarTax or SiegeCode.MirvaneTax when IsLord(visitor) && value is >= 0 and <= SiegeCode.HighestTax:
                Keep(what == SiegeCode.PellisarTax ? taxes with { PellisarRate = value } : taxes with { MirvaneRate = value });
                visitor.Send(answer.I16(SiegeCode.Done).I16(value));
                break;
            default: visitor.Send(answer.I16(0)); break;
        }
    }

    /// <summary>Tells the castle's lord of its taxes, and the chief of a clan that held it that it is lost: he may have been away when that happened.</summary>
    public void Remind(Visitor visitor)
    {
        if (!Castle.IsBesieged)
            TellOfLoss(visitor); // else his clan may still win it back, and the end of the siege reminds everybody
        if (IsLord(visitor) && Taxes.Sum is > 0 and var money)
            Chat.Tell(visitor, Wording.WithAmount("Your clan holds Mirvane. The herald keeps its taxes for you: {0} Crell. Who loses the castle loses them too."
                + " / Mirvane klanının. Vergilerini tellal senin için saklıyor: {0} Crell. Kaleyi kaybeden onları da kaybeder.", money));
    }

    private void TellOfLoss(Visitor visitor)
    {
        var (before, now) = (visitor.Character.Lordship, visitor.Clan is { } clan && clan == Owner ? clan.Name : null);
        if (before != now)
        {
            visitor.Character.Lordship = now;
            _world.Players.Save(visitor);
        }
        if (now == null && before != null && before == visitor.Clan?.Name && visitor.Fame == ClanMember.Chief)
            Chat.Tell(visitor, "Your clan has lost Mirvane, and the taxes that were left there. / Klanın Mirvane'yi ve orada kalan vergileri kaybetti.");
    }

    private void Keep(CastleTaxes taxes)
    {
        Owner!.Taxes = taxes;
        _world.Clans.Save();
        _world.Shops.TellTariff();
    }

    private bool IsLord(Visitor visitor) => visitor is { Clan: { } clan, Fame: ClanMember.Chief } && clan == Owner;

    private void OpenCastle(Visitor visitor) => visitor.Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Administration)
        .U32(Taxes.Dungeon).U32(Taxes.Pellisar).U32(Taxes.Mirvane));
}
