namespace Velquor.Practice.Server;

/// <summary>What a pet looks like.</summary>
/// <param name="Item">The item that stands for it.</param>
/// <param name="Picture">Its row of the looks.</param>
/// <param name="Size">In per cent of the wild ones.</param>
/// <param name="Greeting">What it says when it is called.</param>
internal sealed record PetKind(uint Item, ushort Picture, ushort Size, string Greeting);
