/*
 * Leads the player through deleting a character. OpenList marks a slot in the list, btn_delete
 * hands over to OpenConfirm, the confirmation goes on to OpenCode, and the keypad ends with Send,
 * which passes slot and code to the selection procedure. The three windows share the static
 * s_iChosen, so a slot has to be chosen before the later steps run, and it must not change while
 * they are open. ReleaseAll ends the windows and forgets the choice.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The list in which the player picks a character to delete. A confirmation and the keypad for the seal code follow it.</summary>
public sealed class COffline2622CharDelete : COffline2622Window
{
    /// <summary>
    /// Waited in the confirmation divides by this, so it must not be zero. After 2.5 of the 5 the
    /// quotient is 0.5 and the bar stands at half.
    /// </summary>
    public const float CONFIRM_WAIT = 5;
    public const int SLOTS25 = GameProcCharacterSelectDef.Slots;

    private const string ChooseText = "Select the character you want to delete.";
    /// <summary>
    /// None lies outside the slots 0 to 3, so no row in Fill can match it and no choice mark is
    /// shown.
    /// </summary>
    private const int None = -1, MoveStrip = 40;
    private const float FingerScale = 2.3f;

    // Each is made when it is first needed
    public static COffline2622CharDelete? s_pList;
    public static COffline2622CharDeleteConfirm? s_pConfirm;
    public static COffline2622CharDeleteCode? s_pCode;

    private static int s_iChosen = None;

    /// <summary>The slot that is to be emptied; -1 for none.</summary>
    public static int Chosen => s_iChosen;

    /// <summary>
    /// The patterns fail on null, so a window not yet made counts as closed. The end of a camera
    /// flight asks this before it gives the focus to the selection window.
    /// </summary>
    public static bool AnyOpen => s_pList is { m_bVisible: true } || s_pConfirm is { m_bVisible: true } || s_pCode is { m_bVisible: true };

    public static CGameProcCharacterSelect? Proc() => CGameProcedure.s_pProcCharacterSelect;

    /// <summary>
    /// An index outside the collection, such as -1, gives the default element and no exception;
    /// without a procedure the result is null.
    /// </summary>
    public static __CharacterSelectInfo? InfoAt25(int slot) => Proc()?.m_InfoChrs.ElementAtOrDefault(slot);

    public static bool Has25(int slot) => InfoAt25(slot) is { IsEmpty: false };

    public static string ClassText(byte job)
    {
        CGameBase.GetTextByClass(job, out var text);
        return text;
    }

    public static string RaceText(sbyte race)
    {
        CGameBase.GetTextByRace(race, out var text);
        return text;
    }

    public static void SystemBox(string text) => CGameProcedure.MessageBoxPost(text, "", Q7UIDef.MB_OK);

    /// <summary>Opens the list with the selected slot chosen. A deletion under way ends, or its code would count for this one.</summary>
    public static void OpenList()
    {
        // A failed Make leaves the field null, so the next call tries to load the window again.
        if ((s_pList ??= Make<COffline2622CharDelete>(@"ui\re_usa_character_delete.uif", hasItem: true)) is not { } list)
            return;
        // Both must close before s_iChosen changes, because Send reads the slot only at the moment
        // the code goes out.
        s_pConfirm?.Close();
        s_pCode?.Close();
        list.Text("text_notice", Q7Lang.Ui(ChooseText));
        // The index is held within 0 to 3. It may still name an empty slot; Fill then turns the
        // choice into None.
        s_iChosen = Proc() == null ? 0 : Math.Clamp(CGameProcedure.s_iChrSelectIndex, 0, SLOTS25 - 1);
        list.Fill();
        list.Open();
    }

    /// <summary>
    /// The list has closed by now, so if the window cannot be made the deletion simply stops here.
    /// </summary>
    public static void OpenConfirm() =>
        (s_pConfirm ??= Make<COffline2622CharDeleteConfirm>(@"ui\re_usa_character_delete_msgbox.uif", hasItem: true))?.Start(s_iChosen);

    public static void OpenCode() =>
        (s_pCode ??= Make<COffline2622CharDeleteCode>(@"ui\re_usa_character_delete_certication.uif", hasItem: false))?.Start();

    public static void Send(string code) => Proc()?.OfflineDeleteChr(s_iChosen, code);

    /// <summary>Ends all three windows, so that none outlasts the selection with a name or a code in it.</summary>
    [Reset(Lifetime.Character)]
    public static void ReleaseAll()
    {
        WindowSetUp.Drop(ref s_pList);
        WindowSetUp.Drop(ref s_pConfirm);
        WindowSetUp.Drop(ref s_pCode);
        s_iChosen = None;
    }

    /// <summary>Describes a slot in a row; true when it has a character.</summary>
    public static bool FillRow(CQ7UIBase? row, int slot)
    {
        if (row == null || Proc() == null)
            return false;
        // For an empty slot info becomes null, which blanks the texts below and swaps grp_normal
        // for grp_disable.
        var info = Has25(slot) ? InfoAt25(slot) : null;
        Text(row, "text_index", (slot + 1).ToString(CultureInfo.InvariantCulture));
        Text(row, "text_slot", Q7Lang.Ui("Slot"));
        Text(row, "text_name", info?.szID);
        Text(row, "text_class", info == null ? "" : ClassText(info.eClass));
        Text(row, "text_race", info == null ? "" : RaceText(info.eRace));
        Text(row, "text_Lv", info == null ? "" : FormattableString.Invariant($"Lv {info.iLevel}"));
        Show(row, "grp_normal", info != null);
        Show(row, "grp_disable", info == null);
        return info != null;
    }

    /// <summary>
    /// Redraws the rows from the current characters and takes back a choice whose slot is empty. A
    /// row that the layout lacks is skipped, and a choice on it stays.
    /// </summary>
    public void Fill()
    {
        for (var slot = 0; slot < SLOTS25; slot++)
        {
            if (Row(slot) is not { } row)
                continue;
            row.SetVisible(true);
            // FillRow stands first so that it runs for each row; behind the comparison it would
            // describe just the chosen one. The choice has to be dropped before grp_choice is set
            // from it.
            if (!FillRow(row, slot) && slot == s_iChosen)
                s_iChosen = None;
            Show(row, "grp_choice", slot == s_iChosen);
        }
        Show("grp_moving", false);
    }

    /// <summary>
    /// ChooseRowAt changes the choice, so it stands last in the chain and runs only for a left
    /// click on the visible window. A click beside the rows goes to the base class.
    /// </summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        m_bVisible && (flags & Q7UIDef.UI_MOUSE_LBCLICK) != 0 && ChooseRowAt(current)
            ? Q7UIDef.UI_MOUSEPROC_DONESOMETHING
            : base.MouseProc(flags, current, previous);

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id != "btn_delete")
            return base.OnButton(id, sender);
        // Without a choice the list stays open behind the message, so the player can pick a row
        // and press again.
        if (s_iChosen == None)
        {
            SystemBox(Q7Lang.Ui(ChooseText));
            return true;
        }
        Close();
        OpenConfirm();
        return true;
    }

    /// <summary>
    /// Gives a ready window, or null when its layout cannot be created; the half-made window is
    /// disposed of first.
    /// </summary>
    private static T? Make<T>(string file, bool hasItem) where T : COffline2622Window, new()
    {
        var window = new T();
        if (!window.Create(file, MoveStrip))
        {
            window.Dispose();
            return null;
        }
        if (hasItem)
            window.ShowAll(false, "area_item", "text_item");
        // MobilPrefab is tried only in the mobile mode, and the general enlargement applies only
        // when it returns false.
        if (COfflineUI.Mobil25 && !CMobilVeri25.MobilPrefab(window))
            COfflineUI.FitForFingers(window, FingerScale);
        return window;
    }

    private CQ7UIBase? Row(int slot) => Find($"grp_info_{slot}");

    // True when a row lies there, also an empty one.
    private bool ChooseRowAt(_POINT point)
    {
        for (var slot = 0; slot < SLOTS25; slot++)
        {
            if (Row(slot)?.IsIn(point.x, point.y) != true)
                continue;
            // A click on an empty row keeps the earlier choice but still counts as handled, so it
            // does not reach the base class.
            if (Has25(slot))
                s_iChosen = slot;
            Fill();
            return true;
        }
        return false;
    }
}
