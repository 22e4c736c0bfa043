using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Rebirth: its window, request and answer.</summary>
internal static class RebirthLink
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Ask(bool reset, ReadOnlySpan<int> additions)
    {
        var request = Main.Request(Packets.WIZ_CLASS_CHANGE).U8(reset ? Packets.CLASS_REBIRTH_RESET : Packets.CLASS_REBIRTH);
        foreach (var points in additions)
            request.U8((byte)points);
        Send(request);
    }

    public static void Take(byte sub, Packet pkt)
    {
        Main.m_iRebirthResult25 = pkt.read_byte();
        if (Main.m_iRebirthResult25 == 1)
        {
            Main.MsgOutput(
                Q7Lang.L("Rebirth points applied. Please log in again.", "Rebirth puanları uygulandı. Yeniden giriş yapın."), LineColor.Yellow);
            return;
        }
        var failure = sub == Packets.CLASS_REBIRTH
            ? Q7Lang.L(
                "Rebirth failed (Qualification of Rebirth item / 2 points required).",
                "Rebirth olmadı (Rebirth Yeterlilik eşyası / 2 puan gerekir).")
            : Q7Lang.L("Rebirth point reset failed.", "Rebirth puanı sıfırlanamadı.");
        Main.MsgOutput(failure, LineColor.Loss);
    }
}
