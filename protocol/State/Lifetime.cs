namespace Velquor.Protocol;

/// <summary>How long static state holds. The end of a longer lifetime also ends the shorter ones.</summary>
public enum Lifetime
{
    /// <summary>Until the character leaves the world: what the next character must not inherit.</summary>
    Character,

    /// <summary>Until the game's core shuts down: its caches, counters and options.</summary>
    Client,

    /// <summary>Until the host ends: its hooks in the core, and whatever holds objects of the engine.</summary>
    Host,
}
