namespace Ombra;

/// <summary>A text with its key and the number that may stand for the key.</summary>
[Stored]
public sealed class StringEntry
{
    public string Key = "";
    public int Number;
    public string Text = "";
}
