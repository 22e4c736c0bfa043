using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Pictures, texts and icons on the four layers of the store. All places count in pixels from the window's upper left corner.
public sealed partial class COfflinePusStore
{
    private const int PopupAreaWidth = 980, PopupAreaHeight = 700;

    private readonly List<__IconItemSkill> m_ShellIcons = [], m_PageIcons = [], m_PopIcons = [];

    // The picture of the open pop-up
    private string? m_szPopup;

    // From the back to the front
    private CQ7UIBase m_pShell = null!, m_pPage = null!, m_pDrop = null!, m_pPop = null!;

    private bool IsPopupOpen => m_pPop.m_Children.Count > 0;

    private bool IsDropOpen => m_pDrop.m_Children.Count > 0;

    public void ClosePopup()
    {
        m_pGiftName?.KillFocus();
        m_pGiftName = null;
        m_pGiftStatus = null;
        m_bRefundOpen = false;
        m_Asked = null;
        m_szPopup = null;
        ClearLayer(m_pPop, m_PopHits, m_PopIcons);
    }

    public void CloseDrop() => ClearLayer(m_pDrop, m_DropHits);

    /// <summary>Breaks a text into lines that are no wider than a number of pixels, without empty lines at its beginning. A single word stays whole.</summary>
    public static string WordWrap(CQ7UIString control, string text, int width) =>
        width < 1 ? text : string.Join('\n', control.BreakBetweenWords(text, width).SkipWhile(line => line.Length == 0));

    /// <summary>Gives an image another piece; its place stays.</summary>
    public static void SetPiece(CQ7UIImage? image, string piece)
    {
        if (image == null || !COfflinePusAtlas.TryGet(piece, out var found))
            return;
        image.SetTex(Sheet(found.Tex));
        image.SetUVRect(found.U0, found.V0, found.U1, found.V1);
    }

    // The pictures have words in them.
    private static string Sheet(string texture)
    {
        if (!Q7Lang.IsTurkish)
            return texture;
        var turkish = Path.ChangeExtension(texture, null) + COfflinePusAtlas.TURKISH + Path.GetExtension(texture);
        return FileIO.Exists(turkish) ? turkish : texture;
    }

    // The shell is built once, and the language may have changed since.
    private void TranslateShell()
    {
        foreach (var image in m_pShell.m_Children.OfType<CQ7UIImage>())
        {
            var sheet = Sheet(image.m_szTexFN.Replace(COfflinePusAtlas.TURKISH + ".", ".", StringComparison.Ordinal));
            if (sheet != image.m_szTexFN)
                image.SetTex(sheet);
        }
    }

    // The strip above the pages drags the window, but not where the close button lies.
    private void PlaceCentered()
    {
        const int closeButton = 40;
        var screen = s_CameraData.vp;
        // A narrower screen cuts both sides.
        SetPos(((int)screen.Width - WND_W) / 2, Math.Max(0, ((int)screen.Height - WND_H) / 2));
        m_rcMovable = m_rcRegion with { right = m_rcRegion.right - closeButton, bottom = m_rcRegion.top + m_iMoveBar };
    }

    private int WX(float x) => m_rcRegion.left + Whole(x);

    private int WY(float y) => m_rcRegion.top + Whole(y);

    private static int Whole(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);

    private _RECT Region(float x, float y, float w, float h) => new(WX(x), WY(y), WX(x) + Whole(w), WY(y) + Whole(h));

    private StoreLayer Layer()
    {
        var layer = new StoreLayer(this);
        layer.Init(this);
        layer.SetRegion(new _RECT(0, 0, WND_W, WND_H));
        return layer;
    }

    private void ClearLayer(CQ7UIBase layer, List<Hit> hits, List<__IconItemSkill>? icons = null)
    {
        foreach (var icon in icons ?? [])
            Drop(icon);
        icons?.Clear();
        while (layer.m_Children.Count > 0)
        {
            var child = layer.m_Children[0];
            child.Dispose();
            layer.RemoveChild(child);
        }
        // A press elsewhere goes on, although an answer of the server may have drawn this anew.
        if (m_pPressed != null && hits.Contains(m_pPressed))
            m_pPressed = null;
        hits.Clear();
        m_pHover = null;
    }

    private static void Drop(__IconItemSkill? icon) => DropIcon(ref icon);

    private CQ7UIImage? Pic(CQ7UIBase layer, string piece, float x, float y) =>
        COfflinePusAtlas.TryGet(piece, out var found) ? PicRect(layer, piece, x + found.OX, y + found.OY, found.W, found.H) : null;

    private CQ7UIImage? PicRect(CQ7UIBase layer, string piece, float x, float y, float w, float h) =>
        COfflinePusAtlas.TryGet(piece, out var found) ? Image(layer, Sheet(found.Tex), Region(x, y, w, h), found.U0, found.V0, found.U1, found.V1) : null;

    private CQ7UIImage? Fill(CQ7UIBase layer, uint argb, float x, float y, float w, float h)
    {
        if (!COfflinePusAtlas.TryGet("white", out var white))
            return null;
        // Only its middle, so that no neighbour on the sheet shines in.
        float du = (white.U1 - white.U0) / 4, dv = (white.V1 - white.V0) / 4;
        var image = Image(layer, white.Tex, Region(x, y, w, h), white.U0 + du, white.V0 + dv, white.U1 - du, white.V1 - dv);
        image.SetColor(argb);
        return image;
    }

