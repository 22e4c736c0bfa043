namespace Ombra;

/// <summary>A colour of four bytes, in the order in which textures and vertices hold them.</summary>
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255);
