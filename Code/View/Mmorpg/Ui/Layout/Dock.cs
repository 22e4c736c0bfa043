using System.Globalization;
using System.Numerics;

namespace Velquor.View;

/// <summary>Where a window stands, told so that it holds on screens of other sizes.</summary>
/// <param name="Edge">The edges that it keeps to.</param>
/// <param name="Normalized">Where it stands between two edges that it doesn't keep to, 0.5 in the middle.</param>
/// <param name="Offset">How far from there, in pixels of a screen of the reference height.</param>
public readonly record struct Dock(Edge Edge, Vector2 Normalized, Vector2 Offset)
{
    public const float ReferenceHeight = 1080;

    // Gaps that differ by less count as equal: the window stands in the middle.
    private const int Centred = 3;

    private static readonly Vector2 s_middle = new(0.5f);

    /// <summary>Reference pixels for one pixel of a screen.</summary>
    public static float PxToRef(int viewHeight) => viewHeight < 1 ? 1 : ReferenceHeight / viewHeight;

    /// <summary>What holds a rectangle at its place in a frame. Rectangles have y down.</summary>
    public static Dock FromRect(RectI rect, RectI frame, int viewHeight)
    {
        var scale = PxToRef(viewHeight);
        (var across, var x) = Nearest(rect.X - frame.X, frame.X + frame.Width - rect.X - rect.Width, Edge.Left, Edge.Right);
        (var down, var y) = Nearest(rect.Y - frame.Y, frame.Y + frame.Height - rect.Y - rect.Height, Edge.Top, Edge.Bottom);
        return new Dock(across | down, s_middle, new Vector2(x, y) * scale);

        static (Edge, float) Nearest(int before, int after, Edge first, Edge last) =>
            Math.Abs(before - after) < Centred ? (Edge.None, 0) : after < before ? (last, after) : (first, before);
    }

    /// <summary>The top-left corner of a window of this size in a frame.</summary>
    public Vector2 Resolve(int width, int height, RectI frame, int viewHeight)
    {
        var away = Offset * RefToPx(viewHeight);
        return new Vector2(
            frame.X + Along(Edge.HasFlag(Edge.Left), Edge.HasFlag(Edge.Right), frame.Width - width, Normalized.X, away.X),
            frame.Y + Along(Edge.HasFlag(Edge.Top), Edge.HasFlag(Edge.Bottom), frame.Height - height, Normalized.Y, away.Y));

        static float Along(bool first, bool last, int room, float share, float away) =>
            first ? MathF.Round(away) : last ? room - MathF.Round(away) : MathF.Round(share * room + away);
    }

    /// <summary>Reads the form "L,12,T,34", in pixels of the screen.</summary>
    public static bool TryParseHud(string? text, int viewHeight, out Dock dock)
    {
        dock = default;
        if (text?.Split(',') is not [var across, var x, var down, var y] || !Number(x, out var px) || !Number(y, out var py))
            return false;
        dock = new Dock((across == "R" ? Edge.Right : Edge.Left) | (down == "B" ? Edge.Bottom : Edge.Top), s_middle, new Vector2(px, py) * PxToRef(viewHeight));
        return true;

        static bool Number(string part, out int value) => int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    }

    /// <summary>The form that <see cref="TryParseHud"/> reads.</summary>
    public string ToHudString(int viewHeight)
    {
        var away = Offset * RefToPx(viewHeight);
        return string.Create(CultureInfo.InvariantCulture,
            $"{(Edge.HasFlag(Edge.Right) ? 'R' : 'L')},{(int)MathF.Round(away.X)},{(Edge.HasFlag(Edge.Bottom) ? 'B' : 'T')},{(int)MathF.Round(away.Y)}");
    }

    private static float RefToPx(int viewHeight) => viewHeight < 1 ? 1 : viewHeight / ReferenceHeight;
}
