/*
 * Builds the classic NPC menu by copying four template controls once for each choice.
 * BindClassicLayout finds the controls and takes the templates out of the window; ShowClassic then
 * clears the old rows, copies new ones, fits the window's height to them and centres it. The
 * copies are kept in four arrays that share the row as their index. ReleaseClassicLayout disposes
 * both copies and templates.
 */
namespace Velquor.Core;

// The classic layout: each menu builds its rows anew from four templates.
public sealed partial class CUIQuestMenu
{
    private readonly CQ7UIBase?[] m_pTextMenu = new CQ7UIBase?[MAX_STRING_MENU], m_pTextMenuBtn = new CQ7UIBase?[MAX_STRING_MENU];
    private readonly CQ7UIBase?[] m_pTextMenuImg = new CQ7UIBase?[MAX_STRING_MENU], m_pTextMenuImgBk = new CQ7UIBase?[MAX_STRING_MENU];
    private CQ7UIString? m_pTextSample;
    private CQ7UIButton? m_pBtnMenu;
    private CQ7UIImage? m_pImageBtn, m_pImageMenu, m_pImageBottom;

    /// <summary>
    /// Read from the fields at each use, so the templates must be disposed before the fields are
    /// set to null.
    /// </summary>
    private CQ7UIBase?[] Templates => [m_pTextSample, m_pBtnMenu, m_pImageBtn, m_pImageMenu];

    private void BindClassicLayout()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pTextSample, GetChildByID<CQ7UIString>("Text_Menu"));
        Q7_VERIFY_UI_COMPONENT(out m_pTextTitle, GetChildByID<CQ7UIString>("Text_Title"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnClose, GetChildByID<CQ7UIButton>("btn_close"));
        Q7_VERIFY_UI_COMPONENT(out m_pStrNpcName, GetChildByID<CQ7UIString>("Text_Npcname"));
        Q7_VERIFY_UI_COMPONENT(out m_pScrollBar, GetChildByID<CQ7UIScrollBar>("scroll"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnMenu, GetChildByID<CQ7UIButton>("btn_menu"));
        Q7_VERIFY_UI_COMPONENT(out m_pImageBtn, GetChildByID<CQ7UIImage>("img_button_menu"));
        Q7_VERIFY_UI_COMPONENT(out m_pImageBottom, GetChildByID<CQ7UIImage>("img_Bottom"));
        Q7_VERIFY_UI_COMPONENT(out m_pImageMenu, GetChildByID<CQ7UIImage>("img_menu"));

        // The templates no longer move with the window, so they are kept as they lie when it stands at the origin.
        var place = GetPos();
        // Moving to the origin first makes the templates' regions offsets within the window. From
        // here on they have no parent, so ReleaseClassicLayout has to dispose them itself.
        SetPos(0, 0);
        foreach (var template in Templates)
            template?.SetParent(null);
        SetPos(place.x, place.y);
    }

    private void ReleaseClassicLayout()
    {
        ClearClassicRows();
        foreach (var template in Templates)
            template?.Dispose();
        m_pTextSample = null;
        m_pBtnMenu = null;
        m_pImageBtn = null;
        m_pImageMenu = null;
        m_pImageBottom = null;
    }

    private void ClearClassicRows()
    {
        foreach (var copies in (CQ7UIBase?[][])[m_pTextMenu, m_pTextMenuBtn, m_pTextMenuImg, m_pTextMenuImgBk])
        {
            foreach (var copy in copies)
                copy?.Dispose();
            // Emptied so that the next call does not dispose the same copies again.
            Array.Clear(copies);
        }
    }

    /// <summary>
    /// Needs from 1 to MAX_STRING_MENU choices: the arrays hold no more, and the window's height is
    /// taken from the last row.
    /// </summary>
    private void ShowClassic(string? npcName, string talk, List<string> choices)
    {
        ClearClassicRows();
        // The templates lie as if the window stood at the origin, so it must stand there while
        // rows are copied; centring comes last and relies on the final height.
        SetPos(0, 0);
        m_iMenuCnt = choices.Count;
        m_pStrNpcName?.SetString(npcName);
        m_pTextTitle?.SetString(talk);
        m_pScrollBar?.SetCurrentPos(0);
        UpdateTextForScroll();
        SetVisible(true);
        for (var row = 0; row < choices.Count; row++)
        {
            m_pTextMenuImgBk[row] = CopyForRow(m_pImageMenu!, row);
            m_pTextMenuImg[row] = CopyForRow(m_pImageBtn!, row);
            m_pTextMenuBtn[row] = CopyForRow(m_pBtnMenu!, row);
            var text = CopyForRow(m_pTextSample!, row);
            text.m_szStringUif = null;
            text.SetString(choices[row]);
            m_pTextMenu[row] = text;
        }
        var bottom = m_pTextMenuImgBk[choices.Count - 1]!.m_rcRegion.bottom;
        m_pImageBottom?.SetPos(0, bottom);
        // The window ends where the bottom image does, or at the last row's background when there
        // is no such image.
        SetRegion(m_rcRegion with { bottom = m_pImageBottom?.m_rcRegion.bottom ?? bottom });
        SetPosCenter();
    }

    /// <summary>
    /// Rows are spaced by the height of m_pImageMenu, whichever template is copied, so the four
    /// parts of a row stay together. With a height of 20 and a template top of 100, row 2 lies at
    /// 140.
    /// </summary>
    private T CopyForRow<T>(T template, int row) where T : CQ7UIBase =>
        (T)COfflineUI.CloneAt(template, this, template.m_rcRegion.left, template.m_rcRegion.top + row * m_pImageMenu!.GetHeight())!;
}
