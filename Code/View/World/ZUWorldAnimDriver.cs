namespace Velquor.View;

/// <summary>Does once a frame what all the moving things of the world need, so that they need no updates of their own.</summary>
public sealed partial class ZUWorldAnimDriver : Component
{
    private static ZUWorldAnimDriver? s_Instance;

    /// <summary>Makes the one driver, which outlives scenes.</summary>
    public static void Ensure()
    {
        if (!s_Instance)
            s_Instance = new Entity("VelquorWorldAnimDriver") { Hidden = true, KeepAcrossScenes = true }.Add<ZUWorldAnimDriver>();
    }

    protected override void OnUpdate()
    {
        CPlayerBase.ShadowFrameTick25();
        CQ7Chr.s_iFrame25++;
    }

    protected override void OnLateUpdate()
    {
        CharacterView.HideUnposed();
        if (Camera.Main?.Entity.Position is { } eye)
            CharacterView.UpdateShadowCasters(eye.X, eye.Y, eye.Z);
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_Instance?.Entity.Destroy();
        s_Instance = null;
    }
}
