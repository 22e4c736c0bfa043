using System.Numerics;

namespace Velquor.UI.Mobil;

// The rows: where they stand, and what of them shows.
public sealed partial class MobilPostaKaydir
{
    private const float WholeRow = 0.0001f, LeastShift = 0.25f, LeastStep = 0.1f;

    private static readonly string[] s_colored = ["str_subject", "str_sendretext"];

    private readonly RectNode?[] _satir = new RectNode?[VisibleRows + 1]; // In English: "row".
    private readonly float[] _taban = new float[VisibleRows + 1]; // In English: "base": the row's y while nothing is scrolled.

    // From one row to the next, and the upper and lower edge of the list. In English: "step", "upper" and "lower".
    private float _adim, _ustY, _altY;

    /// <summary>Shows the letters as far as they are scrolled. In English: "apply".</summary>
    private void Uygula(CUIMailBox25 box)
    {
        // When they have nearly come to rest the rows hold the letters that they will have: none changes under a finger any more.
        var first = (int)MathF.Floor((_kayma + NearlyLanded) / _adim + WholeRow);
        if (box.MobilBas25 != first)
        {
            box.MobilBasAyarla25(first);
            first = box.MobilBas25;
        }
        var shift = _kayma - _adim * first;
        if (Math.Abs(shift) < LeastShift)
            shift = 0;
        for (var k = 0; k < _satir.Length; k++)
        {
            if (_satir[k] is { Alive: true } row)
                Shift(row, _taban[k] + shift);
        }
        if (_satir[0] is { } model && _satir[VisibleRows] is { Entity.ActiveInTree: true } spare)
            DressIcon(spare.Entity, model.Entity);
    }

    // The list's edges cut the row off.
    private void Shift(RectNode row, float y)
    {
        if (Math.Abs(row.Pos.Y - y) > LeastStep)
            row.Pos = row.Pos with { Y = y };
        if (row.Entity.Get<GuiRectMask>() is not { } mask)
            return;
        var height = row.Rect.Height;
        var unit = height > 0 ? mask.CanvasRect.Height / height : 1;
        var padding = new Vector4(0, Math.Clamp(_altY - (y - height), 0, height), 0, Math.Clamp(y - _ustY, 0, height)) * unit;
        if (mask.Padding != padding)
            mask.Padding = padding;
    }

    // The game draws the icon of the fifth letter anew with each list.
    private static void DressIcon(Entity spare, Entity model)
    {
        if (model.Child("area_item")?.Rect is { } place)
        {
            foreach (var child in spare)
            {
                if (child is not { Name: nameof(CQ7UIIcon), Rect: { } icon })
                    continue;
                if (icon.Pos != place.Pos)
                    icon.Pos = place.Pos;
                if (icon.Size != place.Size)
                    icon.Size = place.Size;
            }
        }
        foreach (var name in s_colored)
        {
            if (spare.Child(name)?.Get<GuiText>() is { } text && model.Child(name)?.Get<GuiText>() is { } colored && text.Color != colored.Color)
                text.Color = colored.Color;
        }
    }
}
