namespace Ombra;

/// <summary>Masks by the alpha of the graphic beside it.</summary>
public sealed class GuiShapeMask : GuiMask;
