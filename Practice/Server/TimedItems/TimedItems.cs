namespace Velquor.Practice.Server;

/// <summary>Items with a time limit. One whose time has run out lasts until its owner enters the world again.</summary>
internal static class TimedItems
{
    private const byte InBag = 0, Costume = 1, InMagicBag = 2;

    // Clients count the time left by their own calendar.
    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public static Item ForHours(Item item, int hours) => item with { Expires = (uint)(Now + hours * TimeSpan.SecondsPerHour) };

    /// <summary>Takes what has run out from a character, and from the storages that its account's characters share.</summary>
    public static void RemoveExpired(Visitor visitor)
    {
        foreach (var items in new[] { visitor.Character.Items, visitor.Account.Warehouse.Items, visitor.Account.VipStorage.Items })
        {
            foreach (var (slot, item) in items.Where(entry => entry.Value.Expires != 0 && entry.Value.Expires <= Now).ToList())
            {
                items.Remove(slot);
                visitor.Expired.Add(item.Number);
            }
        }
    }

    /// <summary>Tells a player who has entered what is gone.</summary>
    public static void Greet(Visitor visitor, Realm realm)
    {
        var names = string.Join(", ", visitor.Expired.Select(number => realm.Items[number].Name).Distinct());
        if (names.Length > 0)
            Chat.Tell(visitor, $"Its time was up, and it is gone: {names}. / Süresi doldu, artık yok: {names}.");
        visitor.Expired.Clear();
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.TemporaryItems, Stage.InWorld)]
    public static void SendList(Visitor visitor, Packet _)
    {
        var timed = visitor.Character.Items.Where(entry => entry.Value.Expires != 0).ToList();
        var list = Extension.Of(Extension.TemporaryItems).U8((byte)timed.Count);
        foreach (var (slot, item) in timed)
            list.U8(slot < ItemSlot.Costumes ? InBag : slot < ItemSlot.MagicBag ? Costume : InMagicBag).U32(item.Number).U16((ushort)slot).U32(item.Expires);
        visitor.Send(list);
    }
}
