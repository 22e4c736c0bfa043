namespace Velquor.Core;

// What only small screens have.
public sealed partial class CUIMobilAyar25
{
    public const int SATIR_YAZI_X = 30; // Where a row's text begins. In English: "row text".

    // Where the control for more than two values stands in its row, and its size. In English: "step".
    public const int KADEME_X = 296, KADEME_W = 308, KADEME_H = 58;

    private const string Costumes = "btn_kat_kostum", PkZone = "btn_kat_pk_bolgesi", BelowPkZone = "btn_kat_ses";

    /// <summary>Fits a row to what its option can be set to. In English: "mobile row".</summary>
    private static void MobilSatir25(CQ7UIBase row, Sat option)
    {
        SettingsChoice? choice = null;
        if (!option.IsSwitch)
        {
            var def = COption25.DefOf(option.Id);
            var names = Q7Lang.IsTurkish ? option.Secenek : option.SecenekEn ?? option.Secenek;
            var most = Math.Min(names?.Length - 1 ?? def?.Max ?? 1, option.Most);
            choice = new SettingsChoice(names == null ? def?.Min ?? 0 : 0, most, Math.Min(COption25.Get(option.Id), most), Math.Max(1, option.Adim), names,
                value => Set(option.Id, value));
        }
        HostArrangement25?.Arrange(row, choice);
    }

    /// <summary>Shows the tick of a switch; other rows have none. In English: "mobile tick".</summary>
    private static void MobilOnay25(CQ7UIBase tick, Sat option, bool on)
    {
        if (tick.m_bVisible != option.IsSwitch)
            tick.SetVisible(option.IsSwitch);
        if (option.IsSwitch)
            HostArrangement25?.Tick(tick, on);
    }

    /// <summary>Captions the buttons, when the panel is built and again in another language. In English: "mobile language labels".</summary>
    private void MobilDilEtiketleri25()
    {
        foreach (var category in s_Kat)
            DugmeYazi(category.Dugme, Q7Lang.L(category.En, category.Tr));
        DugmeYazi("btn_kaydet", Q7Lang.L("Save", "Kaydet"));
        DugmeYazi("btn_sifirla", Q7Lang.L("Reset settings", "Ayarları Sıfırla"));
        DugmeYazi("btn_yerlesim", Q7Lang.L("Reset layout", "Yerleşimi sıfırla"));
        CMobilVeri25.YerliYaziAra(this, "h2 'OYUN AYARLARI'", Baslik);
    }

    /// <summary>Puts the box for a number below the rows. In English: "mobile value row".</summary>
    private void MobilDegerSatiri25() => HostArrangement25?.PlaceNumber(this, [.. Rows.Select(row => row.Row)], Q7Lang.LUnicode("Minimum sell price", "Satış fiyatı sınırı"));

    /// <summary>Gives the description the room below the rows. In English: "align the mobile description".</summary>
    private void MobilAciklamaHizala25() => HostArrangement25?.FitDescription(this);

    /// <summary>Takes out the button of the costumes, which the bag has. In English: "remove the costume button".</summary>
    private void KostumDugmesiniKaldir25() => TakeOut(Costumes, s_Kat.Skip(1));

    // Those below it move up.
    private void TakeOut(string id, IEnumerable<Kat> categoriesBelow)
    {
        var below = categoriesBelow.Select(category => Find(category.Dugme)).OfType<CQ7UIBase>().ToArray();
        if (Find(id) is not { } button || below.Length == 0)
            return;
        button.SetVisible(false);
        var gap = CMobilYerli25.Aralik(below[0], button);
        foreach (var lower in below)
            CMobilYerli25.Asagi(lower, -gap);
        UiNative25.Nodes?.SyncBack(this);
    }

    private void ScrollCategories()
    {
        const float margin = 6;
        if (Find(s_Kat[0].Dugme) is not { } first || (m_KatKaydir = CMobilKaydir25.Kur(Find("lst_kategori"), first)) is not { } scroller)
            return;
        var buttons = s_Kat.Select(category => Find(category.Dugme)).OfType<CQ7UIBase>().ToArray();
        var height = buttons.Max(button => CMobilYerli25.Aralik(button, first) + CMobilYerli25.Boy(button, button.GetHeight()));
        foreach (var button in buttons)
            scroller.Ekle(button);
        scroller.Boy(height + margin);
    }
}
