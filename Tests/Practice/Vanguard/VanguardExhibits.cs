namespace Velquor.Tests.Practice;

internal static class VanguardExhibits
{
    [Exhibit("re_bountyvanguard_mini")]
    public static CQ7UIBase Offer(WholeClient client)
    {
        COffline2622Vanguard.Recv(new([1, 1]));
        return COffline2622Vanguard.s_pMini!;
    }

    [Exhibit("re_bountyvanguard")]
    public static CQ7UIBase Explanation(WholeClient client)
    {
        var offer = (COffline2622Vanguard)Offer(client);
        offer.OnButton("btn_view", offer);
        offer.SetVisible(false);
        return COffline2622Vanguard.s_pFull!;
    }

    [Exhibit("re_bountylist_mini")]
    public static CQ7UIBase Notice(WholeClient client)
    {
        string[] names = ["LongestNameOfAPlayer", "Bob", "Cleo", "Dag", "Eve", "Fay"];
        COffline2622WantedList.Show(new(names.Aggregate(new PacketWriter().U8((byte)names.Length), (list, name) => list.Text16(name)).ToArray()));
        return COffline2622WantedList.s_pMini!;
    }

    [Exhibit("re_bountylist")]
    public static CQ7UIBase Names(WholeClient client)
    {
        var notice = (COffline2622WantedList)Notice(client);
        notice.OnButton("btn_ok", notice);
        return COffline2622WantedList.s_pFull!;
    }
}
