using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The form for another ticket. It keeps what was written until the ticket is opened.
public sealed partial class CUISupport25
{
    private const string CategoryButton = "kat_", SubjectEdit = "edit_konu", MessageEdit = "edit_metin";
    private const int Other = 4;
    private const int ShortestSubject = 3, LongestSubject = 120, ShortestMessage = 10, LongestMessage = 4000, ShortestReply = 2, LongestReply = 2000;

    private int m_iKat = Other; // In English: "category".
    private string m_szKonu = "", m_szMetin = ""; // In English: "subject" and "message".

    // Waits for its answer: the second press of a double click would be told to wait a minute.
    private (string Subject, string Message) _sent;

    private static string LengthRule => Q7Lang.L("Subject 3-120, message 10-4000 characters.", "Konu 3-120, metin 10-4000 karakter.");

    private static string CategoryName(int category) => Q7Lang.L(s_KatEn[category], s_KatTr[category]);

    // In English: "draw the new one".
    private void YeniCiz()
    {
        for (var i = 0; i < s_KatEn.Length; i++)
            ShowPressed(ControlNumbers.Numbered(CategoryButton, i), i == m_iKat);
        DugmeYazi("btn_kat", CategoryName(m_iKat));
        Txt(this, "txt_konu", m_szKonu.Length > 0 ? m_szKonu : Q7Lang.L("(subject: 3-120 characters)", "(konu: 3-120 karakter)"));
        Txt(this, "txt_metin", m_szMetin.Length > 0 ? m_szMetin : Q7Lang.L("(message: 10-4000 characters)", "(metin: 10-4000 karakter)"));
    }

    private bool ChooseCategory(string id)
    {
        if (id == "btn_kat")
            m_iKat = (m_iKat + 1) % s_KatEn.Length;
        else if (Index(id, CategoryButton) is >= 0 and var category)
            m_iKat = Math.Min(Other, category);
        else
            return false;
        YeniCiz();
        return true;
    }

    private void AskForSubject() => Yazi(SubjectEdit, Q7Lang.L("Subject (3-120 characters):", "Konu (3-120 karakter):"), m_szKonu, typed =>
    {
        m_szKonu = typed;
        YeniCiz();
    });

    private void AskForMessage() => Yazi(MessageEdit, Q7Lang.L("Message (10-4000 characters):", "Metin (10-4000 karakter):"), m_szMetin, typed =>
    {
        m_szMetin = typed;
        YeniCiz();
    });

    // One writes into the panel where it has a field, else into a question. In English: "text".
    private void Yazi(string edit, string question, string preset, Action<string> written)
    {
        if (Find<CQ7UIEdit>(edit) is { } field)
            field.SetFocus();
        else
            COffline2622Prompt.Ask(Baslik, question, preset, typed => written(typed.Trim()));
    }

    private void SendTicket()
    {
        var subject = Find<CQ7UIEdit>(SubjectEdit)?.GetString().Trim() ?? m_szKonu;
        var message = Find<CQ7UIEdit>(MessageEdit)?.GetString().Trim() ?? m_szMetin;
        if (subject.Length < ShortestSubject || message.Length < ShortestMessage)
        {
            Txt(this, "txt_bilgi", LengthRule);
        }
        else if (_sent != (subject, message))
        {
            _sent = (subject, message);
            Send(SYS_DESTEK, OpenTicket, new Body().U8(m_iKat).Str(subject, LongestSubject).Str(message, LongestMessage));
        }
    }

    private void EmptyForm()
    {
        m_szKonu = m_szMetin = "";
        Find<CQ7UIEdit>(SubjectEdit)?.SetString("");
        Find<CQ7UIEdit>(MessageEdit)?.SetString("");
    }
}
