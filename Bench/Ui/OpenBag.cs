/*
 * Fills the bag, then compares the frame after opening it with a plain frame, closing it again
 * between the runs. Open and Close each include one frame, so their costs cover what the client
 * does in it, and the byte figures are taken once with the bag closed and once with it open.
 */
using Velquor.Bench.Net;

namespace Velquor.Bench.Ui;

/// <summary>The frame in which a full bag opens again, beside a steady frame of the village. Nothing is drawn, and the server rests meanwhile.</summary>
internal sealed class OpenBag() : Measurement("opening a full bag for the second time: times a steady frame", limit: 6)
{
    private const int Runs = 41, Settling = 120;
    private const uint Broth = 389160000;

    public override double Run()
    {
        using var client = new PlayedClient();
        client.Play(Settling);
        var bag = CGameProcedure.s_pProcMain!.m_pUIInventory;
        for (var slot = 0; slot < CUIInventory.BagSlots; slot++)
            bag.SetBagSlot(slot, CGameProcMain.MakeInvIcon25(Broth + (uint)(slot % 7) * 1000, slot + 1, 1));

        var ratio = TimesAsLong(Runs, Open, Step, Close);
        var closed = AllocatedBy(Step, Runs);
        var cycle = AllocatedBy(() =>
        {
            Open();
            Close();
        }, Runs);
        // The cycle above ended with a closed bag, and the last figure needs it open.
        Open();
        Remark = $"{cycle:0} bytes to open and close it; a frame allocates {AllocatedBy(Step, Runs):0} bytes with it, {closed:0} without";
        return ratio;

        void Open()
        {
            bag.Open();
            Step();
        }

        void Close()
        {
            bag.Close();
            Step();
        }
    }

    private static void Step() => Loop.Step();
}
