using System.Numerics;

namespace Velquor.View;

/// <summary>Fits the NPC menu to its texts on a small screen. Measures are units of the design; a top counts down from the parent's top.</summary>
internal sealed class NpcMenuArrangement : INpcMenuArrangement
{
    // The margin (boşluk), the largest height of the talk (metin), and the smallest gap between two choices (seçenek).
    private const float BOSLUK25 = 22, METIN_EN_COK25 = 300, SEC_ARA_EN_AZ25 = 8;
    private const float ScreenMargin = 20, DefaultGap = 20, RowPadding = 16, TalkPadding = 12, NamePadding = 90, BesideName = 140, Unnoticed = 4;
    private const string Ground = "zemin:";

    private readonly NpcMenuControls _menu;
    private readonly RectNode _window, _bottom;
    private readonly GuiText _talk;

    // As the design has them: top and height of the talk, height and gap of the rows, height of the closing group (kapat) and the space below it.
    private readonly float m_fMetinUst25, m_fMetinMin25, m_fSecH25, m_fSecAra25, m_fKapatH25, m_fAltPay25;

    // The width of the name's plate (plaka), and the arrow (ok) that tells of more talk.
    private float m_fPlakaW25;
    private Entity? m_pMobilOk25;

    private NpcMenuArrangement(NpcMenuControls menu, RectNode window, GuiText talk, RectNode firstRow, RectNode bottom)
    {
        _menu = menu;
        _window = window;
        _talk = talk;
        _bottom = bottom;
        (m_fMetinUst25, m_fMetinMin25) = (Top(TalkRect), TalkRect.Rect.Height);
        m_fSecH25 = firstRow.Rect.Height;
        m_fSecAra25 = RectOf(menu.Rows.ElementAtOrDefault(1)) is { } second ? Math.Max(SEC_ARA_EN_AZ25, Top(second) - Top(firstRow) - m_fSecH25) : DefaultGap;
        m_fKapatH25 = bottom.Rect.Height;
        m_fAltPay25 = Math.Max(ScreenMargin, window.Rect.Height - Top(bottom) - m_fKapatH25);
    }

    private RectNode TalkRect => _talk.Entity.Rect!;

    /// <summary>Measures a menu as its design has it; null when the engine does not show it.</summary>
    public static NpcMenuArrangement? Of(NpcMenuControls menu) =>
        (RectOf(menu.Window), TextOf(menu.Talk), RectOf(menu.Rows[0]), RectOf(menu.Bottom)) is ({ } window, { } talk, { } row, { } bottom)
            ? new NpcMenuArrangement(menu, window, talk, row, bottom)
            : null;

    public void Arrange(int count)
    {
        var screen = UiHost.Instance?.NativeSet?.DesignH ?? OmbraUIScale.MOBIL_VIEW_H;
        var heights = _menu.Choices.Take(count).Select(FitChoice).ToArray();

        // What the screen leaves for the talk and the rows.
        var room = screen - 2 * ScreenMargin - (m_fMetinUst25 + BOSLUK25 + m_fKapatH25 + m_fAltPay25);
        var gap = count < 2 ? 0 : Math.Max(SEC_ARA_EN_AZ25, Math.Min(m_fSecAra25, (room - m_fMetinMin25 - BOSLUK25 - heights.Sum()) / (count - 1)));
        var block = count == 0 ? 0 : heights.Sum() + gap * (count - 1) + BOSLUK25;
        var talkHeight = Math.Max(m_fMetinMin25, Math.Min(Fit(_talk, _menu.Talk, TextAlign.Top) + TalkPadding, Math.Min(METIN_EN_COK25, room - block)));
        var rowsTop = m_fMetinUst25 + talkHeight + BOSLUK25;
        var height = rowsTop + block + m_fKapatH25 + m_fAltPay25;

        Place(_window, MathF.Round(Math.Max(ScreenMargin, (screen - height) / 2)), height);
        MobilBaslik25();
        foreach (var rect in WithGround(TalkRect))
            Place(rect, m_fMetinUst25, talkHeight);
        for (var (row, top) = (0, rowsTop); row < count; top += heights[row++] + gap)
            PlaceRow(RectOf(_menu.Rows[row]), top, heights[row]);
        Place(_bottom, rowsTop + block, m_fKapatH25);
        MobilOk25(m_fMetinUst25 + talkHeight);
        PortBridge.Current?.RequestSyncFromNative(_window.Entity.Get<UiWindow>());
    }

    public void Refresh()
    {
        if (m_pMobilOk25 is not { Alive: true } arrow)
            return;
        var overflow = PreferredHeight(_talk) - TalkRect.Rect.Height;
        var hasMore = overflow > Unnoticed && overflow - Unnoticed > -_talk.Margins.Y;
        if (arrow.Active != hasMore)
            arrow.Active = hasMore;
    }

