namespace Velquor.Practice.Server;

// What the lands of Mirvane pay to the clan that holds it. The rates are kept, and have no effect.
internal sealed partial class Sieges
{
    private const short NothingToLevy = -2;

    private readonly Dictionary<byte, short> _rates = new() { [SiegeCode.PellisarTax] = 5, [SiegeCode.MirvaneTax] = 5 };
    private (uint Dungeon, uint Pellisar, uint Mirvane) _taxes;

    private static (uint, uint, uint) NewTaxes => (5_000, 15_000, 10_000);

    // What the clan that has held its castle did not levy before is still there.
    private void Collect(bool isHeld)
    {
        var (dungeon, pellisar, mirvane) = NewTaxes;
        _taxes = isHeld ? (_taxes.Dungeon + dungeon, _taxes.Pellisar + pellisar, _taxes.Mirvane + mirvane) : NewTaxes;
    }

    private uint Collected => _taxes.Dungeon + _taxes.Pellisar + _taxes.Mirvane;

    [Answers(Packets.WIZ_SIEGE, SiegeCode.Taxes, Stage.Playing)]
    public void TakeTax(Visitor visitor, Packet packet)
    {
        var (what, value) = (packet.read_byte(), packet.read_short());
        if (packet.IsCut())
            return;
        var answer = SiegeCode.Of(SiegeCode.Taxes, what);
        switch (what)
        {
            case SiegeCode.Collected:
                visitor.Send(answer.I16(SiegeCode.Done).I16(_rates[SiegeCode.PellisarTax]).I16(_rates[SiegeCode.MirvaneTax])
                    .U32(IsLord(visitor) ? Collected : 0));
                break;
            case SiegeCode.Levy when IsLord(visitor) && !Bags.HasRoom(visitor, Collected, told: visitor): break;
            case SiegeCode.Levy when IsLord(visitor) && Collected is > 0 and var money:
                visitor.Send(answer.I16(SiegeCode.Done).U32(money));
                _world.Bags.GiveMoney(visitor, money);
                _taxes = default;
                break;
            case SiegeCode.Levy: visitor.Send(answer.I16(IsLord(visitor) ? NothingToLevy : (short)0)); break;
            case SiegeCode.PellisarTax or SiegeCode.MirvaneTax when IsLord(visitor) && value is >= 0 and <= SiegeCode.HighestTax:
                _rates[what] = value;
                visitor.Send(answer.I16(SiegeCode.Done).I16(value));
                break;
            default: visitor.Send(answer.I16(0)); break;
        }
    }

    private bool IsLord(Visitor visitor) => visitor is { Clan: { } clan, Fame: ClanMember.Chief } && clan == Owner;

    private void OpenCastle(Visitor visitor) => visitor.Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Administration)
        .U32(_taxes.Dungeon).U32(_taxes.Pellisar).U32(_taxes.Mirvane));
}
