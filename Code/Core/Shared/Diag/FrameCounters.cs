namespace Velquor.Core;

/// <summary>What happened in the running frame; the performance statistics take the counts over at its end.</summary>
public static class FrameCounters
{
    /// <summary>Packets handed to the active procedure.</summary>
    public static int PacketsThisFrame;

    /// <summary>Players and NPCs that arrived.</summary>
    public static int EntityInThisFrame;
}
