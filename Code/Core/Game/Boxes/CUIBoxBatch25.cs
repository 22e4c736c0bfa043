/*
 * Lets the player pick one stack of the bag, a count and a destination, and asks the server to
 * open that many. A tap reaches OnSlot, which picks through Choose, asks for a count or sends the
 * start through Begin; the answers set m_bCalisiyor and fill m_Cikan, and Ciz draws from these
 * fields. While m_bCalisiyor is set, the taps and ticks handled here leave the pick, the count and
 * the destination as they are. The one panel is kept in s_p, which Get fills and the character
 * reset drops.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>Opens many gems, pieces or chests of a stack in one run, which the player can stop.</summary>
public sealed partial class CUIBoxBatch25 : CUIMobilCanta25
{
    /// <summary>How many a run opens at most. In English: "most".</summary>
    public const int AZAMI = 100;

    private const int MostRows = 50, OutputCells = 3;
    /// <summary>
    /// Bag and Output are beginnings of ids that a cell number follows; Stack and RowCell are whole
    /// ids.
    /// </summary>
    private const string Bag = "canta_", Stack = "yuva_kutu", Output = "yuva_cikti_", RowCell = "yuva_esya";

    private static CUIBoxBatch25? s_p;

    /// <summary>
    /// Stays 0 until a stack is chosen, then lies between 1 and AZAMI; Ciz lowers it when the stack
    /// has shrunk.
    /// </summary>
    private int m_iAdet; // How many to open. In English: "count".

    // The finds go to the warehouse (depo); by hand (elle), each start opens one, on small screens; the ticks there want to be shown (deri: skin).
    private bool m_bDepo, m_bElle = true, m_bDeriGerek = true;
    private RowList? m_Rows;

    public override string PcId => "re_box_batch";

    public override string MobilId => "mobil_gem";

    public override string Baslik => Title;

    public override int AzamiSecim => 1;

    /// <summary>Whether a start on small screens opens the whole stack, and whether the finds go to the warehouse.</summary>
    public static (bool IsWhole, bool ToStore) Ticks => s_p is { } panel ? (!panel.m_bElle, panel.m_bDepo) : default;

    private static string Title => Q7Lang.L("Batch open", "Toplu açma");

    /// <summary>
    /// Looked up in the bag at each use, so it follows changes of the stack; null when nothing is
    /// picked or the cell is empty.
    /// </summary>
    private __IconItemSkill? Picked => Picks is [var pick, ..] ? Canta(pick.Slot) : null;

    public static CUIBoxBatch25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        BindTap(Stack);
        // The cells of the rows share one id, so OnSlot tells them apart by the node that was
        // tapped.
        m_Rows = new RowList(this, "lst_cikti", "satir_cikti", MostRows, bKaydir: false) { Created = row => BindTap(COfflineUI.Find(row, RowCell)) };
        for (var i = 0; i < OutputCells; i++)
            BindTap(ControlNumbers.Numbered(Output, i));
        // Show may put line breaks into this text, one line for each find.
        if (!Mobil)
            CokSatir("txt_ilerleme");
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // Cleared even during a run, so that a start that got no answer does not block the button
        // after the panel is opened again.
        _isAsking = false;
        // A run outlives the closing of the panel: its count, finds and progress text are kept for
        // when it is shown again.
        if (!m_bCalisiyor)
        {
            m_iAdet = 0;
            ForgetFinds();
            Txt(this, "txt_ilerleme", "");
        }
        Ciz();
        Txt(this, "txt_bilgi", Q7Lang.L("Tap a gem, piece or chest in your bag.", "Çantadan gem, parça ya da sandığa dokun."));
        m_bDeriGerek = true;
    }

    public override void Tick()
    {
        base.Tick();
        // The request stays pending while the panel is hidden, and is met once at the first tick
        // that shows it.
        if (!m_bDeriGerek || !m_bVisible || !Mobil)
            return;
        m_bDeriGerek = false;
        SeciliDeri("chk_elle", m_bElle);
        SeciliDeri("btn_depo", m_bDepo);
    }

    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "chk_elle")
            return false;
        SwitchWhole();
        return true;
    }

    /// <summary>Ticks or unticks that a start opens the whole stack; not while one is being opened.</summary>
    public void SwitchWhole()
    {
        // XOR with true turns the tick over, with false it leaves it: when idle true becomes
        // false, during a run true stays true.
        m_bElle ^= !m_bCalisiyor;
        TicksChanged();
    }

    /// <summary>The same for sending the finds to the warehouse.</summary>
    public void SwitchStore()
    {
        m_bDepo ^= !m_bCalisiyor;
        TicksChanged();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // During a run a tap on the bag is not taken here and ends in the default case, which
        // returns false.
        if (!m_bCalisiyor && Index(szID, Bag) is >= 0 and var slot)
        {
            if (Canta(slot) is { } item)
                Choose(slot, item);
            return true;
        }
        if (Index(szID, Output) is >= 0 and var cell)
        {
            Name(cell);
            return true;
        }
        switch (szID)
        {
            case Stack:
                if (!m_bCalisiyor)
                {
                    Sec();
                    Ciz();
                }
                return true;
            case "btn_depo":
                SwitchStore();
                return true;
            case "btn_adet" or "txt_adet":
                AskCount();
                return true;
            case "btn_baslat":
                Begin();
                return true;
            case "btn_durdur":
                // Only asks for the end; m_bCalisiyor stays set until the summary arrives.
                if (m_bCalisiyor)
                    Send(SYS_KUTU, Stop);
                return true;
            case RowCell when m_Rows is { Ok: true } rows:
                Name(rows.IndexOf(pNode));
                return true;
            default:
                return false;
        }
    }

    protected override string? Uygun(int iSlot, __IconItemSkill sp) => m_bCalisiyor ? Q7Lang.L("A job is running.", "Bir iş sürüyor.") : null;

    protected override void SecimDegisti() => Ciz();

    protected override void Ciz()
    {
        CantaCiz();
        var stack = Picked;
        // Comes before the count is drawn: with 80 chosen and 30 left in the stack, it becomes 30.
        if (stack != null && !m_bCalisiyor)
            m_iAdet = Math.Min(m_iAdet, MostOf(stack));
        EsyaSimge(Stack, EsyaNo(stack), stack?.iCount ?? 0);
        Txt(this, "txt_adet", stack == null ? "" : Times(EsyaNo(stack), m_iAdet));
        if (!Mobil)
            DugmeYazi("btn_depo", m_bDepo ? Q7Lang.L("To warehouse: on", "Depoya gönder: açık") : Q7Lang.L("To warehouse: off", "Depoya gönder: kapalı"));
        for (var i = 0; i < OutputCells; i++)
        {
            // Past the last find this gives item 0 and count 0, so cells do not keep finds of an
            // earlier run.
            var (item, count) = m_Cikan.ElementAtOrDefault(i);
            EsyaSimge(ControlNumbers.Numbered(Output, i), item, count);
        }
        Etkin("btn_baslat", stack != null && !m_bCalisiyor);
        Etkin("btn_durdur", m_bCalisiyor);
        CiktiCiz();
    }

    /// <summary>
    /// The caption of btn_depo is missing here because it depends on m_bDepo; Ciz writes it.
    /// </summary>
    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_secim", "To open", "Kırılacak");
        Etiket("btn_baslat", "Start", "Başlat");
        Etiket("btn_durdur", "Stop", "Durdur");
        Etiket("btn_adet", "Count", "Adet");
    }

    /// <summary>
    /// A stack of 37 gives 37, one of 250 gives 100, and a count of 0 gives 1.
    /// </summary>
    private static int MostOf(__IconItemSkill stack) => Math.Clamp(stack.iCount, 1, AZAMI);

    private static string Times(uint item, int count) => string.Create(CultureInfo.InvariantCulture, $"{ItemName(item)} × {count}");

    /// <summary>Shows what came out. In English: "draw the output".</summary>
    private void CiktiCiz()
    {
        if (m_Rows is not { Ok: true } rows)
            return;
        // Finds beyond the capacity of the list are not shown, but stay in m_Cikan.
        var shown = Math.Min(rows.Capacity, m_Cikan.Count);
        rows.Show(shown, i => m_Cikan[i].Item);
        for (var i = 0; i < shown; i++)
        {
            var ((item, count), row) = (m_Cikan[i], rows.Row(i));
            Txt(row, "txt_ad", ItemName(item));
            Txt(row, "txt_adet", count.ToString(CultureInfo.InvariantCulture));
            Txt(row, "txt_yer", m_CikanYer[i] == Warehouse ? Q7Lang.L("Warehouse", "Depo") : Q7Lang.L("Bag", "Çanta"));
            EsyaSimge(COfflineUI.Find(row, RowCell), item, count);
        }
    }

    private void Choose(int slot, __IconItemSkill stack)
    {
        Sec(slot);
        // Suggests the whole stack, up to AZAMI; set before Ciz, which shows it.
        m_iAdet = MostOf(stack);
        Ciz();
    }

    private void Name(int output)
    {
        // A tapped cell may hold no find, and a row may not be found; both are passed over.
        if (output >= 0 && output < m_Cikan.Count)
            Txt(this, "txt_bilgi", Times(m_Cikan[output].Item, m_Cikan[output].Count));
    }

    // A touch turns the tick over by itself, also that of a run that goes on as it began.
    private void TicksChanged()
    {
        m_bDeriGerek = true;
        Ciz();
    }

    private void AskCount()
    {
        if (m_bCalisiyor)
            return;
        if (Picked is not { } stack)
        {
            SystemMsg(Q7Lang.L("Choose a box in the bag first.", "Önce çantadan bir kutu seç."));
            return;
        }
        var most = MostOf(stack);
        var question = Q7Lang.Fill(Q7Lang.L("How many to open? (1-{0})", "Kaç adet açılsın? (1-{0})"), most);
        COffline2622Prompt.Ask(Baslik, question, m_iAdet.ToString(CultureInfo.InvariantCulture), answer =>
        {
            // An unreadable answer leaves the count as it was; 500 typed for a stack of 37 becomes
            // 37.
            if (!TypedAmount.TryRead(answer, out var count))
                return;
            m_iAdet = Math.Clamp(count, 1, most);
            Ciz();
        });
    }

    private void Begin()
    {
        if (Picked is not { } stack)
        {
            Txt(this, "txt_bilgi", Q7Lang.L("Select an item first.", "Önce eşya seç."));
            return;
        }
        if (m_bCalisiyor || _isAsking)
            return;
        // Set until TakeStart gets the answer or the panel is opened again.
        _isAsking = true;
        ForgetFinds();
        // On small screens m_bElle overrides the count: with 40 set, 1 is sent. Otherwise a count
        // still at 0 is sent as 1.
        var count = Mobil && m_bElle ? 1 : Math.Max(1, m_iAdet);
        Send(SYS_KUTU, Start, new Body().U8(Picks[0].Slot).U32(EsyaNo(stack)).U16(count).U8(m_bDepo ? 1 : 0));
        Txt(this, "txt_ilerleme", Q7Lang.L("Starting...", "Başlıyor..."));
    }

    /// <summary>
    /// Empties both lists at once, since they share their index.
    /// </summary>
    private void ForgetFinds()
    {
        m_Cikan.Clear();
        m_CikanYer.Clear();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "boxes", "toplu", "kutu");
        PanelKeys.Register(Toggle25, "gem");
    }

    /// <summary>
    /// Count, ticks and finds belong to the instance, so the next character's panel begins with the
    /// defaults.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
