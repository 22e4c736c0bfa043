using System.Numerics;

namespace Velquor.View;

/// <summary>Turns a thing about its upright axis towards the camera. <see cref="ZUWorldAnimDriver"/> does it for all.</summary>
public sealed class ZUBillboardY : Component
{
    /// <summary>Below this squared distance on the ground two places are one.</summary>
    internal const float SamePlace = 0.0001f;

    internal static readonly List<ZUBillboardY> s_Active = [];

    /// <summary>Whether its forward axis points away from the camera.</summary>
    public bool faceAway;

    /// <summary>Whether it is a halo, which the player's choice about effects of the surroundings may hide. A fire burns on: it is one draw call.</summary>
    public bool isHalo;

    private Renderer? _renderer;

    public void Face(Camera? camera)
    {
        if (!camera)
            return;
        var toCamera = (camera.Entity.Position - Entity.Position) with { Y = 0 };
        if (toCamera.LengthSquared() >= SamePlace)
            Entity.Look(faceAway ? -toCamera : toCamera, Vector3.UnitY);
        if (isHalo && _renderer)
            _renderer.Off = !CQ7Shape.FxReaches25(toCamera.Length());
    }

    protected override void OnCreate() => VelquorWorldRules.ExcludeFromGpuDriven(_renderer = Entity.Get<Renderer>());

    protected override void OnEnable()
    {
        s_Active.Add(this);
        ZUWorldAnimDriver.Ensure();
        Face(Camera.Main);
    }

    protected override void OnDisable() => s_Active.Remove(this);

    [Reset(Lifetime.Host)]
    private static void Reset() => s_Active.Clear();
}
