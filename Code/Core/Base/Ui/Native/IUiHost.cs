namespace Velquor.Core;

/// <summary>What the game's windows ask of the host of the engine's windows. Texts are Unicode, so those of tables go through <see cref="Q7Lang.Plain"/> first.</summary>
public interface IUiHost
{
    bool Open(string windowId);

    bool Close(string windowId);

    /// <summary>Handles the Escape key; false when there was nothing to close.</summary>
    bool Escape();

    /// <summary>Whether a window other than the HUD is open on the engine.</summary>
    bool HasOpenWindow { get; }

    /// <summary>How many of the engine's windows are open, without the HUD.</summary>
    int OpenWindowCount { get; }

    /// <summary>Shows a short notice in 0xAARRGGBB.</summary>
    void Toast(string text, uint color);

    /// <summary>Shows a tooltip at a point of the virtual screen.</summary>
    void Tooltip(string text, int x, int y);
}
