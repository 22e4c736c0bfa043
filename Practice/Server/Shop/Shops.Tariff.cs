namespace Velquor.Practice.Server;

// The tables hold the prices at the usual taxes. A king and the lord of Mirvane may set others.
internal sealed partial class Shops
{
    public const byte UsualTax = 5;

    /// <summary>What a player pays above the usual prices, in per cent; less than 0 when he pays less.</summary>
    public short TariffFor(Visitor buyer) =>
        (short)(_world.Kingdoms.Of(buyer).TaxRate - UsualTax + _world.Sieges.TaxIn(buyer.Zone) - UsualTax);

    /// <summary>Tells everybody, since clients reckon what a cart costs.</summary>
    public void TellTariff()
    {
        foreach (var visitor in _world.Players.InWorld.Where(visitor => visitor.Stage == Stage.Playing))
            _world.Travel.DescribeZone(visitor);
    }

    // As clients round it.
    private long PriceFor(Visitor buyer, Line line)
    {
        var usual = _world.Realm.Items[line.Item].Price * line.Count;
        return usual + usual * TariffFor(buyer) / 100;
    }
}
