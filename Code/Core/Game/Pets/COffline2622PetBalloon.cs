/*
 * Shows one line of text above the pet's head. Say makes or reuses the single balloon, writes the
 * text, sets the end time and places it. From then on OnRender moves it along with the pet and
 * hides it once the time is up, the pet is no longer out or its creature cannot be found.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the pet says, for five seconds above its head.</summary>
public sealed class COffline2622PetBalloon : COffline2622Window
{
    private const float ShownSeconds = 5;
    private const int AboveHead = 10;

    public static COffline2622PetBalloon? s_pInstance;

    /// <summary>The real time at which it disappears.</summary>
    public float m_fUntil;

    public override bool CloseOnWorkHide25 => false;

    public static void Say(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;
        s_pInstance = Made(s_pInstance, @"ui\co_pet_balloon.uif", 0)?.AlsoStyled(UISTYLE_HIDE_UNABLE | UISTYLE_FOCUS_UNABLE);
        if (s_pInstance is not { } balloon)
            return;
        balloon.Text("str", text);
        balloon.m_fUntil = (float)Utilities.RealTime() + ShownSeconds;
        balloon.SetVisible(balloon.Place());
    }

    public override bool OnKeyPress(int key) => false;

    public override int MouseProc(int flags, _POINT current, _POINT previous) => UI_MOUSEPROC_NONE;

    public override void OnRender()
    {
        // Place comes last because it also moves the balloon, which is needed only while it stays
        // up.
        if (Utilities.RealTime() > m_fUntil || !COffline2622Pet.State.Out || !Place())
            SetVisible(false);
        else
            base.OnRender();
    }

    private bool Place()
    {
        if (COffline2622PetWindow.PetInWorld() is not { } pet)
            return false;
        var (camera, above) = (s_CameraData, pet.HeadPosition() + new __Vector3(0, pet.Height() / 10, 0));
        var at = MathUtils._Convert3D_To_2DCoordinate(above, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        // Centred on the point, with its lower edge 10 above it: for y 300 and a height of 40, the
        // top is at 250.
        SetPos(at.x - GetWidth() / 2, at.y - GetHeight() - AboveHead);
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pInstance?.Release();
        s_pInstance = null;
    }
}
