/*
 * Brings up one window for each exhibit and returns it to the gallery; the attribute names the
 * layout that is shown. Each method first puts the shared game state into the shape its window
 * reads, such as an inventory slot, the static column or a packet of events. Foldable builds on
 * InUse, because the column must exist before its notice can be shown.
 */
using Column = Velquor.Core.COffline2622InfoColumn;

namespace Velquor.Tests.Practice;

/// <summary>The window after a death, the notices and the side column, for the gallery.</summary>
internal static class MarksExhibits
{
    private const string Buttons = "btn_*tion";

    [Exhibit("re_resurrection", Optional = ["txt_olduren"])]
    public static CQ7UIBase WithScroll(WholeClient client)
    {
        var (main, screen) = (CGameProcedure.s_pProcMain!, CQ7Base.s_CameraData.vp);
        var window = COffline2622Resurrection.Create(main, screen.Width, screen.Height)!;
        // The scroll lies in the first slot only while the window opens and looks for it. The slot
        // is emptied again so that later exhibits do not find it there.
        main.m_pUIInventory.m_pMyInvWnd[0] = CGameProcMain.MakeInvIcon25(389205000, 12, 1);
        window.Open();
        main.m_pUIInventory.m_pMyInvWnd[0] = null;
        return window;
    }

    [Exhibit("re_notice")]
    public static CQ7UIBase Titled(WholeClient client)
    {
        var window = new CUINotice().From(@"ui\re_notice.uif");
        window.m_Texts.AddRange([CUINotice.TitleLine("Exp +20%"), "The ferry leaves when you do. Nobody has fixed the weir."]);
        window.GenerateText();
        window.SetVisible(true);
        return window;
    }

    [Exhibit("re_maintopnotice")]
    public static CQ7UIBase Running(WholeClient client)
    {
        // Ends what is kept for a character, so that no notice of an earlier exhibit comes before
        // this one.
        StaticState.End(Lifetime.Character);
        COffline2622TopNotice.Set("The ferry leaves when you do.");
        client.Wait(5);
        return COffline2622TopNotice.Instance()!;
    }

    [Exhibit("re_eventpremium", Optional = [Buttons])]
    public static CQ7UIBase InUse(WholeClient client)
    {
        Column.Create();
        Column.SetPremium(7, "");
        return Column.s_pPremium!;
    }

    [Exhibit("re_eventnotice", Optional = [Buttons])]
    public static CQ7UIBase Foldable(WholeClient client)
    {
        InUse(client);
        return Column.s_pNotice!;
    }

    [Exhibit("re_schedulerbutton")]
    public static CQ7UIBase Unfolded(WholeClient client)
    {
        CUIScheduler25.Create25();
        // Without the hook the toggle asks nobody for the events, and the packet below is the only
        // source. It holds the count 2, then for each event a name and three bytes.
        CUIScheduler25.HostRequest = null;
        CUIScheduler25.Toggle25();
        var answer = PacketWriter.Of(2).Text16("Pike Hunt").U8(0).U8(19).U8(0).Text16("Lantern Night").U8(1).U8(22).U8(30);
        var packet = new Packet();
        packet.append(answer.ToArray());
        CUIScheduler25.Fill(packet);
        return CUIScheduler25.Instance!;
    }
}
