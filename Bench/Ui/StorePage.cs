using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>
/// The frame in which the premium store shows its next page of 30 rows, beside a steady frame with the store open. A page is built anew; a
/// turn of the wheel only moves what is there.
/// </summary>
internal sealed class StorePage() : Measurement("turning a page of 30 rows in the premium store: times a steady frame", limit: 6)
{
    private const int Runs = 21, Rows = 30, Settling = 120, Notch = 120;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play();
        CUIShoppingMall.HostCatalog = () =>
            [.. Enumerable.Range(1, 2 * Rows).Select(i => new CUIShoppingMall.OfflineStoreEntry(389160000 + i % 7 * 1000, i, 10 * i, $"Broth {i}", 1, 1, 0))];
        COfflinePusStore.OpenStore();
        var store = COfflinePusStore.Instance!;
        store.m_iView = 1;
        store.m_iCount = Rows;
        store.m_iCountSel = 3;
        store.ShowPage(COfflinePusStore.PAGE_LIST, COfflinePusStore.TAB_POWERUP);
        var frames = 0;
        client.Until(() => ++frames > Settling);

        var ratio = TimesAsLong(Runs, Turn, Step, tidy: static () => { });
        var controls = Count(store);
        store.ShowPage(COfflinePusStore.PAGE_MAIN, COfflinePusStore.TAB_SPECIALS);
        Step();
        var (steady, direction) = (AllocatedBy(Step, Runs), Notch);
        var rolling = AllocatedBy(() =>
        {
            store.OnMouseWheelEvent(direction = -direction);
            Step();
        }, Runs);
        Remark = $"{controls} controls; a frame allocates {steady:0} bytes, with a turn of the wheel {rolling:0}";
        return ratio;

        void Turn()
        {
            store.m_iListPage = 1 - store.m_iListPage;
            store.Rebuild();
            Step();
        }
    }

    private static void Step() => Loop.Step();

    private static int Count(CQ7UIBase control) => 1 + control.m_Children.Sum(Count);
}
