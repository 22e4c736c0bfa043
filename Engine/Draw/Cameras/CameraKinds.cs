namespace Ombra;

/// <summary>What a camera empties before it draws.</summary>
public enum ClearMode { Sky, Color, Depth, Nothing }

public enum AntiAlias { Off, Fxaa, Smaa }

/// <summary>How faint and how long the edges may be that <see cref="AntiAlias.Smaa"/> smooths.</summary>
public enum AntiAliasQuality { Medium, High }
