/*
 * Shows which devices are trusted for the account, and lets the player turn protection on or add
 * the present device. Opening the window sends a request; the reply is read by TakeList into the
 * four flags, m_iAzami and m_Liste, and Ciz then draws everything from these. Both buttons ask for
 * a device name in a prompt and send it with their own operation code, whose result comes back as
 * a message to the player. The one window is held in s_p, which a reset of the character drops.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>The devices that may log in to the player's account. "/safe" opens it.</summary>
public sealed partial class CUISafeDevice25 : CUIMobil25
{
    private const int MostRows = 50, LongestName = 40, UsualLimit = 5;

    /// <summary>
    /// While this is null, Recv passes over a status packet without reading it.
    /// </summary>
    private static CUISafeDevice25? s_p;

    /// <summary>What the device's system calls its model and the device itself.</summary>
    public static Func<(string Model, string Name)>? HostDevice25;

    private readonly List<Cihaz> m_Liste = []; // In English: "list".
    private RowList? m_Rows;

    // The server offers protection (küresel: global), it is on for the account, the server knows this device, and trusts it.
    private bool m_bKuresel, m_bHesap, m_bBilinir, m_bGuvenilir;
    /// <summary>
    /// Stands only until the first successful reply, which brings the server's own limit.
    /// </summary>
    private int m_iAzami = UsualLimit; // In English: "most".

    public override string PcId => "re_safe_device";

    public override string MobilId => "mobil_safe";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Secure device", "Güvenli cihaz");

    public static CUISafeDevice25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    /// <summary>What a device is called unless the player names it. In English: "default name".</summary>
    public static string VarsayilanAd()
    {
        // Without a hook both parts are empty, which leads to the translated default below.
        var (model, device) = HostDevice25?.Invoke() ?? ("", "");
        // The model is preferred, and the device's own name steps in when the model is empty or
        // "n/a": ("n/a", "Desk") gives "Desk". A name of 45 characters is cut to its first 40.
        var name = model is "" or "n/a" ? device : model;
        return name.Length == 0 ? Q7Lang.L("My device", "Cihazım") : name[..Math.Min(name.Length, LongestName)];
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_cihaz", "satir_cihaz", MostRows, bKaydir: false);
        CokSatir("txt_durum");
        CokSatir("txt_bilgi");
        // Until the server has answered, neither would do anything.
        Vis("btn_ac", false);
        Vis("btn_ekle", false);
    }

    public override void OnOpen()
    {
        // Written before the request goes out, so that the reply replaces it, with the status on
        // success or with the reason on failure.
        Txt(this, "txt_durum", Q7Lang.L("Loading...", "Yükleniyor..."));
        Send(SYS_CIHAZ, StatusAndList);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // False tells the caller that the slot is not one of this window's two buttons.
        if (szID is not ("btn_ac" or "btn_ekle"))
            return false;
        var (operation, question) = szID == "btn_ac"
            ? (TurnOn, Q7Lang.L("Name of this device (protection turns on; other devices cannot log in until added):",
                "Bu cihazın adı (koruma açılır; eklenmeyen cihazlar giremez):"))
            : (AddThis, Q7Lang.L("Name of this device:", "Bu cihazın adı:"));
        // The lambda runs with what was typed, and nothing is sent before that. A name of blanks
        // only trims to nothing and becomes the default name.
        COffline2622Prompt.Ask(Baslik, question, VarsayilanAd(), typed =>
        {
            var name = typed.Trim();
            Send(SYS_CIHAZ, operation, new Body().Str(name.Length == 0 ? VarsayilanAd() : name, LongestName));
        }, isProposal: true);
        return true;
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_b_ad", "Name", "Ad");
        DugmeYazi("btn_ac", Q7Lang.L("Turn protection on", "Korumayı aç"));
        DugmeYazi("btn_ekle", Q7Lang.L("Add this device", "Bu cihazı ekle"));
        Txt(this, "txt_bilgi", Q7Lang.L("Removing a device or turning protection off is done on the website (My Account → Trusted Devices).",
            "Cihaz kaldırma ve korumayı kapatma sitededir (Hesabım → Güvenilir Cihazlarım)."));
    }

    protected override void Ciz()
    {
        Txt(this, "txt_durum", StatusText());
        // Turning protection on also adds this device, so both buttons need a device that the
        // server knows and a free place: with 5 of 5 listed a button is still shown, but disabled.
        var mayAdd = m_bBilinir && m_Liste.Count < m_iAzami;
        // The two conditions differ in m_bHesap, so at most one button is visible, and neither is
        // while the server offers no protection.
        ShowButton("btn_ac", m_bKuresel && !m_bHesap, mayAdd);
        ShowButton("btn_ekle", m_bKuresel && m_bHesap && !m_bGuvenilir, mayAdd);
        // Status and buttons are already drawn by now, so they stay right even when the layout has
        // no usable rows.
        if (m_Rows is not { Ok: true } rows)
            return;
        // Bounded by the rows that exist as well as by the devices; the count in the status text
        // is still that of the whole list.
        var shown = Math.Min(rows.Capacity, m_Liste.Count);
        rows.Show(shown);
        Vis("grp_basliklar", shown > 0); // small screens have the captions in the list
        for (var i = 0; i < shown; i++)
        {
            var (row, device) = (rows.Row(i), m_Liste[i]);
            Txt(row, "txt_ad", device.Ad);
            Txt(row, "txt_eklenme", Tarih(device.Eklenme));
            Txt(row, "txt_son", Tarih(device.Son));
            Txt(row, "txt_bu", device.Bu ? Q7Lang.L("this", "bu") : "");
        }
    }

    private string StatusText()
    {
        // The server's switch is tested first, because the account's setting has no meaning to the
        // player while protection is closed. Below, an unknown device is likewise told before
        // trust is looked at.
        var protection = !m_bKuresel ? Q7Lang.L("Secure device protection is closed on this server.", "Güvenli cihaz koruması bu sunucuda kapalı.")
            : m_bHesap ? Q7Lang.L("Protection: ON. Only the devices below can log in.", "Koruma: AÇIK. Yalnız aşağıdaki cihazlar girebilir.")
            : Q7Lang.L("Protection: OFF. Any device can log in with your password.", "Koruma: KAPALI. Şifreni bilen her cihaz girebilir.");
        var own = !m_bBilinir ? Q7Lang.L("This device: unknown (no device id).", "Bu cihaz: tanınmıyor (cihaz kimliği yok).")
            : m_bGuvenilir ? Q7Lang.L("This device: trusted.", "Bu cihaz: güvenilir.")
            : Q7Lang.L("This device: not in the list.", "Bu cihaz: listede değil.");
        return $"{protection}\n{own}  {Q7Lang.Fill(Q7Lang.L("({0} / {1} devices)", "({0} / {1} cihaz)"), m_Liste.Count, m_iAzami)}";
    }

    private void ShowButton(string id, bool isShown, bool isEnabled)
    {
        Vis(id, isShown);
        Etkin(id, isEnabled);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open, so typing one again does not close the window; the panel key
        // toggles it.
        ChatCommandWords.Register(Open25, "safe", "cihaz", "guvenlicihaz", "güvenlicihaz");
        PanelKeys.Register(Toggle25, "safe");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);

    /// <summary>
    /// The hook describes the machine and not a character, so it lasts through a change of
    /// character and goes with the host.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostDevice25 = null;
}
