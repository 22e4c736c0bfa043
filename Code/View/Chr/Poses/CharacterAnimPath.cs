namespace Velquor.View;

/// <summary>Where the poses of a character come from.</summary>
public enum CharacterAnimPath
{
    /// <summary>The game's joint matrices.</summary>
    Port,

    /// <summary>The engine's clips.</summary>
    Ombra,
}
