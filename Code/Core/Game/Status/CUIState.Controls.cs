/*
 * Connects the page's controls to the fields that the rest of the class writes to. Load fills them
 * all through Bind once the page has been read, and Release calls the same Bind with null to clear
 * them, so a new control needs a line there and nowhere else. Between Release and the next Load
 * the fields are null, and the code that uses them has to allow for it.
 */
namespace Velquor.Core;

// The page's controls.
public sealed partial class CUIState
{
    public CQ7UIString? m_pText_ID, m_pText_Level, m_pText_RealmPoint, m_pText_Class, m_pText_Race, m_pText_Nation, m_pText_Manner25;
    public CQ7UIString? m_pText_HP, m_pText_MP, m_pText_Exp, m_pText_AP, m_pText_GP, m_pText_Weight, m_pText_BonusPoint;
    public CQ7UIString? m_pText_Strength, m_pText_Stamina, m_pText_Dexterity, m_pText_MagicAttak, m_pText_Intelligence;
    public CQ7UIString? m_pText_RegistFire, m_pText_RegistMagic, m_pText_RegistIce, m_pText_RegistCurse, m_pText_RegistLight, m_pText_RegistPoison;
    /// <summary>
    /// Shown only while there are free points, and compared with the sender of a click to find the
    /// stat.
    /// </summary>
    public CQ7UIButton? m_pBtn_Strength, m_pBtn_Stamina, m_pBtn_Dexterity, m_pBtn_MagicAttak, m_pBtn_Intelligence;

    /// <summary>Beside the stats; the character window shows those that matter to the class.</summary>
    public CQ7UIBase? m_pImg_Str, m_pImg_Sta, m_pImg_Dex, m_pImg_Int, m_pImg_MAP;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Bind(this);
        // Only the page's direct children are looked at. The case of the id does not matter, so
        // "Icon_Level_3" is hidden like "icon_level_3".
        foreach (var child in m_Children)
        {
            if (child.m_szID.StartsWith("icon_level_", StringComparison.OrdinalIgnoreCase) || child.HasId("tooltip_rank"))
                child.SetVisible(false);
        }
        // The dash stands until Tick sees a manner value other than NoManner. Setting m_dwManner25
        // back makes Tick write the number again after a reload, even if it is the same as before.
        m_pText_Manner25?.SetString("-");
        m_dwManner25 = NoManner;
        return true;
    }

    /// <summary>
    /// The base class goes first, then the fields are cleared, so updates that arrive later find no
    /// control to write to. Clearing m_bMobil25 lets Write go to the controls directly again until
    /// the next page has been recognised.
    /// </summary>
    public override void Release()
    {
        base.Release();
        Bind(null);
        (m_pMobilYerli25, m_bMobil25) = (null, false);
    }

    // Without a page all controls are forgotten.
    private void Bind(CQ7UIBase? page)
    {
        // The ids must match those in the page, which are not always spelled like the fields:
        // m_pText_MagicAttak is "Text_MagicAttack" and m_pText_RegistLight is "Text_RegistLightR".
        m_pText_ID = Needed<CQ7UIString>(page, "Text_ID");
        m_pText_Level = Needed<CQ7UIString>(page, "Text_Level");
        m_pText_RealmPoint = Needed<CQ7UIString>(page, "Text_RealmPoint");
        m_pText_Class = Needed<CQ7UIString>(page, "Text_Class");
        m_pText_Race = Needed<CQ7UIString>(page, "Text_Race");
        m_pText_Nation = Needed<CQ7UIString>(page, "Text_Nation");
        m_pText_HP = Needed<CQ7UIString>(page, "Text_HP");
        m_pText_MP = Needed<CQ7UIString>(page, "Text_MP");
        m_pText_Exp = Needed<CQ7UIString>(page, "Text_Exp");
        m_pText_AP = Needed<CQ7UIString>(page, "Text_AP");
        m_pText_GP = Needed<CQ7UIString>(page, "Text_GP");
        m_pText_Weight = Needed<CQ7UIString>(page, "Text_Weight");
        m_pText_BonusPoint = Needed<CQ7UIString>(page, "Text_BonusPoint");
        m_pText_Strength = Needed<CQ7UIString>(page, "Text_Strength");
        m_pText_Stamina = Needed<CQ7UIString>(page, "Text_Stamina");
        m_pText_Dexterity = Needed<CQ7UIString>(page, "Text_Dexterity");
        m_pText_MagicAttak = Needed<CQ7UIString>(page, "Text_MagicAttack");
        m_pText_Intelligence = Needed<CQ7UIString>(page, "Text_Intelligence");
        m_pText_RegistFire = Needed<CQ7UIString>(page, "Text_RegistFire");
        m_pText_RegistMagic = Needed<CQ7UIString>(page, "Text_RegistMagic");
        // UpdateRegistCold writes here: cold and ice are the same resistance.
        m_pText_RegistIce = Needed<CQ7UIString>(page, "Text_RegistIce");
        m_pText_RegistCurse = Needed<CQ7UIString>(page, "Text_RegistCurse");
        m_pText_RegistLight = Needed<CQ7UIString>(page, "Text_RegistLightR");
        m_pText_RegistPoison = Needed<CQ7UIString>(page, "Text_RegistPoison");
        // Sought without the check, as a page may lack it; Load and Tick test it for null.
        m_pText_Manner25 = COfflineUI.Find<CQ7UIString>(page, "Text_Manner");

        m_pBtn_Strength = Needed<CQ7UIButton>(page, "Btn_Strength");
        m_pBtn_Stamina = Needed<CQ7UIButton>(page, "Btn_Stamina");
        m_pBtn_Dexterity = Needed<CQ7UIButton>(page, "Btn_Dexterity");
        m_pBtn_MagicAttak = Needed<CQ7UIButton>(page, "Btn_MagicAttack");
        m_pBtn_Intelligence = Needed<CQ7UIButton>(page, "Btn_Intelligence");

        // These pictures are optional too, and a missing one is simply null.
        m_pImg_Str = page?.GetChildByID("img_str");
        m_pImg_Sta = page?.GetChildByID("img_sta");
        m_pImg_Dex = page?.GetChildByID("img_dex");
        m_pImg_Int = page?.GetChildByID("img_int");
        m_pImg_MAP = page?.GetChildByID("img_map");
    }

    private static T? Needed<T>(CQ7UIBase? page, string id) where T : CQ7UIBase
    {
        // Leaves before the check, so that clearing the fields is not taken for a page with
        // missing controls.
        if (page == null)
            return null;
        Q7_VERIFY_UI_COMPONENT(out var control, COfflineUI.Find<T>(page, id));
        return control;
    }
}
