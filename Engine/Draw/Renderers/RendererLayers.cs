namespace Ombra;

/// <summary>Which layers a renderer of the pipeline draws.</summary>
public sealed record RendererLayers(string Name, uint OpaqueMask, uint TransparentMask);
