namespace Ombra;

public sealed partial class GuiScrollView
{
    // Smaller moves are the rounding of matrices.
    private const float Least = 0.01f;

    private Vector2? told;
    private float? barValue;

    // Somebody moved the bar since the last frame.
    private void ObeyBar()
    {
        if (!Bar || barValue is not { } known || Bar.Value.Equals(known))
            return;
        var share = Along(Bar.Value);
        Place = Vertical ? Place with { Y = share } : Place with { X = share };
    }

    private void Tell()
    {
        var place = Place;
        if (Bar)
        {
            Bar.SetQuiet(Along(Vertical ? place.Y : place.X));
            barValue = Bar.Value;
        }
        if (told is not null && told != place)
            Changed.Raise(place);
        told = place;
    }

    // From the place to the bar's value and back.
    private float Along(float share) => Bar!.Direction is GuiDirection.TopToBottom or GuiDirection.RightToLeft ? 1 - share : share;

    private void MoveTo(Vector2 shift)
    {
        if (!Content)
            return;
        var by = shift - Measure().Shift;
        if (!Horizontal || MathF.Abs(by.X) < Least)
            by.X = 0;
        if (!Vertical || MathF.Abs(by.Y) < Least)
            by.Y = 0;
        Content.Pos += new Vector2(-by.X, by.Y);
    }

    // In the space in which the content moves.
    private bool TryPoint(Vector2 pixel, out Vector2 point)
    {
        point = default;
        return Content && Content.Entity.Parent?.Rect is { } around && GuiMath.ScreenToLocal(around, pixel, out point);
    }

    private Room Measure()
    {
        var viewport = Viewport ? Viewport : Entity.Rect;
        if (!Content || !viewport || Content.Entity.Parent is not { } around)
            return default;
        var all = GuiScope.Around(Content.Rect, Content.Entity.Flat);
        var seen = viewport.Rect;
        if (!ReferenceEquals(viewport.Entity, around))
            seen = GuiScope.Around(seen, GuiScope.Flat(viewport.Entity.ToWorld * around.ToLocal));
        return new Room(new Vector2(seen.X - all.X, all.Max.Y - seen.Max.Y), Vector2.Max(all.Size - seen.Size, default));
    }

    /// <summary>How far the content is moved up and to the left, and how much of it does not fit.</summary>
    private readonly record struct Room(Vector2 Shift, Vector2 Hidden)
    {
        internal Vector2 Place => new(
            Hidden.X > Least ? Math.Clamp(Shift.X / Hidden.X, 0, 1) : 0,
            Hidden.Y > Least ? 1 - Math.Clamp(Shift.Y / Hidden.Y, 0, 1) : 1);

        internal Vector2 Inside(Vector2 shift) => Vector2.Clamp(shift, default, Hidden);
    }
}