    private CQ7UIString Txt(
        CQ7UIBase layer, string? text, float x, float y, float w, float h, int px, uint argb, uint align, bool bold = false, bool multi = false)
    {
        const float pointsPerPixel = 0.75f;
        const int smallest = 6, inset = 2;
        // It comes into the window when it is complete: until then nobody arranges it again with every change.
        var control = new CQ7UIString();
        control.SetFont(FONT, Math.Max(smallest, Whole(px * pointsPerPixel)), bold, false);
        control.SetColor(argb);
        control.SetStyle((multi ? 0 : UISTYLE_STRING_SINGLELINE) | align | UISTYLE_STRING_ALIGNTOP);
        control.SetRegion(Region(x + inset, y + inset, w - 2 * inset, h - inset));
        control.SetString(multi ? WordWrap(control, text ?? "", Whole(w - 2 * inset)) : text);
        layer.AddChild(control);
        return control;
    }

    private CQ7UIString MidTxt(CQ7UIBase layer, string? text, float x, float y, float w, float h, int px, uint argb, uint align, bool bold = false)
    {
        var control = Txt(layer, text, x, y, w, h, px, argb, align, bold);
        control.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNVCENTER);
        return control;
    }

    private __IconItemSkill? Icon(CQ7UIBase layer, List<__IconItemSkill> icons, int itemId, float x, float y, float w, float h)
    {
        var icon = ItemIcon((uint)itemId, 1, layer, Region(x, y, w, h));
        if (icon != null)
            icons.Add(icon);
        return icon;
    }

    private CQ7UIEdit? MakeEdit(CQ7UIBase layer, float x, float y, float w, float h, string id)
    {
        const uint black = 0xFF000000;
        const int height = 9;
        var source = COfflineUI.Find<CQ7UIEdit>(COfflineUI.Template(@"ui\re_powerupstore.uif"), "edit_search")
            ?? COfflineUI.Find<CQ7UIEdit>(COfflineUI.MessageBoxTemplate(), "Edit_Common");
        if (COfflineUI.Clone(source, layer) is not CQ7UIEdit edit)
            return null;
        edit.RelinkRefs();
        var box = new _RECT(WX(x), WY(y), WX(x) + (int)w, WY(y) + (int)h);
        edit.SetRegion(box);
        foreach (var child in edit.m_Children)
        {
            if (child is not CQ7UIString text)
            {
                // The store draws a field of its own around it.
                child.SetVisible(false);
                continue;
            }
            text.m_szStringUif = null;
            text.SetString("");
            text.SetFont(FONT, height, false, false);
            text.SetColor(black);
            text.SetRegion(new _RECT(box.left + 2, box.top + 3, box.right - 2, box.bottom));
            text.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNTOP);
        }
        edit.SetString("");
        edit.m_szID = id;
        edit.SetVisible(true);
        return edit;
    }

    /// <summary>Opens a pop-up in place of another one, and gives the corner from which its content counts.</summary>
    private (float X, float Y) Popup(string piece)
    {
        if (m_szPopup != piece)
            m_iPopupChanged = Now();
        ClosePopup();
        m_szPopup = piece;
        CloseDrop();
        COfflinePusAtlas.TryGet(piece, out var found);
        float x = MathF.Floor((PopupAreaWidth - found.W) * 0.5f + FX), y = MathF.Floor((PopupAreaHeight - found.H) * 0.5f + FY);
        PicRect(m_pPop, piece, x, y, found.W, found.H);
        return (x - found.OX, y - found.OY);
    }

    private CQ7UIString PopTxt(string? text, float x, float y, float w, float h, int px, uint argb, uint align, bool bold = false, bool multi = false) =>
        Txt(m_pPop, text, x, y, w, h, px, argb, align, bold, multi);

    private void PopHit(float x, float y, float w, float h, Action click) => AddHit(m_PopHits, x, y, w, h, click);

    // A list of choices; pick gets the number of the chosen one.
    private void OpenDrop(float x, float y, float w, IReadOnlyList<string> names, int sel, Action<int> pick)
    {
        const int rowHeight = 20;
        const uint border = 0xFF919191, selected = 0xFFD9D9D9, plain = 0xFFFFFFFF, pointed = 0xFFE8E8E8, text = 0xFF000000;
        CloseDrop();
        var height = names.Count * rowHeight + 2;
        y = Math.Min(y, WND_H - height); // outside of the window nothing takes the mouse
        Fill(m_pDrop, border, x, y, w, height);
        for (var i = 0; i < names.Count; i++)
        {
            var choice = i;
            var rowY = y + 1 + rowHeight * i;
            var color = i == sel ? selected : plain;
            var ground = Fill(m_pDrop, color, x + 1, rowY, w - 2, rowHeight);
            MidTxt(m_pDrop, names[i], x + 1, rowY, w - 4, rowHeight, 12, text, LEFT);
            AddHit(m_DropHits, x + 1, rowY, w - 2, rowHeight, () =>
            {
                CloseDrop();
                pick(choice);
            }, isOn => ground?.SetColor(isOn ? pointed : color));
        }
    }

    // What lies behind a pop-up neither shows tooltips nor takes the keyboard.
    private sealed class StoreLayer(COfflinePusStore store) : CQ7UIBase
    {
        public override int MouseProc(int flags, _POINT current, _POINT previous) =>
            store.IsPopupOpen && this != store.m_pPop ? UI_MOUSEPROC_NONE : base.MouseProc(flags, current, previous);
    }
}
