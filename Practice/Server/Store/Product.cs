namespace Velquor.Practice.Server;

/// <summary>Something that the power-up store sells.</summary>
/// <param name="Id">What requests name it by.</param>
/// <param name="Units">How many items one purchase brings.</param>
/// <param name="Tl">Paid in the second currency.</param>
internal sealed record Product(uint Id, uint Item, uint Price, byte Category, ushort Units = 1, bool Tl = false)
{
    /// <summary>The currency as the wire has it.</summary>
    public byte PriceType => Tl ? (byte)1 : (byte)0;
}
