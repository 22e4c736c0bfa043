namespace Velquor.Core;

/// <summary>The element of a weapon; its number is also that of the weapon's trail texture.</summary>
internal enum ItemElement
{
    None,
    Fire,
    Ice,
    Lightning,
    Poison,
}
