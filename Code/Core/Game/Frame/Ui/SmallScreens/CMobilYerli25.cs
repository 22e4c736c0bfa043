namespace Velquor.Core;

/// <summary>Places the engine's objects of controls, which do not follow when a design for small screens keeps them where they are.</summary>
/// <remarks>Distances are the engine's units, downwards. What the engine does not show is passed over. In English: "mobile native".</remarks>
public static class CMobilYerli25
{
    /// <summary>The height of a control's object, or another one without it. In English: "height".</summary>
    public static float Boy(CQ7UIBase? ui, int iYedek) => ui != null && UiNative25.Rows?.HeightOf(ui) is > 1 and var height ? height : iYedek;

    /// <summary>Puts the object of a copy so far below that of its template. In English: "copy".</summary>
    public static void Kopya(CQ7UIBase? kopya, CQ7UIBase? sablon, float dy)
    {
        if (kopya != null && sablon != null)
            UiNative25.Rows?.PlaceLike(kopya, sablon, dy);
    }

    /// <summary>Moves a control's object down, with the ground behind it. In English: "down".</summary>
    public static void Asagi(CQ7UIBase? ui, float dy)
    {
        if (ui != null && dy != 0)
            UiNative25.Rows?.Lower(ui, dy);
    }

    /// <summary>How far up it is from the object of one control to that of another beside it; below 0 when that lies lower. In English: "distance".</summary>
    public static float Aralik(CQ7UIBase? a, CQ7UIBase? b) => a == null || b == null ? 0 : -(UiNative25.Rows?.Above(a, b) ?? 0);

    /// <summary>Moves a control's object to the height of another one beside it. In English: "into its place".</summary>
    public static void Yerine(CQ7UIBase? ui, CQ7UIBase? hedef) => Asagi(ui, Aralik(hedef, ui));

    /// <summary>Hides what a control's object shows; it can still be tapped. In English: "invisible".</summary>
    public static void Gorunmez(CQ7UIBase? ui)
    {
        if (ui != null)
            UiNative25.Rows?.HideButKeepTaps(ui);
    }
}
