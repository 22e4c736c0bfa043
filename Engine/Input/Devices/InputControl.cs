namespace Ombra;

/// <summary>Something on a device that has a value.</summary>
public class InputControl
{
    internal InputControl(string path) => Path = path;

    /// <summary>With the device, as in "&lt;Keyboard&gt;/w".</summary>
    public string Path { get; }

    /// <summary>0 to 1 for buttons; the length of what has two axes.</summary>
    public float Value { get; internal set; }
}
