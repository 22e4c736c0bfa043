namespace Velquor.View;

/// <summary>Joins the delivery of content to the engine, the machine and the game.</summary>
public static class ContentHost
{
    /// <summary>Called once the engine stands, before anything asks for content.</summary>
    public static void Install()
    {
        Log.Sink ??= ToEngine; // The game's own log begins with the game
        Assets.HoldBuiltIn();
        ContentFolders.BuiltIn = Assets.Folder;
        ContentFolders.Data = Files.Data;
        SignedCatalogProvider.HostPackages = new EnginePackages();
        LaunchTicketClient.LaunchApiUrl = static () => MobileBoot.Active ? MobileBoot.LaunchApiUrl : null;
        CGameBase.HostZoneCatalog = ZoneCatalogRecord.Load;
        CGameBase.HostFxCatalog = static () => FxCatalog.Asset;
        Q7Lang.SetLanguage(StoredLanguage()); // The tables of the player's language are fetched before the game reads its options
    }

    private static void ToEngine(LogLevel level, string text)
    {
        if (level >= LogLevel.warn)
            EngineLog.Warn(text);
        else
            EngineLog.Info(text);
    }

    private static int StoredLanguage()
    {
        var options = CIni.Read(Path.Combine(Files.Data, "Option.ini"));
        return Q7Lang.ParseCode(options.GetString("Velquor", "Language", "TR"));
    }
}
