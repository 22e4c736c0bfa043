namespace Velquor.View;

// Texts of the game in the engine's components: signatures only.

public static class UiText
{
    public static string ToDisplay(string? text) => Q7Lang.Plain(text ?? "");

    public static TextAlign AlignOf(uint style, bool forceLeft) => TextAlign.Left | TextAlign.Top;
}
