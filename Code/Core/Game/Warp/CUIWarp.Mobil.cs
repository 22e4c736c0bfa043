using System.Globalization;

namespace Velquor.Core;

// The fee of the chosen destination and whether the character may go there, for the layouts and panels that tell it.
public sealed partial class CUIWarp
{
    /// <summary>From this level on a destination counts as having no upper limit.</summary>
    public const int HighestLevel = 83;

    private const uint Unmet = 0xFFFF5A52, Met = 0xFF61E061;
    private const string RowTap = "nvset:gate=";

    // What the read-out was last written for.
    private int m_iMobilSel25 = int.MinValue, m_iMobilGold25 = int.MinValue;

    /// <summary>The levels and the picture of a destination, by its id or else its name. In English: "mobile: data of the destination".</summary>
    public static bool MobilHedefVeri25(__WarpInfo? destination, out Isinlanma25Veri.Hedef data)
    {
        data = default;
        return destination != null
            && (Isinlanma25Veri.Kimlik.TryGetValue(destination.iID, out data) || Isinlanma25Veri.Ad.TryGetValue(destination.szName.Trim(), out data));
    }

    /// <summary>Whether the player's character may go there now, and else why not. In English: "mobile: can be gone to".</summary>
    public static bool MobilGidilir25(__WarpInfo? destination, out string reason)
    {
        reason = "";
        if (destination == null || CGameBase.s_pPlayer is not { } player)
            return false;
        MobilHedefVeri25(destination, out var levels);
        if (levels.EnAz > 1 && player.m_InfoBase.iLevel < levels.EnAz)
            reason = FromLevel(levels);
        else if (levels.EnCok >= 1 && player.m_InfoBase.iLevel > levels.EnCok)
            reason = Q7Lang.Fill(Q7Lang.L("Max level {0}", "En çok sv. {0}"), levels.EnCok);
        else if (player.m_InfoExt.iGold < destination.iGold)
            reason = Q7Lang.L("Not enough Crell", "Crell yetmiyor");
        return reason.Length == 0;
    }

    /// <summary>The levels that a destination is open to; "" when it is open to all. In English: "mobile: level condition".</summary>
    public static string MobilSeviyeKosulu25(__WarpInfo? destination, out bool met)
    {
        met = true;
        if (CGameBase.s_pPlayer is not { m_InfoBase.iLevel: var level } || !MobilHedefVeri25(destination, out var levels))
            return "";
        var isCapped = levels.EnCok is >= 1 and < HighestLevel;
        met = (levels.EnAz <= 1 || level >= levels.EnAz) && (!isCapped || level <= levels.EnCok);
        if (isCapped)
            return Q7Lang.Fill(Q7Lang.L("Level {0}–{1}", "Seviye {0}–{1}"), levels.EnAz, levels.EnCok);
        return levels.EnAz > 1 ? FromLevel(levels) : "";
    }

    /// <summary>Whether what the status says of a destination is good: its condition is met or, without one, nothing else is in the way.</summary>
    public static bool IsStatusGood25(__WarpInfo? destination) =>
        MobilSeviyeKosulu25(destination, out var met).Length > 0 ? met : MobilGidilir25(destination, out _);

    /// <summary>The destination at an index; null outside the list. In English: "mobile: destination".</summary>
    public __WarpInfo? MobilHedef25(int idx) => idx >= 0 && idx < m_ListInfos.Count ? m_ListInfos[idx] : null;

    /// <summary>Writes the fee (ücret), the premium (indirim) and the status (durum). In English: "mobile: values".</summary>
    public void MobilDegerler25()
    {
        if (COfflineUI.Find<CQ7UIString>(this, "txt_ucret") is not { } fee)
            return;
        var status = COfflineUI.Find<CQ7UIString>(this, "txt_durum");
        var chosen = MobilHedef25(m_iSel25);
        var condition = MobilSeviyeKosulu25(chosen, out _);
        fee.SetString(chosen == null ? "" : CMobilRef25.Sayi(chosen.iGold) + " Crell");
        CMobilVeri25.DizgiYaz(this, "txt_indirim", chosen == null ? "" : PremiumState());
        status?.SetString(condition.Length > 0 ? condition : MobilGidilir25(chosen, out var reason) ? Q7Lang.L("Can travel", "Gidilebilir") : reason);
        if (chosen == null || CGameBase.s_pPlayer is not { } player)
            return;
        fee.SetColor(player.m_InfoExt.iGold < chosen.iGold ? Unmet : Met);
        status?.SetColor(IsStatusGood25(chosen) ? Met : Unmet);
    }

    public override bool MobilButton25(string? id, string? act)
    {
        if (act?.StartsWith(RowTap, StringComparison.Ordinal) != true)
            return false;
        if (int.TryParse(act.AsSpan(RowTap.Length), CultureInfo.InvariantCulture, out var row) && MobilHedef25(m_iTop25 + row) != null)
            Select25(m_iTop25 + row);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        var gold = CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0;
        if (!m_bRows25 || !m_bVisible || (m_iMobilSel25, m_iMobilGold25) == (m_iSel25, gold))
            return;
        (m_iMobilSel25, m_iMobilGold25) = (m_iSel25, gold);
        MobilDegerler25();
    }

    private static string FromLevel(Isinlanma25Veri.Hedef levels) =>
        Q7Lang.Fill(Q7Lang.L("Level {0}+", "Seviye {0}+"), levels.EnAz);

    private static string PremiumState() =>
        CGameProcedure.s_pProcMain?.m_byPremiumInUse25 > 0 ? Q7Lang.L("Premium is on", "Etkin") : Q7Lang.L("Premium is off", "Yok");
}
