using System.Numerics;

namespace Velquor.UI.Mobil;

// Windows inside windows. They show at the size of their design, however much smaller the window around them is.
public static partial class MobilRefYerlesim
{
    private const float SmallestHostScale = 0.01f;

    /// <summary>Sizes and places a window inside a window; false for one that was not drawn for the phone.</summary>
    public static bool PlaceSub(UiWindowRoot? root, RectNode? rect)
    {
        if (!root || !rect || Anchor(root) is not { } anchor || (rect.Entity.Up<UiSetRoot>() ?? UiHost.Instance?.NativeSet) is not { } set)
            return false;
        rect.Entity.LocalScale = Vector3.One;
        TakeDesignSize(rect, root.designSize, keepTaller: false);
        rect.Pivot = s_topLeft;

        var host = rect.Entity.Parent?.Up<UiWindow>();
        var isCard = root.windowId == Card;
        if (isCard)
            KartBoyu(rect);
        var size = Vector2.Max(rect.Rect.Size, Vector2.One);
        var shrunk = isCard ? FitHeight(set, size.Y) : 1;
        size *= shrunk;
        var at = anchor.Yerlestir(set.DesignW, set.DesignH, size.X, size.Y, Inset(set), 1);
        if (isCard)
            at = PlaceCard(rect, host, set, at, size);
        PutAt(rect, host, set, at, shrunk);
        SyncPort(host);
        return true;
    }

    // From the upper left corner of the screen to the parent of the object.
    private static void PutAt(RectNode rect, UiWindow? host, UiSetRoot set, Vector2 at, float shrunk)
    {
        Vector2 inner = default, outer = default, scale = Vector2.One;
        for (var above = rect.Entity.Parent; above?.Rect is { } around && !ReferenceEquals(above, set.Entity); above = above.Parent)
        {
            if (host is not null && ReferenceEquals(above, host.Entity))
            {
                outer = around.Pos;
                scale = new Vector2(ScaleOr1(above.LocalScale.X), ScaleOr1(above.LocalScale.Y));
                break;
            }
            if (host is null)
                outer += around.Pos;
            else
                inner += around.Pos;
        }
        rect.Entity.LocalScale = new Vector3(new Vector2(shrunk) / scale, 1);
        rect.Pos = (at with { Y = -at.Y } - outer) / scale - inner;
    }

    private static float ScaleOr1(float scale) => scale <= SmallestHostScale ? 1 : scale;
}
