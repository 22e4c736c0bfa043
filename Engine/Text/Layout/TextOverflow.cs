namespace Ombra;

/// <summary>What becomes of a text that is larger than its rectangle.</summary>
public enum TextOverflow { Overflow, Ellipsis, Masking, Truncate }
