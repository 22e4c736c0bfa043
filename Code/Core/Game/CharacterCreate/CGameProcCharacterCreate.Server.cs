/*
 * Sends the finished character to the server and deals with the reply. MsgSendCharacterCreate lets
 * CheckChoices look for faults, writes the packet, locks the interface and starts the wait. The
 * reply comes through ProcessPacket to MsgRecv_NewChar, which ends the wait, unlocks the interface
 * and either reports the fault or goes to the character selection. Faults found here and those
 * sent by the server share one set of codes, which ErrorText turns into messages.
 */
using static Velquor.Core.GameProcCharacterCreateDef;

namespace Velquor.Core;

// The check of the choices, the request, and why it may fail.
public sealed partial class CGameProcCharacterCreate
{
    private const uint TitleText = 1901, OtherFaultText = 1915;

    private static readonly PacketTable<CGameProcCharacterCreate> s_packets = new()
    {
        [Packets.WIZ_NEW_CHAR] = (procedure, packet) => procedure.MsgRecv_NewChar(packet),
    };

    /// <summary>
    /// Runs from the sending of the request until the reply, or until the procedure is released.
    /// </summary>
    private readonly AnswerWait _answer = new();

    public static void ReportErrorCharacterCreate(int code) => MessageBoxPost(ErrorText(code), fmt.format_text_resource(TitleText), Q7UIDef.MB_OK);

    /// <summary>
    /// The base has the first look; the table is asked only about packets that the base did not
    /// take.
    /// </summary>
    public override bool ProcessPacket(Packet packet) => base.ProcessPacket(packet) || s_packets.Process(this, packet);

