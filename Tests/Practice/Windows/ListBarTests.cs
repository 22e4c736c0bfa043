/*
 * Checks when the clan window's member list shows its scroll bar and how far it goes. Fill
 * replaces the members of the clan page that the window reads and lets it refresh; the test goes
 * from a list that just fits to a longer one and back.
 */
namespace Velquor.Tests.Practice;

public sealed class ListBarTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_list_has_its_bar_while_it_is_longer_than_its_window(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.EnterWorld();
        client.IsServerSilent = true;
        var window = (CUIClanWindow25)ClanExhibits.Window(client);
        // As many members as there are rows is the longest list that needs no bar.
        Fill(CUIClanWindow25.ROWS25);
        client.Picture($"lists/short-{set}");
        Assert.False(client.Shows("scrollbar_list"));

        Fill(12);
        var (x, y) = WholeClient.Middle(client.Shown("scrollbar_list").Down<GuiScrollBar>()!.Knob!.Entity);
        // 400 down is meant to go past the end of the bar, so the top row must stop where the last
        // member is in the last row.
        client.Drag(x, y, x, y + 400);
        client.Wait(0.5f);
        client.Picture($"lists/long-{set}");
        Assert.Equal(12 - CUIClanWindow25.ROWS25, window.m_iTop25);

        // The list was scrolled to its end and now fits again, so its top must return to 0 along
        // with the bar's going.
        Fill(CUIClanWindow25.ROWS25);
        Assert.Equal((false, 0), (client.Shows("scrollbar_list"), window.m_iTop25));

        void Fill(int count)
        {
            var members = CGameProcedure.s_pProcMain!.m_pUIVar.m_pPageKnights.m_MemberList;
            members.Clear();
            members.AddRange(Enumerable.Range(1, count).Select(static number => new __KnightsMemberInfo { szName = $"Member{number}", iLevel = number, eClass = 201 }));
            window.Refresh25();
            client.Wait(0.5f);
        }
    }
}
