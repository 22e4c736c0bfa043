namespace Ombra;

public sealed partial class GuiInput
{
    // Wider than any line.
    private const float Aside = 1e6f;

    private static readonly List<RectF> Lines = [];

    private GuiShape? caretShape;
    private double movedAt;
    private bool blink;

    // How far the text is moved to the left and down to show the caret, and the margins that it has otherwise.
    private Vector2 moved;
    private Vector4 margins;

    // Whether nobody has pressed the box since it takes what is typed or proposes a text, and whether the last press has marked that.
    private bool isUntouched, tookProposal;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left)
            return;
        Begin();
        tookProposal = isUntouched && IsProposal;
        if (!Accepting)
            return;
        if (tookProposal) // it gives way to what is typed, also where one clicks into the box first
            MarkAll();
        isUntouched = false;
        if (tookProposal)
            return;
        var at = PlaceAt(e.Position);
        if (e.Clicks == 1)
            Go(at, keys is { Shift.Down: true });
        else if (e.Clicks == 2 && !Password)
            edit.MarkWord(at);
        else
            edit.Mark(0, edit.Text.Length);
        ShowCaret();
    }

    // The press was all; what stands behind gets no click.
    public void OnPointerClick(PointerEvent e) { }

    // A mouse marks letters from the first pixel on. A finger that trembles only taps.
    public void OnDragInit(PointerEvent e)
    {
        if (!e.IsFinger && e.Clicks == 1)
            e.Threshold = 0;
    }

    public void OnDrag(PointerEvent e)
    {
        if (Accepting && e.Button == PointerButton.Left && !tookProposal)
            Go(PlaceAt(e.Position), true);
    }

    protected override void OnLateUpdate()
    {
        // Whoever wrote into the text part as into any other text meant no other text than the box has.
        if (TextPart && !string.Equals(TextPart.Text, label, StringComparison.Ordinal))
            RefreshLabel();
        FollowScreen();
        if (Accepting && !Reacts)
            Deactivate();
        if (!Accepting || !caretShape)
            return;
        FollowText();
        var on = (int)((Clock.Unscaled - movedAt) / Feel.CaretBlink) % 2 == 0;
        if (on == blink)
            return;
        blink = on;
        caretShape.Dirty();
    }

    private int PlaceAt(Vector2 pixel) =>
        TextPart && GuiMath.ScreenToLocal(TextPart.Entity.Rect!, pixel, out var point) ? TextPart.CharAt(point) : edit.Text.Length;

    private int EndOfLine(bool first) =>
        TextPart ? TextPart.CharAt(new Vector2(first ? -Aside : Aside, TextPart.CaretAt(edit.Caret).Center.Y)) : first ? 0 : edit.Text.Length;

    private void GoLine(int up, bool mark)
    {
        if (!TextPart)
            return;
        var caret = TextPart.CaretAt(edit.Caret);
        Go(TextPart.CharAt(caret.Center + new Vector2(0, up * caret.Height)), mark);
    }

    private void MakeCaret()
    {
        if (caretShape || !TextPart || TextPart.Entity.Parent is not { } around)
            return;
        var caret = new Entity("Caret", around, rect: true) { NoClone = true };
        caret.SiblingIndex = TextPart.Entity.SiblingIndex; // behind the letters
        caretShape = caret.Add<GuiShape>();
        caretShape.Hits = false;
        caretShape.Builder = DrawCaret;
        Caret = caret.Rect;
        FollowText();
    }

    private void FollowText()
    {
        if (!Caret || TextPart?.Entity.Rect is not { } text)
            return;
        Caret.AnchorMin = text.AnchorMin;
        Caret.AnchorMax = text.AnchorMax;
        Caret.Pivot = text.Pivot;
        Caret.Pos = text.Pos;
        Caret.Size = text.Size;
        (Caret.Entity.LocalScale, Caret.Entity.LocalRotation) = (text.Entity.LocalScale, text.Entity.LocalRotation);
    }

    private void ShowCaret()
    {
        if (!TextPart || !caretShape)
            return;
        (movedAt, blink) = (Clock.Unscaled, true);
        MoveText(Accepting ? Shift() : default);
        caretShape.Dirty();
    }

    private void MoveText(Vector2 to)
    {
        if (moved == to)
            return;
        if (moved == default)
            margins = TextPart!.Margins;
        moved = to;
        TextPart!.Margins = margins + new Vector4(-to.X, to.Y, to.X, -to.Y);
    }

    // How far the text has to be moved for the caret to be seen, from where it is now.
    private Vector2 Shift()
    {
        var text = TextPart!.Entity.Rect!;
        var seen = text.Rect;
        if (Viewport)
            seen = GuiScope.Around(Viewport.Rect, GuiScope.Flat(Viewport.Entity.ToWorld * text.Entity.ToLocal));
        RectF first = TextPart.CaretAt(0), last = TextPart.CaretAt(edit.Text.Length), caret = TextPart.CaretAt(edit.Caret);
        return new Vector2(
            Shift(moved.X, first.X, last.X + CaretWidth, caret.X, caret.X + CaretWidth, seen.X, seen.Max.X),
            SingleLine ? 0 : Shift(moved.Y, last.Y, first.Max.Y, caret.Y, caret.Max.Y, seen.Y, seen.Max.Y));
    }

    // Along one axis; the places count from where the text is now, moved by so much.
    private static float Shift(float moved, float low, float high, float from, float to, float seenLow, float seenHigh)
    {
        if (high - low <= seenHigh - seenLow)
            return 0;
        var shift = Math.Clamp(0, low - seenLow, high - seenHigh);
        return moved + Math.Clamp(shift, to - seenHigh, Math.Max(to - seenHigh, from - seenLow));
    }

    private float CaretWidth => Feel.CaretPixels / MathF.Max(0.01f, MathF.Abs(TextPart!.Entity.ToWorld.M11));

    private void DrawCaret(VertexBuilder into)
    {
        if (!Accepting || !TextPart)
            return;
        Lines.Clear();
        TextPart.Mark(edit.From, edit.To, Lines);
        foreach (var line in Lines)
            into.Quad(line, Feel.Marked, default, default);
        if (blink)
            into.Quad(TextPart.CaretAt(edit.Caret) with { Width = CaretWidth }, (Color32)TextPart.Color, default, default);
    }
}
