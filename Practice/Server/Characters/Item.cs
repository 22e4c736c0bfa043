namespace Velquor.Practice.Server;

/// <summary>An item that a character owns.</summary>
internal sealed record Item(uint Number, ushort Count, short Durability);
