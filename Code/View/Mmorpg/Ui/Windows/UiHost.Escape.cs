namespace Velquor.View;

// The Escape key, and the settings panel, which has all keys and the mouse to itself.
public sealed partial class UiHost
{
    /// <summary>The buttons of the mouse among its flags.</summary>
    private const int AnyMouse = 511;

    private VelquorSettingsPanel? _settings;
    private bool _captureLatch;

    /// <summary>How often Escape was asked for.</summary>
    public static int EscapeCount { get; private set; }

    /// <summary>The settings panel, null until it is first opened.</summary>
    public VelquorSettingsPanel? Settings => _settings;

    /// <summary>Whether the settings panel is open. What the player types and turns then is for nobody else.</summary>
    public static bool SettingsOpen => Instance is { _settings.IsOpen: true };

    public void OpenSettings()
    {
        if (!_settings)
            _settings = VelquorSettingsPanel.Create(Canvases.Widgets[(int)UiLayer.Overlay], Entity.Layer);
        _settings.Open();
    }

    public void CloseSettings() => _settings?.Close();

    /// <summary>Has whatever lies in front use the Escape key: the settings, a window of the engine, a message box, the window with the focus.</summary>
    public bool Escape()
    {
        if (_settings is { IsOpen: true })
            return _settings.Escape();
        if (NativeSet?.Escape() == true)
            return true;
        if (CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true } box)
            return box.TakeKey(DInput.DIK_ESCAPE);
        return FocusedPort() is { m_bVisible: true } focused && focused.KeyTaker.TakeKey(DInput.DIK_ESCAPE);
    }

    /// <summary>The game's window with the focus.</summary>
    public static CQ7UIBase? FocusedPort() => CGameProcedure.s_pUIMgr?.m_pUIFocused;

    private bool EscapeFromKey()
    {
        EscapeCount++;
        return Escape();
    }

    // Whether the game must not see this frame's keys and mouse.
    private bool Capture()
    {
        var input = CGameProcedure.s_pLocalInput;
        if (_settings is { IsOpen: true })
        {
            if (input?.IsKeyPress(DInput.DIK_ESCAPE) == true)
            {
                EscapeCount++;
                _settings.Escape();
            }
            return _captureLatch = true;
        }
        // The press that closed the panel is not for what lies behind it.
        return _captureLatch &= input != null && (input.MouseGetFlag() & AnyMouse) != 0;
    }
}
