/*
 * Talks with the server about the list of characters and their deletion. AskServer requests the
 * list at once or, while s_bIsRestarting is set, first goes through the version check and the
 * log-in, whose replies send the next request. Sending starts _answer and the reply ends it, while
 * _list spans a whole run of refused lists. TickRequests drives both waits and the postponed
 * request, so it has to run each frame, and ForgetRequests stops them when the screen is left.
 */
using static Velquor.Core.GameProcCharacterSelectDef;

namespace Velquor.Core;

// The list of the characters, their deletion, and the new log-in on the way back from the game.
public sealed partial class CGameProcCharacterSelect
{
    private const byte Granted = 1;
    private const int LongestCode = 31;
    private const float ListPause = 1;

    private static readonly PacketTable<CGameProcCharacterSelect> s_packets = new()
    {
        [Packets.WIZ_DEL_CHAR] = (procedure, packet) => procedure.MsgRecv_DeleteChr(packet),
        [Packets.WIZ_ALLCHAR_INFO_REQ] = (procedure, packet) => procedure.MsgRecv_AllCharacterInfo(packet),
    };

    private readonly AnswerWait _answer = new();

    // From the first refusal of the list on.
    private readonly AnswerWait _list = new(static () => AnswerWait.BackToLogIn(
        Q7Lang.L("The server does not show your characters. Please log in again.", "Sunucu karakterlerini göstermiyor. Lütfen yeniden giriş yap.")));

    /// <summary>
    /// Null while no new request is due.
    /// </summary>
    private float? _listAgainAt;

    /// <summary>
    /// The base class sees the packet first; the table gets only what it did not take.
    /// </summary>
    public override bool ProcessPacket(Packet packet) => base.ProcessPacket(packet) || s_packets.Process(this, packet);

    public void MsgSend_RequestAllCharacterInfo()
    {
        s_pSocket!.Send([Packets.WIZ_ALLCHAR_INFO_REQ, 1], 2);
        _answer.Begin();
    }

    /// <summary>Builds the models. A list that was refused is asked for again after a pause, for a while.</summary>
    public void MsgRecv_AllCharacterInfo(Packet packet)
    {
        packet.read_byte();
        if (packet.read_byte() == Granted)
        {
            _list.End();
            ReadCharacters(packet);
        }
        else
        {
            // Later refusals find the wait running and do not start it anew, so the time until the
            // log-in counts from the first one.
            if (!_list.IsOn)
                _list.Begin();
            // With a pause of 1, a refusal at 12.5 leads to a new request in the first tick at
            // 13.5 or later.
            _listAgainAt = TimeGet() + ListPause;
        }
        _answer.End();
        s_pUIMgr!.m_bEnableOperation = true;
    }

    public override int MsgRecv_VersionCheck(Packet packet)
    {
        _answer.End();
        var version = base.MsgRecv_VersionCheck(packet);
        if (version != Version)
            return version;
        // On the way back from the game the log-in comes next; otherwise the choice of the
        // character is sent.
        if (s_bIsRestarting)
            MsgSend_GameServerLogIn();
        else
            MsgSend_CharacterSelect();
        _answer.Begin();
        return version;
    }

    public override int MsgRecv_GameServerLogIn(Packet packet)
    {
        _answer.End();
        var result = base.MsgRecv_GameServerLogIn(packet);
        // The result is also the account's nation. Any other value is a refusal, whose message box
        // carries the exit behaviour.
        if (result is not (GameDef.NATION_NOTSELECTED or GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL))
        {
            var text = fmt.format_text_resource(TextResources.IDS_FMT_LOGIN_SERVER_REFUSED, Q7Lang.L("Current", "Oyun"), result);
            MessageBoxPost(text, "", Q7UIDef.MB_OK, GameDef.BEHAVIOR_EXIT);
            return result;
        }
        // Cleared before TakeOtherNation, because its Init calls AskServer, which would otherwise
        // begin with the version check again.
        s_bIsRestarting = false;
        if (result == Nation)
            MsgSend_RequestAllCharacterInfo();
        else
            TakeOtherNation((sbyte)result);
        return result;
    }

