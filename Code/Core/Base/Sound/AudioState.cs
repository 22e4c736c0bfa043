namespace Velquor.Core;

/// <summary>What a playing sound is doing.</summary>
public enum AudioState : byte
{
    Created = 0,

    /// <summary>The next tick removes it.</summary>
    Stopped = 1,

    Delayed = 2,
    FadingIn = 3,
    Playing = 4,
    FadingOut = 5,
}
