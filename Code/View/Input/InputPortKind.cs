namespace Velquor.View;

/// <summary>What an input action presses in the game.</summary>
public enum InputPortKind : byte
{
    /// <summary>Nothing; the row stands for completeness.</summary>
    None,

    /// <summary>A key, by its scan code.</summary>
    Dik,

    /// <summary>A mouse button, by its virtual key.</summary>
    Vk,

    Wheel,
}
