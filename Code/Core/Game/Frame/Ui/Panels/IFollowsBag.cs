namespace Velquor.Core;

/// <summary>A panel that shows something of the player's bag or money.</summary>
public interface IFollowsBag
{
    /// <summary>They have changed while the panel shows: the place to draw them anew.</summary>
    void OnBagChanged();
}
