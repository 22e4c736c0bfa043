namespace Velquor.UI.Mobil;

/// <summary>Mends names in the labels of windows. In English: "mobile names: mend".</summary>
public static partial class MobilAdDuzelt
{
    /// <summary>Mends all labels of a window. In English: "apply".</summary>
    public static void Uygula(UiWindow? w)
    {
    }
}
