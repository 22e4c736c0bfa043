using Velquor.Practice.Server;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Tests.Practice;

/// <summary>A warrior in the world, with its items as both the client and the server have them. Slots count as in <see cref="ItemSlot"/>.</summary>
internal sealed class BagPlay : IDisposable
{
    public const uint Sword = 210001000, GreatSword = 220001000, Axe = 310001000, Shield = 600004000, Helmet = 293001000, Staff = 180001000;
    public const uint ReedRing = 333001000, Earring = 331001000, Broth = 389160000, Claw = 379001000, Wings = 810100000, Hat = 810001000;

    public BagPlay(ClientSetup? setup = null)
    {
        Client = new WholeClient(setup).Start();
        Main = Client.EnterWorld();
    }

    public static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    public WholeClient Client { get; }

    public CGameProcMain Main { get; }

    public CUIInventory Inventory => Main.m_pUIInventory;

    public GameWorld World => Client.Server.World;

    public Visitor OnServer => World.Players.InWorld.Single(visitor => visitor.Peer != null);

    public void Dispose() => Client.Dispose();

    public static (byte District, int Slot) PlaceOf(int slot) => slot switch
    {
        < ItemSlot.Bag => (UIWND_DISTRICT_INVENTORY_SLOT, slot),
        < ItemSlot.Costumes => (UIWND_DISTRICT_INVENTORY_INV, slot - ItemSlot.Bag),
        < ItemSlot.Holders => (CUIInventory.UIWND_DISTRICT_COS_SLOT, ItemSlot.CostumeOf(slot)),
        < ItemSlot.MagicBag => (CUIInventory.UIWND_DISTRICT_BAG_SLOT, slot - ItemSlot.Holders),
        _ => (CUIInventory.UIWND_DISTRICT_MAGIC_BAG, slot - ItemSlot.MagicBag),
    };

    public __IconItemSkill? At(int slot) => Inventory.DistrictArray(PlaceOf(slot).District)![PlaceOf(slot).Slot];

    public CQ7UIArea Cell(int slot) => Inventory.DistrictArea(PlaceOf(slot).District, PlaceOf(slot).Slot)!;

    /// <summary>A slot by chance, up to the end of the first page, for which the window has a cell.</summary>
    public int AnySlot(Random dice)
    {
        var slots = Enumerable.Range(0, ItemSlot.MagicBag + ItemSlot.MagicBagPage).Where(slot => Cell(slot) != null).ToArray();
        return slots[dice.Next(slots.Length)];
    }

    /// <summary>The first slot that holds an item on the client.</summary>
    public int SlotOf(uint number) => Enumerable.Range(0, ItemSlot.End).First(slot => At(slot)?.GetItemID() == number);

    /// <summary>Has the server give one of each item, and waits until the client has them.</summary>
    public void Give(params uint[] numbers)
    {
        Assert.All(numbers, number => Assert.True(World.Bags.Give(OnServer, number)));
        Settle();
    }

    /// <summary>Has the server change an item of the bag in a way that it tells only with the whole list, such as its flag.</summary>
    public void Change(uint number, Func<Item, Item> change)
    {
        var slot = SlotOf(number);
        OnServer.Character.Items[slot] = change(OnServer.Character.Items[slot]);
        ItemMoves.SendBag(OnServer, new Packet());
        Settle();
    }

    /// <summary>Leaves no slot of the bag empty, with things that weigh next to nothing.</summary>
    public void FillBag()
    {
        while (World.HasRoom(OnServer, [new Prize(Hat)]))
            Assert.True(World.Bags.Give(OnServer, Hat));
        Settle();
        Assert.All(Inventory.Bag, Assert.NotNull);
    }

    public void OpenBag()
    {
        if (Inventory.m_bVisible && !Inventory.m_bClosingNow)
            return;
        Inventory.Open();
        Client.Step(2);
    }

    public void Drag(int from, int to) => Client.Drag(Cell(from), Cell(to));

    public void RightClick(int slot) => Client.Click(Cell(slot), WholeClient.RightButton);

    /// <summary>Waits for what is on its way, until both sides have the same.</summary>
    public void Settle()
    {
        Client.Until(() => !CQ7UIBase.MustWait && !Inventory.IsUnsettled && !Differences().Any());
        Client.Step();
    }

    /// <summary>Waits for a line of the information window.</summary>
    public void UntilLine(string beginning) =>
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith(beginning, StringComparison.Ordinal)), beginning);

    /// <summary>What the client has otherwise than the server, and the icons that are not where their items are.</summary>
    public IEnumerable<string> Differences()
    {
        var (character, own) = (OnServer.Character, Me.m_InfoExt);
        if (own.iGold != character.Money)
            yield return $"the money is {own.iGold}, on the server {character.Money}";
        for (var slot = 0; slot < ItemSlot.End; slot++)
        {
            var (record, kept) = (At(slot), character.Items.GetValueOrDefault(slot));
            var shown = record == null ? null
                : new Item(record.GetItemID(), (ushort)record.iCount, (short)record.iDurability)
                {
                    Flag = (ItemFlag)record.byFlag25, Expires = record.Expires,
                };
            if (kept is { Flag: ItemFlag.Rented }) // a slot's change has no flag
                kept = kept with { Flag = shown?.Flag ?? default };
            if (shown != (kept == null ? null : kept with { Ring = null, Pet = null }))
                yield return $"slot {slot} holds {shown?.ToString() ?? "nothing"}, on the server {kept?.ToString() ?? "nothing"}";
            if (record != null && record.pUIIcon?.m_rcRegion != Cell(slot).m_rcRegion)
                yield return $"the icon of slot {slot} is not on its cell";
        }
        for (var slot = 0; slot < PetLife.Slots; slot++)
        {
            var (shown, carried) = (Main.m_Pet25?.ItemNum[slot] ?? 0, World.Pets.Of(OnServer)?.Life.Items[slot]?.Number ?? 0);
            if (shown != carried)
                yield return $"the pet carries {shown} in its slot {slot}, on the server {carried}";
        }
        if (Inventory.m_Children.OfType<CQ7UIIcon>().Any(icon => Inventory.GetHighlightIconItem(icon) == null))
            yield return "an icon belongs to no slot";
    }
}
