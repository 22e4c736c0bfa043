namespace Velquor.UI.Mobil;

/// <summary>Arranges windows for the phone. In English: "mobile arrangement of windows".</summary>
public static partial class MobilPencereDuzen
{
    /// <summary>A window has opened and stands in its place. In English: "opened".</summary>
    public static void Acildi(UiWindow? w)
    {
    }

    /// <summary>Arranges watched windows again that have changed; for every frame.</summary>
    public static void Tick()
    {
    }

    /// <summary>Settles what an arrangement has moved. In English: "finished".</summary>
    public static void Bitti(UiWindow w)
    {
    }

    /// <summary>The texts of a window show at another scale than before. In English: "the base has changed".</summary>
    public static void TabanDegisti(UiWindow? w)
    {
    }

    /// <summary>The game has placed a window inside a window. In English: "sub-window".</summary>
    public static void AltPencere(Entity? sub)
    {
    }
}
