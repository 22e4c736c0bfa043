/*
 * Copies the core's camera onto the engine's after each client tick, and again after a failed
 * frame, keeping the engine's former value wherever a figure of the core is too small to use.
 */
using System.Numerics;

namespace Velquor.View;

// The world's camera stands where the game's stands.
public sealed partial class TessunGame
{
    /// <summary>
    /// Compared with a squared length, so it stands for a look of 0.0001 units.
    /// </summary>
    private const float ShortestLook = 1e-8f;
    private const float ShortestUp = 1e-6f;
    private const float SmallestFov = 0.01f;

    // Nobody's own eyes see through the wall that he walks up to.
    private const float NearOwnEyes = 0.1f;

    private void SyncCamera()
    {
        var (width, height) = AppWindow.Size;
        if (!MainCamera || width < 1 || height < 1)
            return;
        var there = VirtualScreen.ViewportPixels(width, height);
        if (there.Width < 1 || there.Height < 1)
            return;
        // Fractions of the window: a screen 1440 wide that begins at 240 in a window of 1920 gives
        // 0.125 and 0.75.
        MainCamera.View = new RectF((float)there.X / width, (float)there.Y / height, (float)there.Width / width, (float)there.Height / height);

        var seen = CQ7Base.s_CameraData;
        Vector3 eye = seen.vEye.ToEngine(), look = seen.vAt.ToEngine() - eye, up = seen.vUp.ToEngine();
        // Negated on purpose: comparisons with NaN are false, so a broken look returns here too.
        if (!(look.LengthSquared() >= ShortestLook))
            return;
        MainCamera.Entity.Position = eye;
        MainCamera.Entity.Look(look, up.LengthSquared() > ShortestUp ? up : Vector3.UnitY);
        if (seen.fFOV > SmallestFov)
            MainCamera.Fov = float.RadiansToDegrees(seen.fFOV);
        if (seen.fNP > 0)
            MainCamera.Near = HeroSight.IsThroughOwnEyes ? NearOwnEyes : seen.fNP;
        // Measured against the near plane just set, so a new far plane lies behind it.
        if (seen.fFP > MainCamera.Near)
            MainCamera.Far = seen.fFP;
    }
}
