namespace Velquor.Practice.Server;

/// <summary>The weather: 1 fine, 2 rain, 3 snow, and how strong it is in percent.</summary>
internal sealed record Weather(byte Kind, short Percent);
