using System.Numerics;

namespace Velquor.View;

/// <summary>Does once a frame what all the moving things of the world need, so that they need no updates of their own.</summary>
public sealed class ZUWorldAnimDriver : Component
{
    private static ZUWorldAnimDriver? s_Instance;

    /// <summary>Where on the ground the camera was when the billboards were last turned.</summary>
    private Vector2? _camPos;

    /// <summary>How far effects of the surroundings reached then.</summary>
    private float _effectRange;

    /// <summary>Makes the one driver, which outlives scenes.</summary>
    public static void Ensure()
    {
        CPlayerBase.HostDrawsFrame = static () => Loop.Draws;
        if (!s_Instance)
            s_Instance = new Entity("VelquorWorldAnimDriver") { Hidden = true, KeepAcrossScenes = true }.Add<ZUWorldAnimDriver>();
    }

    protected override void OnUpdate()
    {
        CPlayerBase.ShadowFrameTick25();
        CQ7Chr.s_iFrame25++;
        foreach (var flipbook in ZUTextureFlipbook.s_Active)
            flipbook.Step(Clock.Delta);
    }

    protected override void OnLateUpdate()
    {
        CharacterView.HideUnposed();
        if (Camera.Main is not { } camera)
            return;
        var eye = camera.Entity.Position;
        CharacterView.UpdateShadowCasters(eye.X, eye.Y, eye.Z);
        TurnBillboards(camera, new Vector2(eye.X, eye.Z));
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_Instance?.Entity.Destroy();
        s_Instance = null;
    }

    private void TurnBillboards(Camera camera, Vector2 place)
    {
        var range = CQ7Shape.s_fOfflineFxRange25;
        if (_camPos is { } before && Vector2.DistanceSquared(before, place) < ZUBillboardY.SamePlace && range == _effectRange)
            return;
        (_camPos, _effectRange) = (place, range);
        foreach (var billboard in ZUBillboardY.s_Active)
            billboard.Face(camera);
    }
}
