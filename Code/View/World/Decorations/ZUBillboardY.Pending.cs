/*
 * Declares whether a billboard turns its forward axis from the camera.
 */
namespace Velquor.View;

public sealed partial class ZUBillboardY : Component
{
    public bool faceAway;
}
