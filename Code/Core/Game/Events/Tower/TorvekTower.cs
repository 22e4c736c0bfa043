/*
 * Opens the tower's windows, takes its messages and hides its plainer clock outside the zone. It
 * has no state of its own: the plainer windows, the last entry code, the stage and the part are
 * fields of the running CGameProcMain. Load fills the window fields from the table row, Open asks
 * for the list, and Take stores what a message says before either COffline2622Torvek.Recv or
 * ShowInPlainWindows shows it.
 */
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.COffline2622Torvek;

namespace Velquor.Core;

/// <summary>Torvek's tower. Its newer windows take the messages when the content has their layouts, else the plainer ones do.</summary>
internal static class TorvekTower
{
    /// <summary>
    /// Counted from behind the sub-code: 2 + 2 + 2 bytes for the head with stage and part, 4 for
    /// the limit and 4 for the elapsed time.
    /// </summary>
    private const int WholeTimer = 14;

    /// <summary>
    /// Everything here needs the main procedure to exist; a call without one fails on null.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>What the NPC of the tower opens.</summary>
    public static void Open()
    {
        if (COffline2622TorvekRank.Available)
        {
            COffline2622TorvekRank.Open2622();
            return;
        }
        // This window is shown at once and filled when the list comes, whereas Open2622 only sends
        // and leaves the opening to the answer.
        Main.m_pUITorvekRank25?.Open25();
        Send(Main.Request(Packets.WIZ_EVENT).U8(SUB_LIST));
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        // The object is stored before its layout is loaded, so the field is set even if
        // FromOptional gives null.
        Main.m_pUITorvekRank25 = new();
        Main.m_pUITorvekRank25.FromOptional(row.szUiReTorvekRank)?.AsDialog();
        Main.m_pUITorvekChapter25 = new();
        Main.m_pUITorvekChapter25.FromOptional(row.szUiReTorvekChapter)?.AsDialog().AlsoStyled(Q7UIDef.UISTYLE_FOCUS_UNABLE);
    }

    [EachFrame(425)]
    public static void Tick()
    {
        if (Main.m_pUITorvekChapter25 is { m_bVisible: true } chapter && !IsInTower)
            chapter.SetVisible(false);
    }

    public static bool Take(byte subCode, Packet pkt)
    {
        // True means that the message was the tower's, even if nothing is shown for it; sub-codes
        // outside 33 to 37 give false and leave the packet untouched.
        if (subCode is < SUB_ENTER or > SUB_OUT2)
            return false;
        var start = pkt.rpos;
        if (subCode == SUB_ENTER)
        {
            Main.m_iTorvekLastEnter25 = (int)pkt.read_uint();
        }
        else if (subCode == SUB_TIMER)
        {
            // Checked before the first read, so a short message cannot leave a new stage beside an
            // old part.
            if (pkt.BytesLeft < WholeTimer)
                return true;
            _ = pkt.read_ushort();
            Main.m_iTorvekStage25 = pkt.read_ushort();
            Main.m_iTorvekSub25 = pkt.read_ushort();
        }

        // With the newer windows, an entry code of 0 passes both branches: it is stored, and no
        // message box appears.
        if (!COffline2622TorvekRank.Available)
        {
            ShowInPlainWindows(subCode, pkt);
        }
        else if (subCode != SUB_ENTER || Main.m_iTorvekLastEnter25 != 0)
        {
            // Take starts behind the sub-code, but Recv wants to read it itself. If start is 3,
            // reading begins again at 2, which also undoes the reads above.
            pkt.rpos = start - sizeof(byte);
            COffline2622Torvek.Recv(pkt);
            // The newer clock has just taken this message, so the plainer one must not stay beside
            // it.
            if (subCode == SUB_TIMER)
                Main.m_pUITorvekChapter25?.SetVisible(false);
        }
        return true;
    }

    private static void ShowInPlainWindows(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            // A refusal is printed only if it has a text, which leaves out 0 and 3. A code without
            // a text of its own, such as 14, prints as "Torvek: 14".
            case SUB_ENTER when Refusal(Main.m_iTorvekLastEnter25) is { Length: > 0 } text:
                Main.MsgOutput(text, LineColor.Loss);
                break;
            case SUB_LIST:
                Main.m_pUITorvekRank25?.Fill(pkt);
                break;
            case SUB_TIMER:
                // Only the limit and the elapsed time are read here, in this order; Take has
                // already moved past the stage and the part.
                Main.m_pUITorvekChapter25?.Start(Main.m_iTorvekStage25, Main.m_iTorvekSub25, pkt.read_uint(), pkt.read_uint());
                break;
        }
    }

    private static string Refusal(int code) => code switch
    {
        0 or 3 => "",
        1 => Q7Lang.L("Torvek Tower can only be entered from the castle.", "Torvek Kulesi'ne yalnız kaleden girilir."),
        2 => Q7Lang.L("You are in an instance dungeon.", "Bir zindandasın."),
        4 => Q7Lang.L("Clear info does not match.", "Kat bitirme bilgisi uyuşmuyor."),
        5 => Q7Lang.L("You have used all entrances or have no certificate.", "Girişlerin bitti ya da belgen yok."),
        6 => Q7Lang.L("No free Torvek room.", "Boş Torvek odası yok."),
        7 => Q7Lang.L("You do not have the entrance certificate.", "Giriş belgen yok."),
        8 => Q7Lang.L("You cannot enter right now.", "Şu an giremezsin."),
        9 => Q7Lang.L("You cannot enter while dead.", "Ölüyken giremezsin."),
        10 => Q7Lang.L("Server instance error.", "Sunucu zindanı açamadı."),
        _ => $"Torvek: {code}",
    };
}
