/*
 * Place stacks a tracker row below its template row, sets its height, then puts title, button and
 * status at fixed corners inside it. The row is sized before its parts because Put works from the
 * parent's current size. A control or part without a native rectangle is skipped.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Lays out the rows of the quest tracker on a small screen. Measures are units of the design, from the upper left corner.</summary>
internal static class QuestRowArrangement
{
    private const float Width = 304, TextHeight = 46, ButtonHeight = 78, Unnoticed = 0.5f;

    private static readonly Vector2 s_title = new(12, 1), s_button = new(11, 1), s_status = new(1, 35);

    public static void Place(CQ7UIBase row, CQ7UIBase template, int number)
    {
        if (RectOf(row) is not { } rect)
            return;
        // Positions compare only under the same parent. Number 0 lands on the template's own
        // place, and each further one a row height lower.
        if (RectOf(template) is { } first && first.Entity.Parent == rect.Entity.Parent)
            Move(rect, first.Pos - new Vector2(0, number * COffline2622QuestMiniTip.MOBIL_ROW_H25));
        // Size.Y is the height only while both vertical anchors are equal; a stretched row keeps
        // its size.
        if (rect.AnchorMin.Y == rect.AnchorMax.Y)
            Resize(rect, rect.Size with { Y = COffline2622QuestMiniTip.MOBIL_ROW_BOY25 });
        PlaceText(Part(row, "szText"), s_title);
        Put(Part(row, "btn_seedopen"), s_button, ButtonHeight);
        PlaceText(Part(row, "txt_durum"), s_status);
    }

    private static RectNode? RectOf(CQ7UIBase? control) => (CMobilVeri25.Yerli(control) as Entity)?.Rect;

    private static RectNode? Part(CQ7UIBase row, string id) => RectOf(COfflineUI.Find(row, id)) ?? (CMobilVeri25.YerliBul(row, id) as Entity)?.Rect;

    private static void PlaceText(RectNode? rect, Vector2 corner)
    {
        Put(rect, corner, TextHeight);
        if (rect?.Entity.Get<GuiText>() is { } text)
            (text.Align, text.Overflow) = (TextAlign.Left, TextOverflow.Ellipsis);
    }

    // What is stretched between anchors follows its parent by itself.
    private static void Put(RectNode? rect, Vector2 corner, float height)
    {
        // Stretching on either axis is enough to leave the rectangle alone, though PlaceText still
        // sets its alignment.
        if (rect?.Entity.Parent?.Rect is not { } parent || rect.AnchorMin != rect.AnchorMax)
            return;
        var room = parent.Rect;
        var anchor = rect.AnchorMin;
        var pivot = rect.Pivot;
        Resize(rect, new Vector2(Width, height));
        // Turns a corner counted from the upper left into an offset from anchor to pivot, with y
        // upward. With anchor and pivot at 0.5, a 400 by 100 parent and corner (12, 1), a text 46
        // high gets (12 + 152 - 200, 50 - 1 - 23) = (-36, 26).
        Move(rect, new Vector2(corner.X + pivot.X * Width - anchor.X * room.Width, (1 - anchor.Y) * room.Height - corner.Y - (1 - pivot.Y) * height));
    }

    private static void Move(RectNode rect, Vector2 place)
    {
        if (Vector2.Distance(rect.Pos, place) > Unnoticed)
            rect.Pos = place;
    }

    private static void Resize(RectNode rect, Vector2 size)
    {
        if (Vector2.Distance(rect.Size, size) > Unnoticed)
            rect.Size = size;
    }
}
