/*
 * Reads the server's perk messages into the fields of CGameProcMain and tells the player about
 * them. Take reads the sub-code first and hands the rest of the packet to a reader for that case.
 * Since the packet is read forward, the order of reads is the wire format and can't be changed
 * freely. The Info case also completes what PerkCommands began: a requested list is printed and a
 * waiting reset gets its question.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server tells of the perks.</summary>
internal static class PerkMessages
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [ExtensionMessage(Extension.Perks)]
    private static void Take(Packet pkt)
    {
        const byte Info = 0, PointAdded = 1, Reset = 2, Points = 3, OfTarget = 4;
        // A sub-code without a case is ignored, and the rest of its packet stays unread.
        switch (pkt.read_byte())
        {
            case Info:
                // Must come first, because both the printout and the reset question use the price
                // read here.
                Read(pkt);
                if (Main.m_bPerkInfoShown25)
                    Print();
                // One request prints one list; later Info messages update the figures silently.
                Main.m_bPerkInfoShown25 = false;
                if (PerkCommands.s_resetWaits)
                    PerkCommands.AskReset();
                break;
            case PointAdded:
                TakePoint(pkt);
                break;
            case Reset:
                Main.m_sPerkRemain25 = pkt.read_ushort();
                // Emptied in place, since the array is readonly.
                Array.Clear(Main.m_PerkMine25);
                Main.Say("Perk points reset: {0} points.", "Perk puanları sıfırlandı: {0} puan.", Main.m_sPerkRemain25);
                break;
            case Points:
                Main.m_sPerkRemain25 = pkt.read_ushort();
                Main.Say("Perk points: {0}.", "Perk puanı: {0}.", Main.m_sPerkRemain25);
                break;
            case OfTarget:
                PrintOfTarget(pkt);
                break;
        }
    }

    private static void Read(Packet pkt)
    {
        const int LeastPerkBytes = 11;
        (Main.m_sPerkRemain25, Main.m_dwPerkResetCoins25) = (pkt.read_ushort(), pkt.read_uint());
        // The message carries the whole list, so the old rows go before the new ones are added.
        Main.m_Perks25.Clear();
        // Initializers run in written order, so the order of the members below is the order of the
        // fields in a row.
        Main.m_Perks25.AddRange(pkt.ReadRows(pkt.read_ushort(), LeastPerkBytes, row => new __Perk25
        {
            dwIndex = row.read_uint(), bOpen = row.read_byte() != 0, sCount = row.read_ushort(), sMax = row.read_ushort(),
            szDesc = ReadWireText16(row), bPercent = row.read_byte() != 0,
        }));
        // The player's own points follow the rows. A packet that ends early leaves the remaining
        // entries at their former values.
        for (var i = 0; i < PERK_COUNT25 && pkt.BytesLeft >= sizeof(ushort); i++)
            Main.m_PerkMine25[i] = pkt.read_ushort();
    }

    private static void Print()
    {
        Main.Say("Perk points: {0} (reset costs {1} Crell). \"/perk N\" adds a point, \"/perk reset\" resets.",
            "Perk puanı: {0} (sıfırlama {1} Crell). \"/perk N\" puan verir, \"/perk reset\" sıfırlar.",
            Main.m_sPerkRemain25, COffline2622Window.Num(Main.m_dwPerkResetCoins25));
        foreach (var perk in Main.m_Perks25.Where(perk => perk.bOpen))
        {
            // The index comes from the server and may lie beyond the array; such a perk shows 0
            // points.
            var mine = perk.dwIndex < PERK_COUNT25 ? Main.m_PerkMine25[perk.dwIndex] : 0;
            // Shows the number that "/perk N" expects: index 0 prints as [1].
            Main.MsgOutput($"[{perk.dwIndex + 1}] {perk.szDesc.Trim()}: {mine}/{perk.sMax}{(perk.bPercent ? " (%)" : "")}", LineColor.Detail);
        }
    }

    private static void TakePoint(Packet pkt)
    {
        const byte NoPoints = 0, Closed = 1, Added = 3;
        // The index takes 4 bytes, and the perk's points and the remaining points 2 each: 4 + 2 +
        // 2 = 8.
        const int AddedBytes = 8;
        switch (pkt.read_byte())
        {
            case NoPoints:
                Main.MsgOutput(Q7Lang.L("No perk points left.", "Perk puanınız yok."), LineColor.Loss);
                break;
            case Closed:
                Main.MsgOutput(Q7Lang.L("That perk is not available.", "Bu perk kapalı."), LineColor.Loss);
                break;
            case Added when pkt.BytesLeft >= AddedBytes:
                var (index, points) = (pkt.read_uint(), pkt.read_ushort());
                Main.m_sPerkRemain25 = pkt.read_ushort();
                // An index outside the array is not stored, though the message below still reports
                // it.
                if (index < PERK_COUNT25)
                    Main.m_PerkMine25[index] = points;
                // The name stays empty when the list has not been received or lacks this perk.
                Main.Say("Perk [{0}] {1}: {2} (remaining points {3}).", "Perk [{0}] {1}: {2} (kalan puan {3}).",
                    index + 1, Main.m_Perks25.Find(perk => perk.dwIndex == index)?.szDesc.Trim() ?? "", points, Main.m_sPerkRemain25);
                break;
            default:
                Main.MsgOutput(Q7Lang.L("That perk is already at its maximum.", "Bu perk zaten azami."), LineColor.Loss);
                break;
        }
    }

    private static void PrintOfTarget(Packet pkt)
    {
        // Read only to move past it to the points.
        pkt.read_ushort();
        var perks = "";
        // Counts from 1 to match the numbers that players type. Points 0, 5, 0, 2 give "[2]=5
        // [4]=2 ".
        for (var i = 1; i <= PERK_COUNT25 && pkt.BytesLeft >= sizeof(ushort); i++)
        {
            // The read happens for zeros too, which keeps the number and the position in step.
            if (pkt.read_ushort() is not 0 and var points)
                perks += $"[{i}]={points} ";
        }
        Main.MsgOutput(Q7Lang.L("Target perks: ", "Hedefin perkleri: ") + (perks.Length > 0 ? perks : "-"), LineColor.Detail);
    }
}
