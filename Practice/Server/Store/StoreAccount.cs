namespace Velquor.Practice.Server;

/// <summary>What an account has at the power-up store.</summary>
internal sealed class StoreAccount
{
    public uint Tc { get; set; }

    public uint Tl { get; set; }

    /// <summary>What can be given back, the newest first.</summary>
    public List<Purchase> Purchases { get; init; } = [];

    public ulong LastSerial { get; set; }

    /// <summary>The numbers of the prepaid cards that it has used.</summary>
    public SortedSet<uint> Cards { get; init; } = [];

    public void Add(bool tl, uint amount)
    {
        if (tl)
            Tl = uint.CreateSaturating((ulong)Tl + amount);
        else
            Tc = uint.CreateSaturating((ulong)Tc + amount);
    }

    /// <summary>False, and nothing is paid, when there is less.</summary>
    public bool Pay(bool tl, long amount)
    {
        if (amount < 0 || amount > (tl ? Tl : Tc))
            return false;
        if (tl)
            Tl -= (uint)amount;
        else
            Tc -= (uint)amount;
        return true;
    }

    /// <summary>Items that were paid for in TC.</summary>
    internal sealed record Purchase(ulong Serial, uint Item, int Count, uint Price, DateTimeOffset Until);
}
