namespace Velquor.Core;

/// <summary>A window into which the player puts items of the bag that it shows. On small screens the card of an item has a button for it.</summary>
public interface IPlacingWindow
{
    /// <summary>What that button does; null where the window puts nothing anywhere.</summary>
    PlacingAction? ActionOf(CQ7UIBase icon);
}
