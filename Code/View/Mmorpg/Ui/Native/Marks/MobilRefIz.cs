namespace Velquor.View;

/// <summary>Which element of a drawn design an object comes from. In English: "mobile reference: trace".</summary>
public sealed class MobilRefIz : Component
{
    public string dosya = ""; // In English: "file".
    public int oge; // In English: "element".

    /// <summary>Where the element lies in the drawing. In English: "box".</summary>
    public RectF kutu;
}
