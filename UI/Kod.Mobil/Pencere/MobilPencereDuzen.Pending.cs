namespace Velquor.UI.Mobil;

public static partial class MobilPencereDuzen
{
    /// <summary>Gives a window another size, and places it anew. In English: "window's size".</summary>
    public static void PencereBoyut(UiWindow w, float width, float height)
    {
    }
}
