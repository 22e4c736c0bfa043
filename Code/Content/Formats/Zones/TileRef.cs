namespace Velquor.Content.Formats;

/// <summary>A tile texture: the number of its file, and its place in it.</summary>
public readonly record struct TileRef(short SrcIdx, short TileIdx);
