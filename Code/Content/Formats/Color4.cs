namespace Velquor.Content.Formats;

/// <summary>A colour of four singles, 16 bytes in a file.</summary>
public readonly record struct Color4(float R, float G, float B, float A);