    private static RectNode? RectOf(CQ7UIBase? control) => (CMobilVeri25.Yerli(control) as Entity)?.Rect;

    private static GuiText? TextOf(CQ7UIBase? control) => RectOf(control)?.Entity.Get<GuiText>();

    private static RectNode[] WithGround(RectNode rect) =>
        rect.Entity.Parent?.Child(Ground + rect.Entity.Name)?.Rect is { } ground ? [rect, ground] : [rect];

    private static Vector2 ParentSize(RectNode rect) => rect.Entity.Parent?.Rect?.Rect is { } parent ? new(parent.Width, parent.Height) : default;

    private static float Left(RectNode rect) => ParentSize(rect).X * rect.AnchorMin.X + rect.OffsetMin.X;

    private static float Top(RectNode rect) => ParentSize(rect).Y * (1 - rect.AnchorMax.Y) - rect.OffsetMax.Y;

    private static void Place(RectNode rect, float top, float height)
    {
        rect.Size += new Vector2(0, height - rect.Rect.Height);
        rect.Pos += new Vector2(0, Top(rect) - top);
    }

    // Children that stretch follow the row by themselves.
    private static void PlaceRow(RectNode? row, float top, float height)
    {
        if (row == null)
            return;
        var growth = height - row.Rect.Height;
        Place(row, top, height);
        foreach (var child in row.Entity)
        {
            if (Math.Abs(growth) >= 0.5f && child.Rect is { } rect && rect.AnchorMin.Y == rect.AnchorMax.Y)
                Place(rect, Top(rect) - growth * (1 - rect.AnchorMax.Y), rect.Rect.Height + growth);
        }
    }

    private static float PreferredHeight(GuiText text) => text.Preferred(text.Text, text.Entity.Rect!.Rect.Width, float.PositiveInfinity).Y;

    // Gives a text all of its control's words, and tells how high they are.
    private static float Fit(GuiText shown, CQ7UIString control, TextAlign vertical)
    {
        shown.Text = UiText.ToDisplay(control.m_szString);
        shown.Align = TextAlign.Left | vertical;
        shown.Wrap = true;
        return PreferredHeight(shown);
    }

    private float FitChoice(CQ7UIString? choice) =>
        TextOf(choice) is { } shown ? Math.Max(m_fSecH25, Fit(shown, choice!, TextAlign.Middle) + RowPadding) : m_fSecH25;

    // Widens the name's plate for a long name. In English: "mobile: title".
    private void MobilBaslik25()
    {
        if (TextOf(_menu.Name) is not { } name)
            return;
        var plate = WithGround(name.Entity.Rect!);
        if (m_fPlakaW25 == 0)
            m_fPlakaW25 = plate[^1].Rect.Width;
        name.Wrap = false;
        var width = Math.Min(_window.Rect.Width - BesideName, Math.Max(m_fPlakaW25, name.Preferred().X + NamePadding));
        // In the middle a long name would end below the close button: one that is not centred begins where the talk does.
        var left = name.Align.HasFlag(TextAlign.Left) ? Left(TalkRect) : (_window.Rect.Width - width) / 2;
        foreach (var rect in plate)
        {
            rect.Size += new Vector2(width - rect.Rect.Width, 0);
            rect.Pos += new Vector2(left - Left(rect), 0);
        }
    }

    private void MobilOk25(float talkBottom)
    {
        m_pMobilOk25 ??= NewArrow();
        m_pMobilOk25.Rect!.Pos = new Vector2(Left(TalkRect) + TalkRect.Rect.Width - 2, 2 - talkBottom);
        m_pMobilOk25.SiblingIndex = _window.Entity.ChildCount - 1;
    }

    private Entity NewArrow()
    {
        var arrow = new Entity("mobil_devami_ok", _window.Entity, rect: true, _window.Entity.Layer);
        var rect = arrow.Rect!;
        rect.AnchorMin = Vector2.UnitY;
        rect.AnchorMax = Vector2.UnitY;
        rect.Pivot = Vector2.UnitX;
        rect.Size = new Vector2(44, 40);
        var image = arrow.Add<GuiImage>();
        image.Hits = false;
        image.Color = Color.Clear;
        arrow.Active = false;
        UiAtlasBinder.AtlasSprite("ui_ortak", "btn_down__normal__re_main_ui_01", sprite =>
        {
            if (image && sprite != null)
                (image.Sprite, image.Color) = (sprite, Color.White);
        });
        return arrow;
    }
}
