namespace Velquor.Core;

/// <summary>Fits the engine's copy of the NPC menu to its texts and to a small screen.</summary>
public interface INpcMenuArrangement
{
    /// <summary>Arranges a menu of so many choices.</summary>
    void Arrange(int count);

    /// <summary>Shows whether there is more talk to scroll to; called in every frame.</summary>
    void Refresh();
}
