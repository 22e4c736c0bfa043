namespace Velquor.Core;

/// <summary>A mark by which a method joins the game without a line elsewhere: see <see cref="MarkedMethods"/>.</summary>
public abstract class MarkAttribute : Attribute;
