using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window with the settings of Option.ini. There is at most one, put together from parts of other windows.</summary>
/// <remarks>What the player changes stays in the rows until it is saved.</remarks>
public sealed partial class CUIOption : CQ7UIBase
{
    private static CUIOption? s_pInstance;

    private COptionDlgOffline m_Dlg = new(null, null);
    private int m_iLangShown = -1;
    private bool m_bCovered;

    /// <summary>The path of Option.ini.</summary>
    public static Func<string>? HostIniPath;

    /// <summary>Opens the settings of the engine.</summary>
    public static Action? HostOpenGameSettings25;

    public static bool IsOpen => s_pInstance is { m_bVisible: true };

    /// <summary>The option file, also without a host.</summary>
    internal static string IniFile => HostIniPath?.Invoke() ?? UserDirGet() + "Option.ini";

    /// <summary>Shows the window with the stored settings. Without the layouts that lend their parts nothing happens.</summary>
    public static void Open()
    {
        s_pInstance ??= WindowSetUp.Built<CUIOption>(static window => window.Build(CGameProcedure.s_pUIMgr!));
        if (s_pInstance != null)
            s_pInstance.Show();
        else if (CGameProcedure.s_pUIMgr != null)
            Log.warn("The options window has no layouts to borrow its controls from");
    }

    /// <summary>Hides the window; the one behind it gets the keys.</summary>
    public static void Close()
    {
        if (s_pInstance == null)
            return;
        s_pInstance.m_bCovered = false;
        s_pInstance.SetVisible(false);
        CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    /// <summary>Hides the open window while the settings of the engine stand in front of it, and shows it again as the player left it.</summary>
    public static void Cover(bool covered)
    {
        if (s_pInstance is not { } window || !(covered ? window.m_bVisible : window.m_bCovered))
            return;
        window.m_bCovered = covered;
        window.SetVisibleWithNoSound(!covered);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(covered ? null : window); // the window behind it must not take what is typed now
    }

    /// <summary>A control by its id, at any depth; null without the window.</summary>
    public static CQ7UIBase? TestControl(string id) => COfflineUI.Find(s_pInstance, id);

    /// <summary>What a row shows: "on" or "off", or its text; null without the window or the row.</summary>
    public static string? TestValue(string key) => s_pInstance?.RowOf(key) switch
    {
        null => null,
        { Kind: Kind.Check } => s_pInstance.GetCheck(key) ? "on" : "off",
        var row => Q7Lang.Plain(row.Value?.m_szString),
    };

    public override void Dispose()
    {
        if (s_pInstance == this)
            s_pInstance = null;
        base.Dispose();
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (message == UIMSG_BUTTON_CLICK)
            OnButton(sender);
        else if (message == UIMSG_STRING_LCLICK && sender == RowOf("gamesettings")?.Value)
            Step("gamesettings", 1); // it reads "Open"
        else if (message == UIMSG_TRACKBAR_POS && m_Rows.Find(row => row.Slider == sender) is { } row)
        {
            m_SliderFallback[row.Key] = GetSlider(row.Key);
            UpdateSelectText();
        }
        return true;
    }

    /// <summary>Return and Escape are the buttons for OK and for closing.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key is DInput.DIK_RETURN or DInput.DIK_NUMPADENTER)
            Accept();
        else if (key == DInput.DIK_ESCAPE)
            Cancel();
        else
            return base.OnKeyPress(key);
        return true;
    }

    public override void Tick()
    {
        if (m_bVisible && m_iLangShown != Q7Lang.Current)
        {
            ApplyTexts();
            UpdateSelectText();
        }
        if (m_bVisible && m_iRevision != COption25.Revision)
            Renew();
        base.Tick();
    }

    private void Show()
    {
        Read();
        ApplyTexts();
        SetPosCenter();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    private void OnButton(CQ7UIBase button)
    {
        if (button == m_pBtnClose || button == m_pBtnCancel)
            Cancel();
        else if (button == m_pBtnOK)
            Accept();
        else if (button == m_pBtnApply)
            Save();
        else if (m_Rows.Find(row => row.Left == button) is { } left)
            Step(left.Key, -1);
        else if (m_Rows.Find(row => row.Right == button) is { } right)
            Step(right.Key, 1);
        else
            UpdateSelectText(); // the size of the window shows only while there is one
    }

    private void Accept()
    {
        Save();
        Close();
    }

    private void Cancel()
    {
        m_Dlg.OnCancel();
        Close();
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Host)]
    private static void ResetHooks()
    {
        HostIniPath = null;
        HostOpenGameSettings25 = null;
    }
}
