namespace Velquor.Core;

/// <summary>The area in which a finger scrolls the rows of a list. In English: "mobile scrolling".</summary>
public abstract class CMobilKaydir25
{
    /// <summary>Makes a container scroll rows like one that it has; null when the engine does not show them. In English: "set up".</summary>
    public static CMobilKaydir25? Kur(CQ7UIBase? container, CQ7UIBase? sablon) =>
        container == null || sablon == null ? null : UiNative25.Rows?.Scroll(container, sablon);

    /// <summary>Takes a row in. In English: "add".</summary>
    public abstract void Ekle(CQ7UIBase satir);

    /// <summary>Makes room for rows of that height together. In English: "height".</summary>
    public abstract void Boy(float fSatirlar);

    /// <summary>Scrolls back to the first row. In English: "to the head".</summary>
    public abstract void Basa();
}
