namespace Velquor.Content.Formats;

/// <summary>What a part of an effect shows.</summary>
public enum FxPartType
{
    None = 0,
    Particle = 1,
    Board = 2,
    Mesh = 3,
    BottomBoard = 4,
}
