/*
 * Adapts the achievement window to small screens. MobilSekmeler25 turns two section buttons into
 * tabs, and MobilOzet25 lights the chosen one and writes the text that fits it. Sigdir25 and
 * MobilOzet25 do nothing unless Mobil25 is set, while MobilSekmeler25 leaves that check to its
 * caller.
 */
namespace Velquor.Core;

// On small screens the window has two tabs, and a text in place of the summary.
public sealed partial class CUIAchieve25
{
    private const uint LitTab = 0xFFFFD65A, GreyTab = 0xFF969696;
    private const float LeastTextSize = 0.6f;

    public bool Mobil25 => COfflineUI.Mobil25;

    /// <summary>Makes a text as small as its width needs (sığdır: fit).</summary>
    public void Sigdir25(CQ7UIBase? text)
    {
        if (Mobil25)
            CMobilVeri25.YerliSigdir(text, LeastTextSize);
    }

    /// <summary>Makes two tabs (sekmeler) of the sections' buttons.</summary>
    public void MobilSekmeler25()
    {
        // Starts at 1 because button 0 stays as the tab for challenges.
        for (var section = 1; section < AchieveCode.Sections; section++)
            F(SectionButton + section)?.SetVisible(false);
        CMobilVeri25.YerliYazi(F(SectionButton + SummaryButton), Q7Lang.L("Character", "Karakter"));
        CMobilVeri25.YerliYazi(F(SectionButton + 0), Q7Lang.L("Challenges", "Meydan Okumalar"));
    }

    /// <summary>Writes the summary (özet), and lights the chosen tab.</summary>
    public void MobilOzet25()
    {
        // Also stops if this window has no native counterpart to write to.
        if (!Mobil25 || CMobilVeri25.Yerli(this) == null)
            return;
        // Any section other than SEC_ODUL25 lights the character tab.
        var isRewards = m_iSection == SEC_ODUL25;
        UiNative25.Nodes!.TintAllNamed(this, SectionButton + SummaryButton, "mobil_yazi", isRewards ? GreyTab : LitTab);
        UiNative25.Nodes.TintAllNamed(this, SectionButton + 0, "mobil_yazi", isRewards ? LitTab : GreyTab);
        if (CMobilVeri25.YerliBul(this, "mobil_ozet") is { } summary)
            UiNative25.Nodes.Write(summary, isRewards ? RewardSummary() : CharacterSummary(), deep: false);
    }

    private string RewardSummary()
    {
        // Counts only rows that give an item. One without a stored status takes the default state,
        // so it still adds to the total.
        var states = InSections.Where(row => row.dwItemNum != 0).Select(row => m_Status.GetValueOrDefault((int)row.dwID).State).ToList();
        return Q7Lang.Fill(Q7Lang.L(
                "Completed: {0} / {1}\nRewards to collect: {2}\n\nComplete a challenge, then tap its button to get the item.",
                "Biten: {0} / {1}\nAlınacak ödül: {2}\n\nMeydan okumayı bitir, sonra satırdaki düğmeye dokunup eşyayı al."),
            states.Count(AchieveState.IsCompleted), states.Count, states.Count(state => state == AchieveState.RewardWaits));
    }

    /// <summary>
    /// Placeholder {4} is the sum over the sections, so {5} takes m_Summary[4]; keep that shift
    /// when adding a value.
    /// </summary>
    private string CharacterSummary() => Q7Lang.Fill(Q7Lang.L(
            "Play time: {0} min\nMonsters defeated: {1}\nPlayers defeated: {2}\nDeaths: {3}\nCompleted: {4}\nTotal points: {5}",
            "Oyun süresi: {0} dk\nYenilen canavar: {1}\nYenilen oyuncu: {2}\nÖlüm: {3}\nTamamlanan: {4}\nToplam puan: {5}"),
        m_Summary[0], m_Summary[1], m_Summary[2], m_Summary[3], m_SectionDone.Sum(), m_Summary[4]);
}
