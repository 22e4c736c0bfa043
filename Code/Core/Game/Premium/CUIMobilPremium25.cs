/*
 * Draws the player's premium terms and up to five effects, and lets him switch terms or end an
 * effect. Opening leads to Ciz, which writes the term texts and buttons from the main procedure's
 * list and has BuffCiz fill the rows from the state bar. OnSlot goes the other way: a button's
 * position gives the term, a row's position the effect. Both rely on the order last drawn, which
 * for effects is kept in m_BuffGorunen.
 */
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>On phones: the premium terms that the player has, one of which is in use, and the effects on his character.</summary>
public sealed class CUIMobilPremium25 : CUIMobilYalniz25
{
    /// <summary>
    /// Minute serves as seconds in a minute and as minutes in an hour, both being 60.
    /// </summary>
    private const int MostBuffs = 5, Minute = 60, IconMargin = 8;
    private const uint TransformationTable = 6;

    // A button for each term.
    private static readonly string[] s_Mod = ["btn_mod_pk", "btn_mod_farm", "btn_mod_exp"];

    /// <summary>
    /// Made on first use through Get and dropped on the character reset.
    /// </summary>
    private static CUIMobilPremium25? s_p;

    // What the rows show, and the icon of each row. In English: "visible buffs" and "buffs' icons".
    private readonly List<__DurationMagicImg> m_BuffGorunen = [];
    /// <summary>
    /// Keyed by the row's control, so each row keeps one image that later drawings only retexture.
    /// </summary>
    private readonly Dictionary<CQ7UIBase, CQ7UIImage> m_BuffSimge = [];

    private CMobilSatirlar25? m_Buff;

    public override string MobilId => "mobil_premium";

    public override string Baslik => Q7Lang.L("Premium and buffs", "Premium ve Bufflar");

    private static CUIStateBar? StateBar => PM?.m_pUIStateBarAndMiniMap;

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>Whether the player may end an effect himself. In English: "can be removed".</summary>
    public static bool Kaldirilir(CGameProcMain? main, uint skill) =>
        main?.m_pMagicSkillMng is { } skills
        && (CMagicSkillMng.OfflineIsPetSummon(skill) || CGameBase.s_pTbl_Skill.Find(skill)?.dw1stTableType == TransformationTable || skills.IsPositiveMagic(skill));

    public override void OnLoaded()
    {
        base.OnLoaded();
        // Must exist before the first drawing, as BuffCiz leaves at once without usable rows.
        m_Buff = new CMobilSatirlar25(this, "buff_satir", 1.1941748f, MostBuffs);
        CokSatir("txt_premium_aciklama");
    }

