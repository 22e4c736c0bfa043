namespace Velquor.View;

/// <summary>Tells tools which shape of the zone's object file a thing of the scene was made from.</summary>
public sealed class ZUShapeInfo : Component
{
    public string shapeName = "";
    public int shapeIndex;
    public bool isExtra;
    public int belong;
    public int eventId;
    public int eventType;
    public int npcId;
    public int npcStatus;
    public string collisionMesh = "";
    public string climbMesh = "";
}
