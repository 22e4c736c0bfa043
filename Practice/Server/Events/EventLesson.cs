namespace Velquor.Practice.Server;

/// <summary>What an event has taught a character of late, as it is kept.</summary>
/// <param name="Thirds">Of what its level took.</param>
internal sealed record EventLesson(DateTimeOffset Since, int Thirds);
