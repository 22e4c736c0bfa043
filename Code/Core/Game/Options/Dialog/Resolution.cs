namespace Velquor.Core;

/// <summary>A size that the screen can have.</summary>
public readonly record struct Resolution(uint Width, uint Height);
