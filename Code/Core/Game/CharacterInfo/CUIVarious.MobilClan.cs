/*
 * Draws the clan's tab: name, notice, points, mark and member rows, or how to get a clan for a
 * player without one. MobilSekmeYaz25 calls MobilKlanYaz25 when the tab opens and then about twice
 * a second, so a signature of the shown values decides whether anything is written. Member data
 * comes from m_pPageKnights, which asks for it when the tab opens; the points are asked for from
 * here on a timer of their own.
 */
using System.Globalization;

namespace Velquor.Core;

// The clan's tab of the design for small screens.
public sealed partial class CUIVarious
{
    /// <summary>
    /// Rows of the layout. Members from the ninth on aren't shown, though they count in the totals.
    /// </summary>
    private const int MOBIL_KLAN25 = 8;
    private const float ClanPointsEvery = 30;

    // When the clan's points are asked for again. In English: "clan point request".
    private float m_fKlanPuanIstek25;

    // In English: "write the clan".
    private void MobilKlanYaz25(CPlayerMySelf me, CGameProcMain pm)
    {
        var (clan, members) = (me.m_InfoBase.iKnightsID, m_pPageKnights.m_MemberList);
        var now = (float)Utilities.UnscaledTime();
        // Stands before the signature check, so that the points are asked for even while nothing
        // on the tab changes. ForgetMobileTabs sets the time to 0, which makes the next drawing
        // ask at once.
        if (clan > 0 && now >= m_fKlanPuanIstek25)
        {
            m_fKlanPuanIstek25 = now + ClanPointsEvery;
            CUIClanPoint25.MobilIstek25();
        }
        // Goes into the signature as well, so the tab is drawn again once the mark is ready.
        var hasMark = clan > 0 && pm.MarkReady25(clan, me.m_iOfflineMarkVersion);
        if (!IsNews(ClanSignature(me, pm, hasMark)))
            return;

        var isMember = clan > 0;
        Yaz25("txt_klan_ad", isMember ? me.m_InfoExt.szKnights : Q7Lang.L("No clan", "Klan yok"));
        Yaz25("txt_klan_bilgi", isMember ? ClanLine(me, members) : "");
        Yaz25("txt_klan_duyuru", isMember ? m_pPageKnights.m_szNotice25 : "");
        Yaz25("txt_klan_puan", isMember ? CMobilRef25.Sayi(pm.m_dwClanFund25) : "");
        Yaz25("txt_klan_cevrimici", isMember ? members.Count(static member => member.iConnected != 0).ToString(CultureInfo.InvariantCulture) : "");
        Yaz25("txt_klan_yok", isMember ? "" : HowToFound);
        Goster25("txt_klan_yok", !isMember);
        MobilKlanSigdir25();
        if (COfflineUI.Find<CQ7UIImage>(this, "img_klan_sembol") is { } mark)
        {
            if (hasMark)
            {
                mark.SetTex(CGameProcMain.MarkTex25(clan));
                mark.SetUVRect(0, 0, 1, 1);
            }
            Goster25(mark, hasMark);
        }
        // Runs over the rows, not the members: past the end of the list the member is null, and
        // the row left from a longer list is hidden.
        for (var row = 0; row < MOBIL_KLAN25; row++)
            WriteMember(row, members.ElementAtOrDefault(row));
        HostArrangement25?.FitClanMembers(this);
    }

    /// <summary>
    /// The level and the price are filled in after the language is chosen, so both texts must keep
    /// {0} for the level and {1} for the price.
    /// </summary>
    private static string HowToFound => Q7Lang.Fill(Q7Lang.L(
        "Clans are founded at the inn. On the map tap \"Storage\", then \"Walk there\". Next to the innkeeper, tap the button with the innkeeper's name, and choose \"Create clan\".\n\n"
            + "You need level {0} and {1} Crell.\n\nOr have a clan invite you: /recruit in the chat shows those that seek members.",
        "Klan handa kurulur. Haritada \"Depo\"ya, sonra \"Oraya yürü\"ye dokun. Hancının yanına varınca, üzerinde onun adı yazan düğmeye dokun ve \"Klan kur\"u seç.\n\n"
            + "{0}. seviye ve {1} Crell gerekir.\n\nYa da bir klan seni davet etsin: üye arayanları sohbetteki /klanilan gösterir."), CUIInn.ClanLevel, CMobilRef25.Sayi(CUIInn.ClanPrice));

    /// <summary>
    /// A value that the tab shows must be added here too, or a change to it alone stays undrawn.
    /// The hash depends on order, so a re-sorted member list also counts as news.
    /// </summary>
    private HashCode ClanSignature(CPlayerMySelf me, CGameProcMain pm, bool hasMark)
    {
        var shown = Signature();
        shown.Add(me.m_InfoBase.iKnightsID);
        shown.Add(me.m_InfoExt.szKnights);
        shown.Add(me.m_InfoExt.iKnightsGrade);
        shown.Add(m_pPageKnights.m_szNotice25);
        shown.Add(pm.m_dwClanFund25);
        shown.Add(hasMark);
        foreach (var member in m_pPageKnights.m_MemberList)
            shown.Add((member.szName, member.eDuty, member.iLevel, member.iConnected, member.dwLastLogin25));
        return shown;
    }

    /// <summary>
    /// A grade below 1 is shown as 1: grade 0 with one member gives "Grade 1 · 1 member". The
    /// leader is added only if the list holds a chief, so the line also works while the list is
    /// still empty.
    /// </summary>
    private static string ClanLine(CPlayerMySelf me, List<__KnightsMemberInfo> members)
    {
        var line = Q7Lang.Fill(
            Q7Lang.L(members.Count == 1 ? "Grade {0} · {1} member" : "Grade {0} · {1} members", "Derece {0} · {1} üye"), Math.Max(1, me.m_InfoExt.iKnightsGrade), members.Count);
        return members.FindLast(static member => member.eDuty == ClanDuty.Chief) is { } leader ? line + Q7Lang.L(" · Leader: ", " · Lider: ") + leader.szName : line;
    }

    private void WriteMember(int row, __KnightsMemberInfo? member)
    {
        Goster25($"klan_satir_{row}", member != null);
        if (member == null)
            return;
        CGameBase.GetTextByKnightsDuty(member.eDuty, out var duty);
        Yaz25($"txt_klan_uye_ad_{row}", member.szName);
        Yaz25($"txt_klan_uye_gorev_{row}", duty);
        Yaz25($"txt_klan_uye_sv_{row}", member.iLevel.ToString(CultureInfo.InvariantCulture));
        Yaz25($"txt_klan_uye_durum_{row}", CUIClanWindow25.LastAccess25(member));
    }
}
