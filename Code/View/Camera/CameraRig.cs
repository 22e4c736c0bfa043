/*
 * Resolve takes the game's camera by reference, corrects it and writes back what is to be shown.
 * The eye first goes through the collision of its mode, then Show blends the result with the shot
 * held when the mode changed. Install registers one rig with CameraRigHost, and OnDestroy takes it
 * out again.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Stands between the game's camera and the screen: blends from one mode to another, and keeps out of walls in the world.</summary>
public sealed class CameraRig : Component, ICameraRig
{
    /// <summary>The seconds that a blend takes.</summary>
    public const float SelectCreateBlend = 0.5f;

    /// <summary>
    /// Sizes the collision array and bounds the mode in Resolve.
    /// </summary>
    public const int ModeCount = 4;

    private const float ShortestLook = 1e-5f, ShortestUpSquared = 1e-8f;
    private const float NarrowestLens = MathF.PI / 180, WidestLens = 179 * MathF.PI / 180;

    /// <summary>
    /// One for each mode, so that the smoothed distance of one does not leak into another.
    /// </summary>
    private readonly VelquorCameraCollision[] m_Collision = [.. Enumerable.Range(0, ModeCount).Select(_ => new VelquorCameraCollision())];
    private CameraRigMode? m_Mode;
    private bool m_CutNext = true;
    private int m_LastFrame = -1;
    private CameraShot _shown, _blendStart;
    private float _blendLeft;

    public static CameraRig? Instance { get; private set; }

    public static int ResolveCount { get; private set; }

    public CameraRigMode Mode => m_Mode ?? CameraRigMode.Gameplay;

    public static void Install(Entity? parent)
    {
        if (!Instance)
            Instance = new Entity("Velquor CameraRig", parent).Add<CameraRig>();
        CameraRigHost.Rig = Instance;
        EngineLog.Info("[Velquor] kamera: CameraRig (Gameplay / Select / Create / Cutscene)");
    }

    /// <summary>
    /// Stays pending until the next change of mode, which uses it up.
    /// </summary>
    public void Cut() => m_CutNext = true;

    public bool Resolve(
        CameraRigMode mode, ref __Vector3 eye, ref __Vector3 at, ref __Vector3 up, ref float fieldOfView, float near, float far, bool collide)
    {
        var distance = (at - eye).Magnitude();
        // The cast turns negative modes into large numbers, and the negated comparison also
        // catches NaN. The caller's values are left as they were.
        if ((uint)mode >= ModeCount || !(distance >= ShortestLook))
            return false;
        if (up.Dot(up) < ShortestUpSquared)
            up.Set(0, 1, 0);
        ResolveCount++;
        Enter(mode);
        // A second call in the same frame gets 0 seconds, so smoothing and blending advance once a
        // frame.
        var seconds = m_LastFrame == Clock.Frame ? 0 : Clock.RealDelta;
        m_LastFrame = Clock.Frame;

        AllocProbe.Isaret("rig hazirlik");
        var collision = m_Collision[(int)mode];
        (collision.NearPlane, collision.Collide) = (near, collide);
        var position = collision.Correct(eye.ToEngine(), at.ToEngine(), seconds);
        // Correct has just set LooksAt, so it must be read after that call.
        at = collision.LooksAt.ToCore();
        var turn = Num.Look(collision.LooksAt - position, up.ToEngine());
        Show(new CameraShot(position, turn, Math.Clamp(fieldOfView, NarrowestLens, WidestLens)), seconds);
        AllocProbe.Isaret("rig guncelleme");

        eye = _shown.Eye.ToCore();
        if (_blendLeft > 0)
        {
            // During a blend the target follows from the blended turn, at the distance the caller
            // gave.
            at = eye + Vector3.Transform(Vector3.UnitZ, _shown.Turn).ToCore() * distance;
            up = Vector3.Transform(Vector3.UnitY, _shown.Turn).ToCore();
            fieldOfView = _shown.FieldOfView;
        }
        return true;
    }

    protected override void OnDestroy()
    {
        // Compares references, so that a rig on its way out does not clear one that has replaced
        // it.
        if (ReferenceEquals(Instance, this))
            Instance = null;
        if (ReferenceEquals(CameraRigHost.Rig, this))
            CameraRigHost.Rig = null;
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Instance?.Entity.Destroy();
        (Instance, ResolveCount) = (null, 0);
    }

    // The way into and out of the world is always a cut.
    private void Enter(CameraRigMode mode)
    {
        if (mode == m_Mode)
            return;
        // On the first call m_Mode is null, Mode reads as Gameplay, and the result is a cut.
        var cut = m_CutNext || mode == CameraRigMode.Gameplay || Mode == CameraRigMode.Gameplay;
        (_blendStart, _blendLeft) = (_shown, cut ? 0 : SelectCreateBlend);
        (m_Mode, m_CutNext) = (mode, false);
    }

    private void Show(CameraShot live, float seconds)
    {
        _blendLeft = Math.Max(0, _blendLeft - seconds);
        // The start stays fixed while the live shot may move. After 0.125 s of 0.5 the share is
        // 0.25, which Eased turns into a weight of about 0.16.
        _shown = _blendLeft > 0 ? _blendStart.Eased(live, 1 - _blendLeft / SelectCreateBlend) : live;
    }
}
