using static Velquor.Core.Mail25;

namespace Velquor.Core;

// The form for a letter. It carries text only.
public sealed partial class CUIMailBox25
{
    private const int LongestName = 20, LongestSubject = 31, LongestText = 128;
    private const int TextBadSubject = 12416, TextLongName = 12417, TextBadText = 12418, TextNoName = 12428;
    private const float SecondsBetweenLetters = 5;

    // Stands for a "|" of the subject in a letter that is kept.
    private const char TypedBar = '\u001F';

    private CQ7UIEdit? m_pEdTo, m_pEdSubject, m_pEdText;
    private CQ7UIBase? m_pWarning;
    private float? m_fSendLock25;
    private string? _proposedSubject;
    private (string? To, string Subject, string Text) _sent = ("", "", "");

    private static string BegunKey => "Letter." + COffline2622Window.PlayerName();

    private bool HasDraft => (m_pEdSubject?.GetString(), m_pEdText?.GetString()) is not ("", "");

    // More than the subject that an answer has from the start.
    private bool HasWords => m_pEdText?.GetString().Length > 0 || (m_pEdSubject?.GetString() is { Length: > 0 } subject && subject != _proposedSubject);

    private bool IsWriting => m_bVisible && m_iTab25 == TAB_WRITE && HasDraft;

    /// <summary>Begins a letter. One that is begun already is given up only if the player agrees.</summary>
    public void OpenWrite25(string? to, string? subject)
    {
        Open25(TAB_WRITE);
        if (!HasWords)
        {
            Begin();
            return;
        }
        COffline2622Prompt.Choose(Q7Lang.L("Mail", "Posta"),
            Q7Lang.L("You have begun another letter. Give it up for the new one?", "Başka bir mektuba başlamıştın. Yenisi için ondan vazgeçilsin mi?"),
            Begin, null, Q7Lang.L("New letter", "Yeni mektup"), Q7Lang.L("Keep it", "Kalsın"));

        void Begin()
        {
            SetWrite25(to, subject, "");
            _proposedSubject = m_pEdSubject?.GetString();
            (string.IsNullOrEmpty(to) ? m_pEdTo : m_pEdText)?.SetFocus();
        }
    }

    /// <summary>A letter that was begun waits for its writer, who may have lost the line.</summary>
    public override void Release()
    {
        if (HasWords)
            COption25.SetText(BegunKey, $"{m_pEdTo?.GetString()}|{m_pEdSubject?.GetString().Replace('|', TypedBar)}|{m_pEdText?.GetString()}");
        base.Release();
    }

    /// <summary>Recipient, subject and text, with "|" between them.</summary>
    public string Write25() => $"{m_pEdTo?.GetString()}|{m_pEdSubject?.GetString()}|{m_pEdText?.GetString()}";

    public void SetWrite25(string? to, string? subject, string? text)
    {
        m_pEdTo?.SetString(to);
        m_pEdSubject?.SetString(subject);
        m_pEdText?.SetString(text);
    }

    /// <summary>Sends the letter; false when the player was told why not.</summary>
    public bool Send25()
    {
        var to = m_pEdTo?.GetString().Trim() ?? "";
        var subject = m_pEdSubject?.GetString().Trim() ?? "";
        var text = m_pEdText?.GetString() ?? "";
        int? refusal =
            to.Length == 0 ? TextNoName
            : COffline2622Window.IsOwnName(to) ? TextToOneself
            : to.Length > LongestName ? TextLongName
            : subject.Length is 0 or > LongestSubject ? TextBadSubject
            : text.Length is 0 or > LongestText ? TextBadText
            : CGameBase.s_pPlayer!.m_InfoExt.iGold < Postage ? TextTooLittleMoney
            : null;
        if (refusal != null)
            Main.MsgOutput(T(refusal.Value), LineColor.Loss);
        else
            SendLetter(to, subject, text);
        return refusal == null;
    }

