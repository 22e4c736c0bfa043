namespace Velquor.View;

/// <summary>Ready parts wait for their time, dying ones fade.</summary>
public enum FxPartState
{
    Dead = 0,
    Dying = 1,
    Live = 2,
    Ready = 3,
}
