/*
 * Keeps the active world, the camera's view point and a replaceable effect factory; the camera
 * methods accept a speed and leave the view as it is.
 */
namespace Velquor.Core;

// The world of a zone: signatures only.

public sealed class CQ7WorldManager : CGameBase
{
    public CQ7WorldBase? m_pActiveWorld;
}

public class CQ7WorldBase : CQ7BaseFileAccess;

public sealed class CGameEng : CQ7Eng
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

public static class CQ7Shape
{
    /// <summary>
    /// Null until assigned, so check it before invoking.
    /// </summary>
    public static Func<CQ7FXBundle>? s_OfflineFXFactory;
}
