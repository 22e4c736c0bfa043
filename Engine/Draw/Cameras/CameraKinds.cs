namespace Ombra;

/// <summary>What a camera empties before it draws.</summary>
public enum ClearMode { Sky, Color, Depth, Nothing }

public enum AntiAlias { Off, Fxaa, Smaa }
