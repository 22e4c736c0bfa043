namespace Velquor.Core;

/// <summary>What can fall from the sky.</summary>
public static class Q7GlobalEffectDef
{
    public const byte GETYPE_RAIN = 1, GETYPE_SNOW = 2;
}
