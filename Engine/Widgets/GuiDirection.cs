namespace Ombra;

/// <summary>Where values grow to.</summary>
public enum GuiDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }
