/*
 * Turns the server's answers into state that the map and the kingdom's menus read. RecvNpcList25
 * drops refused answers and hands the rest to ReadNpcs, which refills s_BolgeNpc25 and lists the
 * places of an open map anew, or to ReadKingdom, which fills the kingdom's fields of
 * CGameProcMain. The readers move through one packet, so the order of the reads is the format
 * itself, and a value has to be read even where it is not used.
 */
namespace Velquor.Core;

// What the server says on the map's system of the mobile channel: the zone's NPCs, and the state of the kingdom.
public sealed partial class COffline2622GlobalMap
{
    public const byte SYS_NPC25 = 15;

    private const byte NpcListOperation = 1, KingdomOperation = 2;
    private const int NpcNames = 2, ElectionBytes = 12;

    /// <summary>The NPCs of the last answer.</summary>
    internal static readonly List<BolgeNpc25> s_BolgeNpc25 = [];

    // Their zone, as the server numbers it.
    private static int s_iBolgeNpcZone25 = -1;

    // Acik: open
    private static COffline2622GlobalMap? s_pMobilAcik25;

    /// <summary>
    /// An empty list counts as none, so AskForNpcs asks again. The client's zones 210 to 219 match
    /// the server's 21.
    /// </summary>
    private static bool HasServerList => s_iBolgeNpcZone25 == ZoneNumber.ToServer(PlayerZone()) && s_BolgeNpc25.Count > 0;

    [MobileFeature(SYS_NPC25)]
    public static void RecvNpcList25(byte op, Packet pkt)
    {
        var isRefused = pkt.read_byte() != 0;
        if (isRefused)
            return;
        if (op == NpcListOperation)
            ReadNpcs(pkt);
        else if (op == KingdomOperation && CGameProcedure.s_pProcMain is { } main)
            ReadKingdom(main, pkt);
    }

    private static void ReadNpcs(Packet pkt)
    {
        var (zone, count) = (pkt.read_byte(), pkt.read_ushort());
        s_BolgeNpc25.Clear();
        // The second condition ends the loop when the packet runs out before the announced count.
        while (s_BolgeNpc25.Count < count && pkt.rpos < pkt.size)
        {
            var id = pkt.read_ushort();
            var prototype = pkt.read_ushort();
            var kind = pkt.read_byte();
            // Read even when the table knows the prototype, since the coordinates come after it.
            var sent = ReadText(pkt);
            var name = CGameProcMain.NpcName25(prototype, NpcNames) is { Length: > 0 } known ? known : CGameBase.SunucuMetin85(sent);
            s_BolgeNpc25.Add(new BolgeNpc25(id, kind, name, pkt.read_ushort(), pkt.read_ushort(), IsGoal: prototype == 0));
        }
        s_iBolgeNpcZone25 = zone;
        if (s_pMobilAcik25 is { m_bVisible: true, m_pParent: not null } window)
            window.MobilListe25();
    }

    private static void ReadKingdom(CGameProcMain main, Packet pkt)
    {
        var (before, name, otherwise) = (main.m_szOfflineKingName, ReadText(pkt), ReadText(pkt));
        main.m_szOfflineKingName = name.Length > 0 ? name : otherwise;
        if (main.m_szOfflineKingName != before && main.m_pUIOfflineKingMain is { m_bVisible: true }) // a menu that is shown anew takes no click for a moment
            main.OfflineKingShowMenu(main.m_iOfflineKingMenu);
        // An amount above 2147483647 is held at that value instead of turning negative.
        main.m_iOfflineKingTreasury = int.CreateSaturating(pkt.read_uint());
        // A rate above the highest leaves the former tariff standing.
        if (pkt.read_byte() is <= KingCode.HighestRate and var taxRate)
            main.m_iOfflineKingTariff = taxRate;
        pkt.read_uint();
        (main.m_iKingCrellEvent25, main.m_iKingExpEvent25) = (pkt.read_byte(), pkt.read_byte());
        // The block has 1 + 6 for the date + 4 single bytes + 1 flag = 12 bytes; a shorter answer
        // leaves these fields as they were.
        if (pkt.BytesLeft < ElectionBytes)
            return;
        main.m_iKralAsama25 = pkt.read_byte();
        if (main.m_iKralAsama25 == 0 && main.m_OfflineKingNominees.Count > 0)
            Elections.EndBallot(); // the votes have been counted
        main.m_KralSecim25 = ReadDate(pkt);
        (main.m_iKralAzil25, main.m_iKralAday25) = (pkt.read_byte(), pkt.read_byte());
        (main.m_iKralAzilOneri25, main.m_iKralAzilGereken25) = (pkt.read_byte(), pkt.read_byte());
        main.m_bKralSenator25 = pkt.read_byte() != 0;
    }

    // The zero date for one that does not exist.
    private static DateTime ReadDate(Packet pkt)
    {
        var year = pkt.read_ushort();
        // Clamped because DaysInMonth throws for a month outside 1 to 12, so 13 is taken as 12. A
        // day too many, as in 31 April, gives the zero date.
        var month = Math.Clamp((int)pkt.read_byte(), 1, 12);
        var day = Math.Max(1, (int)pkt.read_byte());
        var (hour, minute) = (pkt.read_byte(), pkt.read_byte());
        var exists = year is >= 1 and <= 9999 && day <= DateTime.DaysInMonth(year, month) && hour < 24 && minute < 60;
        return exists ? new DateTime(year, month, day, hour, minute, 0) : default;
    }

    private static string ReadText(Packet pkt) => pkt.readString(pkt.read_ushort());
}
