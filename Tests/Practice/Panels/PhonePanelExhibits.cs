/*
 * Opens phone panels with made-up content so that they can be looked at without a server filling
 * them. Each method calls a panel's static opener, hands it sample data where it needs some, and
 * then takes the instance from the UI manager's children by its type through Panel.
 */
namespace Velquor.Tests.Practice;

/// <summary>Panels of the player's own that only phones have.</summary>
internal static class PhonePanelExhibits
{
    [Exhibit("mobil_loots", IsForPhones = true)]
    public static CQ7UIBase Drops(WholeClient client)
    {
        CUIMobilGanimet25.Open25();
        // Thirty drops are more than a handful of rows: even indexes are claws and odd ones hats,
        // with numbers from 1234 up to 1234 + 700 * 29 = 21534, which still fits the ushort.
        COffline2622DropSearch.Drops(101, [.. Enumerable.Range(0, 30).Select(i => new COffline2622DropSearch.Drop(i % 2 == 0 ? BagPlay.Claw : BagPlay.Hat, (ushort)(1234 + 700 * i)))], "Bank Crab");
        return Panel<CUIMobilGanimet25>();
    }

    [Exhibit("mobil_lucky", IsForPhones = true)]
    public static CQ7UIBase Lottery(WholeClient client)
    {
        CUIMobilCekilis25.Open25();
        CUIMobilCekilis25.Katilimcilar25([.. Enumerable.Range(1, 40).Select(i => $"{i}. Player{i}{(i % 3 == 0 ? $"  ×{i}" : "")}")]);
        CUIMobilCekilis25.Oduller25(["Fair-day Hat", "Sunken Casket", "Traveller's Parcel", "Smoked Carp"]);
        CUIMobilCekilis25.Durum25(40, 50, 3540, 3, "300 Crell, Crab Claw x2", "Fair-day Hat, Sunken Casket");
        return Panel<CUIMobilCekilis25>();
    }

    [Exhibit("mobil_lucky", IsForPhones = true)]
    public static CQ7UIBase NoLottery(WholeClient client)
    {
        CUIMobilCekilis25.Open25();
        client.Wait(2.2f);
        return Panel<CUIMobilCekilis25>();
    }

    [Exhibit("mobil_extra", IsForPhones = true)]
    public static CQ7UIBase Extra(WholeClient client)
    {
        CUIMobilEkstra25.Gecis25();
        return Panel<CUIMobilEkstra25>();
    }

    /// <summary>
    /// First throws when no such panel is among the manager's children, so the opener has to run
    /// before.
    /// </summary>
    private static T Panel<T>() where T : CQ7UIBase => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().First();
}
