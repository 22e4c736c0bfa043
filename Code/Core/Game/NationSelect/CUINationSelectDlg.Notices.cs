/*
 * Fills the two description texts of the nation dialog in the current language. Load calls
 * FillNotices25 once the layout is read. With Mobil25 set, short texts replace whatever the layout
 * has; otherwise the long ones go only into controls that are still empty.
 */
namespace Velquor.Core;

// What the dialog says of the nations.
public sealed partial class CUINationSelectDlg
{
    private const string VantielNotice = "text_vant_notice", DorvaskNotice = "text_dorvask_notice";

    /// <summary>Describes both nations, as far as the layout does not.</summary>
    public void FillNotices25()
    {
        // Returns before Fill, which would leave a layout's own long text standing.
        if (COfflineUI.Mobil25)
        {
            MobilNotices25();
            return;
        }
        Fill(VantielNotice, Q7Lang.L(
            "Vantiel,\nthe nation of humankind.\n\nRaces:\nBarbarian, Human\n(male and female)\n\nClasses:\nWarrior, Rogue,\nMagician, Priest",
            "Vantiel,\ninsanlığın ulusu.\n\nIrklar:\nBarbar, İnsan\n(erkek ve kadın)\n\nSınıflar:\nSavaşçı, Okçu,\nBüyücü, Rahip"));
        Fill(DorvaskNotice, Q7Lang.L(
            "Dorvask,\nthe nation of the Morvish.\n\nRaces:\nArch Morvish, Morvish,\nWrinkle Morvish, Puri Morvish\n\nClasses:\nWarrior, Rogue,\nMagician, Priest",
            "Dorvask,\nMorvish'lerin ulusu.\n\nIrklar:\nArch Morvish, Morvish,\nWrinkle Morvish, Puri Morvish\n\nSınıflar:\nSavaşçı, Okçu,\nBüyücü, Rahip"));
    }

    /// <summary>Describes both nations in few words, whatever the layout says.</summary>
    public void MobilNotices25()
    {
        GetChildByID<CQ7UIString>(VantielNotice)?.SetString(Q7Lang.L(
            "The nation of humankind.\nRaces: Barbarian, Human (male / female)\nClasses: Warrior, Rogue, Magician, Priest",
            "İnsanlığın ulusu.\nIrklar: Barbarian, İnsan (kadın / erkek)\nSınıflar: Savaşçı, Okçu, Büyücü, Rahip"));
        GetChildByID<CQ7UIString>(DorvaskNotice)?.SetString(Q7Lang.L(
            "The nation of the Morvish.\nRaces: Arch, Wrinkle and Puri Morvish, Morvish\nClasses: Warrior, Rogue, Magician, Priest",
            "Morvish'lerin ulusu.\nIrklar: Ark, Wrinkle ve Pury Morvish, Morvish\nSınıflar: Savaşçı, Okçu, Büyücü, Rahip"));
    }

    /// <summary>
    /// The pattern matches only a control that exists and whose text is exactly empty, so a missing
    /// control is passed over and a layout's own text, even a single space, is kept.
    /// </summary>
    private void Fill(string id, string text)
    {
        if (GetChildByID<CQ7UIString>(id) is { m_szString: "" } notice)
            notice.SetString(text);
    }
}
