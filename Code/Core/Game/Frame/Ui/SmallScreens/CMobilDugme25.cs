namespace Velquor.Core;

/// <summary>Buttons of the designs for small screens. In English: "mobile button".</summary>
public static partial class CMobilDugme25
{
    /// <summary>Sets a button's caption, also on the engine's object. In English: "text".</summary>
    public static void Yazi(CQ7UIBase? control, string text)
    {
        if (control is CQ7UIButton)
            COfflineUI.SetButtonText(control, text);
        else if (control is CQ7UIString line)
            line.SetString(text); // or the next layout would bring its old text back
        CMobilVeri25.YerliYazi(control, text);
    }
}
