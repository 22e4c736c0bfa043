namespace Velquor.Core;

// Keeping the settings, and putting them into effect.
public sealed partial class CUIOption
{
    /// <summary>Changes the screen: window or not, width, height, vertical sync.</summary>
    public static Action<bool, int, int, bool>? HostApplyScreen;

    /// <summary>Sets how large windows show, in per cent.</summary>
    public static Action<int>? HostSetUIScale;

    /// <summary>Told after the window has saved: view distance, shadows, whether textures are low.</summary>
    public static Action<int, int, int>? HostAfterSave25;

    /// <summary>The same three as they are now, when the host keeps them elsewhere than in the option file; null when it does not.</summary>
    public static Func<(int ViewDistance, bool Shadows, bool LowTextures)?>? HostGraphics;

    private static readonly (int High, int Low)[] s_textures =
    [
        (COptionDlg.IDC_R_TEX_CHR_HIGH, COptionDlg.IDC_R_TEX_CHR_LOW),
        (COptionDlg.IDC_R_TEX_SHAPE_HIGH, COptionDlg.IDC_R_TEX_SHAPE_LOW),
        (COptionDlg.IDC_R_TEX_TERRAIN_HIGH, COptionDlg.IDC_R_TEX_TERRAIN_LOW),
    ];

    /// <summary>Whether the player knows that his settings are not kept.</summary>
    public static bool IsNotSavedKnown { get; set; }

    /// <summary>Puts the settings of a model into effect.</summary>
    public static void ApplyLive(COptionDlgOffline model)
    {
        var option = model.Option;
        if (s_Options is { } options)
        {
            options.iUseShadow = option.iUseShadow;
            options.bVSyncEnabled = option.bVSyncEnabled;
            options.bWindowMode = option.bWindowMode;
            options.iViewDist = option.iViewDist;
            options.iEffectSndDist = option.iEffectSndDist;
        }
        CQ7FXBundle.m_fEffectSndDist = option.iEffectSndDist;
        ApplySound25(option.bSoundBgm, option.bSoundEffect);
        CHaldrethMain.s_iMouseSensitivity = model.m_iMouseSensitivity;
        HostApplyScreen?.Invoke(option.bWindowMode, option.iViewWidth, option.iViewHeight, option.bVSyncEnabled);
        HostSetUIScale?.Invoke(model.m_iUIScale);
        Q7Lang.SetLanguage(model.m_iLanguage);
    }

    /// <summary>Switches music and effects on or off; what plays follows at once.</summary>
    public static void ApplySound25(bool music, bool effects)
    {
        if (s_Options is not { } options)
            return;
        var hadMusic = options.bSndBgmEnable;
        options.bSndBgmEnable = music;
        options.bSndEffectEnable = effects;
        options.bSndEnable = music || effects;
        if (options.bSndEnable && !CHaldrethMain.s_bSndMgrInited)
        {
            s_SndMgr.Init();
            CHaldrethMain.s_bSndMgrInited = true;
        }
        if (music != hadMusic)
            SwitchMusic(music);
        if (!effects && CHaldrethMain.s_bSndMgrInited)
            s_SndMgr.OfflineStopAllEffects();
    }

    /// <summary>Tells that something could not be saved which the game saves by itself. It tries again and again, so it tells once.</summary>
    public static void NoteNotSaved()
    {
        if (IsNotSavedKnown || CGameProcedure.s_pMsgBoxMgr == null)
            return;
        IsNotSavedKnown = true;
        TellNotSaved();
    }

    internal static void TellNotSaved() => CGameProcedure.MessageBoxPost(Q7Lang.L(
        "Your settings could not be saved. They hold until you close the game.\nIs there room on the disk?",
        "Ayarların kaydedilemedi. Oyunu kapatana kadar geçerliler.\nDiskte yer var mı?"), "", Q7UIDef.MB_OK);

    private static void SwitchMusic(bool on)
    {
        var world = CGameProcedure.s_pProcActive == CGameProcedure.s_pProcMain ? CGameProcedure.s_pProcMain : null;
        if (!on)
        {
            CGameProcedure.s_pSnd_BGM?.Stop();
            world?.m_pSnd_Town?.Stop();
            world?.m_pSnd_Battle?.Stop();
        }
        else if (world != null)
            world.RestartZoneBgm25();
        else if (CGameProcedure.s_pSnd_BGM is { } sound)
            sound.Play();
        else
            CGameProcLogIn_1298.PlayMusic(); // it was off when the procedure began
    }

    private void Save()
    {
        Renew();
        foreach (var (key, button) in s_checks)
            m_Dlg.CheckDlgButton(button, GetCheck(key));
        m_Dlg.CheckDlgButton(COptionDlg.IDC_C_CURSOR_WINDOW, false);
        foreach (var (high, low) in s_textures)
            m_Dlg.CheckRadioButton(high, low, m_iTexQuality == 0 ? high : low);
        m_Dlg.m_CB_Resolution.SetCurSel(m_iResolution);
        Take(m_Dlg.m_SldViewDist, "viewdist");
        Take(m_Dlg.m_SldEffectSoundDist, "snddist");
        m_Dlg.m_iMouseSensitivity = GetSlider("mouse");

        var isSaved = m_Dlg.SettingSave(m_Dlg.m_szOptionIniPath);
        if (isSaved)
        {
            COption25.Load(m_Dlg.m_szOptionIniPath);
            m_Read["resolution"] = Chosen()["resolution"]; // the row shows what came of it: the screen may have less room
        }
        ApplyLive(m_Dlg);
        if (!isSaved)
            TellNotSaved(); // in the language that holds from now on
        HostAfterSave25?.Invoke(m_Dlg.Option.iViewDist, m_Dlg.Option.iUseShadow, m_iTexQuality);

        void Take(CSliderCtrl slider, string key)
        {
            slider.SetPos(GetSlider(key));
            m_Dlg.OnHScroll(slider);
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetSaveStatics()
    {
        IsNotSavedKnown = false;
        HostApplyScreen = null;
        HostSetUIScale = null;
        HostAfterSave25 = null;
        HostGraphics = null;
    }
}
