namespace Velquor.View;

/// <summary>Tells tools which files a piece of armour on show was made from.</summary>
public sealed class ZUArmorInfo : Component
{
    public string partFile = "";
    public string skinsFile = "";
    public string textureFile = "";
    public int race;
    public string raceName = "";
}
