/*
 * Draws the two pictures that go with the commander's state: a full-screen flash for an order and
 * a marker above the marked character. ShowOrder starts the flash, the sound and the centre sign;
 * after that COffline2622Commander.Tick calls FadeFlash and PlaceMark to fade the one and move the
 * other. Both pictures are made on first use inside the window from Root and kept, so
 * ResetForCharacter has to clear them together with that window.
 */
namespace Velquor.Core;

// What every member sees: the flash of an order, and the marker over the target.
public static partial class COffline2622Commander
{
    private const string RedFlash = @"Ui\com_ui_all_a002.dxt", BlueFlash = @"Ui\com_ui_all_a003.dxt", Marker = @"Ui\ui_commander_target_01.dxt";
    private const int MarkSound = 340000, OrderSound = 340001, BackSound = 340002, HomeSound = 340003;
    private const int MarkSize = 50, MarkAboveHead = 20;
    private const double FlashSeconds = 1.5;

    public static CQ7UIImage? s_pMark, s_pFrame;

    private static CQ7UIBase? s_pRoot;
    private static double s_fFrameStart;

    /// <summary>Whether an order is one to retreat, which shows in red.</summary>
    public static bool IsRetreat(int order) => order is Back or Home;

    public static void ShowOrder(int order)
    {
        // The order comes straight from a packet, so an unknown one such as 4 is dropped before it
        // can flash or sound.
        if (order is not (Forward or Back or Home or Right or Left))
            return;
        if (Root() is { } root)
        {
            var (texture, screen) = (IsRetreat(order) ? RedFlash : BlueFlash, new _RECT(0, 0, WindowSetUp.Screen.Width, WindowSetUp.Screen.Height));
            s_pFrame ??= COffline2622Window.Image(root, texture, screen, 0, 0, 1, 1);
            // The kept picture may still have the other colour or an older screen size, so both
            // are set again.
            s_pFrame.SetTex(texture);
            s_pFrame.SetRegion(screen);
            s_pFrame.SetVisible(true);
            s_fFrameStart = Utilities.RealTime();
        }
        // Sound and sign do not need the root, so they come even when no flash can be drawn.
        CQ7Base.s_SndMgr.PlayOnceAndRelease(order switch { Back => BackSound, Home => HomeSound, _ => OrderSound });
        COffline2622CommanderAlarm.Show(order);
    }

    /// <summary>The window that holds both pictures; null without a window manager.</summary>
    public static CQ7UIBase? Root() => CUIClickThrough.Ground(ref s_pRoot);

    private static void FadeFlash()
    {
        if (s_pFrame is not { m_bVisible: true })
            return;
        var left = Math.Clamp(1 - (Utilities.RealTime() - s_fFrameStart) / FlashSeconds, 0, 1);
        // The share left becomes the alpha in the top byte: after 0.75 s it is 0.5, so 127, and
        // the colour is 0x7FFFFFFF.
        s_pFrame.SetColor((uint)(left * byte.MaxValue) << 24 | 0xFFFFFF);
        s_pFrame.SetVisible(left > 0);
    }

    private static void PlaceMark()
    {
        var marked = s_iMarked < 0 ? null : CGameBase.CharacterGetByID(s_iMarked, false);
        if (marked == null || Root() is not { } root)
        {
            // Only the picture is hidden; s_iMarked stays, so the marker returns once the
            // character is found again.
            s_pMark?.SetVisible(false);
            return;
        }
        var (camera, above) = (CQ7Base.s_CameraData, marked.HeadPosition() + new __Vector3(0, marked.Height() / 10, 0));
        var at = MathUtils._Convert3D_To_2DCoordinate(above, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        // Centred over the point with its lower edge 20 above it: a point at 400, 300 gives 375,
        // 230 to 425, 280.
        var place = new _RECT(at.x - MarkSize / 2, at.y - MarkAboveHead - MarkSize, at.x + MarkSize / 2, at.y - MarkAboveHead);
        s_pMark ??= COffline2622Window.Image(root, Marker, place, 0, 0, 1, 1);
        s_pMark.SetRegion(place);
        s_pMark.SetVisible(true);
    }
}