    /// <summary>Asks the server for the character; false, and a message, when something is missing.</summary>
    public bool MsgSendCharacterCreate()
    {
        if (CheckChoices() is not ERROR_CHARACTER_CREATE_SUCCESS and var fault)
        {
            ReportErrorCharacterCreate(fault);
            return false;
        }
        var info = Player.m_InfoExt;
        // Each MP_Add call writes at length and moves it on, so the order of the calls is the
        // layout of the packet. Only the first length bytes are sent, not all 128.
        var request = new byte[128];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, Packets.WIZ_NEW_CHAR);
        CAPISocket.MP_AddByte(request, ref length, s_iChrSelectIndex);
        CAPISocket.MP_AddStringU16(request, ref length, Player.IDString());
        CAPISocket.MP_AddByte(request, ref length, Player.m_InfoBase.eRace);
        CAPISocket.MP_AddShort(request, ref length, Player.m_InfoBase.eClass);
        CAPISocket.MP_AddByte(request, ref length, info.iFace);
        // The hair's style and its colour travel together in one dword.
        CAPISocket.MP_AddDword(request, ref length, CGameProcMain.HairCode25(info.iHair, CUICharacterCreate.s_dwOffline2622HairColor));
        // The stats go out in the order of CreationStat.All, so reordering that list changes the
        // packet.
        foreach (var stat in CreationStat.All)
            CAPISocket.MP_AddByte(request, ref length, stat.Of(info));
        s_pSocket!.Send(request, length);
        // Locked until the reply, so that the controls can't send a second request meanwhile;
        // MsgRecv_NewChar unlocks it.
        s_pUIMgr!.m_bEnableOperation = false;
        _answer.Begin();
        return true;
    }

    /// <summary>
    /// Covers ASCII punctuation in ranges that leave out digits and letters. "Ali-1" is caught by
    /// its hyphen, while "Ali_1" passes, as '_' lies between '^' and '`'. Letters outside ASCII
    /// pass too.
    /// </summary>
    private static bool IsSpecialLetter(char letter) =>
        letter is (>= ' ' and <= '/') or (>= '<' and <= '@') or (>= '[' and <= '^') or '`' or (>= '{' and <= '~');

    /// <summary>
    /// The arm for an empty name must stand before the general one for the same code. A code
    /// without an arm shows the general text with its number, such as "(77)" for 77.
    /// </summary>
    private static string ErrorText(int code) => code switch
    {
        ERROR_CHARACTER_CREATE_NO_MORE_CHARACTER => fmt.format_text_resource(1911),
        ERROR_CHARACTER_CREATE_INVALID_NATION_AND_INVALID_RACE => Q7Lang.L(
            "The character details are invalid (nation, race, class or stats do not match).",
            "Karakter bilgileri geçersiz (ulus, ırk, sınıf ya da statlar uyuşmuyor)."),
        ERROR_CHARACTER_CREATE_OVERLAPPED_ID => fmt.format_text_resource(1912),
        ERROR_CHARACTER_CREATE_DB_CREATE => fmt.format_text_resource(1902),
        ERROR_CHARACTER_CREATE_INVALID_NAME_HAS_SPECIAL_LETTER => fmt.format_text_resource(1905),
        ERROR_CHARACTER_CREATE_INVALID_NAME when Player.IDString().Length == 0 => Q7Lang.L("Type a name first.", "Önce bir ad yaz."),
        ERROR_CHARACTER_CREATE_INVALID_NAME => Q7Lang.L("This name cannot be used.", "Bu ad kullanılamaz."),
        ERROR_CHARACTER_CREATE_INVALID_RACE => fmt.format_text_resource(1908),
        ERROR_CHARACTER_CREATE_NOT_SUPPORTED_RACE => fmt.format_text_resource(1910),
        ERROR_CHARACTER_CREATE_INVALID_CLASS => fmt.format_text_resource(1904),
        ERROR_CHARACTER_CREATE_REMAIN_BONUS_POINT => fmt.format_text_resource(1913),
        ERROR_CHARACTER_CREATE_INVALID_STAT_POINT => Q7Lang.L(
            "The stat points are too low for this class.", "Stat puanları bu sınıf için çok düşük."),
        ERROR_CHARACTER_CREATE_NOT_SAVED => Q7Lang.L(
            "The character could not be saved (server database error). Please try again; if it repeats, contact support.",
            "Karakter kaydedilemedi (sunucu veritabanı hatası). Lütfen yeniden deneyin; sürerse desteğe yazın."),
        _ => FormattableString.Invariant($"{fmt.format_text_resource(OtherFaultText)} ({code})"),
    };

    /// <summary>
    /// Only the first fault is reported, in this order. The empty name needs its own check, since
    /// Any finds no special letter in it. Without a window the bonus points compare as null, and
    /// that check is passed.
    /// </summary>
    private int CheckChoices()
    {
        var name = Player.IDString();
        if (name.Length == 0)
            return ERROR_CHARACTER_CREATE_INVALID_NAME;
        if (Player.m_InfoBase.eRace == NoRace)
            return ERROR_CHARACTER_CREATE_INVALID_RACE;
        if (Player.m_InfoBase.eClass == NoClass)
            return ERROR_CHARACTER_CREATE_INVALID_CLASS;
        if (m_pUICharacterCreate?.m_iBonusPoint > 0)
            return ERROR_CHARACTER_CREATE_REMAIN_BONUS_POINT;
        return name.Any(IsSpecialLetter) ? ERROR_CHARACTER_CREATE_INVALID_NAME_HAS_SPECIAL_LETTER : ERROR_CHARACTER_CREATE_SUCCESS;
    }

    private void MsgRecv_NewChar(Packet packet)
    {
        var result = packet.read_byte();
        // The wait ends and the interface is unlocked before the result is judged, so that after a
        // refusal the player can change the choices and try again.
        _answer.End();
        s_pUIMgr!.m_bEnableOperation = true;
        if (result != ERROR_CHARACTER_CREATE_SUCCESS)
        {
            ReportErrorCharacterCreate(result);
            return;
        }
        ForgetPlayerSettings();
        ProcActiveSet(s_pProcCharacterSelect);
    }
}
