using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The premium store with goods that the test chooses, and without a server's answers but those that it gives.</summary>
public sealed class PremiumStoreTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Pictures()
    {
        _client.EnterWorld();
        uint[] items = [389160000, 389161000, 389162000, 389163000, 810943000, 810944000, 810948000, 810100000, 700011000, 800442000, 389165000, 389166000];
        var goods = items.Select((item, i) => new Entry((int)item, i + 1, 50 * (i + 1), COffline2622Window.ItemName(item) + (i % 5 == 4 ? " Package" : ""), i % 4 == 3 ? 4 : 1, 1, (byte)(i % 6 == 5 ? 1 : 0))).ToList();
        CUIShoppingMall.HostCatalog = () => goods;
        CUIShoppingMall.HostBalance = () => 1500;
        CUIShoppingMall.HostBalanceTL = () => 20;
        Assert.True(COfflinePusStore.OpenStore());
        var store = COfflinePusStore.Instance!;
        _client.Step(3);
        _client.Wait(1);
        _client.Picture("store/main");
        _client.Point(500, 500);
        _client.Roll(-8);
        _client.Picture("store/main-below");
        store.ShowPage(1, 1);
        _client.Picture("store/list3");
        store.m_iView = 1; store.Rebuild();
        _client.Picture("store/list1");
        store.m_iView = 2; store.Rebuild();
        _client.Picture("store/list2");
        store.ShowDetail(goods[1]);
        _client.Picture("store/detail");
        store.AddCart(goods.GetRange(0, 3));
        _client.Picture("store/add-cart");
        store.ClosePopup();
        store.ShowPage(5, -1);
        _client.Picture("store/cart");
        store.AskBuy(goods.GetRange(0, 1));
        _client.Picture("store/buy");
        store.AskBuy(goods.GetRange(0, 6));
        _client.Picture("store/buy-several");
        store.AskGift(goods[0]);
        _client.Picture("store/gift");
        Store.Refunds.Add(new(1, 389160000, 50, 0));
        store.OpenRefund();
        _client.Picture("store/refund");
        store.ClosePopup();
        store.ShowPage(2, -1);
        _client.Picture("store/search");
        store.ShowPage(3, -1);
        _client.Picture("store/today");
        store.ShowPage(4, -1);
        _client.Picture("store/suggested");
        store.ShowPage(6, 4);
        _client.Picture("store/sale");
    }
}
