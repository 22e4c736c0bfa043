namespace Velquor.Tests.Practice;

/// <summary>Packages with windows and all their pictures, and nothing else.</summary>
internal static class WindowPackages
{
    /// <returns>The catalog's file.</returns>
    public static string Save(LayoutBuilder layouts, string folder)
    {
        var packages = new PackageWriter(Assets.PlatformFolder);
        layouts.AddTo(packages);
        layouts.AddPicturesTo(packages, UiSet.PC);
        layouts.AddPicturesTo(packages, UiSet.Mobil);
        layouts.AddSharedTo(packages);
        packages.Save(folder);
        return Path.Combine(folder, PackageWriter.CatalogName);
    }
}
