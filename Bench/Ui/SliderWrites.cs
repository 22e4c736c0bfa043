/*
 * Moves the slider by one position a frame, notifying its window each time, and reads the options
 * file back after every step. A write is noticed by its changed text, so writing the same text
 * again does not count, and several writes between two readings count as one.
 */
using System.Diagnostics;
using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>The range of the auto-hunt goes from one end of its slider to the other, a step a frame.</summary>
internal sealed class SliderWrites() : Measurement("a dragged slider of the auto-hunt: writes of the options", limit: 1)
{
    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play();
        var window = COffline2622Genie.s_pInstance!;
        var slider = COfflineUI.Find<CQ7UIScrollBar>(window, "scr_att_range")!;
        var file = Path.Combine(Files.Data, "Option.ini");
        var writes = 0;
        var steps = 0;
        var lastStep = 0L;
        var options = File.ReadAllText(file);
        window.SetVisible(true);
        client.Until(() =>
        {
            if (steps < slider.GetMaxPos())
            {
                slider.SetCurrentPos(++steps);
                slider.NotifyParent25(Q7UIDef.UIMSG_SCROLLBAR_POS);
                lastStep = Stopwatch.GetTimestamp();
            }
            // The left side is read before the assignment, so this compares the old text with the
            // new and keeps the new.
            writes += options == (options = File.ReadAllText(file)) ? 0 : 1;
            // Goes on for two seconds after the last step, so that a delayed write is still
            // counted.
            return writes > 0 && Stopwatch.GetElapsedTime(lastStep).TotalSeconds > 2;
        });
        Remark = $"{steps} steps";
        return writes;
    }
}
