namespace Velquor.View;

/// <summary>Gives the delivery of content its hold on the engine's packages.</summary>
internal sealed class EnginePackages : IAssetPackages
{
    private const string Delivered = "signed";

    public string PlatformFolder => Assets.PlatformFolder;

    public Func<string, string>? Rewrite
    {
        get => Assets.Rewrite;
        set => Assets.Rewrite = value;
    }

    public void Use(string catalogFile)
    {
        Assets.AddCatalog(catalogFile, Delivered);
        Assets.RemoveCatalog(Assets.BuiltInCatalog);
    }
}
