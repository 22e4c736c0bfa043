namespace Velquor.UI.Mobil;

/// <summary>Keeps the texts of an object and below it from being fitted to their boxes. In English: "mobile text: free".</summary>
public sealed class MobilYaziSerbest : Component
{
    /// <summary>Another number tells that a text may have become free. In English: "version".</summary>
    public static int s_Surum88;

    /// <summary>What <see cref="s_Surum88"/> became when this mark was made.</summary>
    public int Surum { get; } = Interlocked.Increment(ref s_Surum88);

    /// <summary>Marks an object, once. A text that code has just made keeps the size that it gets there, whatever the window is shown at later. In English: "set up".</summary>
    public static void Kur(Entity node)
    {
        node.GetOrAdd<MobilYaziSerbest>();
        if (node.Get<GuiText>() is not null && node.Get<UiYaziIz>() is null)
            node.Add<UiYaziIz>().muaf = true;
    }
}
