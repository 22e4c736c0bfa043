namespace Velquor.View;

/// <summary>Tells tools in which order the kinds of weapons on show stand.</summary>
public sealed class ZUWeaponShowcaseInfo : Component
{
    public string classOrder = "";
}
