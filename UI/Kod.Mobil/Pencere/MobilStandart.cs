namespace Velquor.UI.Mobil;

/// <summary>The sizes that everything on the phone aims at. In English: "mobile standard".</summary>
public static partial class MobilStandart
{
    /// <summary>Installs the standard for a new set of windows. In English: "set up".</summary>
    public static void Kur()
    {
    }

    /// <summary>Applies the text sizes to a window. In English: "apply".</summary>
    /// <param name="w">The window.</param>
    /// <param name="zorla">Also when nothing has changed. In English: "force".</param>
    public static void Uygula(UiWindow? w, bool zorla)
    {
    }

    /// <summary>Places an object in its parent, from the upper left corner. In English: "box".</summary>
    public static void Kutu(RectNode? rt, float x, float y, float w, float h)
    {
    }
}
