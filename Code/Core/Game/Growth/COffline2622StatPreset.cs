/*
 * Shows the saved presets of a character as a list, lets one be chosen, and passes it on to be
 * edited or applied. Toggle creates the window, Load binds its controls, and Open reads the slots
 * from the options each time before it draws them. Clicks arrive in ReceiveMessage. Saving and
 * applying first go through Ask, whose answer comes back to CallBackProc, so neither happens
 * without an OK. m_iSelected and m_iSaved are shared with the editor and with the code that
 * applies.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Four planned spreads of the stats for each character. They are kept on this device; the server applies one for a fee.</summary>
public sealed partial class COffline2622StatPreset : CQ7UIBase
{
    public const int SLOTS = 4, STATS = 5;
    public const int MSGBOX_SAVE = 1, MSGBOX_APPLY = 2;

    /// <summary>
    /// MoveStrip is the height of the strip by which the window is dragged, QuestionLift how far
    /// above the middle of the screen the question stands.
    /// </summary>
    private const int NoSlot = -1, MoveStrip = 45, QuestionLift = 80, AnswerOk = 1;
    private const uint Amber = 0xFFFFD54A;

    // The order of the five values everywhere in this window.
    private static readonly string[] s_statNames = ["STR", "HP", "DEX", "MP", "INT"];

    public static COffline2622StatPreset? s_pInstance;

    /// <summary>By slot and stat. A slot of zeros is empty.</summary>
    public readonly int[][] m_iSaved = [.. Enumerable.Range(0, SLOTS).Select(_ => new int[STATS])];

    /// <summary>
    /// Index for index the same slot as in m_iSaved. An entry stays null when the layout lacks that
    /// control, so each use allows for null.
    /// </summary>
    public readonly CQ7UIButton?[] m_pSlotBtns = new CQ7UIButton?[SLOTS];
    public readonly CQ7UIString?[] m_pSlotStrs = new CQ7UIString?[SLOTS];
    public int m_iSelected = NoSlot;
    public CQ7UIBase? m_pList;
    public CUIMsgBoxOkCancel? m_pMsgBox;

    public static void Toggle() => WindowSetUp.Toggle(ref s_pInstance, static window => window.TryFrom(@"ui\re_stat_preset.uif"), static window => window.Open());

    /// <summary>Closes the window with what it asks.</summary>
    public static void Hide() => s_pInstance?.SetVisible(false);

    public static void Say(string text) => CGameProcedure.s_pProcMain?.MsgOutput(text, LineColor.Yellow);

    /// <summary>"Warn": a line, and a toast of it.</summary>
    public static void Uyar(string text)
    {
        Say(text);
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), Amber);
    }

    /// <summary>
    /// The character's name is part of the key, which keeps the presets of two characters on one
    /// device apart. Open and SaveEdited must both build the key here, or saved slots would not be
    /// found again.
    /// </summary>
    public static string Key(int slot) => $"StatPre_{COffline2622Window.PlayerName()}_{slot}";

    /// <summary>
    /// The list panel has to be found before the slot controls, which are looked up inside it, and
    /// those before NameList, which writes on the buttons. The window ends up hidden; Open is what
    /// shows it.
    /// </summary>
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        COffline2622Window.FixShortStrings(this);
        m_pList = COfflineUI.Find(this, "base_slot");
        for (var slot = 0; slot < SLOTS; slot++)
        {
            m_pSlotBtns[slot] = COfflineUI.Find<CQ7UIButton>(m_pList, $"Btn_slot_{slot}");
            m_pSlotStrs[slot] = COffline2622Window.Str(m_pList, $"str_slot_{slot}");
        }
        NameList();
        BindEditor();
        var (width, height) = WindowSetUp.Screen;
        SetPos((width - GetWidth()) / 2, Math.Max(0, (height - GetHeight()) / 2));
        // Only the top of the window drags it: with the region's top at 100, the strip ends at
        // 145.
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveStrip };
        SetVisibleWithNoSound(false);
        return true;
    }

    /// <summary>
    /// The slots are read before RefreshList draws them. The selection is cleared and the list
    /// panel brought back, so a window that was closed in the editor opens on the list.
    /// </summary>
    public void Open()
    {
        for (var slot = 0; slot < SLOTS; slot++)
            m_iSaved[slot] = Parse(COption25.GetText(Key(slot), ""));
        m_iSelected = NoSlot;
        ShowEditor(false);
        NameList(); // The language may have changed
        RefreshList();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public bool IsEmpty(int slot) => m_iSaved[slot].All(value => value == 0);

    public string SlotText(int slot) =>
        IsEmpty(slot) ? Q7Lang.L("Empty", "Boş") : string.Join(' ', s_statNames.Zip(m_iSaved[slot], (name, value) => $"{name}:{value}"));

    /// <summary>
    /// To be called after each change of m_iSelected or m_iSaved, since nothing else redraws the
    /// rows. The selected slot's button is kept pressed, which marks it next to the arrow and the
    /// colour.
    /// </summary>
    public void RefreshList()
    {
        for (var slot = 0; slot < SLOTS; slot++)
        {
            var isSelected = slot == m_iSelected;
            m_pSlotStrs[slot]?.SetString((isSelected ? "▶ " : "") + SlotText(slot));
            m_pSlotStrs[slot]?.SetColor(isSelected ? Amber : LineColor.White);
            m_pSlotBtns[slot]?.SetState(isSelected ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
    }

    /// <summary>Asks for OK or Cancel; the answer comes to <see cref="CallBackProc"/> with the id.</summary>
    public void Ask(int id, string text)
    {
        // The box is loaded at the first question and used again for later ones. When it can't be
        // loaded nothing is asked, and so nothing is saved or applied; the next question tries to
        // load it again.
        if ((m_pMsgBox ??= LoadQuestionBox()) is not { } box)
            return;
        var (width, height) = WindowSetUp.Screen;
        box.SetPos((width - box.GetWidth()) / 2, (height - box.GetHeight()) / 2 - QuestionLift);
        box.ShowWindow(id, this);
        box.SetText(text);
    }

    /// <summary>
    /// The answer carries only the id of the question. Which slot is meant comes from the window's
    /// own state: m_iEditSlot for saving, m_iSelected for applying. Any answer but OK changes
    /// nothing.
    /// </summary>
    public override void CallBackProc(int id, int flag)
    {
        if (flag == AnswerOk && id == MSGBOX_SAVE)
            SaveEdited();
        else if (flag == AnswerOk && id == MSGBOX_APPLY)
            Apply(m_iSelected);
    }

    /// <summary>
    /// The editor has the first say: Escape there leads back to the list, and only with the editor
    /// closed can the key close the window.
    /// </summary>
    public override bool OnKeyPress(int key) => LeavesEditorBy(key) || this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        // Slot buttons are known by reference, not by name. IndexOf gives -1 for any other button,
        // which then goes on to the names below.
        if (sender is CQ7UIButton button && Array.IndexOf(m_pSlotBtns, button) is >= 0 and var slot)
        {
            m_iSelected = slot;
            RefreshList();
            return true;
        }
        switch (sender.m_szID.ToLowerInvariant())
        {
            // Matches exactly seven characters, stat digit first and sign second: "btn_3_1" raises
            // stat 3, MP, and "btn_3_0" lowers it. With the editor hidden the case does not apply
            // and the click is left unhandled.
            case ['b', 't', 'n', '_', >= '0' and <= '4' and var stat, '_', ('0' or '1') and var sign] when m_pEditor is { m_bVisible: true }:
                Change(stat - '0', isRaise: sign == '1');
                return true;
            case "btn_close":
                SetVisible(false);
                return true;
            case "btn_revise":
                if (m_iSelected == NoSlot)
                    Uyar(Q7Lang.L("Choose a preset first.", "Önce bir ön ayar seç."));
                else
                    OpenEditor(m_iSelected);
                return true;
            case "btn_load":
                OfferToApply();
                return true;
            case "btn_statclose":
                ShowEditor(false);
                return true;
            case "btn_save":
                Ask(MSGBOX_SAVE, Q7Lang.L("Do you wish to save the Stat?", "Statlar kaydedilsin mi?"));
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// "65,80,60,50,50" gives those five values. Text with any other number of parts, such as the
    /// "" of a slot never saved, gives five zeros, which IsEmpty takes for an empty slot. A part
    /// that is no number becomes 0 by itself.
    /// </summary>
    private static int[] Parse(string stored) => stored.Split(',') is { Length: STATS } parts
        ? Array.ConvertAll(parts, part => int.TryParse(part, CultureInfo.InvariantCulture, out var value) ? value : 0)
        : new int[STATS];

    private void NameList()
    {
        COffline2622Window.Text(m_pList, "str_Title", Q7Lang.L("Stat Preset", "Stat Ön Ayarı"));
        for (var slot = 0; slot < SLOTS; slot++)
            COfflineUI.SetButtonText(m_pSlotBtns[slot], Q7Lang.L("Save ", "Kayıt ") + (slot + 1));
    }

    /// <summary>
    /// Init comes before the load. A box whose layout fails to load is disposed here, as nobody
    /// else holds it.
    /// </summary>
    private CUIMsgBoxOkCancel? LoadQuestionBox()
    {
        if (COfflineUI.UITable()?.szMsgBoxOkCancel is not { Length: > 0 } layout)
            return null;
        var box = new CUIMsgBoxOkCancel();
        box.Init(this);
        if (box.LoadFromFile(layout))
            return box;
        box.Dispose();
        return null;
    }

    // Else it would stay open over the selection of characters.
    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
