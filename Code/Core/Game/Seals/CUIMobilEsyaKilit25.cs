using static Velquor.Core.COffline2622ItemSeal;
using static Velquor.Core.COffline2622Seal;

namespace Velquor.Core;

/// <summary>Seals items against theft with fingers: first the player types his key, then he picks the item. In English: "mobile item lock".</summary>
public sealed class CUIMobilEsyaKilit25 : CUIMobilYalniz25, IFollowsBag
{
    public const int CANTA = BagCells; // In English: "bag".
    public const int UCRET = Fee; // In English: "fee".

    private const string Cell = "canta_", Chosen = "yuva_secim", Key = "edt_sifre";

    private static CUIMobilEsyaKilit25? s_p;

    // What shows in either step (adım).
    private static readonly string[] s_Adim1 = ["grp_s1_ikon", "grp_s1_metin", Key, "btn_tamam", "grp_adimlar", "grp_kilitli_bas", "lst_kilitli"];
    private static readonly string[] s_Adim2 = ["grp_s2_ust", "grp_s2_btn", "grp_s2_env", "grp_s2_grid"];

    // The slots with sealed items. In English: "locked slots".
    private readonly List<int> m_KilitliYuva = [];
    private RowList? m_Kilitli;

    private string m_szSifre = ""; // In English: "password".
    private int m_iSec = -1; // The slot of the chosen item, -1 for none
    private uint m_dwSec; // Its number: another item may have come into the slot.
    private bool m_bAdim2;

    // The last request.
    private byte m_byTur;
    private uint m_dwEsya;
    private byte m_byYuva;

    public override string MobilId => "mobil_seal";

    public override string Baslik => Q7Lang.L("Lock item · Unlock", "Eşya Kilitle · Kilidi Aç");

    // The chosen item, while it lies where it was chosen.
    private __IconItemSkill? Secili => Canta(m_iSec) is { } item && EsyaNo(item) == m_dwSec ? item : null;

    /// <summary>Opens the panel; false when there is none, and the desktop's window has to do. In English: "open".</summary>
    /// <param name="toggle">Whether an open one closes.</param>
    public static bool Ac25(bool toggle)
    {
        if (!CGameProcMain.MobilSet25("mobil_seal") || Get(ref s_p) is not { } panel)
            return false;
        if (!panel.IsShown)
            panel.Open();
        else if (toggle)
            panel.Close();
        return true;
    }

    /// <summary>Takes an answer of the server; false when the panel is closed. The item in the bag has its new seal already. In English: "result".</summary>
    public static bool Sonuc25(byte type, byte result, uint item, int position)
    {
        if (s_p is not { IsShown: true } panel || type > SealRequest.Unlock)
            return false;
        if (result == SealRequest.Done)
        {
            SystemMsg(Q7Lang.Ui(type == SealRequest.Lock ? "The item is sealed." : "The seal of the item is lifted."));
            // Whoever has chosen the next one meanwhile goes on with it.
            if (panel.m_iSec >= 0 && panel.m_iSec != position)
            {
                panel.Ciz();
                return true;
            }
            panel.m_iSec = -1;
            panel.Adim(false);
        }
        else if (result == SealRequest.NoCodeYet && item == panel.m_dwEsya)
        {
            COffline2622SealKey.AskNew(key =>
            {
                if (panel.IsShown)
                    panel.m_szSifre = key;
                panel.Gonder(panel.m_byTur, panel.m_dwEsya, panel.m_byYuva, key);
            });
        }
        else
        {
            SystemMsg(Told(FailureText(result, type == SealRequest.Lock)));
        }
        return true;
    }

    /// <summary>Whether an item can be sealed or released here, and if not, why. In English: "suitable".</summary>
    public static bool Uygun(__IconItemSkill? item, out string reason)
    {
        var suits = item != null && CanSeal(item);
        reason = item == null || suits ? "" : Told(TextNotSealable);
        return suits;
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Kilitli = new RowList(this, "lst_kilitli", "satir_kilitli", CANTA, true);
        for (var slot = 0; slot < CANTA; slot++)
            BindTap(ControlNumbers.Numbered(Cell, slot));
        BindTap(Chosen);
    }

    public override void OnOpen()
    {
        Forget();
        Adim(false);
    }

