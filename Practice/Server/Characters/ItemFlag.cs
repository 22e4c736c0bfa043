namespace Velquor.Practice.Server;

/// <summary>What holds an item to its owner, in the values of the wire.</summary>
internal enum ItemFlag : byte
{
    None = 0,
    Rented = 1,
    Sealed = 4,
    Unbound = 7,
    Bound = 8,
}
