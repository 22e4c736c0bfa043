using System.Numerics;

namespace Velquor.View;

/// <summary>Tells tools which file and which item a weapon on show was made from.</summary>
public sealed class ZUWeaponInfo : Component
{
    public string plugFile = "";
    public int plugType;
    public int jointIndex;
    public Vector3 plugPosition;
    public Quaternion plugRotation = Quaternion.Identity;
    public Vector3 plugScale = Vector3.One;
    public int traceStep;
    public Color32 traceColor;
    public float trace0;
    public float trace1;
    public int itemId = -1;
    public string itemName = "";
    public int itemClass;
    public string className = "";
    public int damage;
    public int needLevel;
}
