using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Controls by their id, at any depth. What a layout lacks is passed over.
public partial class COffline2622Window
{
    private const int LeastBackdrop = 8;
    private const int ShortString = 17;

    public CQ7UIBase? Find(string id) => COfflineUI.Find(this, id);

    /// <summary>The first control that has both the id and the kind.</summary>
    public T? Find<T>(string id) where T : CQ7UIBase => COfflineUI.Find<T>(this, id);

    public CQ7UIString? Str(string id) => Str(this, id);

    public static CQ7UIString? Str(CQ7UIBase? root, string id) => COfflineUI.Find<CQ7UIString>(root, id);

    public void Text(string id, string? text) => Text(this, id, text);

    public static void Text(CQ7UIBase? root, string id, string? text) => Str(root, id)?.SetString(text);

    public void Show(string id, bool visible) => Show(this, id, visible);

    public static void Show(CQ7UIBase? root, string id, bool visible) => COfflineUI.Find(root, id)?.SetVisible(visible);

    public void ShowAll(bool visible, params ReadOnlySpan<string> ids)
    {
        foreach (var id in ids)
            Show(id, visible);
    }

    /// <summary>Enables or disables a button.</summary>
    public static void Enable(CQ7UIBase? root, string id, bool enabled) =>
        COfflineUI.Find<CQ7UIButton>(root, id)?.SetState(enabled ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);

    /// <summary>A new picture in front of a control's children.</summary>
    /// <param name="parent">The control.</param>
    /// <param name="texture">The texture's name.</param>
    /// <param name="region">Where the picture lies.</param>
    /// <param name="left">The part of the texture, in fractions.</param>
    /// <param name="top">The part of the texture, in fractions.</param>
    /// <param name="right">The part of the texture, in fractions.</param>
    /// <param name="bottom">The part of the texture, in fractions.</param>
    public static CQ7UIImage Image(CQ7UIBase parent, string? texture, _RECT region, float left, float top, float right, float bottom)
    {
        var image = new CQ7UIImage();
        image.Init(parent);
        image.SetRegion(region);
        image.SetTex(texture);
        image.SetUVRect(left, top, right, bottom);
        return image;
    }

    /// <summary>Lays a colour behind the controls of the window.</summary>
    public void Backdrop25(_RECT region, uint color) => Backdrop25(this, region, color);

    /// <summary>Lays a colour behind the controls of a window.</summary>
    public static void Backdrop25(CQ7UIBase window, _RECT region, uint color)
    {
        if (region.right - region.left < LeastBackdrop || region.bottom - region.top < LeastBackdrop)
        {
            Log.warn("{} gets no backdrop of {} x {}", window.GetType().Name, region.right - region.left, region.bottom - region.top);
            return;
        }
        var image = new CQ7UIImage { m_bFlat25 = true };
        image.SetRegion(region);
        image.SetColor(color);
        window.AddChildBack25(image);
    }

    /// <summary>Puts low texts without an alignment of their own into one line, left and in the middle of their height.</summary>
    public static void FixShortStrings(CQ7UIBase? root)
    {
        if (root == null)
            return;
        const uint aligned = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNRIGHT | UISTYLE_STRING_ALIGNCENTER;
        foreach (var child in root.m_Children)
        {
            if (child is CQ7UIString text && text.GetHeight() <= ShortString && (text.m_dwStyle & aligned) == 0)
            {
                text.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER);
                text.SetString(text.m_szString);
            }
            FixShortStrings(child);
        }
    }

    public void FitStrings() => FitStrings(this);

    /// <summary>Makes the fonts of all texts in one line smaller until they fit.</summary>
    public static void FitStrings(CQ7UIBase? root)
    {
        if (root == null)
            return;
        foreach (var child in root.m_Children)
        {
            if (child is CQ7UIString text)
                OfflineUI.Fit(text);
            FitStrings(child);
        }
    }
}
