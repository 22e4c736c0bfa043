/*
 * Keeps the premium terms that the server reports and shows them as messages and in the side
 * column. MsgRecv_Premium25 reads the leading byte and lets TakeOwnedPremiums or TakeClanPremium
 * replace the stored values. UpdatePremium25 and OfflinePremiumMessage read those values, so they
 * must be set before either runs. A switch changes nothing locally: PremiumNext25 only sends the
 * request, and the term in use changes when an owned list arrives.
 */
namespace Velquor.Core;

// The premium terms that the character owns, of which it uses one, and that of its clan.
public partial class CGameProcMain
{
    private const byte OwnedPremiums = 1, ClanPremium = 2, PremiumSwitch = 4;
    private const int HoursOfADay = 24, PremiumBonuses = 6;
    private const uint PremiumEndsToday = 7631, PremiumDaysLeft = 43550, PremiumInUse = 30980, PremiumSwitchRefused = 30989;
    private const uint PremiumLastDayLine = 30991, NoOtherPremium = 30993, PremiumDaysLine = 30997;

    public static readonly string[] s_PremiumNames25 =
        ["", "Normal", "Ultra", "Bronze", "Silver", "Gold", "Prime", "Platinum", "Royal", "", "DISC", "EXP", "War", "Clan"];

    public readonly List<(byte Type, int Hours)> m_Premiums25 = [];
    public byte m_byPremiumInUse25, m_byOfflineAccountStatus, m_byOfflinePremiumType;
    public short m_sOfflinePremiumHours;

    /// <summary>The clan's term: whether it has one, its minutes when the server told them, and when that was.</summary>
    public byte m_byClanPremium25;
    public int m_iClanPremiumMinutes25;
    public float m_fClanPremiumAt25;

    /// <summary>
    /// An empty name counts as missing, so type 9 gives "#9", just as an index past the end, such
    /// as 14, gives "#14".
    /// </summary>
    public static string PremiumName25(int t) => s_PremiumNames25.ElementAtOrDefault(t) is { Length: > 0 } name ? name : $"#{t}";

    /// <summary>
    /// Find returns a default tuple when no row has this type, so a term that is not owned has 0
    /// hours.
    /// </summary>
    public int PremiumHours25(int t) => m_Premiums25.Find(premium => premium.Type == t).Hours;

    /// <summary>The minutes that the clan's term still runs (kalan dakika).</summary>
    public int ClanPremiumKalanDk25() =>
        m_byClanPremium25 == 0 ? 0 : Math.Max(0, m_iClanPremiumMinutes25 - (int)((Utilities.UnscaledTime() - m_fClanPremiumAt25) / 60));

