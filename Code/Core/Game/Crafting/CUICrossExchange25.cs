/*
 * Shows the bag items that can be changed and, once one is chosen, its targets in the same cells;
 * m_bCesit tells which of the two. Opening the panel or a change in the bag asks the server for
 * the list, and TakeItems fills m_L from the answer. Taps go through OnSlot to Tap, Choose or
 * Turn, which change the choice or the page and let Ciz redraw everything from the fields.
 * Donustur asks the player and sends the change, and TakeResult reports what came of it.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>Changes costumes, gloves and wings into others of their kind, for premium cash.</summary>
public sealed partial class CUICrossExchange25 : CUIMobil25, IFollowsBag
{
    /// <summary>The cells of a page. In English: "slots".</summary>
    public const int YUVA = 24;

    private const string Cell = "yuva_";
    private const float SecondsUntilAsked = 0.5f; // Things often move in the bag one after the other
    private const uint Affordable = 0xFF5CDB5C, TooDear = 0xFFFF5247;

    private static CUICrossExchange25? s_p;

    // Which item is chosen, -1 for none, which of its targets (hedef), and the page (sayfa).
    private int m_iSec = -1, m_iHedef, m_iSayfa;
    private bool m_bCesit; // The cells show the targets of the chosen item. In English: "variants".
    private int m_iCerceve = -1; // The cell with the frame
    private string _outcome = ""; // What came of the last change, until the player does something else
    private float _asksAt; // When the server is asked what can be changed now, 0 for never

    public override string PcId => "re_cross25";

    public override string MobilId => "mobil_cross";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Cross exchange", "Çapraz Takas");

    /// <summary>The chosen item. In English: "chosen".</summary>
    private Kayit? Secili => m_L.ElementAtOrDefault(m_iSec);

    /// <summary>
    /// Null without a chosen item or when that item has no targets. A renewed list may be shorter
    /// while m_iHedef is kept, so it is capped: 5 with three targets gives the last, 2.
    /// </summary>
    private Hedef? Target => Secili is { Hedefler: [_, ..] targets } ? targets[Math.Min(m_iHedef, targets.Count - 1)] : null;

    /// <summary>
    /// Needs a chosen item whenever m_bCesit is set. Choose sets the two together, and Ciz clears
    /// m_bCesit when the item is gone.
    /// </summary>
    private int Shown => m_bCesit ? Secili!.Hedefler.Count : m_L.Count;

    public static CUICrossExchange25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var i = 0; i < YUVA; i++)
            BindTap(ControlNumbers.Numbered(Cell, i));
        if (COfflineUI.UITable() != null)
            m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
        BindTap("yuva_eski");
        BindTap("yuva_yeni");
        BindTap("txt_yeni");
        CokSatir("txt_bilgi");
    }

    public override void OnOpen()
    {
        Bilgi(-1, 0);
        m_L.Clear();
        // Must be cleared before Choose, whose Ciz writes txt_bilgi just when the list has come.
        // That way "Loading..." stays until the answer.
        m_bListe = false;
        m_iSayfa = 0;
        _outcome = "";
        Choose(-1);
        Txt(this, "txt_bilgi", Q7Lang.L("Loading...", "Yükleniyor..."));
        AskForItems();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // Each tap first counts as a touch outside the tooltip, which makes Tick close it. Tap
        // takes this back when a target is chosen.
        m_bDisDokunus25 = m_iBilgi >= 0;
        _outcome = "";
        switch (szID)
        {
            case "yuva_yeni" or "txt_yeni":
                if (Secili is { Hedefler.Count: > 1 } item)
                {
                    // Goes round: with three targets, 2 is followed by 0.
                    m_iHedef = (m_iHedef + 1) % item.Hedefler.Count;
                    Ciz();
                }
                return true;
            case "yuva_eski":
                if (m_bCesit)
                {
                    m_iSayfa = 0;
                    Choose(-1);
                }
                return true;
            case "btn_onceki":
                Turn(m_iSayfa - 1);
                return true;
            case "btn_sonraki":
                Turn(m_iSayfa + 1);
                return true;
            case "btn_donustur":
                Donustur();
                return true;
        }
        var cell = Index(szID, Cell);
        // The cell's place in the whole list: cell 3 on page 1 is 3 + 24 = 27.
        if (cell >= 0)
            Tap(cell, cell + m_iSayfa * YUVA);
        return cell >= 0;
    }

    /// <summary>
    /// Each call moves the time on, so a row of changes leads to one question, half a second after
    /// the last. Tick asks only while the panel is visible; opening it asks anyway.
    /// </summary>
    public void OnBagChanged() => _asksAt = TimeGet() + SecondsUntilAsked;

    protected override void Yazilar()
    {
        base.Yazilar();
        DugmeYazi("btn_donustur", Q7Lang.L("Convert", "Dönüştür"));
        Etiket("txt_b_eski", "Old", "Eski");
        Etiket("txt_b_yeni", "New", "Yeni");
        Etiket("txt_b_cash", "Required Cash", "Gereken Cash");
        Etiket("txt_b_oran", "Rate", "Oran");
        Etiket("txt_b_sure", "Duration", "Süre");
    }

    protected override void Ciz()
    {
        var (item, target) = (Secili, Target);
        // Has to come before the cells are drawn, since they read the item's targets without a
        // null check.
        m_bCesit &= item != null;
        for (var i = 0; i < YUVA; i++)
        {
            var index = i + m_iSayfa * YUVA;
            // Past the end of either list the number is 0, which leaves the cell without an item.
            // Hedef is a struct, so its default needs no null check.
            var number = m_bCesit ? item!.Hedefler.ElementAtOrDefault(index).Esya : m_L.ElementAtOrDefault(index)?.Esya ?? 0;
            EsyaSimge(ControlNumbers.Numbered(Cell, i), number, 1);
        }
        // One page needs no page display, so 0 is passed up to 24 entries; 25 give 2.
        Sayfa(m_iSayfa, Shown > YUVA ? PagesOf(Shown) : 0);
        var heading = m_bCesit ? Q7Lang.L("VARIANTS", "ÇEŞİTLER") : Q7Lang.L("YOUR ITEMS", "EŞYALARIN");
        if (!Mobil)
            Txt(this, "txt_b_liste", heading);
        UiNative25.Nodes?.WriteFirst(this, "div.lab 'PUS", heading);

        EsyaSimge("yuva_eski", item?.Esya ?? 0, 1);
        Txt(this, "txt_eski", item == null ? "" : AdOz(item.Esya, item.Ozellik));
        EsyaSimge("yuva_yeni", target?.Esya ?? 0, target?.Adet ?? 0);
        Txt(this, "txt_yeni", target is { } named ? AdOz(named.Esya, named.Ozellik) : "");
        Txt(this, "txt_cash", m_dwCash == 0 ? Q7Lang.L("Free", "Ücretsiz") : Num(m_dwCash));
        // Having exactly the cost is enough, as in Donustur, which refuses by the same comparison.
        Str("txt_cash")?.SetColor(m_dwCash > m_dwTC ? TooDear : Affordable);
        Txt(this, "txt_oran", string.Create(CultureInfo.InvariantCulture, $"%{m_iOran}"));
        Txt(this, "txt_sure", item != null && target is { } lasting ? SureMetni(item, lasting) : Q7Lang.L("Stays the same", "Aynı kalır"));
        if (Find("btn_donustur") is { m_bVisible: false } button)
        {
            button.SetVisible(true);
            UiNative25.Nodes?.Unhide(button);
        }
        Etkin("btn_donustur", target != null);
        CerceveCiz();
        // Back among the items there is no target to tell of, so the tooltip goes.
        if (!m_bCesit)
            Bilgi(-1, 0);
        if (m_bListe)
            Txt(this, "txt_bilgi", _outcome.Length > 0 ? _outcome : WhatNext(item));
    }

    /// <summary>
    /// Rounds up, and is at least 1 so that page 0 exists for an empty list: 0 and 24 give 1, 25
    /// gives 2.
    /// </summary>
    private static int PagesOf(int count) => Math.Max(1, (count + YUVA - 1) / YUVA);

    /// <summary>An item with what sets it apart. In English: "name, attribute".</summary>
    private static string AdOz(uint item, string attribute) =>
        attribute.Length == 0 ? ItemName(item) : COfflineUI.Mobil25 ? attribute : $"{ItemName(item)} · {attribute}";

    /// <summary>How long the new item lasts. In English: "text of the time".</summary>
    private static string SureMetni(Kayit item, Hedef target)
    {
        // With a time of its own, the target's days count, and 0 means for ever. Otherwise the new
        // item takes over the end of the old one.
        if (item.Tur == OwnTime)
            return target.Gun < 1 ? Q7Lang.L("Permanent", "Süresiz") : Q7Lang.Fill(Q7Lang.L(target.Gun == 1 ? "{0} day" : "{0} days", "{0} gün"), target.Gun);
        if (item.Bitis == 0)
            return Q7Lang.L("Stays the same (permanent)", "Aynı kalır (süresiz)");
        var now = SimdiUnix();
        // Compared before subtracting, because a negative rest would turn into a huge number in
        // the cast to uint.
        var left = now < item.Bitis ? Sure((uint)(item.Bitis - now)) : Q7Lang.L("expired", "doldu");
        return Q7Lang.L("Stays the same (", "Aynı kalır (") + left + ")";
    }

    /// <summary>The seconds since 1970 (UTC). In English: "now".</summary>
    private static long SimdiUnix() => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    private string WhatNext(Kayit? item) =>
        m_L.Count == 0 ? Q7Lang.L(
            "No power-up store costume, Vorize glove or wing in your bag.", "Çantanda güç mağazası kostümü, Vorize eldiveni ya da kanat yok.")
        : item == null ? Q7Lang.L("Tap an item to convert.", "Dönüştürülecek eşyaya dokun.")
        : Q7Lang.L("Pick a variant, then Convert.", "Bir çeşit seç, sonra Dönüştür.");

    private void AskForItems()
    {
        // Cleared so that Tick does not ask again on the next frame.
        _asksAt = 0;
        Send(SYS, Items);
    }

    /// <summary>
    /// Begins with the first target of the item, or returns to the items with -1. The page is left
    /// as it is, so Tap and the old item's cell set it to 0 first.
    /// </summary>
    private void Choose(int index)
    {
        m_iSec = index;
        m_iHedef = 0;
        m_bCesit = index >= 0;
        Ciz();
    }

    private void Tap(int cell, int index)
    {
        // Cells beyond the end of the list do nothing in either branch.
        if (!m_bCesit && index < m_L.Count)
        {
            m_iSayfa = 0;
            Choose(index);
        }
        else if (m_bCesit && Secili is { } item && index < item.Hedefler.Count)
        {
            m_iHedef = index;
            // OnSlot has just set this for the same tap; left standing, it would make Tick close
            // the new tooltip at once.
            m_bDisDokunus25 = false;
            Bilgi(cell, item.Hedefler[index].Esya);
            Ciz();
        }
    }

    private void Turn(int page)
    {
        // With 30 entries, page 1 begins at 24 and is allowed, page 2 would begin at 48 and is
        // not.
        if (page < 0 || page * YUVA >= Shown)
            return;
        m_iSayfa = page;
        Ciz();
    }

    /// <summary>Frames the chosen target. In English: "draw the frame".</summary>
    private void CerceveCiz()
    {
        // Target 27 lies in cell 3 on page 1. On page 0 the result is 27, no cell of the page, so
        // nothing is framed.
        var cell = m_bCesit ? m_iHedef - m_iSayfa * YUVA : -1;
        if (cell is < 0 or >= YUVA)
            cell = -1;
        // m_iCerceve remembers the framed cell, so an unchanged frame is not drawn again and an
        // old one is taken off before the new one is set.
        if (cell == m_iCerceve)
            return;
        if (m_iCerceve >= 0)
            CMobilSecim25.Cerceve(Find(ControlNumbers.Numbered(Cell, m_iCerceve)), false);
        if (cell >= 0)
            CMobilSecim25.Cerceve(Find(ControlNumbers.Numbered(Cell, cell)), true);
        m_iCerceve = cell;
    }

    /// <summary>Asks whether to change the item. In English: "convert".</summary>
    private void Donustur()
    {
        if (Secili is not { } item || Target is not { } target)
        {
            Txt(this, "txt_bilgi", Q7Lang.L("Pick an item first.", "Önce eşya seç."));
            return;
        }
        if (m_dwCash > m_dwTC)
        {
            Box(MobileResult.NoMoney, Q7Lang.Fill(Q7Lang.L(
                "Not enough Cash ({0} needed, you have {1}).", "Cash yetersiz ({0} gerek, sende {1})."), Num(m_dwCash), Num(m_dwTC)));
            return;
        }
        var question = Q7Lang.Fill(Q7Lang.L(
            "{0} → {1}\nCash: {2} · Rate: %{3} · Duration: {4}\nConvert?", "{0} → {1}\nCash: {2} · Oran: %{3} · Süre: {4}\nDönüştürülsün mü?"),
            Named(item.Esya, item.Ozellik), Named(target.Esya, target.Ozellik), m_dwCash == 0 ? Q7Lang.L("free", "ücretsiz") : Num(m_dwCash), m_iOran,
            SureMetni(item, target));
        // At 100 percent there is no failure to warn of.
        if (m_iOran < 100)
            question += Q7Lang.L("\nOn failure the item stays, the Cash is spent.", "\nTutmazsa eşya kalır, cash gider.");
        // Filled before the question is shown, so that the answer sends exactly the items it
        // named, even if the list or the choice changes meanwhile.
        var body = new Body().U8(item.Yuva).U32(item.Esya).U32(target.Esya);
        COffline2622Prompt.Choose(Title, question, () => Send(SYS, Convert, body), null);

        static string Named(uint number, string attribute) => attribute.Length == 0 ? ItemName(number) : $"{ItemName(number)} ({attribute})";
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "cross", "capraz", "çapraz");
        PanelKeys.Register(Toggle25, "cross");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
