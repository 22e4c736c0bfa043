/*
 * Keeps a fixed pool of four rows in one array: the first _count of them show, oldest on top, and
 * the free ones lie behind. Create builds the rows and leaves the component disabled. Show fills
 * or renews a row and enables it; OnUpdate then counts the time down, drops the rows that ran out
 * and disables it again once none is left. Drop changes the order and the count but not the
 * picture, so both of its callers go on to Refresh, which places and fades the rows.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Short notices near the top of the screen, which fade away by themselves.</summary>
public sealed class Toast : Component
{
    private const int Rows = 4;
    /// <summary>
    /// The longer of the two times counts: up to 70 letters a notice gets 3.5 seconds, while 100
    /// letters get 5.
    /// </summary>
    private const float Duration = 3.5f, SecondsToReadALetter = 0.05f;
    private const float Fade = 0.6f;
    private const float RowHeight = 30, TouchRowHeight = 54;
    private const float RowGap = 4;
    private const float TopFromCanvas = 0.22f;
    private const float GroundAlpha = 0.82f;

    private readonly Row[] _rows = new Row[Rows];
    private int _count;

    /// <summary>How many notices show now.</summary>
    public int Count => _count;

    // Fingers need larger letters than a mouse.
    private static bool Dokunmatik => UiSets.Current == UiSet.Mobil || MobileBoot.TouchPlatform; // In English: "touch-operated".

    private static float SatirBoy => Dokunmatik ? TouchRowHeight : RowHeight; // In English: "row height".

    private static int FontSize => Dokunmatik ? 38 : 22;

    // As wide as designed, where the screen is.
    private float BoxWidth => Math.Min(Dokunmatik ? 1600 : 900, Entity.Parent!.Rect!.Rect.Width);

    private static float RowMargin => Dokunmatik ? 64 : 32;

    public static Toast Create(RectNode parent, int uiLayer)
    {
        var rect = new Entity("Toast", parent.Entity, rect: true, uiLayer).Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 1 - TopFromCanvas);
        rect.Pivot = new Vector2(0.5f, 1);
        var toast = rect.Entity.Add<Toast>();
        for (var i = 0; i < Rows; i++)
            toast._rows[i] = new Row(rect.Entity, i);
        toast.Enabled = false;
        return toast;
    }

    /// <summary>Shows a notice below the others; when there are four, the oldest goes. One that shows already stays longer.</summary>
    public void Show(string? text, Color color)
    {
        if (string.IsNullOrEmpty(text))
            return;
        // A free row keeps its last text, so Left > 0 is what tells a showing notice from one that
        // has gone. A match keeps its place; its time starts anew and does not add up.
        Row? row = Array.Find(_rows, row => row.Left > 0 && row.Label.Text == text);
        if (row == null)
        {
            // Drop lowers _count to 3 and puts the freed row last, which is just the one that
            // _count++ picks next.
            if (_count == Rows)
                Drop(0);
            row = _rows[_count++];
            row.Label.Text = text;
        }
        (row.Left, row.Color) = (Math.Max(Duration, text.Length * SecondsToReadALetter), color);
        Refresh();
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < _count; i++)
            _rows[i].Left -= Clock.RealDelta;
        // Runs backwards because Drop moves the later rows one place forward; counting up would
        // pass over the row behind a dropped one.
        for (var i = _count - 1; i >= 0; i--)
        {
            if (_rows[i].Left <= 0)
                Drop(i);
        }
        Refresh();
        if (_count == 0)
            Enabled = false;
    }

    // The rows below move up; the free one goes behind them.
    private void Drop(int index)
    {
        // Dropping index 1 of A, B, C, D gives A, C, D, B. The row object is used again, so it
        // must be put back at the end, or D would stand there twice.
        var free = _rows[index];
        Array.Copy(_rows, index + 1, _rows, index, Rows - index - 1);
        _rows[Rows - 1] = free;
        free.Left = 0;
        _count--;
    }

    private void Refresh()
    {
        var (top, width) = (0f, BoxWidth);
        // Free rows return a plain height too, so the box keeps room for four: 4 * (30 + 4) = 136
        // with a mouse and single lines.
        for (var i = 0; i < Rows; i++)
            top += _rows[i].Refresh(i < _count, -top, width) + RowGap;
        Entity.Rect!.Size = new Vector2(width, top);
    }

    private sealed class Row
    {
        private readonly RectNode _rect;
        private readonly GuiImage _ground;

        public readonly GuiLabel Label;
        public float Left;
        public Color Color;

        public Row(Entity parent, int number)
        {
            _rect = new Entity($"Row{number}", parent, rect: true).Rect!;
            _rect.AnchorMin = _rect.AnchorMax = _rect.Pivot = new Vector2(0.5f, 1);
            _ground = _rect.Entity.Add<GuiImage>();
            _ground.Hits = false;

            var text = new Entity("yazi", _rect.Entity, rect: true).Rect!;
            text.Fill(new Vector2(RowMargin / 4, 0)); // a line that just fits must not wrap
            Label = text.Entity.Add<GuiLabel>();
            Label.Bold = true;
            Label.Align = GuiAlign.Center;
            Label.Hits = false;
            var outline = text.Entity.Add<GuiOutline>();
            (outline.Color, outline.Distance) = (new Color(0, 0, 0, 0.9f), new Vector2(1.5f, -1.5f));
            _rect.Entity.Active = false;
        }

        // Gives its height: a long text takes several lines.
        public float Refresh(bool on, float y, float widest)
        {
            _rect.Entity.Active = on;
            if (!on)
                return SatirBoy;
            Label.Size = FontSize;
            _rect.Pos = new Vector2(0, y);
            // The label is inset by a quarter of RowMargin at either side, hence the half taken
            // off here. The row grows by what wrapping adds to the text's unwrapped height; a text
            // on one line adds nothing.
            var height = SatirBoy + Label.HeightWithin(widest - RowMargin / 2) - Label.PreferredHeight;
            _rect.Size = new Vector2(Math.Min(widest, Label.PreferredWidth + RowMargin), height);
            // Full until 0.6 seconds are left; at 0.3 it is 0.5, and the ground's alpha 0.41.
            // Color stays unfaded, so the fade does not build up from frame to frame.
            var shown = Math.Clamp(Left / Fade, 0, 1);
            Label.Color = Color with { A = Color.A * shown };
            _ground.Color = new Color(0, 0, 0, GroundAlpha * shown);
            return height;
        }
    }
}
