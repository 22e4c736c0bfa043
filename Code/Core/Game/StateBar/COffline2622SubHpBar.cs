using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A second, small pair of bars for life and mana, which the player can put where the fight is.</summary>
public sealed partial class COffline2622SubHpBar : COffline2622Window
{
    public const string Layout = @"ui\re_uisubhpbar.uif";

    private const float TrailSpeed = 50;

    private CQ7UIBase? m_pHor, m_pVer;
    private CQ7UIProgress? m_pHpH, m_pHpTrailH, m_pMpH, m_pHpV, m_pHpTrailV, m_pMpV;
    private _RECT m_rcLast;

    /// <summary>Per cent of life that still show behind the bar after a hit.</summary>
    private float m_fTrail = 100;

    public override bool OnKeyPress(int key) => false;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        SetStyle(m_dwStyle | UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE);
        m_pHor = Find("group_hor");
        m_pHpH = Bar("pro_horHp");
        m_pHpTrailH = Bar("pro_horHpad");
        m_pMpH = Bar("pro_horMp");
        m_pVer = Find("group_ver");
        m_pHpV = Bar("pro_verHp");
        m_pHpTrailV = Bar("pro_verHpad");
        m_pMpV = Bar("pro_verMp");
        ShowAll(false, "pro_horVp", "pro_verVp");
        return true;
    }

    /// <summary>Once a frame: fills the bars, and keeps the place to which the player has dragged them.</summary>
    [EachFrame(195)]
    public static void Tick25xx()
    {
        if (s_pInstance is not { m_bVisible: true } window)
            return;
        if (CGameBase.s_pPlayer is not { } me)
        {
            window.SetVisible(false);
            return;
        }
        // Not while it is being dragged: each store writes the file.
        if (window.m_eState != UI_STATE_COMMON_MOVE && window.GetPos() != new _POINT(window.m_rcLast.left, window.m_rcLast.top))
        {
            window.PlaceAt(window.m_rcRegion.left, window.m_rcRegion.top);
            StorePlace(window.m_rcRegion.left, window.m_rcRegion.top);
        }
        window.Fill(CUIStateBar.PercentOf(me.m_InfoBase.iHP, me.m_InfoBase.iHPMax), CUIStateBar.PercentOf(me.m_InfoExt.iMSP, me.m_InfoExt.iMSPMax));
    }

    private CQ7UIProgress? Bar(string id)
    {
        var bar = Find<CQ7UIProgress>(id);
        bar?.SetRange(0, 100);
        return bar;
    }

    private void Fill(int life, int mana)
    {
        m_fTrail = Math.Max(life, m_fTrail - TrailSpeed * s_fSecPerFrm);
        (s_bHorizontal ? m_pHpH : m_pHpV)?.SetCurValue(life);
        (s_bHorizontal ? m_pHpTrailH : m_pHpTrailV)?.SetCurValue((int)m_fTrail);
        (s_bHorizontal ? m_pMpH : m_pMpV)?.SetCurValue(mana);
    }

    private void PlaceAt(int x, int y)
    {
        SetPos(x, y);
        Orient();
        CGameProcedure.ClampToScreen(this);
        m_rcLast = m_rcRegion;
    }

    private void Orient()
    {
        m_pHor?.SetVisible(s_bHorizontal);
        m_pVer?.SetVisible(!s_bHorizontal);
        var group = s_bHorizontal ? m_pHor : m_pVer;
        m_rcMovable = s_bLocked || group == null ? default : group.m_rcRegion;
        // The room of the other group must not take clicks from the world.
        if (group != null)
            SetRegion(m_rcRegion with { right = group.m_rcRegion.right, bottom = group.m_rcRegion.bottom });
    }
}
