namespace Ombra;

/// <summary>One line in which every character is half as wide as high, and which draws nothing.</summary>
internal sealed class PlainTextLayout : ITextLayout
{
    public TextRun Layout(in TextSpec spec) => new() { Spec = spec, Size = new Vector2(spec.Text.Length * spec.Size / 2, spec.Size), Lines = 1 };

    public void Emit(TextRun run, VertexBuilder into) { }

    public Vector2 CaretAt(TextRun run, int index) => new(index * run.Spec.Size / 2, -run.Spec.Size);

    public int CharAt(TextRun run, Vector2 point) => Math.Clamp((int)MathF.Round(point.X / (run.Spec.Size / 2)), 0, run.Spec.Text.Length);
}
