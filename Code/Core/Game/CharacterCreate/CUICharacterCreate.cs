/*
 * Runs the window for a new character: Load binds the controls by id, ReceiveMessage hands each
 * click to the part that knows its sender, and OnKeyPress turns Return into a click on the create
 * button. Race, class, looks and stats are kept in the player object shared through CGameBase,
 * which must exist before Load. MouseProc offers the pointer to the hair palette first and
 * otherwise explains what lies under it in the description. Release drops the bound controls and
 * the points.
 */
using static Velquor.Core.GameProcCharacterCreateDef;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window in which a new character gets its race, class, stats, looks and name; in the older layout or the newer with groups.</summary>
public sealed partial class CUICharacterCreate : CQ7UIBase
{
    /// <summary>
    /// Choices sizes the stat arrays and bounds the loops over classes. A class is found by its
    /// place, so the number must match the five entries in each class list of CreationChoices.
    /// </summary>
    private const int Choices = 5, LongestName = 20;
    private const uint DescriptionColor = 0xFFFFFF00;

    public CQ7UIString? m_pStr_Desc;
    public CQ7UIEdit? m_pEdit_Name;
    public CQ7UIArea? m_pArea_Character;

    /// <summary>
    /// The ! here and on Player checks nothing: a null fails only where it is first used.
    /// </summary>
    private static CGameProcCharacterCreate Procedure => CGameProcedure.s_pProcCharacterCreate!;

    private static CPlayerMySelf Player => CGameBase.s_pPlayer!;

    private static CreationChoices Offered => CreationChoices.Of(Player.m_InfoBase.eNation);

    private static int ScreenWidth => (int)s_CameraData.vp.Width;

    private static int ScreenHeight => (int)s_CameraData.vp.Height;

    /// <summary>The first control with an id at any depth.</summary>
    public static CQ7UIBase? OfflineFind(CQ7UIBase? parent, string id) => COfflineUI.Find(parent, id);

    /// <summary>The first text that begins so, at any depth.</summary>
    public static CQ7UIString? FindLabel(CQ7UIBase? parent, string prefix) => COfflineUI.FindString(parent, prefix);

    /// <summary>A child by its id; in the newer layout also one that lies deeper.</summary>
    public CQ7UIBase? OfflineChildByID(string id) =>
        m_Children.FirstOrDefault(child => child.HasId(id)) ?? (m_bOffline2720Layout ? OfflineFind(this, id) : null);

