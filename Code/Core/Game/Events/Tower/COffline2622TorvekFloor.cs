/*
 * Shows a banner with the stage, its name and its part for four seconds and plays a sound.
 * COffline2622TorvekChapter calls Show2622 when a timer message names a part other than 0; the
 * banner is made on first use and then kept. OnRender hides it once m_fHideAt is reached or the
 * player is outside the tower.
 */
using static Velquor.Core.COffline2622Torvek;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Tells for a moment which floor of the tower begins.</summary>
public sealed class COffline2622TorvekFloor : COffline2622Window
{
    public const float SHOW_SECONDS = 4;

    private const uint TextBeforeStages = 40083;
    private const int Stages = 5;

    public static COffline2622TorvekFloor? s_pInstance;

    public float m_fHideAt;
    public CQ7UIString? m_pName;

    public static void Show2622(int iStage, int iSub)
    {
        if (s_pInstance is not { m_pParent: not null } && !Make())
            return;
        var banner = s_pInstance!;
        // Stage 2 takes text 40085. A stage outside 1 to 5 has no name, so stage 6, part 1 reads
        // "6. - 1".
        var name = iStage is >= 1 and <= Stages ? OfflineUI.Text(TextBeforeStages + (uint)iStage) : "";
        banner.m_pName?.SetString($"{iStage}.{name} - {iSub}");
        // Each call sets the end anew, so a floor that follows quickly still gets its full time.
        banner.m_fHideAt = (float)Utilities.RealTime() + SHOW_SECONDS;
        banner.SetVisible(true);
        s_SndMgr.CreateObj(@"Snd\torvekfloor.ogg", CQ7SndObj.SNDTYPE_2D)?.Play();
    }

    public override bool OnKeyPress(int key) => false;

    public override void OnRender()
    {
        if (Utilities.RealTime() >= m_fHideAt || !IsInTower)
            SetVisible(false);
        else
            base.OnRender();
    }

    private static bool Make()
    {
        if ((s_pInstance = Made<COffline2622TorvekFloor>(null, @"ui\ui_torvekfloor.uif", 0)) is not { } made)
            return false;
        made.AlsoStyled(UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        made.m_pName = made.Str("str_Name");
        made.Show("str_floor", false);
        made.At((WindowSetUp.Screen.Width - made.GetWidth()) / 2, WindowSetUp.Screen.Height / 6);
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetWindow() => WindowSetUp.Drop(ref s_pInstance);
}
