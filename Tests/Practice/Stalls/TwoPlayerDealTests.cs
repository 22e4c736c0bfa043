using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What passes between two connected players, at a stall or at the rental, outlives the server for both or for neither.</summary>
public sealed class TwoPlayerDealTests : IDisposable
{
    private const uint Price = 7;
    private const byte AxeSlot = 16;

    private readonly Talk _talk = new(isLively: true);

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    public void Dispose() => _talk.Dispose();

    // A file that cannot be written leaves the folder as a kill before that write would.
    [Theory]
    [InlineData(false, "journal.json", false)]
    [InlineData(false, "account-bob.json", true)]
    [InlineData(true, "journal.json", false)]
    [InlineData(true, "account-bob.json", true)]
    public void A_server_that_is_killed_has_the_deal_whole_or_not_at_all(bool isRented, string file, bool isKept)
    {
        Client.AllowError("could not be written");
        var deal = isRented ? OfferForRent() : OfferAtStall();
        World.Players.SaveAll();
        var (before, owners) = (Holdings(_talk.Own.Character, _talk.Bob.Character), _talk.Bob.Character.Money);
        var obstacle = Directory.CreateDirectory(Path.Combine(Client.Server.Data, file + ".tmp"));
        deal();
        Client.Until(() => _talk.Bob.Character.Money == owners + Price && Me.m_InfoExt.iGold == _talk.Own.Character.Money);
        obstacle.Delete();

        var started = new AccountStore(Client.Server.Data);
        Assert.Equal(1, Bags.CountOf(_talk.Own.Character, Axe));
        Assert.Equal(isKept ? Holdings(_talk.Own.Character, _talk.Bob.Character) : before,
            Holdings(started.Find(WholeClient.Account)!.Characters[0]!, started.Find("bob")!.Characters[0]!));
    }

    [Fact]
    public void A_stall_sells_for_what_accounts_have_at_the_store()
    {
        var buy = OfferAtStall(inTc: true);
        var (own, other) = (World.Store.Of(_talk.Own), World.Store.Of(_talk.Bob));
        var (before, received, money) = (own.Tc, other.Tc, _talk.Own.Character.Money);
        buy();
        Client.Until(() => Bags.CountOf(_talk.Own.Character, Axe) == 1);
        Assert.Equal((before - Price, received + Price, money), (own.Tc, other.Tc, _talk.Own.Character.Money));
        Client.Until(() => COffline2622PowerUpStore.TC == own.Tc);
    }

    [Fact]
    public void A_stall_that_cannot_be_visited_says_so()
    {
        _talk.Main.MsgSend_MerchantItemList(_talk.Bob.Id);
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("You cannot look at this stall now.", StringComparison.Ordinal)));
    }

    private static (uint, int, uint, int) Holdings(Character own, Character other) =>
        (own.Money, Bags.CountOf(own, Axe), other.Money, Bags.CountOf(other, Axe));

    private Action OfferForRent()
    {
        var board = _talk.Main.m_pUIRentalBoard!;
        _talk.Bob.Character.Rentals.Add(new RentalOffer { Item = World.Bags.Make(Axe), Fee = Price, Hours = 6 });
        Client.TalkTo(CraftingPlay.Lender, _talk.Main.m_pUIRentalNpc);
        _talk.Click(_talk.Main.m_pUIRentalNpc!, "btn_01");
        Client.Until(() => board.m_bVisible);
        return () => Client.Click(board.m_Cells.Single(cell => cell.Item?.GetItemID() == Axe).Area!);
    }

    private Action OfferAtStall(bool inTc = false)
    {
        var stall = _talk.Main.m_pUIMerchantBuy!;
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Bob, AxeSlot, World.Bags.Make(Axe));
        _talk.Other.Send(Stalls.Message(MERCHANT_OPEN));
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_ADD).U32(Axe).U16(1).U32(Price).U8(AxeSlot).U8(0).U8(0).U8(Convert.ToByte(inTc)));
        _talk.Other.Send(Stalls.Message(MERCHANT_INSERT).Text16("Axes"));
        Client.Until(() => _talk.Main.m_OfflineStalls.ContainsKey(_talk.Bob.Id));
        _talk.Main.MsgSend_MerchantItemList(_talk.Bob.Id);
        Client.Until(() => stall.m_bVisible);
        return () => stall.MsgSend_Buy(0, 1);
    }
}
