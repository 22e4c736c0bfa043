/*
 * Prepares the mail window for scrolling, once its list and rows can be found. Hazirla collects
 * the rows, measures the step and the list's edges, dresses the fifth row like the first, gives
 * the rows masks and has AddBar build the bar. OnLateUpdate calls it while _hazir is false, so a
 * failed try is repeated at the next update. Uygula, Shift and Maks rely on the step, base
 * positions and edges that are measured here.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// What is done once, when the rows are there.
public sealed partial class MobilPostaKaydir
{
    private const string List = "group_receive_item", RowName = "group_mail0", TakeButton = "btn_al_", TakePicture = "mobil_al_gorsel";
    private const float UsualStep = 120, SmallestStep = 50;

    // In English: "to the left": how far the buttons that take make room for the bar.
    private const float AlSola = 14;

    private bool _hazir; // In English: "ready".

    // In English: "prepare".
    private bool Hazirla(Entity window)
    {
        if (MobilPencereDuzen.Bul(window, List) is not { } list)
            return false;
        for (var k = 0; k < _satir.Length; k++)
            _satir[k] = list.Child(FormattableString.Invariant($"{RowName}{k}"))?.Rect;
        // Rows 0, 1 and 3 must exist, as the step and the edges are measured on them. Row 2 and
        // the fifth may be missing. Nothing in the window has been changed yet, so returning false
        // here leaves it fit for another try.
        if (_satir is not [{ } first, { } second, _, { } last, var spare])
            return false;

        // Y falls from row to row: -10 and -130 give a step of 120. Anything below 50, also zero
        // or less, is replaced, because Uygula and Move divide by the step.
        _adim = first.Pos.Y - second.Pos.Y;
        if (_adim < SmallestStep)
            _adim = UsualStep;
        for (var k = 0; k < VisibleRows; k++)
            _taban[k] = _satir[k]?.Pos.Y ?? first.Pos.Y - _adim * k;
        // The fifth row waits one step below the fourth, outside the list's lower edge, until
        // scrolling lifts it in.
        _taban[VisibleRows] = _taban[VisibleRows - 1] - _adim;
        _ustY = _taban[0];
        _altY = _taban[VisibleRows - 1] - last.Rect.Height;

        if (spare)
        {
            Dress(spare, first);
            PortBridge.Current?.RequestSyncFromNative(_w);
        }
        for (var k = 0; k < _satir.Length; k++)
        {
            if (_satir[k] is not { Entity: var row })
                continue;
            // Comes after Dress, since in the fifth row this may be the picture that CopyButton
            // has just made. It shifts by a relative amount, so it must run only once for each
            // row.
            if ((row.Child(FormattableString.Invariant($"{TakeButton}{k}")) ?? row.Child(TakePicture))?.Rect is { } take)
                take.Pos -= new Vector2(AlSola, 0);
            // Shift cuts a row at the list's edges through this mask; without one it would only
            // move the row.
            if (row.Get<GuiRectMask>() is null)
                row.Add<GuiRectMask>();
        }
        AddBar(window, MobilPencereDuzen.Yer(first.Entity, window), MobilPencereDuzen.Yer(last.Entity, window).Max.Y);
        return _hazir = true;
    }

    // Makes the fifth row look like the first.
    private void Dress(RectNode spare, RectNode model)
    {
        Take(spare, model, keepAnchors: false);
        spare.Pos = new Vector2(model.Pos.X, _taban[VisibleRows]);
        foreach (var child in spare.Entity)
        {
            if (child.Rect is null || model.Entity.Child(child.Name) is not { Rect: { } like } twin)
                continue;
            Take(child.Rect, like, keepAnchors: true);
            child.Rect.Pos = like.Pos;
            child.Active = twin.Active;
            if (MobilPencereDuzen.Yazi(child) is { } text && MobilPencereDuzen.Yazi(twin) is { } written)
                Write(text, written);
        }
        Paint(spare.Entity, model.Entity, whole: true);
        Paint(spare.Entity.Child("area_item"), model.Entity.Child("area_item"), whole: false);
        if (model.Entity.Child(TakeButton + "0") is { } button && spare.Entity.Child(TakePicture) is null)
            CopyButton(button, spare.Entity);
    }

    /// <summary>
    /// Without keepAnchors both anchors become the model's lower one, so that Size is the node's
    /// full size and not a difference from its parent. The caller sets Pos afterwards, because it
    /// counts from the anchors and pivot set here.
    /// </summary>
    private static void Take(RectNode node, RectNode model, bool keepAnchors)
    {
        (node.AnchorMin, node.AnchorMax) = (model.AnchorMin, keepAnchors ? model.AnchorMax : model.AnchorMin);
        node.Pivot = model.Pivot;
        node.Size = model.Size;
    }

    private static void Write(GuiText text, GuiText model)
    {
        text.Font = model.Font;
        text.Size = model.Size;
        text.Color = model.Color;
        text.Align = model.Align;
        text.Wrap = model.Wrap;
        text.Overflow = model.Overflow;
        text.AutoSize = model.AutoSize;
    }

    // Only where the game has no picture of its own.
    private static void Paint(Entity? node, Entity? model, bool whole)
    {
        // A node that already has a graphic keeps it, and a model without an image leaves the node
        // as it is.
        if (!node || node.Get<GuiGraphic>() is not null || model?.Get<GuiImage>() is not { } like)
            return;
        var image = node.Add<GuiImage>();
        image.Sprite = like.Sprite;
        image.Mode = like.Mode;
        image.Color = like.Color;
        image.Hits = false;
        if (whole)
            image.PixelScale = like.PixelScale;
    }

    // A letter in this row is never taken: it only slides in.
    private static void CopyButton(Entity button, Entity spare)
    {
        var picture = button.Clone(spare, TakePicture);
        List<Component> parts = [];
        picture.All(parts, inactive: true);
        foreach (var part in parts)
        {
            if (part is GuiGraphic graphic)
                graphic.Hits = false;
            else if (part is GuiSelectable or UiNodeMeta or MobilRefAction)
                part.Destroy();
        }
        // Keeps the button's place in the drawing order, but not beyond the last child, as this
        // row may have fewer children than the first.
        picture.SiblingIndex = Math.Min(button.SiblingIndex, spare.ChildCount - 1);
    }
}
