namespace Velquor.Core;

/// <summary>The item that the player drags or has clicked, and where it lay.</summary>
public sealed class __InfoSelectedIcon
{
    public __UIWndIconInfo UIWndSelect;
    public __IconItemSkill? pItemSelect;
}
