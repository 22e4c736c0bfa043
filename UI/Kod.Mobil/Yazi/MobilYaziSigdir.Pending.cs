namespace Velquor.UI.Mobil;

/// <summary>Fits texts to their boxes. In English: "mobile text: squeeze in".</summary>
public sealed partial class MobilYaziSigdir : Component
{
    /// <summary>Installs the fitter, once. In English: "set up".</summary>
    public static void Kur()
    {
    }

    /// <summary>Has the texts of a window fitted anew. In English: "renew".</summary>
    public static void Yenile(UiWindow? w)
    {
    }

    /// <summary>Fits a text with a largest size. In English: "with permission".</summary>
    public static void Izinli(GuiText? text, float most)
    {
    }

    /// <summary>Hands a text back to the fitter that was laid out by hand. In English: "forget".</summary>
    public static void Unut(GuiText? text)
    {
    }
}
