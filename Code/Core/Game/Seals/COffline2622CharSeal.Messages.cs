/*
 * Builds the requests for listing, sealing, releasing and previewing, and takes in their answers.
 * All share one operation byte and differ by the sub-code after it, which MsgRecv uses to pick the
 * handler. The pending flags tell what an answer belongs to, because a refused list arrives under
 * the sub-code of the scroll. A success updates the bag through the main procedure and closes the
 * window; a failure only puts out a message.
 */
using static System.FormattableString;

namespace Velquor.Core;

// Requests and answers. An answer changes the bag whether the window exists or not.
public sealed partial class COffline2622CharSeal
{
    public const byte OP_CHARACTER_SEAL25 = 9;
    public const byte SUB_LIST25 = 1, SUB_SCROLL25 = 2, SUB_RING25 = 3, SUB_PREVIEW25 = 4;

    private const byte Done = 1, HoldsCharacter = 2;
    private const uint ErrorColor = 0xFFFF3B3B;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public static void Send25(byte[] packet) => COffline2622Merchant.Send(packet);

    public static void SendPreview(uint dwUnique) => Send25(Request(SUB_PREVIEW25).U32(dwUnique).ToArray());

    public static void MsgRecv(Packet pkt)
    {
        // The packet must stand at the sub-code. An empty one gives 0, which matches no case.
        switch (pkt.BytesLeft > 0 ? pkt.read_byte() : 0)
        {
            // The guard itself reads the status byte, so ReadList starts right behind it.
            case SUB_LIST25 when pkt.read_byte() == Done:
                s_pInstance?.ReadList(pkt);
                break;
            case SUB_SCROLL25:
                ScrollResult(pkt, s_pInstance);
                break;
            case SUB_RING25:
                RingResult(pkt, s_pInstance);
                break;
            // The main procedure is offered the packet first. The preview window gets it only when
            // that does not return true, or when there is no main procedure.
            case SUB_PREVIEW25 when Main?.EquipViewRecv25(pkt) != true:
                COffline2622CharPreview.MsgRecv(pkt);
                break;
        }
    }

    public static void ScrollResult(Packet pkt, COffline2622CharSeal? window)
    {
        const int shortestSuccess = 12;
        var length = pkt.BytesLeft;
        if (length <= 0)
            return;
        // The status is only looked at, not read, since TakeRing and ReadCode both start from this
        // byte. Length decides too: a lone byte 1 is a failure code, not a success.
        var isSealed = length >= shortestSuccess && pkt.contents[pkt.rpos] == Done;
        if (!isSealed && window is { m_bListPending: true, m_bScrollPending: false })
        {
            // A server refuses the list under this sub-code too.
            window.m_bListPending = false;
            // With the pending flag cleared and the list still not ready, Begin will ask again
            // when a page with slots is opened.
            SystemMsg(Q7Lang.L("You need a Character Seal Scroll or a Cypher Ring.",
                "Karakter Mühür Parşömeni ya da Cypher Yüzüğü gerekir."));
            return;
        }
        window?.m_bScrollPending = false;
        if (isSealed)
        {
            TakeRing(pkt);
            window?.Close();
        }
        else
            Main?.MsgOutput(SealFailure(ReadCode(pkt)), ErrorColor);
    }

    public static void RingResult(Packet pkt, COffline2622CharSeal? window)
    {
        const int shortestResult = 3, slotTaken = 3;
        var length = pkt.BytesLeft;
        // A short packet is not read here, so ReadCode below still finds its code whole.
        if (length >= shortestResult && pkt.read_byte() == Done)
        {
            // Item 0 and count 0 empty the ring's cell, whose number is the second byte.
            Main?.SetBagItem25(pkt.read_byte(), 0, 0);
            SystemMsg(Q7Lang.L("The character was unsealed. It appears in the character list at your next login.",
                "Karakter çözüldü; sonraki girişte karakter listesinde görünür."));
            window?.Close();
            // The preview shows the ring that was just used up, so it closes as well.
            COffline2622CharPreview.s_pInstance?.Close();
        }
        else if (length is > 0 and < shortestResult && ReadCode(pkt) == slotTaken)
            Main?.MsgOutput(Q7Lang.L("That character slot is not empty.", "Bu karakter yuvası boş değil."), ErrorColor);
        else
            Main?.MsgOutput(Q7Lang.L("Character unseal failed.", "Karakter çözme başarısız."), ErrorColor);
    }

