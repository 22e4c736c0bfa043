namespace Velquor.Core;

/// <summary>A sound that a control plays.</summary>
public interface IUiSound
{
    /// <summary>Plays it once, in front of the player.</summary>
    void Play();
}
