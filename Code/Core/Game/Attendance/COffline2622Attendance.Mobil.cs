using System.Text.RegularExpressions;

namespace Velquor.Core;

// On small screens a button takes the reward, and the engine's side shows the states of the boxes.
public sealed partial class COffline2622Attendance
{
    private const string ClaimButton = "btn_odul_al"; // ödül al: take the reward
    private const float RewriteEvery = 0.25f;

    private static readonly string[] s_vouchers =
        [" Exchange Voucher", " Exchange Coupon", " Voucher", " Takas Kuponu", " Değişim Kuponu", " Kuponu"];

    // How many (adet) of the reward each box (kutu) shows
    private readonly int[] m_KutuAdet25 = new int[BOXES];

    private object? m_pMobilYerli25;
    private float m_fMobilYazSonraki86;
    private string m_szDugme25 = "";

    private bool IsMobile => COfflineUI.Mobil25 && HasClaimButton;

    private bool HasClaimButton => GetChildByID(ClaimButton) != null || CMobilVeri25.YerliBul(this, ClaimButton) != null;

    /// <summary>The engine's object of a day's box.</summary>
    public static object? MobilKutuYerli25(int i) => i is >= 0 and < BOXES ? CMobilVeri25.Yerli(s_pInstance?.m_pBoxes[i]) : null;

    /// <summary>The state that a day's box shows, and how many of its reward.</summary>
    public static byte MobilKutu25(int i, out int adet)
    {
        if (i is < 0 or >= BOXES || s_pInstance is not { } window)
        {
            adet = 0;
            return 0;
        }
        adet = window.m_KutuAdet25[i];
        return window.m_Shown[i].State;
    }

    /// <summary>Tells the player something in a line and in a toast (bildir: tell).</summary>
    public static void Bildir25(string tr, string en, uint renk)
    {
        var text = Q7Lang.L(en, tr);
        CGameProcedure.s_pProcMain?.MsgOutput(text, renk);
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), renk);
    }

    /// <summary>A reward's name without what is in brackets and without the word for voucher (kısa ad: short name).</summary>
    public static string KisaAd25(string ad)
    {
        var name = Bracketed().Replace(ad.Trim(), "");
        if (name.IndexOf(" - ", StringComparison.Ordinal) is > 0 and var dash)
            name = name[..dash];
        foreach (var word in s_vouchers.Select(Q7Lang.ToGame))
        {
            if (name.IndexOf(word, StringComparison.OrdinalIgnoreCase) is not (> 0 and var start))
                continue;
            name = name.Remove(start, word.Length);
            break;
        }
        name = Gaps().Replace(name, " ").Trim();
        return name.Length > 0 ? name : ad.Trim();
    }

    public override void MobilGuncelle25() => MobilYazKare86();

    /// <summary>Writes the texts again now and then, since the engine's side may have come anew (kare: frame).</summary>
    public void MobilYazKare86()
    {
        if (!IsMobile || Utilities.UnscaledTime() < m_fMobilYazSonraki86)
            return;
        m_fMobilYazSonraki86 = (float)Utilities.UnscaledTime() + RewriteEvery;
        MobilYaz25();
    }

    public override bool MobilButton25(string? id, string? act)
    {
        if (id != ClaimButton)
            return false;
        var slot = Days.FirstOrDefault(day => day.State == STATE_CLAIMABLE).Slot;
        if (slot == 0)
            Bildir25("Bugünün ödülü alındı — yarın tekrar gel.", "Today's reward has already been taken — come back tomorrow.", LineColor.Yellow);
        else
            Claim(slot);
        return true;
    }

    [GeneratedRegex(@"\s*[\(\[][^\)\]]*[\)\]]")]
    private static partial Regex Bracketed();

    [GeneratedRegex(@"\s{2,}")]
    private static partial Regex Gaps();

    private static void Change(CQ7UIString? text, string to)
    {
        if (text != null && text.m_szString != to)
            text.SetString(to);
    }

    // yaz: write
    private void MobilYaz25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            m_szDugme25 = "";
        for (var i = 0; i < BOXES; i++)
        {
            if (m_pBoxes[i] is not { } box || m_pSpecs[i]?.pItemBasic is not { } basic)
                continue;
            Change(box.GetChildByID<CQ7UIString>("str_item_reward"), KisaAd25(basic.szName));
            Change(box.GetChildByID<CQ7UIString>("str_days"), Q7Lang.L($"Day {i + 1}", $"{i + 1}. Gün"));
            Change(box.GetChildByID<CQ7UIString>("str_item_reward_count"), m_KutuAdet25[i] > 0 ? $"{m_KutuAdet25[i]}" : "");
            Show(box, "str_item_reward_count", true);
        }
        Change(m_pCumulative, $"{CMobilRef25.Ay()} · {DaysAttended} / {Days.Count()}");
        Change(COfflineUI.Find<CQ7UIString>(this, "str_guide"), Q7Lang.L(
            "Log in every day and take the reward. The calendar resets on the 1st of the month.",
            "Her gün giriş yap, ödülü al. Takvim ayın 1'inde sıfırlanır."));

        var caption = Days.Any(day => day.State == STATE_CLAIMABLE)
            ? Q7Lang.L("Take today's reward", "Bugünün ödülünü al")
            : Q7Lang.L("Come back tomorrow", "Yarın tekrar gel");
        if (caption == m_szDugme25)
            return;
        if (m_szDugme25.Length > 0)
            TakeNewMeaning();
        m_szDugme25 = caption;
        if (CMobilVeri25.YerliBul(this, ClaimButton) is { } button)
            UiNative25.Nodes!.Write(button, caption, deep: true);
    }
}
