namespace Velquor.UI.Mobil;

internal static class RectHeight
{
    /// <summary>Sets how high an object is, wherever it is held.</summary>
    public static void SetHeight(this RectNode rect, float height)
    {
        if (!Num.Near(rect.Rect.Height, height))
            rect.Size = rect.Size with { Y = rect.Size.Y + height - rect.Rect.Height };
    }
}
