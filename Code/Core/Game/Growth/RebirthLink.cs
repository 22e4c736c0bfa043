/*
 * Sends a rebirth, or a reset of its points, and applies the answer. Ask keeps the bytes it sends
 * in s_asked; Take reads the result and, on success, hands them to Keep, which changes the
 * player's own record. Just one request is remembered, so a second Ask before the answer replaces
 * the points of the first.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Rebirth: its window, request and answer.</summary>
internal static class RebirthLink
{
    // The points of the last request, which its answer does not repeat.
    private static byte[] s_asked = [];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Ask(bool reset, ReadOnlySpan<int> additions)
    {
        var request = Main.Request(Packets.WIZ_CLASS_CHANGE).U8(reset ? Packets.CLASS_REBIRTH_RESET : Packets.CLASS_REBIRTH);
        s_asked = new byte[additions.Length];
        // Each addition goes out as one byte, so it must lie within 0 to 255.
        for (var row = 0; row < s_asked.Length; row++)
            request.U8(s_asked[row] = (byte)additions[row]);
        Send(request);
    }

    public static void Take(byte sub, Packet pkt)
    {
        Main.m_iRebirthResult25 = pkt.read_byte();
        var points = s_asked;
        // Emptied whatever the result, so that a repeated answer finds no points and Keep leaves
        // level and points alone.
        s_asked = [];
        if (Main.m_iRebirthResult25 == 1)
        {
            Keep(points, isNew: sub == Packets.CLASS_REBIRTH);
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

    // The character's record comes only at the entry, and until then the window goes by what is kept here.
    private static void Keep(byte[] points, bool isNew)
    {
        if (points.Length == 0)
            return;
        var own = s_pPlayer!.m_InfoExt;
        own.iRebirthLevel += isNew ? 1 : 0;
        // A rebirth adds to the row and a reset replaces it: with 3 stored and 2 asked, the row
        // becomes 5 or 2.
        for (var row = 0; row < points.Length; row++)
            own.byRebStatBuff[row] = (byte)(points[row] + (isNew ? own.byRebStatBuff[row] : 0));
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_asked = [];
}