    /// <summary>
    /// A control of another type gives null, just like a missing one.
    /// </summary>
    public T? OfflineChildByID<T>(string id) where T : CQ7UIBase => OfflineChildByID(id) as T;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // Has to be set before the first Bind, because OfflineChildByID looks deeper than the
        // direct children only when this is true.
        m_bOffline2720Layout = GetChildByID("Group_race") != null;
        (Player.m_InfoBase.eRace, Player.m_InfoBase.eClass) = (NoRace, NoClass);
        m_pEdit_Name = Bind<CQ7UIEdit>("edit_name");
        m_pEdit_Name?.SetString("");
        m_pEdit_Name?.SetMaxString(LongestName);
        m_pStr_Desc = Bind<CQ7UIString>("text_desc");
        DescribeNation();
        m_pArea_Character = Bind<CQ7UIArea>("area_character");
        BindStats();
        BindLooks();
        BindRacesAndClasses();
        SetPosCenter();
        Offline2720AfterLoad();
        // Comes after the window has been centred, since it hands the procedure the region of the
        // character area as it stands at that moment.
        Reset();
        return true;
    }

    public override void Release()
    {
        base.Release();
        // Array.Clear empties the entries but keeps the arrays themselves, which are readonly
        // fields and are filled again by the next Load.
        Array[] bound = [m_pBtn_Races, m_pBtn_Classes, m_pImg_Disable_Classes, m_pStr_Stat_Labels, m_pStr_Stats, m_pArea_Stats, _arrows];
        foreach (var controls in bound)
            Array.Clear(controls);
        m_pStr_Desc = null;
        m_pStr_Bonus = null;
        m_pEdit_Name = null;
        m_pArea_Character = null;
        m_pBtn_Face_Left = m_pBtn_Face_Right = m_pBtn_Hair_Left = m_pBtn_Hair_Right = null;
        // With both at 0, SpendPoint can neither raise nor lower a stat.
        m_iBonusPoint = m_iMaxBonusPoint = 0;
    }

    /// <summary>Closes all classes, and tells the procedure where the preview stands.</summary>
    public void Reset()
    {
        if (m_pArea_Character != null)
            Procedure.m_rcChr = m_pArea_Character.m_rcRegion;
        for (var i = 0; i < Choices; i++)
            ShowClass(i, isOpen: false, isClosed: true);
        UpdateStats();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // The engine's buttons know nothing of the wait for the server.
        if (message != UIMSG_BUTTON_CLICK || CGameProcedure.s_pUIMgr?.m_bEnableOperation == false || Offline2720Click(sender))
            return true;
        if (COfflineUI.Mobil25)
            MobilAciklama25(sender);
        if (sender.HasId("btn_create") && m_pEdit_Name != null)
        {
            Player.IDSet(0, m_pEdit_Name.GetString().Trim(), 0);
            return Procedure.MsgSendCharacterCreate();
        }
        // Cancel goes on to the calls below; StepLooks and SpendPoint compare the sender with
        // their own arrows and change no value for another button.
        if (sender.HasId("btn_cancel"))
            CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcCharacterSelect);
        ChooseRaceOrClass(sender);
        StepLooks(sender);
        SpendPoint(sender);
        return true;
    }

    /// <summary>Return creates the character, as in the log-in. Escape ends the typing of its name, and else leads back.</summary>
    public override bool OnKeyPress(int key)
    {
        // Has to come before ClosesBy, or Escape would leave the window while the name is still
        // being typed.
        if (key == DInput.DIK_ESCAPE && m_pEdit_Name is { } name && name.HaveFocus())
        {
            name.KillFocus();
            return true;
        }
        if (this.ClosesBy(key))
            return true;
        if (key is not (DInput.DIK_RETURN or DInput.DIK_NUMPADENTER) || COfflineUI.Find(this, "btn_create") is not { } create)
            return base.OnKeyPress(key);
        // Going through ReceiveMessage holds Return back during the wait for the server, just like
        // a click.
        ReceiveMessage(create, UIMSG_BUTTON_CLICK);
        return true;
    }

    /// <summary>What lies under the pointer is explained in the description, not in a tooltip.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // A press that the palette takes ends here, so controls beneath it neither react nor
        // change the description.
        if (Offline2622PaletteMouse(flags, current))
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        m_pStr_Desc?.SetColor(DescriptionColor);
        var isOnPalette = IsUsable(m_pPalette2622) && m_pPalette2622!.IsIn(current.x, current.y);
        // The first hit wins, in the order races, classes, stats. With nothing under the pointer
        // the last description stays.
        if (!isOnPalette && (Under(m_pBtn_Races, current) ?? Under(m_pBtn_Classes, current) ?? Under(m_pArea_Stats, current)) is { } control)
            Describe(control.m_szToolTip);
        s_pTooltipCtrl?.SetVisible(false);
        return base.MouseProc(flags, current, previous);
    }

    // What stands in a hidden group has not been hidden itself.
    private static bool IsUsable(CQ7UIBase? control) =>
        control is { m_bVisible: true, m_eState: not UI_STATE_BUTTON_DISABLE } && control.m_pParent is null or { m_bVisible: true };

    /// <summary>
    /// Arrays of buttons or areas are passed as arrays of their base type, so this may only read
    /// them: storing another kind of control would throw. Null entries are skipped by IsUsable.
    /// </summary>
    private static CQ7UIBase? Under(CQ7UIBase?[] controls, _POINT point)
    {
        foreach (var control in controls)
        {
            if (IsUsable(control) && control!.IsIn(point.x, point.y))
                return control;
        }
        return null;
    }

    /// <summary>
    /// The result may be null, so callers use it with a null check. A tip of 0 leaves the control's
    /// own tooltip alone; any other is the number of the text that MouseProc later shows as the
    /// description.
    /// </summary>
    private T? Bind<T>(string id, uint tip = 0) where T : CQ7UIBase
    {
        Q7_VERIFY_UI_COMPONENT(out var control, OfflineChildByID<T>(id));
        if (control != null && tip != 0)
            control.m_szToolTip = fmt.format_text_resource(tip);
        return control;
    }

    private void DescribeNation()
    {
        // CreationChoices.Of gives Vantiel for every nation but Dorvask, so without this check an
        // unset nation would get Vantiel's text.
        if (Player.m_InfoBase.eNation is not (GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL))
            return;
        var text = fmt.format_text_resource(
            Offered == CreationChoices.Dorvask ? TextResources.IDS_SETTING_DORVASK_SCREEN : TextResources.IDS_SETTING_VANTIEL_SCREEN);
        Describe(COfflineUI.Mobil25 ? text.Trim() : text);
    }

    private void Describe(string text)
    {
        // MouseProc calls this again for each pointer event over a control, so a text that already
        // stands there is not set anew.
        if (m_pStr_Desc != null && m_pStr_Desc.m_szString != text)
            m_pStr_Desc.SetString(text);
    }
}
