namespace Velquor.Core;

/// <summary>The glow and the trail of a weapon.</summary>
public struct WeaponGlow25()
{
    /// <summary>The row of the effect table; the tail is the next one.</summary>
    public int iFX;

    public string szMain = "";
    public string szTail = "";
    public uint crTrace = 0xFFFFFFFF;

    /// <summary>The texture of the trail: 0 none, 1 fire, 2 ice, 3 lightning, 4 poison.</summary>
    public int iTraceTex;

    /// <summary>The effect is that of the basic row, not of the extension.</summary>
    public bool bFromItem;

    /// <summary>The extension is for all items of its table.</summary>
    public bool bExtGeneric;

    public readonly bool HasGlow => !string.IsNullOrEmpty(szMain) || !string.IsNullOrEmpty(szTail);
}
