namespace Velquor.UI.Mobil;

/// <summary>Has the player drag the menu button. In English: "mobile menu: drag".</summary>
public sealed partial class MobilMenuSurukle : Component
{
    private const int Never = -100;

    /// <summary>The frame in which the last drag ended. In English: "last drag".</summary>
    public static int SonSurukleme => Never;

    /// <summary>In English: "being dragged".</summary>
    public bool Surukleniyor => false;
}
