/*
 * Connects the rows of the panel to the settings: each binding pairs a getter, which reads the
 * present value, with a setter that stores it and puts it into effect. BindAll runs near the end
 * of Build, once the rows exist under the same keys. Most setters end in MarkDirty, which leaves
 * the saving of settings.json to OnUpdate or Close; the language goes only to Option.ini, and
 * V-Sync to both.
 */
namespace Velquor.View;

// What the controls set.
public sealed partial class VelquorSettingsPanel
{
    /// <summary>
    /// The place in the list is the step of the control. Without a limit FrameLimitIndex gives step
    /// 0, which is "Unlimited" here but 30 fps in the mobile list, which has no 0.
    /// </summary>
    private static readonly int[] s_FrameLimits = [0, 30, 60, 120, 144, 165, 240];
    private static readonly int[] s_FrameLimitsMobile = [30, 45, 60];

    /// <summary>The limits that are offered, in frames a second; 0 is none.</summary>
    public static int[] FrameLimits => VelquorGraphics.Mobile ? s_FrameLimitsMobile : s_FrameLimits;

    private static VelquorSettings S => VelquorSettings.Current;

    /// <summary>The place of the offered limit that is nearest to the present one.</summary>
    public static int FrameLimitIndex() => S.frameLimit < 1 ? 0 : GraphicsPage.Nearest(FrameLimits, S.frameLimit);

    private void BindAll()
    {
        _binder.BindCheck("powersave", "powersave", static () => S.powerSave, on =>
        {
            S.powerSave = on;
            VelquorFrameRate.Apply();
            MarkDirty();
        });
        if (!VelquorGraphics.Mobile)
            _binder.BindCheck("vsync", "vsync", static () => OmbraOptionWindow.IniVSync, SetVSync);
        // Steps are places in FrameLimits, not rates: off mobile, step 3 shows "120 fps".
        _binder.BindStep("framelimit_down", "framelimit_up", "framelimit_value", "framelimit", 0, FrameLimits.Length - 1, FrameLimitIndex, SetFrameLimit,
            static step => FrameLimits[step] > 0 ? $"{FrameLimits[step]} fps" : T("Unlimited", "Sınırsız"));
        BindVolume("master", static () => ref S.masterVolume);
        BindVolume("music", static () => ref S.musicVolume);
        BindVolume("sfx", static () => ref S.sfxVolume);
        BindVolume("ui", static () => ref S.uiVolume);
        BindVolume("ambient", static () => ref S.ambientVolume);
        _binder.BindStep("language_down", "language_up", "language_value", "language", 0, 1, static () => Q7Lang.IsTurkish ? 1 : 0, static language =>
        {
            WriteIni("Velquor", "Language", Q7Lang.LanguageCodes[language]);
            Q7Lang.SetLanguage(language);
        }, static language => language == 0 ? "English" : "Türkçe");
        _binder.BindButton("resetlayout", "resetlayout", UiHost.ResetLayout);
        // BuildGamePage makes the HUD rows under the same condition, so a binding for other sets
        // has to stand above this return.
        if (UiSets.Current != UiSet.Mobil)
            return;
        _binder.BindButton("hudedit", "hudedit", () =>
        {
            // Closing comes first, as it saves pending changes and uncovers the screen before the
            // HUD is edited.
            Close();
            VelquorSettings.RaiseHudEdit();
        });
        BindPercent("hudscale", 70, 160, static () => ref S.hudScale, VelquorSettings.RaiseHudChanged);
        BindPercent("hudalpha", 30, 100, static () => ref S.hudAlpha, VelquorSettings.RaiseHudChanged);
    }

    /// <summary>
    /// Returns a reference, so that one lambda serves both to read a setting and to write it.
    /// </summary>
    private delegate ref float Field();

    private void BindVolume(string key, Field volume) => BindPercent(key, 0, 100, volume, static () =>
    {
        AudioSystem.ApplySettings();
        VelquorGraphics.ToOption25(); // which have the same volumes
    });

    // A share that the player sets in per cent.
    private void BindPercent(string key, int least, int most, Field field, Action apply) =>
        _binder.BindScroll(key, key + "_value", key, least, most, () => (int)MathF.Round(Math.Clamp(field() * 100, least, most)), percent =>
        {
            // Settings hold a share, the control whole per cent: 70 is stored as 0.7. The getter
            // rounds, because a bare cast would cut 69.99 to 69, and its clamp limits only what is
            // shown.
            field() = percent / 100f;
            apply();
            MarkDirty();
        }, static percent => $"{percent} %");

    private void SetVSync(bool on)
    {
        OmbraOptionWindow.IniVSync = S.vsync = on;
        CQ7Base.s_Options?.bVSyncEnabled = on;
        WriteIni("Screen", "VSyncEnabled", on ? "1" : "0");
        VelquorSettings.Apply();
        MarkDirty();
    }

    private void SetFrameLimit(int step)
    {
        S.frameLimit = FrameLimits[step];
        VelquorFrameRate.Apply();
        VelquorGraphics.ToOption25(); // else the game's own options would bring the old limit back
        MarkDirty();
    }
}
