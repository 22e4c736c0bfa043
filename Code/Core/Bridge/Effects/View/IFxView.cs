namespace Velquor.Core;

/// <summary>The host's side of effects: it draws their primitives, and may show an effect of its own for a bundle.</summary>
public interface IFxView
{
    /// <summary>A handle for the host's own effect of a file, whose lower-case name is the key; negative when it has none.</summary>
    /// <param name="target">The id of a character, or −1 for an effect at a place.</param>
    int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target);

    void SetPosition(int handle, __Vector3 pos, __Vector3 dir);

    void Trigger(int handle);

    void Stop(int handle, bool immediately);

    void SetHdr(bool on);

    /// <summary>Draws the first so many vertices; false when it cannot. The next call overwrites state and vertices.</summary>
    bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count);
}
