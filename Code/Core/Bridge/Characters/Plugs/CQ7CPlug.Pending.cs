namespace Velquor.Core;

/// <summary>Weapons and what else hangs on a character.</summary>
public static partial class CQ7CPlug
{
    public static bool s_bRenderFX25 = true;
}