    /// <summary>The key does not outlive the open panel.</summary>
    public override void Close()
    {
        Forget();
        base.Close();
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        TakeKey();
        return true;
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case Chosen:
                Choose(-1);
                return true;
            case "btn_tamam":
                TakeKey();
                return true;
            case "btn_s2_onayla":
                Confirm();
                return true;
            case "btn_s2_iptal":
                Close();
                return true;
        }
        if (Index(szID, Cell) is not (>= 0 and var slot))
            return false;
        if (Uygun(Canta(slot), out var reason))
            Choose(slot == m_iSec ? -1 : slot);
        else if (reason.Length > 0)
            SystemMsg(reason);
        return true;
    }

    public void OnBagChanged() => Ciz();

    protected override void Yazilar()
    {
        base.Yazilar();
        // The note tells players how they come by a key.
        Txt(Find("grp_s1_metin"), "metin", Told(COffline2622SealKey.TextNote).Trim());
    }

    protected override void Ciz()
    {
        if (m_bAdim2)
            DrawBag();
        else
            DrawLocked();
    }

    /// <summary>Shows the first step or the second one. In English: "step".</summary>
    private void Adim(bool second)
    {
        m_bAdim2 = second;
        foreach (var id in s_Adim1)
            CMobilVeri25.YerliGoster(this, id, !second);
        foreach (var id in s_Adim2)
            CMobilVeri25.YerliGoster(this, id, second);
        Ciz();
    }

    private void DrawLocked()
    {
        m_KilitliYuva.Clear();
        for (var slot = 0; slot < CANTA; slot++)
        {
            if (Canta(slot)?.byFlag25 == FLAG_SEALED)
                m_KilitliYuva.Add(slot);
        }
        if (m_Kilitli is not { Ok: true } rows)
            return;
        var shown = Math.Min(rows.Capacity, m_KilitliYuva.Count);
        rows.Show(shown, i => (m_KilitliYuva[i], EsyaNo(Canta(m_KilitliYuva[i]))));
        for (var i = 0; i < shown; i++)
        {
            var (row, item) = (rows.Row(i), Canta(m_KilitliYuva[i])!);
            Txt(row, "txt_esya", ItemName(EsyaNo(item)));
            Txt(row, "txt_ucret", Q7Lang.L("unlock ", "kilit açma ") + Num(UCRET) + " Crell");
            EsyaSimge(COfflineUI.Find(row, "yuva_kilitli"), EsyaNo(item), item.iCount);
        }
    }

    private void DrawBag()
    {
        var chosen = Secili;
        if (chosen == null)
            m_iSec = -1;
        for (var slot = 0; slot < CANTA; slot++)
            ShowOwn(ControlNumbers.Numbered(Cell, slot), slot == m_iSec ? null : Canta(slot));
        ShowOwn(Chosen, chosen);
        Txt(this, "txt_s2_crell", Num(Crell()));
        Etkin("btn_s2_onayla", chosen != null);
    }

    private void Choose(int slot)
    {
        (m_iSec, m_dwSec) = (slot, EsyaNo(Canta(slot)));
        Ciz();
    }

    private void TakeKey()
    {
        var key = Find<CQ7UIEdit>(Key)?.GetString().Trim() ?? "";
        if (key.Length != COffline2622SealKey.KEY_LEN || !key.All(char.IsAsciiDigit))
        {
            SystemMsg(Q7Lang.Fill(Q7Lang.L("The item lock key has {0} digits.", "Eşya kilit şifresi {0} hanedir."), COffline2622SealKey.KEY_LEN));
            return;
        }
        m_szSifre = key;
        m_iSec = -1;
        Adim(true);
    }

    private void Confirm()
    {
        if (Secili is not { } item)
        {
            SystemMsg(Told(SealPickWindow.TextPickOne));
            return;
        }
        var isLocked = item.byFlag25 == FLAG_SEALED;
        if (!isLocked && Crell() < UCRET)
        {
            SystemMsg(Told(TextTooPoor));
            return;
        }
        var (type, number) = (isLocked ? SealRequest.Unlock : SealRequest.Lock, EsyaNo(item));
        var (slot, key) = ((byte)m_iSec, m_szSifre);
        COffline2622Prompt.Choose(Baslik, Told(isLocked ? TextAskLift : TextAskSeal), () => Gonder(type, number, slot, key), null);
    }

    /// <summary>Asks the server. In English: "send".</summary>
    private void Gonder(byte type, uint item, byte slot, string key)
    {
        m_byTur = type;
        m_dwEsya = item;
        m_byYuva = slot;
        HostItemSeal?.Invoke(type, item, slot, key);
    }

    private void Forget()
    {
        m_szSifre = "";
        m_iSec = -1;
        Find<CQ7UIEdit>(Key)?.SetString("");
    }

    private static string Told(uint text) => COffline2622Seal.Txt(text);

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(() => Ac25(true), "seal");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