    /// <summary>Puts a letter that was not sent back into the form, unless the player is writing the next one. It may go out again at once.</summary>
    public void GiveBackLetter()
    {
        m_fSendLock25 = null;
        if (!HasWords)
            SetWrite25(_sent.To, _sent.Subject, _sent.Text);
    }

    /// <summary>A letter was sent: shows the new ones, unless the player is writing the next one.</summary>
    public void LeaveForm()
    {
        if (!IsWriting)
            Tab25(TAB_NEW);
    }

    /// <summary>Shows or hides the list of friends below its button. Who has none is told so instead.</summary>
    public void ToggleAddress25()
    {
        if (Main.m_pUIMailList25 is not { } addresses)
            return;
        var friends = Main.m_pUIVar.m_pPageFriends.m_MapFriends.Keys;
        if (!addresses.m_bVisible && friends.Count == 0)
        {
            COffline2622Window.SystemMsg(Q7Lang.L("You have no friends on your list yet. Write the name yourself.",
                "Listende henüz arkadaş yok. Adı kendin yaz."));
            return;
        }
        addresses.SetVisible(!addresses.m_bVisible);
        if (!addresses.m_bVisible)
            return;
        COfflineUI.Find<CQ7UIList>(addresses, "list_address")?.Fill(friends);
        if (COfflineUI.Find(this, "btn_address_list") is { m_rcRegion: var button })
            addresses.SetPos(button.left, button.bottom);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(addresses);
    }

    public void PickAddress25(string name)
    {
        m_pEdTo?.SetString(name);
        Main.m_pUIMailList25?.SetVisible(false);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        m_pEdSubject?.SetFocus();
    }

    public override void Tick()
    {
        if (m_iTab25 == TAB_WRITE && m_pEdText != null)
            m_pWarning?.SetVisible(m_pEdText.GetString().Length == 0 && !m_pEdText.HaveFocus());
        base.Tick();
    }

    private void BindForm()
    {
        (m_pEdTo, m_pEdSubject) = (Edit("edit_receivername", LongestName), Edit("edit_subject", LongestSubject));
        (m_pEdText, m_pWarning) = (Edit("edit_text", LongestText), COfflineUI.Find(m_pSend, "str_warning"));
        SetWrite25("", "", "");

        // A layout may have room for an attachment and its fee.
        foreach (var control in m_pSend?.m_Children.Where(IsAboutAttachment).ToArray() ?? [])
            control.SetVisible(false);

        CQ7UIEdit? Edit(string id, int longest)
        {
            var edit = COfflineUI.Find<CQ7UIEdit>(m_pSend, id);
            edit?.SetMaxString(longest);
            return edit;
        }

        static bool IsAboutAttachment(CQ7UIBase control) => control.HasId("area_item") || control.HasId("str_count")
            || control is CQ7UIString label && (label.m_szStringUif ?? label.m_szString) is var text
            && (text == "Item" || text.StartsWith("Mail Fee", StringComparison.Ordinal));
    }

    private void GoOnWithBegunLetter()
    {
        if (HasWords || COption25.GetText(BegunKey, "").Split('|', 3) is not [var to, var subject, var text])
            return;
        SetWrite25(to, subject.Replace(TypedBar, '|'), text);
        COption25.SetText(BegunKey, "");
    }

    private void SendUnlessJustSent()
    {
        if (TimeGet() - m_fSendLock25 < SecondsBetweenLetters || !Send25())
            return;
        m_fSendLock25 = TimeGet();
        _sent = (m_pEdTo?.GetString(), m_pEdSubject?.GetString() ?? "", m_pEdText?.GetString() ?? "");
        SetWrite25(m_pEdTo?.GetString(), "", "");
    }

    private void FocusEmptyEdit() => Array.Find([m_pEdTo, m_pEdSubject, m_pEdText], static edit => edit?.GetString().Length == 0)?.SetFocus();
}
