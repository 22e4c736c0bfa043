namespace Ombra;

public static partial class Assets
{
    /// <summary>The first package that turned out damaged since the engine started; none while all is well. Any thread may find one.</summary>
    public static PackageDamage? Damage { get; internal set; }

    internal static void Open(LoopOptions options)
    {
        Priority = 0;
        UploadMs = 2;
        UploadMb = 16;
        Rewrite = null;
        Damage = null;
        AssetQueue.InSlices = options.LoadsInSlices ?? !Clock.Fixed;
        var builtIn = Path.Combine(Folder, PlatformFolder, PackageWriter.CatalogName);
        if (!File.Exists(builtIn))
            return;
        try
        {
            Init();
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The program's own content cannot be used ({builtIn}): {e.Message}");
        }
    }

    internal static void Close()
    {
        foreach (var load in Scenes.Concat(Loads.Values).ToArray())
            load.Drop();
        Loads.Clear();
        AssetQueue.Clear();
        while (Registered.Count > 0)
            RemoveCatalog(Registered[^1].Id);
    }

    /// <summary>Finishes loads within the slice of the frame, then tells those who wait.</summary>
    internal static void FinishLoads() => AssetQueue.Finish();
}
