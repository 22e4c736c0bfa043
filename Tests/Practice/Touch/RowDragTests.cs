/*
 * Plays two finger gestures on a phone client and compares what follows with exact values. The
 * first test turns drags over a window into row steps gathered in a list, and the second opens the
 * stall's two questions in turn and measures their OK buttons. Each test builds its own play,
 * whose disposal ends it.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>What a finger does in the windows of goods, beside what it taps.</summary>
public sealed class RowDragTests
{
    [Fact]
    public void A_way_up_or_down_becomes_whole_rows()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        CUIMobilKukla25.Get()!.Open();
        client.Step(2);
        var window = UiHost.Instance!.NativeSet!.Find("mobil_slave")!;
        List<int> steps = [];
        MobilSatirSurukle.Kur(window, 80, _ => steps.Add(0));
        // Setting up the same window again replaces the first handler: a leftover one would put
        // zeros into the list.
        MobilSatirSurukle.Kur(window, 90, steps.Add);
        var unit = window.Entity.WorldScale.Y;
        var (x, y) = (client.Setup.Size.Width / 2, 560);

        Drag(200);
        // 200 units over rows of 90 give two whole steps, and 20 remain.
        Assert.Equal([1, 1], steps);
        Drag(-15); // what was left over is forgotten
        Drag(-100);
        Assert.Equal([1, 1, -1], steps);

        void Drag(int up)
        {
            client.Point(x, y);
            client.Press();
            // Screen heights count downwards, so a positive way lessens y; the factor turns window
            // units into pixels.
            client.Point(x, y - (int)MathF.Round(up * unit));
            client.Release();
        }
    }

    [Fact]
    public void The_stall_asks_for_count_and_price_in_boxes_as_large_as_fingers_need()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var (client, stall) = (play.Client, play.Main.m_pUIOfflineMerchant!);
        stall.Open();
        client.Step(2);
        foreach (var question in (CUIMerchantInput[])[stall.m_pUICount!, stall.m_pUIPrice!])
        {
            question.SetPos(40, 300);
            question.SetVisible(true);
            client.Wait(0.3f);
            client.Picture($"stalls/phone-{question.m_szEditID}");
            Assert.True(PortBridge.Current!.TryGetNode(question, out var box));
            var window = box.Up<UiWindow>()!.Entity;
            RectF own = MobilPencereDuzen.Yer(box, window), ok = MobilPencereDuzen.Yer(MobilPencereDuzen.Bul(box, "btn_ok")!, window);
            // Left, top, width and height of the OK button, counted from its own box.
            var wanted = question == stall.m_pUICount ? new Vector4(56, 170, 200, 64) : new Vector4(26, 196, 289, 65);
            Assert.Equal(wanted, new Vector4(MathF.Round(ok.X - own.X), MathF.Round(ok.Y - own.Y), MathF.Round(ok.Width), MathF.Round(ok.Height)));
            question.SetVisible(false);
        }
    }
}
