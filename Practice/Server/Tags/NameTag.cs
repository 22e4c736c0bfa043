namespace Velquor.Practice.Server;

/// <summary>What a character wears before its name, and the colour that it gives the name.</summary>
internal sealed record NameTag(string Text, byte Red, byte Green, byte Blue);
