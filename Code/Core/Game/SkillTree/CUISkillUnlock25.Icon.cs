namespace Velquor.Core;

// One skill stands for all that a lesson opens.
public sealed partial class CUISkillUnlock25
{
    private const int Margins = 12; // How many times an icon's margin goes into its cell

    // By level, for one class. In English: "the one that stands for others".
    private static readonly Dictionary<int, __TABLE_UPC_SKILL?> s_Temsilci = [];
    private static int s_iTemsilciSinif = -1;

    /// <summary>The first skill of the player's class that a level brings to one of its three trees.</summary>
    private static __TABLE_UPC_SKILL? Temsilci(int iSeviye)
    {
        var own = CGameBase.s_pPlayer == null ? 0 : (int)CGameBase.s_pPlayer.m_InfoBase.eClass;
        if (own != s_iTemsilciSinif)
        {
            s_Temsilci.Clear();
            s_iTemsilciSinif = own;
        }
        if (!s_Temsilci.TryGetValue(iSeviye, out var known))
            s_Temsilci[iSeviye] = known = own == 0 ? null : CGameBase.s_pTbl_Skill.OrderBy(row => row.Key).Select(row => row.Value).FirstOrDefault(IsMeant);
        return known;

        bool IsMeant(__TABLE_UPC_SKILL skill) => skill.dwID / 1000 == own && skill.dwExhaustItem == 0 && skill.iNeedLevel == iSeviye
            && !CMagicSkillMng.KomutanBecerisi84(skill) && skill.iNeedSkill % 10 is >= 5 and <= 7;
    }

    /// <summary>Shows the skill's icon in its cell, or nothing. In English: "icon".</summary>
    private void Simge(string? texture)
    {
        if (Find(Cell) is not { } cell)
            return;
        if (m_pSimge == null)
        {
            if (string.IsNullOrEmpty(texture))
                return;
            m_pSimge = new CQ7UIImage { m_szID = Cell + "_simge" };
            (cell is CQ7UIButton ? cell.m_pParent ?? cell : cell).AddChild(m_pSimge);
        }
        m_pSimge.SetVisible(!string.IsNullOrEmpty(texture));
        if (!m_pSimge.m_bVisible)
            return;
        PutInto(cell, m_pSimge);
        m_pSimge.SetTex(texture);
        m_pSimge.SetUVRect(0, 0, 1, 1);
    }

    /// <summary>Keeps the icon in its cell, which an arrangement of the phone may have moved.</summary>
    public override void Tick()
    {
        base.Tick();
        if (Mobil && m_bVisible && m_pSimge is { m_bVisible: true } icon && Find(Cell) is { } cell)
            PutInto(cell, icon);
    }

    private static void PutInto(CQ7UIBase cell, CQ7UIImage icon)
    {
        var (box, margin) = (cell.m_rcRegion, Math.Max(1, Math.Min(cell.GetWidth(), cell.GetHeight()) / Margins));
        var place = new _RECT(box.left + margin, box.top + margin, box.right - margin, box.bottom - margin);
        if (icon.m_rcRegion != place)
            icon.SetRegion(place);
    }
}
