namespace Velquor.View;

/// <summary>Between which numbers a bar of the game moves, and where it begins.</summary>
public sealed class UiRange : Component
{
    public int min, max = 100, value;

    /// <summary>The steps of the arrows and of a click beside the thumb.</summary>
    public int line = 1, page = 10;
}
