namespace Velquor.Content.Formats;

/// <summary>Where particles fly: straight on, apart in a cone, or together to a point.</summary>
public enum FxEmitType
{
    Normal = 0,
    Spread = 1,
    Gather = 2,
}
