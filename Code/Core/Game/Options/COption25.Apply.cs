namespace Velquor.Core;

// Puts the options into effect.
public static partial class COption25
{
    /// <summary>Called at the end of <see cref="Apply"/>.</summary>
    public static Action? HostAfterApply;

    /// <summary>Sets the frames in a second.</summary>
    public static Action<int>? HostSetFrameRate;

    /// <summary>Switches effects over the whole picture on or off, unless the graphics settings of the host decide.</summary>
    public static Action<bool>? HostApplyPostFx;

    /// <summary>Whether weapons show their effects.</summary>
    public static bool s_bWeaponEffect = true;

    /// <summary>Whether the screen shows its line of information. In English: "HUD information".</summary>
    public static bool s_bHudBilgi86 = true;

    /// <summary>Puts into effect what counts from the start: effects, volumes, frame rate, font size.</summary>
    public static void ApplyBoot()
    {
        ApplyWeaponEffect();
        ApplyFx25();
        ApplyVolumes();
        HostSetFrameRate?.Invoke(Get("Frame/SecPerFrame"));
        // No window is open yet that would have to be laid out anew.
        UiYaziStandardi.Carpan = CQ7UIBase.s_fMobilYaziCarpan25 = Math.Clamp(Get("Velquor/FontScale") / 100f, 0.8f, 1.3f);
        ApplyKamera86();
    }

    /// <summary>Puts all options into effect, after the player changed some.</summary>
    public static void Apply()
    {
        var options = CQ7Base.s_Options;
        if (options != null)
        {
            options.iViewDist = Get("ViewPort/Distance");
            options.iUseShadow = On(On("DXType/DXType") ? "DXType/SHADOW" : "Graphic2/Shadow") ? 1 : 0;
        }
        ApplyWeaponEffect();
        ApplyFx25();
        CUIOption.ApplySound25(On("Sound/Bgm"), On("Sound/Effect"));
        ApplyVolumes();
        HostSetFrameRate?.Invoke(Get("Frame/SecPerFrame"));
        CHaldrethMain.s_iMouseSensitivity = Get("Mouse/RoateSpeed");

        var windowed = On("Screen/WindowMode");
        if (options != null && options.bWindowMode != windowed)
        {
            options.bWindowMode = windowed;
            CUIOption.HostApplyScreen?.Invoke(windowed, 0, 0, options.bVSyncEnabled);
        }
        CUIOption.HostSetUIScale?.Invoke(Get("UIScale/Scale"));
        UiYaziStandardi.CarpanAyarla(Get("Velquor/FontScale") / 100f);
        ApplyKamera86();
        Q7Lang.SetLanguage(Get("Language/LanguageSelect"));
        CGameProcedure.s_pProcMain?.ApplyHudVisibility25();
        if (CGameProcedure.s_pProcActive is CGameProcMain { m_pUITaskbar25: not null } main)
            main.HudFrameRelayout25(); // The parts stand around those that show
        HostAfterApply?.Invoke();
    }

    /// <summary>Puts the switches of effects and names into effect.</summary>
    public static void ApplyFx25()
    {
        CPlayerBase.s_bHideUserID25 = On("UserOption/HideNames");
        CGameProcMain.s_bOfflineEarthquake = On("EarthQuake/Use");
        CGameProcMain.s_bOfflineTargetFx = On("TargetFx/Use");
        HostApplyPostFx?.Invoke(On("Graphic2/Effect"));
    }

    /// <summary>Puts the line of information into effect. In English: "apply the camera".</summary>
    public static void ApplyKamera86() => s_bHudBilgi86 = On("Velquor/HudInfo");

    private static void ApplyWeaponEffect()
    {
        s_bWeaponEffect = On("WeaponEffect/EffectVisible");
        if (HostAfterLoad == null) // else the host's graphics settings decide
            CQ7CPlug.s_bRenderFX25 = s_bWeaponEffect;
    }

    private static void ApplyVolumes()
    {
        if (HostAfterLoad == null) // else the host's settings have the same volumes
            Q7Audio.SetMasterVolumes?.Invoke(Get("Sound/BGMVolume") / 100f, Get("Sound/EffectVolume") / 100f);
    }

    [Reset(Lifetime.Client)]
    private static void ResetApplyStatics()
    {
        s_bWeaponEffect = true;
        s_bHudBilgi86 = true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetApplyHooks()
    {
        HostAfterApply = null;
        HostSetFrameRate = null;
        HostApplyPostFx = null;
    }
}
