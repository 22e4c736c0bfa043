/*
 * Rolls the wheel with the pointer over the world, the chat and a list window, and looks at which
 * of them moved. Camera movement is read from the eye's distance, chat movement from its visible
 * rows, and list movement from the row that a click at the top selects. Each roll must move one of
 * them and leave the others as they were.
 */
namespace Velquor.Tests.Practice;

/// <summary>The wheel turns what lies under the pointer, and only over the world the camera.</summary>
public sealed class WheelTests
{
    private static float Distance => CGameProcedure.s_pEng!.m_fOffsetVPGod;

    [Theory]
    [InlineData(1 / 30f)]
    [InlineData(1 / 100f)]
    public void A_notch_brings_the_eye_as_near_however_long_the_frame_is(float frame)
    {
        using var client = new WholeClient(new ClientSetup { FrameTime = frame }).Start();
        client.EnterWorld();
        client.Point(600, 200);
        var far = Distance;
        client.Roll(3);
        // Three notches bring the eye 1.2 nearer, 0.4 each, at 30 and at 100 frames a second
        // alike.
        Assert.Equal(far - 1.2f, Distance, 0.01f);
    }

    [Fact]
    public void The_window_in_front_gets_the_wheel_only_when_the_pointer_is_on_it()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        for (var line = 0; line < 12; line++)
            client.Say($"line {line}");
        client.Until(() => WholeClient.Rows(main.m_pUIChatDlg).Contains("Tilda : line 11"));
        var window = new PracticeWindow();
        Assert.True(window.Create(@"ui\practice.uif", 30));
        window.Open();
        client.Wait(0.5f);
        var list = window.Find<CQ7UIList>("list_places")!;

        var eye = Distance;
        client.Point(main.m_pUIChatDlg.m_pChatOut!);
        client.Roll(1);
        Assert.DoesNotContain("Tilda : line 11", WholeClient.Rows(main.m_pUIChatDlg));
        Assert.Equal(0, ClickTopRow());
        // The click in ClickTopRow has left the pointer on the list, so this roll goes there.
        client.Roll(-1);
        client.Wait(0.5f);
        var top = ClickTopRow();
        Assert.NotEqual(0, top);
        Assert.Equal(eye, Distance);
        // Thirty left of the window's edge the pointer is over the world again, though the window
        // is still open.
        client.Point(window.m_rcRegion.left - 30, window.m_rcRegion.top + 30);
        client.Roll(-1);
        Assert.True(Distance > eye);
        Assert.Equal(top, ClickTopRow());

        // The selected index tells how far the list is scrolled: 0 means not at all.
        int ClickTopRow()
        {
            client.Click(list.m_rcRegion.left + 20, list.m_rcRegion.top + 5);
            return list.m_iCurSel;
        }
    }
}
