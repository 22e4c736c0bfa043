/*
 * Shows the game's options one category at a time and puts changes into COption25 at once; Save
 * then stores and applies them. OnOpen loads the options and shows the first category, and OnSlot
 * sends a tap to a category, a row or a button. Press, Reset and the typed number change options
 * through Set, which keeps paired options in step. Ciz redraws from m_iKat and the present values,
 * so a handler changes state first and draws afterwards. Loot groups are the exception: their
 * state is asked of and changed through PM.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>The settings of the game for fingers. What is set counts for the running game once it is saved. In English: "mobile settings".</summary>
public sealed partial class CUIMobilAyar25 : CUIMobilYalniz25
{
    /// <summary>
    /// Graphics 1 fills these eight rows; Rows stops here, so a ninth option in a category would
    /// not be shown.
    /// </summary>
    private const int MostRows = 8;
    private const float RowStep = 1.0869565f, CheckEvery = 0.5f;
    private const string Row = "satir_onay", NumberBox = "kutu_deger", Number = "edt_deger", Description = "txt_aciklama";

    private static CUIMobilAyar25? s_p;

    private CMobilSatirlar25? m_Satir; // In English: "row".
    private int m_iKat; // In English: "category".
    private CMobilKaydir25? m_KatKaydir; // In English: "category scroller".
    private float m_fCizAn; // When the ticks are looked at again. In English: "moment of drawing".

    /// <summary>Arranges the engine's objects of the panel.</summary>
    public static ISettingsArrangement? HostArrangement25;

    public override string MobilId => "mobil_opt";

    public override string Baslik => Q7Lang.L("Game settings", "Oyun Ayarları");

    /// <summary>The category that shows. In English: "selected".</summary>
    public Kat Secili => s_Kat[Math.Clamp(m_iKat, 0, s_Kat.Length - 1)];

    private static string PriceName => Q7Lang.L("Minimum sell price", "Satış fiyatı sınırı");

    /// <summary>
    /// Pairs options with their row controls by index. It reads Secili while it is enumerated, so
    /// it follows m_iKat, and it skips an index without a control.
    /// </summary>
    private IEnumerable<(Sat Option, CQ7UIBase Row)> Rows
    {
        get
        {
            for (var i = 0; i < Math.Min(MostRows, Secili.Satir.Length); i++)
            {
                if (m_Satir?.Satir(i) is { } row)
                    yield return (Secili.Satir[i], row);
            }
        }
    }

    public static void Open25()
    {
        if (Get(ref s_p) is { IsShown: false } panel)
            panel.Open();
    }

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Satir = new CMobilSatirlar25(this, Row, RowStep, MostRows);
        for (var i = 0; i < m_Satir.Kapasite; i++)
            BindTap(m_Satir.Satir(i));
        if (!Mobil)
            return;
        KostumDugmesiniKaldir25();
        // The categories from Sound on move up into the gap. Both removals come before
        // ScrollCategories, which measures the height of the list from where the buttons then
        // stand.
        TakeOut(PkZone, s_Kat.SkipWhile(static category => category.Dugme != BelowPkZone)); // it is about bars and keys of the desktop
        ScrollCategories();
    }

    public override void OnOpen()
    {
        // Loading only when nothing is loaded keeps changes that were made but not saved when the
        // panel opens again.
        if (!COption25.Loaded)
            COption25.Load(COption25.IniPath());
        PM?.MobilLootBilinir25();
        Show(0);
        m_KatKaydir?.Basa();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || TimeGet() < m_fCizAn)
            return;
        m_fCizAn = TimeGet() + CheckEvery;
        // Ticks can change without a tap here, as loot groups do through PM. A value written into
        // a row's name is not looked at again until Ciz runs.
        OnayCiz();
        if (Mobil)
            MobilAciklamaHizala25();
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        DegerOku();
        Ciz();
        return true;
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (Array.FindIndex(s_Kat, category => category.Dugme == szID) is >= 0 and var chosen)
        {
            // The typed number belongs to the category that still shows, so it is read before
            // m_iKat changes; afterwards Secili.Deger would name another option or none.
            DegerOku();
            Show(chosen);
            return true;
        }
        switch (szID)
        {
            case Row:
                // On small screens a row that isn't a switch has its own control for the value, so
                // a tap on the row itself does nothing.
                if (Secili.Satir.ElementAtOrDefault(m_Satir!.Sira(pNode)) is { } option && (!Mobil || option.IsSwitch))
                    Press(option);
                return true;
            case "btn_kaydet":
                Save();
                return true;
            case "btn_sifirla":
                Reset();
                return true;
            case "btn_yerlesim": // In English: "layout"
                PM?.HudResetLayout25();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Takes over the number that was typed. In English: "read the value".</summary>
    public void DegerOku()
    {
        if (Secili.Deger.Length == 0 || Find<CQ7UIEdit>(Number)?.GetString() is not { } typed)
            return;
        // Text that can't be read as an amount leaves the option as it was.
        if (TypedAmount.TryRead(typed, out var value))
            Set(Secili.Deger, value);
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        MobilDilEtiketleri25();
        Txt(this, "txt_deger_ad", PriceName);
    }

    protected override void Ciz()
    {
        Txt(this, "txt_kategori", Q7Lang.L(Secili.En, Secili.Tr));
        CMobilVeri25.DizgiYaz(this, Description, Q7Lang.L(Secili.AciklamaEn, Secili.Aciklama));
        m_Satir?.Goster(Secili.Satir.Length, i => Secili.Satir[i]);
        foreach (var (option, row) in Rows)
        {
            var name = Q7Lang.L(option.En, option.Tr);
            // The desktop has no control for a stepped value, so the row's text carries it, as in
            // "FPS: 60".
            Txt(row, "txt_onay_ad", Mobil || option.Adim == 0 ? name : string.Create(CultureInfo.InvariantCulture, $"{name}: {COption25.Get(option.Id)}"));
            if (Mobil)
                MobilSatir25(row, option);
        }
        OnayCiz();

        var hasNumber = Secili.Deger.Length > 0;
        Vis(NumberBox, hasNumber);
        if (hasNumber)
        {
            if (Mobil)
                MobilDegerSatiri25();
            // A box with the focus is left alone, or a redraw would wipe out a number that is
            // still being typed.
            if (Find<CQ7UIEdit>(Number) is { } edit && !edit.HaveFocus())
                edit.Preset(COption25.Get(Secili.Deger).ToString(CultureInfo.InvariantCulture));
        }
        if (Mobil)
            MobilAciklamaHizala25();
    }

    /// <summary>Shows which switches are on. In English: "draw the ticks".</summary>
    private void OnayCiz()
    {
        foreach (var (option, row) in Rows)
        {
            if (COfflineUI.Find(row, "img_onay") is not { } tick)
                continue;
            // For an inverted row the tick is the opposite of the option: while weapon glows are
            // visible, "Hide weapon glows" has no tick. Stepped rows get none.
            var on = option.Group >= 0 ? Ozel(option) : option.Adim == 0 && COption25.On(option.Id) != option.Ters;
            if (Mobil)
                MobilOnay25(tick, option, on);
            else if (tick.m_bVisible != on)
                tick.SetVisible(on);
        }
    }

    /// <summary>Whether the server has a loot group on. In English: "special".</summary>
    private static bool Ozel(Sat option) => PM?.MobilLootAcik25(option.Group) == true;

    private void Show(int category)
    {
        m_iKat = category;
        SekmeSecili(Secili.Dugme);
        Ciz();
        m_fCizAn = TimeGet() + CheckEvery;
    }

    private void Press(Sat option)
    {
        if (option.Group >= 0)
        {
            // A false result means the group could not be set yet, so the player is told to try
            // again. The redraw below shows the state PM reports, not the one asked for.
            if (PM is { } main && CGameBase.s_pPlayer != null && !main.MobilLootAyarla25(option.Group, !Ozel(option)))
                SystemMsg(Q7Lang.L("Loot settings are loading, try again.", "Toplama ayarları yükleniyor, tekrar dene."));
            OnayCiz();
            return;
        }
        if (COption25.DefOf(option.Id) is not { } def)
            return;
        var next = COption25.Get(def.Id) + option.Adim;
        // A switch flips between 0 and 1. A stepped value starts over once it would pass the
        // maximum: in a range of 50 to 100 with step 5, 95 becomes 100 and 100 becomes 50.
        Set(def.Id, option.Adim == 0 ? COption25.On(def.Id) ? 0 : 1 : next > def.Max ? def.Min : next);
        Ciz();
    }

    // Shadows and water have two rows each, the desktop's plain ones and finer ones; a switch tells which pair counts. Here both do.
    private static void Set(string id, int value)
    {
        (string Id, int Value)? other = id switch
        {
            "DXType/SHADOW" => ("Graphic2/Shadow", 2 * value),
            "DXType/WATER" => ("Graphic2/Water", 2 * value),
            "Graphic2/Shadow" => ("DXType/SHADOW", (value + 1) / 2),
            "Graphic2/Water" => ("DXType/WATER", value),
            _ => null,
        };
        // Shadow quality is halved and rounded up for the plain type: 1 and 2 give 1, 3 and 4 give
        // 2. The other way, type 2 gives quality 4.
        COption25.Change(id, value);
        if (other is not var (same, alike))
            return;
        // This calls Change and not Set, or the partner would be mirrored back: quality 1 gives
        // type 1, which would then turn the quality into 2.
        COption25.Change(same, alike);
        COption25.Change("DXType/DXType", 0);
    }

    private void Save()
    {
        // Takes in a number whose edit was never confirmed with return, so that it is saved too.
        DegerOku();
        PM?.LootSyncTick25(); // saving reads the server's price back
        var isSaved = COption25.SaveChanges();
        // Applied even when saving failed, so the changes still count for the running game.
        COption25.Apply();
        if (isSaved)
            SystemMsg(Q7Lang.L("Settings saved.", "Ayarlar kaydedildi."));
        else
            CUIOption.TellNotSaved();
        Ciz();
    }

    private void Reset()
    {
        foreach (var id in Secili.Satir.Select(option => option.Id).Append(Secili.Deger))
        {
            // Ids that have no definition are passed over. The defaults are only set here, not
            // stored, until the player saves.
            if (id != "Language/LanguageSelect" && COption25.DefOf(id) is { } def) // a player who cannot read the default would not find back
                Set(id, def.Default);
        }
        // This must come before Ciz, which doesn't refill a box that has the focus.
        Find<CQ7UIEdit>(Number)?.KillFocus(); // else it keeps what was typed
        Ciz();
        // Loot groups are the server's, and stay.
        var page = Secili.Satir.Any(static option => option.Group < 0) ? Q7Lang.L(Secili.En, Secili.Tr) : PriceName;
        // In a category made up of loot groups alone only the price was reset, so the message
        // names the price and not the category.
        SystemMsg(Q7Lang.Fill(Q7Lang.L("\"{0}\" is reset. Tap \"Save\" to keep it so.", "\"{0}\" sıfırlandı. Öyle kalması için Kaydet'e dokun."), page));
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register("mobil_opt", Toggle25, "opt");

    /// <summary>
    /// The panel is held in a static field and would otherwise outlast the character it was opened
    /// for.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostArrangement25 = null;
}
