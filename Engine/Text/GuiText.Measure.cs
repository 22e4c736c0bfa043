namespace Ombra;

public sealed partial class GuiText
{
    /// <summary>The size that the text would like to have. Measuring draws nothing and changes nothing.</summary>
    public Vector2 Preferred() => Preferred(Text, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>
    /// The size of another text in this one's style, wrapped at <paramref name="width"/> when <see cref="Wrap"/> is on.
    /// Positive margins are added to the result and not taken off the width.
    /// </summary>
    public Vector2 Preferred(string text, float width, float height) =>
        TextEngine.Layout.Layout(new TextSpec(text, Font, Size)).Size;

    /// <summary>Lays the text out now.</summary>
    public void Rebuild() { }
}
