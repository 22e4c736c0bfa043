namespace Velquor.Tests.Practice;

/// <summary>What the client holds: managed bytes, engine objects, and bytes of textures and meshes.</summary>
internal sealed record Holdings(long Managed, long Objects, long Graphics)
{
    /// <summary>The one of the three that has grown most, as times of what it was.</summary>
    public double TimesOf(Holdings before) =>
        Math.Max(Math.Max((double)Managed / before.Managed, (double)Objects / before.Objects), (double)Graphics / before.Graphics);
}
