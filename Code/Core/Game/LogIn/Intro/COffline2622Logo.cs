using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The first pictures of the game, which fade in and out one after the other. A click or a key ends them all.</summary>
public sealed class COffline2622Logo : CQ7UIBase
{
    /// <summary>What is shown, in this order.</summary>
    public static readonly string[] GROUPS = ["group_maker", "group_presents", "group_title"];

    // These belong to other editions of the game.
    private static readonly string[] s_unused = ["group_vornu", "group_publisher"];

    private const string Layout = @"ui\co_usa_logo.uif";
    private const int LeastBackground = 1000;
    private const float FirstSeconds = 1, NextSeconds = 1.5f;

    // A group stays fully visible while its value lies above 1.
    private const float Top = 1.5f;

    private readonly List<CQ7UIBase> m_Groups = [];
    private int m_iGroup;
    private float m_fAlpha;
    private bool m_bFalling;
    private bool m_bDone;

    // The screen that the pictures cover.
    private (int Width, int Height) _filled;

    /// <summary>Whether everything was shown, or the player has seen enough.</summary>
    public bool Done => m_bDone;

    /// <summary>Loads the pictures and begins; false without their layout.</summary>
    public bool Create()
    {
        Init(CGameProcedure.s_pUIMgr);
        if (!LoadFromFile(Layout))
            return false;
        SetPosCenter();
        foreach (var id in GROUPS.Concat(s_unused))
        {
            if (GetChildByID(id) is not { } group)
                continue;
            group.SetVisible(false);
            if (GROUPS.Contains(id))
                m_Groups.Add(group);
        }
        FillScreen();
        m_bDone = m_Groups.Count == 0;
        if (m_bDone)
            return true;
        m_Groups[0].SetVisible(true);
        Apply();
        SetVisible(true);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bDone)
            return;
        if (_filled != WindowSetUp.Screen)
            FillScreen(); // the window has just found its size
        var step = s_fSecPerFrm / (m_iGroup == 0 ? FirstSeconds : NextSeconds);
        m_fAlpha += m_bFalling ? -step : step;
        if (m_fAlpha >= Top)
            m_bFalling = true;
        if (m_fAlpha < 0)
        {
            m_Groups[m_iGroup].SetVisible(false);
            if (++m_iGroup == m_Groups.Count)
            {
                Finish();
                return;
            }
            (m_fAlpha, m_bFalling) = (0, false);
            m_Groups[m_iGroup].SetVisible(true);
        }
        Apply();
    }

    /// <summary>Ends the pictures.</summary>
    public void Finish()
    {
        m_bDone = true;
        foreach (var group in m_Groups)
            group.SetVisible(false);
        SetVisible(false);
    }

    private void FillScreen()
    {
        var (width, height) = _filled = WindowSetUp.Screen;
        var screen = new _RECT(0, 0, width, height);
        foreach (var picture in m_Groups.SelectMany(group => COffline2622FullScreen.FullImages(group, screen, LeastBackground)))
            picture.SetRegion(screen);
        SetRegion(screen);
    }

    /// <summary>Gives the present group its opacity.</summary>
    public void Apply()
    {
        var alpha = (uint)(Math.Clamp(m_fAlpha, 0, 1) * 255);
        SetAlpha(m_Groups[m_iGroup], alpha << 24 | 0xFFFFFF);
    }

    /// <summary>Gives all pictures below a control a colour, and all texts its opacity.</summary>
    public static void SetAlpha(CQ7UIBase p, uint color)
    {
        foreach (var child in p.m_Children)
        {
            if (child is CQ7UIImage picture)
                picture.SetColor(color);
            else if (child is CQ7UIString text)
                text.SetColor(color & 0xFF000000 | text.m_Color & 0xFFFFFF);
            SetAlpha(child, color);
        }
    }

    public override bool OnKeyPress(int key)
    {
        if (key is DInput.DIK_ESCAPE or DInput.DIK_RETURN or DInput.DIK_SPACE)
            Finish();
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if ((flags & UI_MOUSE_LBCLICK) != 0)
            Finish();
        return UI_MOUSEPROC_DONESOMETHING;
    }
}
