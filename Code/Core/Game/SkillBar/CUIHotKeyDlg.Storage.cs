/*
 * Loads and saves the skill bar as one flat run of 80 slots, ten to a page. InitIconUpdate asks
 * the server, and its reply fills the bar, adds the slots kept on this device and sets
 * m_bLoaded25, without which nothing is saved. Later changes only set m_fSaveDue25; TickSave25
 * compares it with the clock and writes both parts once it is reached.
 */
using System.Globalization;

namespace Velquor.Core;

// The server keeps the first 64 slots of each character, the options on this device the others.
public sealed partial class CUIHotKeyDlg
{
    public const byte SKILL_DATA_SAVE25 = 1, SKILL_DATA_LOAD25 = 2;
    public const int MAX_SKILL_DATA_SAVE25 = 64;

    private const int AllSlots = Pages * Slots;
    private const float SaveDelay = 1;

    /// <summary>The server has told what it keeps. A save before that would overwrite it.</summary>
    public bool m_bLoaded25;

    /// <summary>When the delayed save is due, 0 for none.</summary>
    public float m_fSaveDue25;

    private bool m_bOverflowWarned25;

    public static string OverflowKey25() => "HotkeyOverflow_" + CHudPos25.Player;

    /// <summary>Asks for the character's slots. The skill tree must be filled by now, since it decides which of them count.</summary>
    public override void InitIconUpdate()
    {
        SetOrientation25(m_bVertical25);
        // Cleared before the request goes out, so that a half-filled bar cannot be saved while the
        // reply is awaited.
        m_bLoaded25 = false;
        MsgSend_SkillDataLoad25();
        COffline2622HotkeyPreset.KullanilanYukle25();
        SetHotKeyPage(0);
    }

    public static void MsgSend_SkillDataLoad25() => CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_SKILLDATA).U8(SKILL_DATA_LOAD25));

    [GameMessage(Packets.WIZ_SKILLDATA)]
    private static void TakeSkillData(Packet pkt) => CGameProcedure.s_pProcMain!.m_pUIHotKeyDlg?.MsgRecv_SkillData25(pkt);

    public void MsgRecv_SkillData25(Packet pkt)
    {
        if (pkt.read_byte() != SKILL_DATA_LOAD25)
            return;
        int count = pkt.read_ushort();
        // The slots must be emptied first, since OfflineSetSkillAtNoSave25 fills only empty ones.
        // This also returns to the first page.
        AllFactorClear();
        // A skipped id still uses up its index, so later skills keep their places; a packet
        // shorter than its count ends the loop early.
        for (var i = 0; i < count && pkt.BytesLeft >= sizeof(uint); i++)
        {
            var id = pkt.read_uint();
            if (SkillSlots.IsAtHand(id))
                OfflineSetSkillAtNoSave25(i / Slots, i % Slots, id);
        }
        m_bLoaded25 = true;
        LoadOverflowLocal25();
        SetHotKeyPage(m_iCurPage);
        UpdateDisableCheck();
    }

    /// <summary>Saves a second after the last of a run of changes.</summary>
    public void MsgSend_SkillDataSave25()
    {
        // Each call moves the time on: changes at 10.0 and 10.6 give one save at 11.6.
        if (m_bLoaded25)
            m_fSaveDue25 = TimeGet() + SaveDelay;
    }

    [EachFrame(435)]
    private static void TickSaving() => CGameProcedure.s_pProcMain!.m_pUIHotKeyDlg.TickSave25();

    public void TickSave25()
    {
        if (m_fSaveDue25 > 0 && TimeGet() >= m_fSaveDue25)
            FlushSave25();
    }

    /// <summary>Saves what still waits, since the player leaves.</summary>
    public void HurrySave()
    {
        if (m_fSaveDue25 > 0)
            FlushSave25();
    }

    /// <summary>Saves now.</summary>
    public void FlushSave25()
    {
        m_fSaveDue25 = 0;
        MsgSend_SkillDataSaveNow25();
    }

    /// <inheritdoc cref="FlushSave25"/>
    public void CloseIconRegistry() => FlushSave25();

    public void MsgSend_SkillDataSaveNow25()
    {
        if (!m_bLoaded25)
            return;
        var count = AllSlots;
        // Trailing empty slots are cut, but one entry is always left: a last skill at index 12
        // gives 13, an empty bar a single 0.
        while (count > 1 && SkillAtIndex(count - 1) == 0)
            count--;
        SaveOverflowLocal25();
        // Tested before the cap below, since only the uncapped count shows that a slot from index
        // 64 on is filled.
        if (count > MAX_SKILL_DATA_SAVE25)
            WarnOfOverflow();
        count = Math.Min(count, MAX_SKILL_DATA_SAVE25);
        var request = PacketWriter.Of(Packets.WIZ_SKILLDATA).U8(SKILL_DATA_SAVE25).U16((ushort)count);
        for (var i = 0; i < count; i++)
            request.U32(SkillAtIndex(i));
        CGameProcMain.Send(request);
    }

    /// <summary>
    /// Index 64 is page 6, slot 4, both counted from 0.
    /// </summary>
    private uint SkillAtIndex(int index) => OfflineSkillAt(index / Slots, index % Slots);

    private void SaveOverflowLocal25() =>
        COption25.SetText(OverflowKey25(), string.Join(',', Enumerable.Range(MAX_SKILL_DATA_SAVE25, AllSlots - MAX_SKILL_DATA_SAVE25).Select(SkillAtIndex)));

    private void LoadOverflowLocal25()
    {
        var index = MAX_SKILL_DATA_SAVE25;
        foreach (var part in COption25.GetText(OverflowKey25(), "").Split(','))
        {
            // Text that is no number, or a 0, leaves its slot empty, yet index still advances. For
            // nation 2, 107005 becomes 207005 before the check.
            if (uint.TryParse(part, CultureInfo.InvariantCulture, out var id) && SkillSlots.OfOwnNation(id) is var own && SkillSlots.IsAtHand(own))
                OfflineSetSkillAtNoSave25(index / Slots, index % Slots, own);
            index++;
        }
    }

    private void WarnOfOverflow()
    {
        if (m_bOverflowWarned25)
            return;
        m_bOverflowWarned25 = true;
        COffline2622Window.SystemMsg(Q7Lang.L(
            "Quick slots after page 7 slot 4 are saved only on this PC.", "7. sayfa 4. yuvadan sonraki kısayollar yalnız bu bilgisayarda saklanır."));
    }
}
