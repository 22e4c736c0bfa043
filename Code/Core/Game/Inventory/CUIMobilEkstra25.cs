namespace Velquor.Core;

/// <summary>A page of the magic bag above the bag: a tap moves an item between them. It takes the place of the inventory. In English: "mobile extra".</summary>
public sealed class CUIMobilEkstra25 : CUIMobilYalniz25
{
    public const int YUVA = 12; // In English: "slots".
    public const int SAYFA = 3; // In English: "pages".
    public const int CANTA = COffline2622Seal.BagCells; // In English: "bag".

    private const string Layout = "mobil_extra", PageCell = "ekstra_", BagCell = "canta_";
    private const int NoBag = 2, Full = 3;

    private static CUIMobilEkstra25? s_p;

    // What each cell shows, those of the page first. In English: "item" and "count".
    private readonly uint[] m_Esya = new uint[YUVA + CANTA];
    private readonly int[] m_Adet = new int[YUVA + CANTA];
    private readonly CQ7UIBase?[] m_cells = new CQ7UIBase?[YUVA + CANTA];

    private int m_iSayfa;
    private bool m_bTam; // Everything is drawn again. In English: "full".

    public override string MobilId => Layout;

    public override string Baslik => Q7Lang.L("Extra inventory", "Ekstra Envanter");

    private static CUIInventory? Inventory => PM?.m_pUIInventory;

    /// <summary>Opens the panel in place of the inventory, or the other way round; false when there is none. In English: "switch".</summary>
    public static bool Gecis25()
    {
        if (!CGameProcMain.MobilSet25(Layout))
            return false;
        if (s_p is { IsShown: true } open)
        {
            open.Close();
            if (Inventory is { m_bVisible: false })
                PM!.CommandToggleUIInventory();
            return true;
        }
        if (Get(ref s_p) is not { } panel)
            return false;
        if (Inventory is { m_bVisible: true })
            PM!.CommandToggleUIInventory();
        panel.Open();
        return true;
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var i = 0; i < m_cells.Length; i++)
        {
            m_cells[i] = Find(i < YUVA ? ControlNumbers.Numbered(PageCell, i) : ControlNumbers.Numbered(BagCell, i - YUVA));
            BindTap(m_cells[i]);
        }
    }

    public override void OnOpen() => Turn(0);

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible)
            Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (Inventory is not { } inventory)
            return false;
        switch (szID)
        {
            case "btn_onceki":
                Turn(Math.Max(0, m_iSayfa - 1));
                return true;
            case "btn_sonraki":
                Turn(Math.Min(SAYFA - 1, m_iSayfa + 1));
                return true;
            case "btn_envanter":
                return true; // its own command does it
        }
        if (Index(szID, PageCell) is >= 0 and < YUVA and var cell)
        {
            var stored = cell + YUVA * m_iSayfa;
            Move(() => inventory.MobilBuyulu25(stored), () => inventory.MobilCantayaAl25(stored));
            return true;
        }
        if (Index(szID, BagCell) is not (>= 0 and var slot))
            return false;
        var page = m_iSayfa;
        Move(() => Canta(slot), () => PutIntoPage(inventory, slot, page));
        return true;
    }

    protected override void Ciz()
    {
        if (Inventory is not { } inventory)
            return;
        for (var i = 0; i < m_cells.Length; i++)
        {
            var item = i < YUVA ? inventory.MobilBuyulu25(i + YUVA * m_iSayfa) : Canta(i - YUVA);
            var (number, count) = (EsyaNo(item), item?.iCount ?? 0);
            if (!m_bTam && (number, count) == (m_Esya[i], m_Adet[i]))
                continue;
            (m_Esya[i], m_Adet[i]) = (number, count);
            EsyaSimge(m_cells[i], number, count);
        }
        if (m_bTam)
            Sayfa(m_iSayfa, SAYFA);
        m_bTam = false;
    }

    private void Turn(int page)
    {
        (m_iSayfa, m_bTam) = (page, true);
        Ciz();
    }

    // When the server has answered, something else may lie there.
    private void Move(Func<__IconItemSkill?> place, Action move)
    {
        if (place() is not { } item)
            return;
        OnceAnswered(() =>
        {
            if (m_bVisible && place()?.GetItemID() == item.GetItemID())
                move();
        });
    }

    private static void PutIntoPage(CUIInventory inventory, int slot, int page)
    {
        switch (inventory.MobilBuyuluyeKoy25(slot, page))
        {
            case Full:
                PM!.MsgOutput(fmt.format_text_resource(TextResources.IDS_INV_ITEM_FULL), LineColor.Loss);
                break;
            case NoBag:
                SystemMsg(Q7Lang.L("No magic bag is worn for this page.", "Bu sayfanın büyülü çantası takılı değil."));
                break;
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
