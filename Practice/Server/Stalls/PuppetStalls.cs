namespace Velquor.Practice.Server;

/// <summary>
/// Stalls that go on without their owners: where one was set up, a puppet with its owner's looks sells his goods while he travels or is away.
/// The market time comes from scrolls and runs only while the stall is open.
/// </summary>
[JoinsWorld]
internal sealed partial class PuppetStalls
{
    public const uint Scroll = 800_087_000;

    private const byte Feature = 17, State = 1, Open = 2, Close = 3, Collect = 4, UseScroll = 5, News = 6;
    private const byte GoodsSold = 1, TimeOver = 2, SoldOut = 3;
    private const int MostSales = 20;

    private readonly GameWorld _world;
    private readonly Dictionary<Visitor, PuppetStall> _stalls = [];
    private double _lastTick;

    public PuppetStalls(GameWorld world)
    {
        _world = world;
        _lastTick = world.Now;
        world.Mobile.Add(Feature, State, (visitor, _) => SendState(visitor));
        world.Mobile.Add(Feature, Open, TakeOpening);
        world.Mobile.Add(Feature, Close, (visitor, _) => TakeClosing(visitor));
        world.Mobile.Add(Feature, Collect, (visitor, _) => PayOut(visitor));
        world.Mobile.Add(Feature, UseScroll, (visitor, _) => AddTime(visitor));
        world.Stalls.Sold += NoteSale;
        world.Stalls.Closed += stall => End(stall.Owner, stall.IsEmpty ? SoldOut : null);
        world.Ticked += Tick;
        world.Opened += StandUp;
        world.Names.GivenUp += Rename;
    }

    private static PuppetStall Of(Visitor visitor) => visitor.Character.Puppet ??= new PuppetStall();

    private Visitor? PlayerOf(Visitor puppet) =>
        puppet.Master is var (account, character) && _world.Players.Of(account) is { Stage: Stage.Playing or Stage.Travelling } player
        && player.Character == character ? player : null;

    // Those whose stalls were open when the server ended.
    private void StandUp()
    {
        foreach (var account in _world.Players.Accounts.All)
        {
            foreach (var master in account.Characters.Where(character => character is { Puppet.IsOpen: true }))
                StandUp(account, master!);
        }
    }

    private void StandUp(Account account, Character master)
    {
        var stall = master.Puppet!;
        var character = stall.Puppet!;
        var puppet = new Visitor(null) { Master = (account, master), Character = character, Zone = _world.ZoneOf(character.Zone)!, IsSitting = true };
        _world.Players.Add(puppet, new Account { Name = master.Name, Nation = account.Nation });
        _world.Players.Enter(puppet);
        _world.Sheet.Refresh(puppet);
        Surroundings.Introduce(puppet);
        _stalls[puppet] = stall;
        _world.Stalls.Open(puppet, stall.Title, stall.Goods.Select(goods => (goods.Slot, new Stall.Lot(goods.Item, stall.Prices[goods.Slot], goods.Slot))));
    }

    // One finds a stall by its owner's name.
    private void Rename(string before, string? now)
    {
        if (now == null || _stalls.FirstOrDefault(puppet => puppet.Key.Character.Name == before) is not (var puppet and not null, _))
            return;
        puppet.Character.Name = now;
        _world.Stalls.ShowAnew(puppet);
    }

    private void Tick()
    {
        var seconds = Math.Max(0, _world.Now - _lastTick);
        _lastTick = _world.Now;
        if (_stalls.Count == 0)
            return;
        foreach (var (puppet, stall) in _stalls.ToArray())
        {
            Empty(stall);
            stall.Seconds -= seconds;
            if (stall.Seconds <= 0)
                End(puppet, TimeOver);
            else if (!puppet.Master!.Value.Account.Characters.Contains(puppet.Master.Value.Character))
                End(puppet, null); // the character was deleted, or sealed into a ring
        }
    }

    // A purse holds less than a stall may bring in its time.
    private static void Empty(PuppetStall stall)
    {
        if (stall.Puppet is not { Money: > 0 } puppet)
            return;
        stall.Income += puppet.Money;
        puppet.Money = 0;
    }

    private void NoteSale(Stalls.Sale sale)
    {
        if (!_stalls.TryGetValue(sale.Seller, out var stall))
            return;
        var sold = new PuppetStall.Sale(sale.Item.Number, sale.Item.Count, sale.UnitPrice * sale.Item.Count, sale.Buyer.Character.Name);
        stall.Sales.Add(sold);
        if (stall.Sales.Count > MostSales)
            stall.Sales.RemoveAt(0);
        Tell(PlayerOf(sale.Seller), GoodsSold, sold);
    }

    private void Tell(Visitor? player, byte news, PuppetStall.Sale? sale = null)
    {
        if (player == null)
            return;
        player.Send(Extension.OfMobile(Feature, News).U8(news).U32(sale?.Item ?? 0).U16(sale?.Count ?? 0).U32(sale?.Amount ?? 0).Text16(sale?.Buyer));
        SendState(player);
    }

    // What is left goes to the system inventory of the owner, who may be away. What finds no room there waits with the stall.
    private int End(Visitor puppet, byte? news)
    {
        if (!_stalls.Remove(puppet, out var stall))
            return 0;
        Empty(stall);
        stall.IsOpen = false;
        var moved = PutAside(puppet.Master!.Value.Character);
        _world.Players.Leave(puppet); // which saves it
        var player = PlayerOf(puppet);
        if (moved > 0 && player != null)
            SystemInventory.Remind(player);
        if (news is { } code)
            Tell(player, code);
        return moved;
    }

    private static int PutAside(Character master)
    {
        var moved = 0;
        foreach (var (slot, item) in master.Puppet!.Goods.ToArray())
        {
            if (!SystemInventory.PutAside(master, item))
                break;
            master.Puppet.Puppet!.Items.Remove(ItemSlot.Bag + slot);
            moved++;
        }
        return moved;
    }
}
