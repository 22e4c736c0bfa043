/*
 * Shows one letter with its text and attachment, and offers to answer it, delete it or take what
 * is attached. OpenRead25 fills the window from the list's entry and asks for the text only if
 * that entry has none; RecvRead25 stores the answer in the same object, so opening it again needs
 * no request. A fresh list brings new objects, so the open letter may no longer be in it and is
 * matched by ID. ShowAttachment25 is the one place that creates the icon.
 */
using static Velquor.Core.COffline2622Window;

namespace Velquor.Core;

/// <summary>One letter with its attachment, beside the mail box.</summary>
public sealed class CUIMailRead25 : CUIFocusWindow, IBesideWindow
{
    private const int Gap = 4, TextReplySubject = 12401;

    /// <summary>The open letter, which it shares with the mail box's list.</summary>
    public Letter25? m_Letter25;

    // All that shows only with an attachment.
    private CQ7UIBase?[] _attachmentParts = [];
    private __IconItemSkill? m_pIcon25;

    public string? IconFile25 => m_pIcon25?.szIconFN;

    private static CUIMailBox25? Box => CGameProcedure.s_pProcMain?.m_pUIMailBox25;

    public void OpenRead25(Letter25 letter)
    {
        m_Letter25 = letter;
        PlaceBeside();
        SetVisible(true);
        CGameProcedure.s_pProcMain?.m_pUIMailAlarm25?.SetVisible(false);
        Text(this, "str_sendername", letter.Sender);
        Text(this, "str_mailsubject", letter.Subject);
        Text(this, "str_mailtext", letter.Text ?? "");
        ShowAttachment25(letter);
        // Null means not fetched yet. An empty text counts as fetched and is not asked for again.
        if (letter.Text == null)
            Mail25.Read(letter.ID);
    }

    public void PlaceBeside()
    {
        // Without a visible box there is nothing to stand beside, and the window keeps its
        // position.
        if (Box is { m_bVisible: true } box)
            this.PutBeside(box, Gap);
    }

    /// <summary>Takes a letter's text, if it is that of the open one.</summary>
    public void RecvRead25(Packet pkt)
    {
        // The ID is read only after a 1 for success. With no open letter the comparison is with
        // null and fails, and a late text for a letter since replaced by another is dropped.
        if (pkt.read_byte() == 1 && pkt.read_uint() == m_Letter25?.ID)
            Text(this, "str_mailtext", m_Letter25.Text = pkt.readString(pkt.read_byte()));
    }

    public void OnItemTaken25()
    {
        // Turns HasAttachment false, so the call below hides the attachment's controls and removes
        // the icon.
        m_Letter25?.Taken = true;
        ShowAttachment25(m_Letter25);
    }

    public void ShowAttachment25(Letter25? letter)
    {
        // Comes before the early return, so a letter without attachment does not keep the icon of
        // the one before.
        DropIcon(ref m_pIcon25);
        foreach (var part in _attachmentParts)
            part?.SetVisible(letter?.HasAttachment == true);
        if (letter is not { HasAttachment: true })
            return;
        // A letter may carry only money; then the item's text is blank and ShowItem gives no icon.
        Text(this, "str_itemcount", letter.HasItem ? $"{CGameProcMain.ItemName25(letter.ItemId)} x{letter.ItemCount}" : "");
        Text(this, "str_mailmoney", Num(letter.Gold));
        m_pIcon25 = letter.ShowItem(COfflineUI.Find(this, "area_mailitem"));
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The first four parts are found by id, the two captions by their exact English text among
        // the direct children. If a caption's text changes in the layout, it stays visible for
        // letters without attachment.
        string[] ids = ["str_itemcount", "str_mailmoney", "area_mailitem", "btn_receive_item"];
        _attachmentParts =
        [
            .. ids.Select(id => COfflineUI.Find(this, id)),
            .. m_Children.OfType<CQ7UIString>().Where(label => (label.m_szStringUif ?? label.m_szString) is "Crell :" or "Attached item :"),
        ];
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return false;
        // The letter is matched along with the button: without an open letter only closing works,
        // and an attachment that is already taken cannot be asked for again.
        switch (sender.m_szID.ToLowerInvariant(), m_Letter25)
        {
            case ("btn_close", _): SetVisible(false); break;
            case ("btn_remail", { } letter):
                SetVisible(false);
                Box?.OpenWrite25(letter.Sender, Mail25.T(TextReplySubject, letter.Subject));
                break;
            case ("btn_remove", { } letter):
                Mail25.Delete(letter.ID);
                SetVisible(false);
                break;
            case ("btn_receive_item", { HasAttachment: true } letter): Mail25.GetItem(letter.ID); break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// m_Letter25 stays set while hidden, so a late text still finds its letter. The icon comes
    /// back only through OpenRead25.
    /// </summary>
    protected override void OnHidden25() => DropIcon(ref m_pIcon25);
}
