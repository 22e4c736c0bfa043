/*
 * Runs a crafting window in which the player picks up to eleven bag items and the server names the
 * recipe they match. Each change of the picks goes through `SecimDegisti`, which clears the old
 * match and sends the chosen slots. `Eslesmeyi` stores a match and draws it, and `Ask` puts a
 * question to the player before it sends the recipe number. The match fields are shared by the
 * drawing, the tap on the result and the question, so they have to change together.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>Makes a new item of several that the player puts together. The server says which recipe they match.</summary>
public sealed partial class CUIItemCreator25 : CUIMobilCanta25
{
    /// <summary>The cells of what is put together. In English: "combine".</summary>
    public const int BIRLESTIR = 11;

    private const string Part = "yuva_", Result = "yuva_sonuc", Title = "Item Creator";

    private static CUIItemCreator25? s_p;

    // The recipe that the choice matches (eşleşen), 0 for none: what comes out (çıktı), how many (adet), its chance (oran) and cost.
    private ushort m_wEslesen, m_wAdet, m_wOran;
    private uint m_dwCikti, m_dwCrell;
    private (uint Item, int Count) _made; // What was made last, until something else is put together

    public override string PcId => "re_item_creator";

    public override string MobilId => "mobil_creator";

    public override string Baslik => Title;

    public override int AzamiSecim => BIRLESTIR;

    private static string NoMatch => Q7Lang.L("No recipe matches the slots.", "Yuvalara uyan tarif yok.");

    public static CUIItemCreator25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var i = 0; i < BIRLESTIR; i++)
            BindTap(ControlNumbers.Numbered(Part, i));
        BindTap(Result);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // Goes before the drawing below: with recipe 0, `Eslesmeyi` shows `_made`, and the item of
        // an earlier visit would appear again.
        _made = default;
        SecimCiz(Part, BIRLESTIR);
        if (!Mobil)
            Txt(this, "txt_bilgi", Q7Lang.L("Tap items in your bag to put them into the slots.", "Envanter: dokun, yuvaya koy."));
        Eslesmeyi(0, 0, 0, 0, 0);
        // Asks only while no recipes are held. `ResetStatics` empties the list, so the first
        // opening with another character asks again.
        if (Tarifler.Count == 0)
            Send(SYS_CREATOR, Recipes);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (SecimDokun(szID, Part))
            return true;
        switch (szID)
        {
            // One button has two uses: it closes the window on small screens and clears the choice
            // elsewhere. The case with the condition has to stand first.
            case "btn_iptal" when Mobil:
                Close();
                return true;
            case "btn_iptal":
                Sec();
                SecimDegisti();
                return true;
            case Result:
                // Product 0 means there is nothing to tell. A count of 0 or 1 gives the bare name,
                // and from 2 on the count is added.
                if (m_dwCikti != 0)
                    Txt(this, "txt_bilgi", m_wAdet < 2 ? ItemName(m_dwCikti) : Times(m_dwCikti, m_wAdet));
                return true;
            case "btn_birlestir":
                Ask();
                return true;
            default:
                return base.OnSlot(szID, pNode);
        }
    }

    protected override void SecimDegisti()
    {
        CantaCiz();
        SecimCiz(Part, BIRLESTIR);
        var picked = Picks;
        // An empty choice keeps `_made`, so the last product stays in view until the first new
        // pick.
        if (picked.Count > 0)
            _made = default;
        // Drops the old match before the server is asked. Otherwise the button would stay usable
        // and `Ask` could offer a recipe that belongs to the previous picks.
        Eslesmeyi(0, 0, 0, 0, 0);
        if (picked.Count == 0)
            return;
        // The body is the number of picks and then one byte for each bag slot: slots 3 and 7 are
        // sent as 2, 3, 7.
        var body = new Body().U8(picked.Count);
        foreach (var (slot, _) in picked)
            body.U8(slot);
        Send(SYS_CREATOR, Match, body);
    }

    protected override void Ciz()
    {
        CantaCiz();
        SecimCiz(Part, BIRLESTIR);
        // Draws from the stored match, so a redraw needs no new request.
        Eslesmeyi(m_wEslesen, m_wOran, m_dwCrell, m_dwCikti, m_wAdet);
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_secim", "Combine slots", "Birleştirme yuvaları");
        Etiket("btn_birlestir", "Combine", "Birleştir");
        Etiket("btn_iptal", "Clear", "Temizle");
    }

    // Hundredths of a percent, without zeros at the end.
    private static string Chance(int oran) => (oran / 100m).ToString("0.##", CultureInfo.InvariantCulture);

    private static string Times(uint item, int count) => string.Create(CultureInfo.InvariantCulture, $"{ItemName(item)} × {count}");

    /// <summary>Shows what the choice makes; nothing for recipe 0. In English: "the match".</summary>
    private void Eslesmeyi(ushort no, ushort oran, uint crell, uint product, ushort adet)
    {
        // The fields are set before anything is drawn, since `Kural` at the end reads
        // `m_wEslesen`.
        m_wEslesen = no;
        m_wOran = oran;
        m_dwCrell = crell;
        m_dwCikti = product;
        m_wAdet = adet;
        var (shown, count) = no == 0 ? _made : (product, adet);
        EsyaSimge(Result, shown, count);
        Etkin("btn_birlestir", no != 0);
        var own = Num(Crell());
        // The rate comes in hundredths of a percent: 1250 is shown as 12.5 and 10000 as 100.
        Txt(this, "txt_oran", no == 0 ? "" : Q7Lang.Fill(Q7Lang.L("Rate: %{0}", "Oran: %{0}"), Chance(oran)));
        Txt(this, "txt_crell", Mobil ? own
            : no == 0 ? Q7Lang.L("Crell: ", "Crell: ") + own
            : Q7Lang.Fill(Q7Lang.L("Cost: {0} Crell (you have {1})", "Bedel: {0} Crell (sende {1})"), Num(crell), own));
        // Has to come last: on small screens without a match it replaces the rate text that was
        // just emptied.
        Kural();
    }

    /// <summary>On small screens, tells what is needed as long as nothing matches. In English: "rule".</summary>
    private void Kural()
    {
        if (!Mobil || m_wEslesen != 0)
            return;
        // `Min`, `Max` and `Tarifler[0]` below all throw on an empty list.
        if (Tarifler.Count == 0)
        {
            Txt(this, "txt_oran", "");
            Txt(this, "txt_bilgi", "");
            return;
        }
        // Compares the texts as shown, so equal rates give one number instead of a range.
        var (least, most) = (Chance(Tarifler.Min(one => one.Oran)), Chance(Tarifler.Max(one => one.Oran)));
        Txt(this, "txt_oran", least == most
            ? Q7Lang.Fill(Q7Lang.L("Rate: %{0}", "Oran: %{0}"), least)
            : Q7Lang.Fill(Q7Lang.L("Rate: %{0} – %{1}", "Oran: %{0} – %{1}"), least, most));
        // Shows the ingredients of the first recipe only, as an example of what to put in.
        Txt(this, "txt_bilgi", string.Join(" + ", Tarifler[0].Girdi.Select(part => Q7Lang.Fill("{0}x {1}", part.Adet, ItemName(part.Esya)))));
    }

    private void Ask()
    {
        if (m_wEslesen == 0)
        {
            Txt(this, "txt_bilgi", NoMatch);
            return;
        }
        // The number is copied because the answer may come after the match has changed. The
        // callback then still sends the recipe that the question named.
        var (no, question) = (m_wEslesen, Q7Lang.L(
            "Create {0}? Chance %{1}, {2} Crell. On failure the Crell is spent{3}.", "{0} üretilsin mi? Şans %{1}, {2} Crell. Başarısızlıkta Crell gider{3}."));
        COffline2622Prompt.Choose(Title, Q7Lang.Fill(question, ItemName(m_dwCikti), Chance(m_wOran), Num(m_dwCrell),
            Q7Lang.L(" (inputs may be spent too)", " (girdiler de gidebilir)")), () => Send(SYS_CREATOR, Make, new Body().U16(no)), null);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "creator", "itemcreator");
        PanelKeys.Register(Toggle25, "creator");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        Tarifler.Clear();
    }
}
