namespace Velquor.Practice.Builder;

/// <summary>A file of the game's data, under the path by which the game asks for it.</summary>
internal sealed record DataFile(string Name, byte[] Content);
