/*
 * Taps through the board of daily rewards on a phone client and checks which item the tooltip
 * tells of. The days get different items, so a tooltip for the wrong day shows up as a wrong id.
 */
namespace Velquor.Tests.Practice;

/// <summary>The board of daily rewards, with a finger.</summary>
public sealed class PhoneAttendanceTests : IDisposable
{
    private readonly BagPlay _play = new(ClientSetup.Phone with { Size = (1600, 1000) });

    private WholeClient Client => _play.Client;

    private static uint? Told => CUIImageTooltipDlg.s_spMobilSon82?.pItemBasic?.dwID;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_tap_on_a_reward_tells_of_that_and_of_no_other_while_the_finger_is_down()
    {
        var main = _play.Main;
        uint[] items = [.. CGameBase.s_pTbl_Items_Basic.Select(static row => row.Key).Take(COffline2622Attendance.BOXES)];
        main.m_iAttendDays25 = items.Length;
        items.CopyTo(main.m_AttendItems25, 0);
        Array.Fill(main.m_AttendTaken25, (byte)1); // or a tap would take today's
        main.AttendBoard25(true, true);
        var board = COffline2622Attendance.s_pInstance!;
        for (var day = 0; day < items.Length; day++)
        {
            Client.Wait(0.5f);
            Client.Point(board.Control($"group_daily_reward_{day}").Control("img_item_reward"));
            Client.Press();
            Client.Wait(0.1f);
            // Nothing told yet is accepted while the finger is down, but another day's item is
            // not; after the release the item must be told.
            Assert.Equal((day, items[day]), (day, Told ?? items[day]));
            Client.Release();
            Assert.Equal((day, items[day]), (day, Told));
            Client.Click(board.Control("str_guide")); // the card may lie over the next one
            // The tooltip is static, so without this the next day would begin with the last day's
            // item still told.
            CUIImageTooltipDlg.s_spMobilSon82 = null;
        }
    }
}
