/*
 * Holds what the owner's and the customer's stall windows share: the slots, the labels, the bag
 * areas and the handling of keys and focus. Load binds the controls into arrays by slot, and
 * LabelSlot and ClearLabels write to them. Derived classes add their dialogs with AddQuestion,
 * show themselves with ShowAlone, and supply Leave, which Escape and OnWorkHide25 call. When the
 * window is hidden, number prompts still open for it are withdrawn.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A stall's twelve slots above the player's bag, as its owner and its customers see them.</summary>
public abstract class CUIStallWindow : CQ7UIBase
{
    public const int SLOT_COUNT = 12, INV_COUNT = 28;
    public const int CHILD_COUNT = 1;

    private const int FirstCountLabel = 200;

    public readonly CQ7UIArea?[] m_pAreaSlot = new CQ7UIArea?[SLOT_COUNT], m_pAreaInv = new CQ7UIArea?[INV_COUNT];
    public readonly CQ7UIString?[] m_pStrPrice = new CQ7UIString?[SLOT_COUNT], m_pStrCount = new CQ7UIString?[INV_COUNT];

    // How many a slot of the stall offers. On phones the label of its price tells that.
    private readonly CQ7UIString?[] _amounts = new CQ7UIString?[SLOT_COUNT];

    public CQ7UIButton? m_pBtn_Ok;
    public CUIMerchantInput? m_pUICount;

    public static bool IsCountable(__IconItemSkill? item) => item?.IsStackable() == true;

    public static void DeleteIcon(CQ7UIIcon? icon) => icon?.Dispose();

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        StallUi.Bind(this, m_pAreaSlot, "at");
        StallUi.Bind(this, m_pStrPrice, "st");
        // On phones this array stays full of nulls, so the later writes to it do nothing.
        if (!COfflineUI.Mobil25)
            StallUi.Bind(this, _amounts, "sn");
        StallUi.Bind(this, m_pAreaInv, "a");
        StallUi.Bind(this, m_pStrCount, "", FirstCountLabel);
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, COfflineUI.Find<CQ7UIButton>(this, "btn_ok"));
        return true;
    }

    /// <summary>Escape leaves the stall, unless a question is open: that gets the keys.</summary>
    public override bool OnKeyPress(int key)
    {
        // An open question gets the key first, so Escape cancels the question and leaves the stall
        // open.
        if (m_pChildUI is { m_bVisible: true } question)
            return question.OnKeyPress(key);
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        Leave();
        return true;
    }

    public override void OnWorkHide25() => Leave();

    public override void OnRender()
    {
        base.OnRender();
        StallUi.TickTooltip(this, isAsking: m_pChildUI is { m_bVisible: true });
    }

    /// <summary>
    /// The cast makes negative numbers huge, so -1 fails the same test as 12. Callers rely on this,
    /// as -1 stands for no slot.
    /// </summary>
    protected static bool IsSlot(int slot) => (uint)slot < SLOT_COUNT;

    /// <summary>Writes into a slot of the stall what it offers.</summary>
    protected void LabelSlot(int slot, __IconItemSkill item, int count, int price, bool isTC)
    {
        var amount = IsCountable(item) ? StallUi.Digits(count) : "";
        foreach (var label in (ReadOnlySpan<CQ7UIString?>)[m_pStrPrice[slot], _amounts[slot]])
            StallUi.Raise(label);
        // For 5 of a stackable item at a unit price of 70 in TC, this label reads "70 TC" and the
        // amount label "5"; on phones this label reads "5". An item that does not stack shows no
        // amount.
        m_pStrPrice[slot]?.SetString(COfflineUI.Mobil25 ? amount : StallUi.Digits(price) + (isTC ? " TC" : ""));
        _amounts[slot]?.SetString(amount);
    }

    protected void ClearLabels(int slot)
    {
        m_pStrPrice[slot]?.SetString("");
        _amounts[slot]?.SetString("");
    }

    /// <summary>Closes the window and tells the server.</summary>
    protected abstract void Leave();

    protected T AddQuestion<T>(T question, string? file) where T : CUIStallQuestion => question.PageOf(this, file).Hidden();

    protected void ShowAlone()
    {
        SetState(UI_STATE_COMMON_NONE);
        this.PassFocus(isShown: true);
    }

    protected void Hide()
    {
        SetVisible(false);
        this.PassFocus(isShown: false);
    }

    protected override void OnHidden25()
    {
        // On small screens the number question lives in the shared prompt, not in this window, so
        // hiding the window would leave it open.
        foreach (var question in m_Children.OfType<CUIMerchantInput>())
            question.Drop();
        StallUi.TickTooltip(this);
    }
}