    [GameMessage(Packets.WIZ_PREMIUM)]
    public void MsgRecv_Premium25(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case OwnedPremiums:
                TakeOwnedPremiums(pkt);
                break;
            case ClanPremium:
                TakeClanPremium(pkt);
                break;
            case PremiumSwitch: // A switch that works is answered with the list
                MsgOutput(fmt.format_text_resource(PremiumSwitchRefused), LineColor.Loss);
                break;
        }
    }

    /// <summary>Reminds the player how long the term in use still runs.</summary>
    public void OfflinePremiumMessage()
    {
        if (m_byOfflinePremiumType == 0 || m_sOfflinePremiumHours < 1)
            return;
        var reminder = m_sOfflinePremiumHours <= HoursOfADay
            ? fmt.format_text_resource(PremiumEndsToday, "Premium")
            : fmt.format_text_resource(PremiumDaysLeft, BegunDays(m_sOfflinePremiumHours));
        MsgOutput(reminder, LineColor.Yellow);
    }

    /// <summary>Shows the term in use in the side column.</summary>
    public void UpdatePremium25()
    {
        m_pUIPremium25?.Hidden();
        var (name, hours) = (PremiumName25(m_byPremiumInUse25), PremiumHours25(m_byPremiumInUse25));
        var text = m_byPremiumInUse25 == 0 ? ""
            : hours > HoursOfADay ? fmt.format_text_resource(PremiumDaysLine, name, BegunDays(hours))
            : fmt.format_text_resource(PremiumLastDayLine, name);
        COffline2622InfoColumn.SetPremium(m_byPremiumInUse25, text.ReplaceLineEndings(" ").Replace(" : ", " ").Replace("  ", " ").Trim());
    }

    /// <summary>Asks for the next of the owned terms.</summary>
    public void PremiumNext25()
    {
        if (m_Premiums25.Count < 2)
        {
            MsgOutput(fmt.format_text_resource(NoOtherPremium), LineColor.Yellow);
            return;
        }
        var inUse = m_Premiums25.FindIndex(premium => premium.Type == m_byPremiumInUse25);
        // FindIndex gives -1 when the term in use is not in the list, which makes this the first
        // entry. With three terms, index 2 wraps to (2 + 1) % 3 = 0.
        MsgSend_PremiumSwitch25(m_Premiums25[(inUse + 1) % m_Premiums25.Count].Type);
    }

    public void MsgSend_PremiumSwitch25(int type) => Send(Request(Packets.WIZ_PREMIUM).U8(PremiumSwitch).U8((byte)type));

    /// <summary>
    /// Rounds up, so that a day already begun counts: 24 hours give 47 / 24 = 1 day, 25 hours give
    /// 48 / 24 = 2.
    /// </summary>
    private static int BegunDays(int hours) => (hours + HoursOfADay - 1) / HoursOfADay;

    private void TakeOwnedPremiums(Packet pkt)
    {
        m_Premiums25.Clear();
        // Each row takes 3 bytes, one for the type and two for the hours; the size given here must
        // match what the row reader consumes.
        m_Premiums25.AddRange(pkt.ReadRows(pkt.read_byte(), 3, row => (row.read_byte(), (int)row.read_ushort())));
        // The type in use is read only after a list with rows; with an empty list it becomes 0.
        // The previous type is taken here because the next line overwrites it.
        var (before, inUse) = (m_byPremiumInUse25, m_Premiums25.Count > 0 ? pkt.read_byte() : (byte)0);
        m_byPremiumInUse25 = m_byOfflinePremiumType = inUse;
        // The hours arrive unsigned, up to 65535, and are capped at 32767, as a plain cast to
        // short could turn them negative.
        m_sOfflinePremiumHours = (short)Math.Min(short.MaxValue, PremiumHours25(inUse));
        m_byOfflineAccountStatus = (byte)(inUse != 0 ? 1 : 0);
        if (inUse != before && inUse != 0)
            MsgOutput(fmt.format_text_resource(PremiumInUse, PremiumName25(inUse)), LineColor.Yellow);
        else if (before == 0)
            OfflinePremiumMessage();

        UpdatePremium25();
        COffline2622InfoColumn.SetPremiumList(
            [.. m_Premiums25.Select(premium => (int)premium.Type)], [.. m_Premiums25.Select(premium => premium.Hours)], inUse, new int[PremiumBonuses]);
        COffline2622InfoColumn.HostSwitchPremium = MsgSend_PremiumSwitch25;
    }

    private void TakeClanPremium(Packet pkt)
    {
        m_byClanPremium25 = pkt.read_byte();
        // A larger unsigned value is capped at int.MaxValue, so the cast cannot make the minutes
        // negative.
        m_iClanPremiumMinutes25 = (int)Math.Min(int.MaxValue, pkt.read_uint());
        // ClanPremiumKalanDk25 counts down from this moment in whole minutes: 10 minutes told and
        // 125 seconds gone leave 10 - 2 = 8.
        m_fClanPremiumAt25 = (float)Utilities.UnscaledTime();
        COffline2622InfoColumn.SetClanPremium(m_byClanPremium25 != 0);
        if (m_pUIClan25.m_bVisible)
            m_pUIClan25.Refresh25();
    }
}