    public override void OnOpen() => Ciz();

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID == "btn_buff_kaldir")
        {
            // Without rows the index is -1, for which EndBuff finds no effect.
            EndBuff(m_Buff?.Sira(pNode) ?? -1);
            return true;
        }
        var term = Array.IndexOf(s_Mod, szID);
        if (term < 0)
            return false;
        // The button's place in s_Mod is the term's place in m_Premiums25, as Ciz labels them.
        // Choosing the term in use sends nothing, yet the tap counts as handled.
        if (PM is { } main && term < main.m_Premiums25.Count && main.m_Premiums25[term].Type != main.m_byPremiumInUse25)
            main.MsgSend_PremiumSwitch25(main.m_Premiums25[term].Type);
        return true;
    }

    protected override void Ciz()
    {
        if (PM is not { } main)
            return;
        SonraCiz(1);
        int inUse = main.m_byPremiumInUse25;
        // Several terms may share a type; the last of them gives the time left.
        var hours = main.m_Premiums25.FindLast(term => term.Type == inUse).Hours;
        Txt(this, "txt_premium_tur", inUse == 0 ? Q7Lang.L("No premium", "Premium yok") : CGameProcMain.PremiumName25(inUse) + " Premium");
        // Terms are kept in hours and Sure is given minutes: 26 hours become 1560.
        Txt(this, "txt_premium_kalan", inUse == 0 ? "" : Q7Lang.L("Left: ", "Kalan: ") + Sure(hours * Minute));
        Txt(this, "txt_premium_aciklama", OwnedTerms(main));
        for (var i = 0; i < s_Mod.Length; i++)
        {
            // Only the first three terms have buttons; further ones appear just in the text of
            // OwnedTerms.
            var isOwned = i < main.m_Premiums25.Count;
            Vis(s_Mod[i], isOwned);
            if (isOwned)
                CMobilDugme25.Yazi(Find(s_Mod[i]), CGameProcMain.PremiumName25(main.m_Premiums25[i].Type));
        }
        BuffCiz();
    }

    private static string OwnedTerms(CGameProcMain main)
    {
        List<string> terms = [.. main.m_Premiums25.Select(term => $"{CGameProcMain.PremiumName25(term.Type)} ({Sure(term.Hours * Minute)})")];
        // The clan's term is already in minutes, unlike the player's own, and is listed only while
        // some remain.
        if (main.ClanPremiumKalanDk25() is > 0 and var minutes)
            terms.Add($"{Q7Lang.L("Clan Premium", "Klan Premiumu")} ({Sure(minutes)})");
        return terms.Count == 0 ? "" : Q7Lang.L("Owned: ", "Sahip olunan: ") + string.Join(" · ", terms);
    }

    // In English: "draw the buffs".
    private void BuffCiz()
    {
        if (m_Buff is not { Ok: true } rows)
            return;
        m_BuffGorunen.Clear();
        // Copied from the state bar, so that a tap on a row means the effect drawn there even if
        // the bar's list has changed since. A missing bar gives no rows.
        m_BuffGorunen.AddRange((StateBar?.m_pMagic ?? []).Take(MostBuffs));
        rows.Goster(m_BuffGorunen.Count, i => m_BuffGorunen[i].dwSkillID);
        // Ends early if there are fewer row controls than effects.
        for (var i = 0; i < m_BuffGorunen.Count && rows.Satir(i) is { } row; i++)
        {
            var buff = m_BuffGorunen[i];
            var skill = CGameBase.s_pTbl_Skill.Find(buff.dwSkillID);
            // An effect missing from the skill table is named by its number and gets no new icon.
            Txt(row, "txt_buff_ad", skill == null ? Invariant($"{buff.dwSkillID}") : skill.szName);
            Txt(row, "txt_buff_sure", TimeLeft(buff.fDuration));
            Show(row, "btn_buff_kaldir", Kaldirilir(PM, buff.dwSkillID));
            if (skill != null)
                ShowIcon(row, CGameBase.SkillIconFN25(skill, buff.dwSkillID));
        }
    }

    private static string TimeLeft(float duration)
    {
        var seconds = (int)Math.Max(0, duration);
        // Minutes are rounded up: 59 seconds read as seconds, 60 give 1 minute, 61 give (61 + 59)
        // / 60 = 2. An effect that has run out or has no end shows no time.
        return duration <= 0 || float.IsInfinity(duration) ? "" : seconds < Minute ? Invariant($"{seconds}{Q7Lang.L(" s", " sn")}") : Sure((seconds + Minute - 1) / Minute);
    }

    private void ShowIcon(CQ7UIBase row, string file)
    {
        // Reusing the image matters, as each drawing would otherwise lay another one over the row.
        if (m_BuffSimge.TryGetValue(row, out var shown))
        {
            shown.SetTex(file);
            return;
        }
        if (COfflineUI.Find(row, "buff_simge") is not { } place)
            return;
        // An eighth of the width on each side, but at least 1: a place 40 wide gets 5, one 10 wide
        // gets 1.
        var margin = Math.Max(1, place.GetWidth() / IconMargin);
        var box = place.m_rcRegion;
        var picture = new _RECT(box.left + margin, box.top + margin, box.right - margin, box.bottom - margin);
        m_BuffSimge[row] = Image(place.m_pParent ?? row, file, picture, 0, 0, 1, 1);
    }

    // As a double click on its icon in the state bar does.
    private void EndBuff(int row)
    {
        // The effect may have ended since the drawing, so it must still be in the bar's list and
        // have an icon before the double click is passed on.
        if (StateBar is { } bar && m_BuffGorunen.ElementAtOrDefault(row) is { pIcon: { } icon } buff && bar.m_pMagic.Contains(buff))
            bar.ReceiveMessage(icon, Q7UIDef.UIMSG_ICON_DBLCLK);
        SonraCiz(0.3f);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "premium");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
