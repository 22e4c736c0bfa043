namespace Ombra;

/// <summary>How a control shows its state.</summary>
public enum GuiLook { None, Tint, Swap }
