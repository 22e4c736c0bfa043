namespace Velquor.Practice.Server;

/// <summary>How far a visitor has come; a message may be allowed in several stages.</summary>
[Flags]
internal enum Stage
{
    /// <summary>Connected, but nobody knows who it is.</summary>
    Stranger = 1,

    /// <summary>Before the account's characters.</summary>
    Choosing = 2,

    /// <summary>A character is chosen, and the client loads its zone.</summary>
    Loading = 4,

    /// <summary>In the world.</summary>
    Playing = 8,

    /// <summary>On the way to another zone, which the client loads.</summary>
    Travelling = 16,

    /// <summary>In the world, also while on the way between two zones.</summary>
    InWorld = Playing | Travelling,

    Any = Stranger | Choosing | Loading | Playing | Travelling,
}
