namespace Velquor.Core;

// What the server tells of the perks.
public partial class CGameProcMain
{
    public readonly List<__Perk25> m_Perks25 = [];

    /// <summary>The points that the player has given to each perk.</summary>
    public readonly ushort[] m_PerkMine25 = new ushort[PERK_COUNT25];

    /// <summary>The points that are still to be given.</summary>
    public ushort m_sPerkRemain25;

    [ExtensionMessage(HOOK_PERKS25)]
    public void MsgRecv_HookPerks25(Packet pkt)
    {
        const byte Info = 0, PointAdded = 1, Reset = 2, Points = 3, OfTarget = 4;
        switch (pkt.read_byte())
        {
            case Info:
                ReadPerks(pkt);
                if (m_bPerkInfoShown25)
                    PrintPerks();
                m_bPerkInfoShown25 = false;
                if (m_bPerkResetWaits)
                    AskPerkReset();
                break;
            case PointAdded:
                TakePerkPoint(pkt);
                break;
            case Reset:
                m_sPerkRemain25 = pkt.read_ushort();
                Array.Clear(m_PerkMine25);
                Say("Perk points reset: {0} points.", "Perk puanları sıfırlandı: {0} puan.", m_sPerkRemain25);
                break;
            case Points:
                m_sPerkRemain25 = pkt.read_ushort();
                Say("Perk points: {0}.", "Perk puanı: {0}.", m_sPerkRemain25);
                break;
            case OfTarget:
                PrintPerksOfTarget(pkt);
                break;
        }
    }

    private void ReadPerks(Packet pkt)
    {
        const int LeastPerkBytes = 11;
        (m_sPerkRemain25, m_dwPerkResetCoins25) = (pkt.read_ushort(), pkt.read_uint());
        m_Perks25.Clear();
        m_Perks25.AddRange(ReadRows(pkt, pkt.read_ushort(), LeastPerkBytes, row => new __Perk25
        {
            dwIndex = row.read_uint(), bOpen = row.read_byte() != 0, sCount = row.read_ushort(), sMax = row.read_ushort(),
            szDesc = ReadWireText16(row), bPercent = row.read_byte() != 0,
        }));
        for (var i = 0; i < PERK_COUNT25 && BytesLeft(pkt) >= sizeof(ushort); i++)
            m_PerkMine25[i] = pkt.read_ushort();
    }

    private void PrintPerks()
    {
        Say("Perk points: {0} (reset costs {1} Crell). \"/perk N\" adds a point, \"/perk reset\" resets.",
            "Perk puanı: {0} (sıfırlama {1} Crell). \"/perk N\" puan verir, \"/perk reset\" sıfırlar.",
            m_sPerkRemain25, COffline2622Window.Num(m_dwPerkResetCoins25));
        foreach (var perk in m_Perks25.Where(perk => perk.bOpen))
        {
            var mine = perk.dwIndex < PERK_COUNT25 ? m_PerkMine25[perk.dwIndex] : 0;
            MsgOutput($"[{perk.dwIndex + 1}] {perk.szDesc.Trim()}: {mine}/{perk.sMax}{(perk.bPercent ? " (%)" : "")}", LineColor.Detail);
        }
    }

    private void TakePerkPoint(Packet pkt)
    {
        const byte NoPoints = 0, Closed = 1, Added = 3;
        const int AddedBytes = 8;
        switch (pkt.read_byte())
        {
            case NoPoints:
                MsgOutput(Q7Lang.L("No perk points left.", "Perk puanınız yok."), LineColor.Loss);
                break;
            case Closed:
                MsgOutput(Q7Lang.L("That perk is not available.", "Bu perk kapalı."), LineColor.Loss);
                break;
            case Added when BytesLeft(pkt) >= AddedBytes:
                var (index, points) = (pkt.read_uint(), pkt.read_ushort());
                m_sPerkRemain25 = pkt.read_ushort();
                if (index < PERK_COUNT25)
                    m_PerkMine25[index] = points;
                Say("Perk [{0}] {1}: {2} (remaining points {3}).", "Perk [{0}] {1}: {2} (kalan puan {3}).",
                    index + 1, m_Perks25.Find(perk => perk.dwIndex == index)?.szDesc.Trim() ?? "", points, m_sPerkRemain25);
                break;
            default:
                MsgOutput(Q7Lang.L("That perk is already at its maximum.", "Bu perk zaten azami."), LineColor.Loss);
                break;
        }
    }

    private void PrintPerksOfTarget(Packet pkt)
    {
        pkt.read_ushort();
        var perks = "";
        for (var i = 1; i <= PERK_COUNT25 && BytesLeft(pkt) >= sizeof(ushort); i++)
        {
            if (pkt.read_ushort() is not 0 and var points)
                perks += $"[{i}]={points} ";
        }
        MsgOutput(Q7Lang.L("Target perks: ", "Hedefin perkleri: ") + (perks.Length > 0 ? perks : "-"), LineColor.Detail);
    }

    /// <summary>A strength that the player can give points to.</summary>
    public sealed class __Perk25
    {
        public uint dwIndex;

        /// <summary>Whether it can be raised.</summary>
        public bool bOpen;

        /// <summary>Whether its value is a percentage.</summary>
        public bool bPercent;

        public ushort sCount;

        /// <summary>The most points that it takes.</summary>
        public ushort sMax;

        public string szDesc = "";
    }
}
