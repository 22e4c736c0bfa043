namespace Velquor.Core;

// The captions that panels share. Layouts for small screens bring their own.
public abstract partial class CUIMobil25
{
    // In English: "label".
    private static readonly Dictionary<string, (string En, string Tr)> s_Etiket = new(StringComparer.OrdinalIgnoreCase)
    {
        ["btn_ara"] = ("Search", "Ara"),
        ["tab_kat_0"] = ("All", "Hepsi"),
        ["tab_kat_1"] = ("Weapons", "Silah"),
        ["tab_kat_2"] = ("Armour", "Zırh"),
        ["tab_kat_3"] = ("Jewellery", "Takı"),
        ["tab_kat_4"] = ("Materials", "Malzeme"),
        ["btn_sira_0"] = ("Item name", "Eşya Adı"),
        ["btn_sira_1"] = ("Count", "Adet"),
        ["btn_sira_2"] = ("Open for", "Açık"),
        ["btn_sira_3"] = ("Price", "Fiyat"),
        ["btn_satin_al"] = ("Buy", "Satın Al"),
        ["btn_pazarim"] = ("My stall", "Pazarım"),
        ["btn_onceki"] = ("<", "<"),
        ["btn_sonraki"] = (">", ">"),
        ["btn_ac"] = ("Open", "Aç"),
        ["txt_sonuc"] = ("Result", "Sonuç"),
        ["txt_canta"] = ("Bag - tap to put into a slot", "Envanter - dokun, yuvaya koy"),
        ["txt_malz"] = ("Booster", "Artırıcı"),
        ["txt_b_ekl"] = ("Added", "Eklenme"),
        ["txt_b_son"] = ("Last login", "Son giriş"),
        ["txt_b_npc"] = ("NPC", "NPC"),
        ["txt_b_pk"] = ("Players", "Oyuncu"),
        ["txt_b_hasar"] = ("Damage", "Hasar"),
        ["txt_b_iyi"] = ("Healing", "İyileştirme"),
        ["txt_b_dorvask"] = ("Dorvask", "Dorvask"),
        ["txt_b_vantiel"] = ("Vantiel", "Vantiel"),
        ["txt_b_kat"] = ("Category", "Kategori"),
    };

    /// <summary>Writes a caption on a button or a text of the desktop's layout. In English: "label".</summary>
    public void Etiket(string szID, string en, string tr) => Caption(Find(szID), en, tr);

    // Asks for no id, so that a layout may have any of them.
    private void Label(CQ7UIBase around)
    {
        foreach (var control in around.m_Children)
        {
            if (s_Etiket.TryGetValue(control.m_szID, out var text))
                Caption(control, text.En, text.Tr);
            Label(control);
        }
    }

    private void Caption(CQ7UIBase? control, string en, string tr)
    {
        if (Mobil)
            return;
        if (control is CQ7UIButton)
            COfflineUI.SetButtonText(control, Q7Lang.L(en, tr));
        else
            (control as CQ7UIString)?.SetString(Q7Lang.L(en, tr));
    }
}
