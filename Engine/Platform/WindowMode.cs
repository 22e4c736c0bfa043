namespace Ombra;

public enum WindowMode { Window, FullScreen }

/// <summary>A size that the screen offers.</summary>
public readonly record struct ScreenMode(int Width, int Height, float Rate);