    public void RequestList()
    {
        (m_bListReady, m_bListPending) = (false, true);
        // Slots that the answer does not reach stay empty, and none of the last list shines
        // through.
        Array.Fill(_slots, AccountSlot.Empty);
        Send25(Request(SUB_LIST25).ToArray());
    }

    public void SendScroll()
    {
        if (m_iSel < 0 || m_iSlot < 0)
            return;
        // A typed password wins over the verified code, and an empty field means the verified one.
        // With neither, nothing is sent.
        if ((TypedCode is { Length: > 0 } typed ? typed : CUISealCode25.VerifiedCode) is not { Length: > 0 } password)
        {
            SystemMsg(Q7Lang.L("Enter your seal password.", "Mühür şifrenizi girin."));
            return;
        }
        Send25(Request(SUB_SCROLL25).U32(0).U8((byte)COffline2622Seal.FindBag(ITEM_SEAL_SCROLL25, m_iSlot)).U32(ITEM_SEAL_SCROLL25).Text16(_slots[m_iSel].Name).Text16(password).ToArray());
        // From now on a failure under this sub-code is read as that of the seal, even if a list is
        // pending too.
        m_bScrollPending = true;
        ShowCodePanel(false);
    }

    /// <summary>
    /// iSlot is the ring's cell in the bag, iSel the account slot counted from 0.
    /// </summary>
    public static void SendRing(int iSlot, int iSel) =>
        Send25(Request(SUB_RING25).U32(0).U8((byte)iSlot).U32(ITEM_CYPHER_RING25).U8((byte)iSel).ToArray());

    private static PacketWriter Request(byte subCode) => PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(OP_CHARACTER_SEAL25).U8(subCode);

    /// <summary>
    /// One byte left is read as a byte, more as a ushort. Callers make sure that something is left.
    /// </summary>
    private static int ReadCode(Packet pkt) => pkt.BytesLeft == 1 ? pkt.read_byte() : pkt.read_ushort();

    /// <summary>
    /// The number is added to every text, known or not: code 7 gives "Character seal failed. (7)".
    /// </summary>
    private static string SealFailure(int code) => code switch
    {
        2 => Q7Lang.L("Wrong seal password or the character cannot be sealed.", "Mühür şifresi yanlış ya da bu karakter mühürlenemez."),
        3 => Q7Lang.L("The server could not process the seal.", "Sunucu mührü işleyemedi."),
        _ => Q7Lang.L("Character seal failed.", "Karakter mührü başarısız."),
    } + Invariant($" ({code})");

    private static void TakeRing(Packet pkt)
    {
        // Steps over the status byte that ScrollResult only looked at. The reads below must keep
        // their order, which is that of the packet.
        pkt.read_byte();
        var cell = pkt.read_byte();
        var number = pkt.read_uint();
        var held = new ItemUnique { Kind = HoldsCharacter, Id = pkt.read_uint(), Name = pkt.readString(pkt.read_ushort()) };
        held.Class = pkt.read_byte();
        held.Level = pkt.read_byte();
        held.Exp = pkt.read_ushort();
        held.Race = pkt.read_byte();
        Main?.StoreUnique25(number, held);
        Main?.SetBagItem25(cell, number, 1);
        // Comes after SetBagItem25, so that the cell is asked for its item once the ring is in it.
        // RingCell later finds the ring by this Id.
        COffline2622Seal.BagItem(cell)?.pUnique25 = held;
        SystemMsg(Q7Lang.L($"{held.Name} was sealed into a Cypher Ring.", $"{held.Name} bir Cypher Yüzüğüne mühürlendi."));
    }

    // The records are those of the character selection: nine costumes and the face end each.
    private void ReadList(Packet pkt)
    {
        // 9 * 4 + 1 = 37 bytes that are skipped after each record, so that the next one starts at
        // the right place.
        const int costumesAndFace = 9 * sizeof(uint) + 1;
        for (var slot = 0; slot < SLOTS25 && pkt.BytesLeft >= sizeof(ushort); slot++)
        {
            _slots[slot] = AccountSlot.Read(pkt);
            pkt.rpos += costumesAndFace;
        }
        (m_bListReady, m_bListPending) = (true, false);
        // The flags are set before this, because captions and button states depend on
        // m_bListReady.
        FillList();
    }
}
