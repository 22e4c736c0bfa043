namespace Velquor.Practice.Server;

/// <summary>An item that the rental keeps for its owner. Who rents it gets a copy that lasts for its hours.</summary>
internal sealed class RentalOffer
{
    public required Item Item { get; init; }

    public required uint Fee { get; init; }

    public required byte Hours { get; init; }

    /// <summary>Until then it is out, and can be neither rented nor taken back.</summary>
    public DateTimeOffset Due { get; set; }
}
