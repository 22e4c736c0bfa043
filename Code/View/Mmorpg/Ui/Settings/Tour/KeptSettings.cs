namespace Velquor.View;

/// <summary>The player's settings as they were, for whoever changes them and has to leave none of it behind.</summary>
internal sealed class KeptSettings
{
    private readonly (string Path, byte[]? Content)[] _files;

    public KeptSettings()
    {
        VelquorSettings.Save();
        WindowLayoutStore.Instance.Flush();
        _files =
        [
            .. new[] { VelquorSettings.FilePath, OmbraOptionWindow.IniPath, WindowLayoutStore.PathFor(UiHost.Character) }
                .Select(static path => (path, File.Exists(path) ? File.ReadAllBytes(path) : null)),
        ];
    }

    /// <summary>Has files, client and game be as they were.</summary>
    public void PutBack()
    {
        WindowLayoutStore.Instance.Flush();
        foreach (var (path, content) in _files)
        {
            if (content == null)
                File.Delete(path);
            else
                Files.Replace(path, content);
        }
        VelquorSettings.Load();
        WindowLayoutStore.Instance.ReadAgain();
        COption25.ForgetTexts();
        COption25.Load(OmbraOptionWindow.IniPath);
        VelquorSettings.Apply();
        AudioSystem.ApplySettings();
        COption25.Apply();
        if (InputHost.Adapter is { } adapter)
            InputBindings.LoadFromSettings(adapter);
        if (CGameProcedure.s_pProcActive is CGameProcMain { m_pUITaskbar25: not null } main)
            main.HudPlace25(bInit: true);
    }
}
