/*
 * Holds the view point, with zoom, yaw and pitch methods whose empty bodies change nothing.
 */
namespace Velquor.Core;

public sealed partial class CGameEng : CQ7Eng
{
    public const sbyte VP_THIRD_PERSON = 3;

    public sbyte m_eViewPoint;

    public void CameraZoom(float speed)
    {
    }

    public void CameraYawAdd(float speed)
    {
    }

    public void CameraPitchAdd(float speed)
    {
    }
}
