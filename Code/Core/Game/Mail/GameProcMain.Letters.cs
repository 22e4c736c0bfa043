using static Velquor.Core.CUIMailBox25;
using static Velquor.Core.Mail25;

namespace Velquor.Core;

// The server's answers about letters.
public partial class CGameProcMain
{
    /// <summary>Whether the client has asked how many letters are unread, and waits to be told.</summary>
    public bool m_bMailQuery25;

    // The notice of a new letter and the answer "1" look alike: whichever comes first is taken for the answer.
    private bool _mayBeNotice, _isAskedAgain;

    // On small screens the notice would lie over it, and the list shows the letter.
    private bool CoversMail => COfflineUI.Mobil25 && (m_pUIMailBox25 is { m_bVisible: true } || m_pUIMailRead25 is { m_bVisible: true });

    /// <summary>The result of the last letter; -100 before the first.</summary>
    public int m_iMailLastSend25 = -100;

    public void ToggleMailBox25()
    {
        if (m_pUIMailBox25 is { m_bVisible: true })
            m_pUIMailBox25.SetVisible(false);
        else
            m_pUIMailBox25?.Open25(TAB_NEW);
    }

    /// <summary>Takes an answer, from the mail's own sub-code on.</summary>
    public void MsgRecv_Letter25(Packet pkt)
    {
        var sub = pkt.read_byte();
        switch (sub)
        {
            case LETTER_UNREAD: TakeUnreadCount(pkt.read_byte()); break;
            case LETTER_LIST or LETTER_HISTORY when m_pUIMailBox25 is { } box:
                if (box.Recv25(sub, pkt) && sub == LETTER_LIST)
                    m_iMailUnread25 = box.m_Letters.Count;
                break;
            case LETTER_GET_ITEM: TakeAttachmentResult(pkt.read_byte()); break;
            case LETTER_READ:
                m_pUIMailRead25?.RecvRead25(pkt);
                AskForUnread(); // or the sign would stay lit after the last new letter
                break;
            case LETTER_SEND: TakeSendResult((sbyte)pkt.read_byte()); break;
            case LETTER_DELETE:
                RefreshLetterList();
                AskForUnread();
                break;
        }
    }

    private void TakeUnreadCount(int count)
    {
        var isKnown = m_iMailUnread25 >= 0;
        var isAsked = !isKnown || m_bMailQuery25;
        if (count > 0 && (!isKnown || !m_bMailQuery25) && !CoversMail)
            m_pUIMailAlarm25?.Show25();
        m_bMailQuery25 = false;
        if (!isAsked && _mayBeNotice)
            AskForUnread();
        else
            m_iMailUnread25 = count == 1 && !isAsked ? m_iMailUnread25 + 1 : count; // unasked, a 1 tells of one more letter
        _mayBeNotice = isAsked && count == 1 && !_isAskedAgain;
        _isAskedAgain = m_bMailQuery25;
        if (!isAsked && m_pUIMailBox25 is { m_bVisible: true, m_iTab25: TAB_NEW })
            m_pUIMailBox25.Refresh25(); // not for a letter that was read: it stays in the list until that is left
    }

    private void AskForUnread()
    {
        m_bMailQuery25 = true;
        Mail25.Send(LETTER_UNREAD);
    }

    private void TakeAttachmentResult(byte result)
    {
        const byte Taken = 1, TooHeavy = 251, NoRoom = 254;
        const int NoRoomText = 2301;
        var letter = TakeAsked();
        if (result == Taken)
        {
            MsgOutput(Q7Lang.L("The attachment was moved to your inventory.", "Ek çantanıza alındı."), LineColor.Yellow);
            if (m_pUIMailRead25 is { m_Letter25: var open } && (letter ?? open?.ID) == open?.ID)
                m_pUIMailRead25.OnItemTaken25();
            if (letter is { } taken)
                m_pUIMailBox25?.OnItemTaken(taken);
            RefreshLetterList();
            return;
        }
        var why = result switch
        {
            NoRoom => Mail25.T(NoRoomText),
            TooHeavy => Q7Lang.L("The item is too heavy for your inventory.", "Eşya çantanız için fazla ağır."),
            _ => Q7Lang.L("The attachment could not be taken.", "Ek alınamadı."),
        };
        MsgOutput(why, LineColor.Loss);
    }

    private void TakeSendResult(sbyte result)
    {
        const int NotSentText = 12413, BadLetterText = 12421;
        m_iMailLastSend25 = result;
        if (result == 1)
        {
            MsgOutput(PostageText, LineColor.Yellow);
            m_pUIMailBox25?.LeaveForm();
            return;
        }
        var refusalText = result switch { -3 => TextTooLittleMoney, -6 => TextToOneself, -32 => BadLetterText, _ => NotSentText };
        MsgOutput(Mail25.T(refusalText), LineColor.Loss);
        m_pUIMailBox25?.GiveBackLetter();
    }

    private void RefreshLetterList()
    {
        if (m_pUIMailBox25 is { m_bVisible: true, m_iTab25: not TAB_WRITE })
            m_pUIMailBox25.Refresh25();
    }
}