    /// <summary>Asks to delete the character on the chair that the view rests on.</summary>
    public void MsgSend_DeleteChr(string code)
    {
        // A code of 1 to 31 characters passes. The message box hands over "" when the player says
        // no, and that ends here without a request.
        if (code.Length is > 0 and <= LongestCode && m_eCurProcess == PROCESS_PRESELECT && m_eCurPos <= Chairs)
            SendDelete(Offline2622Index(m_eCurPos), code);
    }

    /// <summary>Asks to delete the character of any slot; the caller has checked the code.</summary>
    public void OfflineDeleteChr(int slot, string code)
    {
        if (COffline2622CharDelete.Has25(slot))
            SendDelete(slot, code);
    }

    /// <summary>With its last character an account loses its nation.</summary>
    public void MsgRecv_DeleteChr(Packet packet)
    {
        _answer.End();
        // The tuple reads from left to right, so the result comes before the slot in the packet.
        var (result, slot) = (packet.read_byte(), packet.read_byte());
        if (result != Granted)
        {
            MessageBoxPost(SealCodeTexts.Refused(), "", Q7UIDef.MB_OK);
            return;
        }
        // The slot comes from the packet, so it is checked against the array size before it is
        // used as an index.
        if (slot < Slots)
            EmptySlot(slot);
        if (Array.TrueForAll(m_pChrs, model => model == null))
            ProcActiveSet(s_pProcNationSelect);
    }

    // The account has left its nation, while the scene was built for that.
    private void TakeOtherNation(sbyte nation)
    {
        if (nation == GameDef.NATION_NOTSELECTED)
        {
            ProcActiveSet(s_pProcNationSelect);
            return;
        }
        // The nation is set before Init, which picks the window's layout by it and then asks for
        // the list through AskServer.
        s_pPlayer!.m_InfoBase.eNation = nation;
        Release();
        Init();
    }

    private void AskServer()
    {
        if (!s_bIsRestarting)
        {
            MsgSend_RequestAllCharacterInfo();
            return;
        }
        MsgSend_VersionCheck();
        _answer.Begin();
    }

    private void ReadCharacters(Packet packet)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            // Each slot is emptied before it is read, so a repeated list leaves no earlier model
            // behind. Read runs for empty slots too, because the records follow one another in the
            // packet.
            EmptySlot(slot);
            m_InfoChrs[slot].Read(packet);
            if (!m_InfoChrs[slot].IsEmpty)
                AddChr(Offline2622Pos(slot), m_InfoChrs[slot]);
        }
        DescribeSlot();
        // If the player comes back without a new character, the view would rest on an empty slot,
        // so it flies to the one he came from. The memory is cleared below and serves only one
        // list.
        if (m_pChrs[OfflineSlotIndex()] == null && SlotBeforeCreation is { } before && m_pChrs[before] != null && Offline2720Active)
            Offline2622FlyTo(before);
        SlotBeforeCreation = null;
        if (Array.Exists(m_pChrs, model => model != null && model.Joint() == null))
        {
            MessageBoxPost(Q7Lang.L("One of your characters cannot be shown: its model is missing. Start the game again to update it.",
                "Karakterlerinden biri gösterilemiyor: modeli eksik. Güncellemek için oyunu yeniden başlat."), "", Q7UIDef.MB_OK);
        }
    }

    private void SendDelete(int slot, string code)
    {
        var request = new byte[128];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, Packets.WIZ_DEL_CHAR);
        // Each call moves length on, and only that many of the 128 bytes are sent.
        CAPISocket.MP_AddByte(request, ref length, slot);
        CAPISocket.MP_AddStringU16(request, ref length, m_InfoChrs[slot].szID);
        CAPISocket.MP_AddStringU16(request, ref length, code);
        s_pSocket!.Send(request, length);
        _answer.Begin();
    }

    private void TickRequests()
    {
        // A comparison with null is false, so nothing is sent while no request is due. Clearing
        // the time first makes one refusal lead to one request.
        if (TimeGet() >= _listAgainAt)
        {
            _listAgainAt = null;
            MsgSend_RequestAllCharacterInfo();
        }
        _list.Tick();
        _answer.Tick();
    }

    /// <summary>
    /// Without this, a wait could still send the player to the log-in after the screen has been
    /// left.
    /// </summary>
    private void ForgetRequests()
    {
        _listAgainAt = null;
        _list.End();
        _answer.End();
    }
}
