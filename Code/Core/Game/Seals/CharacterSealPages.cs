using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the two windows for sealing a character share: one layout with three pages, a panel for the code, and four slots.</summary>
public abstract class CharacterSealPages : COffline2622Window
{
    protected const string Layout = @"ui\re_character_seal.uif";

    public CQ7UIBase? m_pSealing;
    public CQ7UIBase? m_pSelect;
    public CQ7UIBase? m_pRelease;
    public CQ7UIBase? m_pInput;
    public CQ7UIEdit? m_pEdit;

    /// <summary>The account's characters, slot by slot.</summary>
    protected readonly AccountSlot[] _slots = [.. Enumerable.Repeat(AccountSlot.Empty, SLOTS25)];

    public static int SLOTS25 => 4;

    /// <summary>The two texts of the first page, the upper one first.</summary>
    protected IEnumerable<CQ7UIString> Explanations =>
        (m_pSealing?.m_Children.OfType<CQ7UIString>() ?? []).Where(text => text.HasId("str_text")).OrderBy(text => text.m_rcRegion.top);

    /// <summary>The panel's own line about the code, which has no id.</summary>
    protected IEnumerable<CQ7UIString> CodeLine => (m_pInput?.m_Children.OfType<CQ7UIString>() ?? []).Where(text => text.m_szID.Length == 0);

    protected string TypedCode => m_pEdit?.GetString().Trim() ?? "";

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pSealing = Find("base_sealing");
        m_pSelect = Find("base_chr_select");
        m_pRelease = Find("base_release");
        m_pInput = Find("base_input_id");
        m_pEdit = COfflineUI.Find<CQ7UIEdit>(m_pInput, "edit_id");
        m_pEdit?.SetStyle(m_pEdit.m_dwStyle | UISTYLE_EDIT_PASSWORD);
        return true;
    }

    public override void Close()
    {
        ShowCodePanel(false);
        base.Close();
    }

    /// <summary>The slot that a button's id stands for, which may not exist; null for other ids.</summary>
    protected static int? SlotOf(string id) => id is ['b', 't', 'n', '_', >= '0' and <= '9' and var digit] ? digit - '1' : null;

    protected static CQ7UIButton? SlotButton(CQ7UIBase? page, int slot) => COfflineUI.Find(page, "btn_" + (char)('1' + slot)) as CQ7UIButton;

    /// <summary>The field is emptied either way, so that no code stays in it.</summary>
    protected void ShowCodePanel(bool visible)
    {
        m_pInput?.SetVisible(visible);
        m_pEdit?.SetString("");
        if (visible)
            m_pEdit?.SetFocus();
        else
            m_pEdit?.KillFocus();
    }

    protected void ShowOnly(CQ7UIBase? page)
    {
        m_pSealing?.SetVisible(page == m_pSealing);
        m_pSelect?.SetVisible(page == m_pSelect);
        m_pRelease?.SetVisible(page == m_pRelease);
    }

    /// <summary>A place of the account; an empty one has no name.</summary>
    protected sealed record AccountSlot(string Name, int Race, int Class, int Level)
    {
        /// <summary>Hair, zone and eight worn items, which follow the level in a list.</summary>
        public const int LookBytes = 54;

        public static AccountSlot Empty => new("", 0, 0, 0);

        public bool IsEmpty => Name.Length == 0;

        public bool IsOwn => IsOwnName(Name);

        public bool CanBeSealed => !IsEmpty && !IsOwn;

        public static AccountSlot Read(ByteBuffer list)
        {
            var slot = new AccountSlot(list.readString(list.read_ushort()), list.read_byte(), list.read_ushort(), list.read_short());
            list.rpos += LookBytes;
            return slot;
        }
    }
}
