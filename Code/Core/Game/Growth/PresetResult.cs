/*
 * Applies the server's answer to a preset to the player's stats or to the skill tree. Take reads
 * the kind and the success byte, then hands the same packet on, so TakeStats and TakeSkills
 * continue where it stopped. Both read everything and check IsCut before they store a value, and
 * then refresh the window concerned.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The server's answer to a planned distribution of stat or skill points.</summary>
internal static class PresetResult
{
    private const byte StatPreset = 1, SkillPreset = 2, PresetApplied = 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Take(Packet pkt)
    {
        // Only the value 1 counts as applied; any other is a refusal.
        var (kind, isApplied) = (pkt.read_byte(), pkt.read_byte() == PresetApplied);
        if (kind == StatPreset)
        {
            COffline2622StatPreset.Uyar(isApplied
                ? Q7Lang.L("Stat preset applied.", "Stat ön ayarı uygulandı.")
                : Q7Lang.L("The preset could not be applied (not enough points).", "Ön ayar uygulanamadı (puan yetmiyor)."));
        }
        // After a refusal nothing more is read and the points stay as they are. An unknown kind is
        // ignored.
        if (isApplied && kind == StatPreset)
            TakeStats(pkt);
        else if (isApplied && kind == SkillPreset)
            TakeSkills(pkt);
    }

    private static void TakeStats(Packet pkt)
    {
        // The stats come as single bytes, unlike the shorts in the answer to a reset; only the
        // free points are a short.
        var stats = (pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_short());
        if (IsCut(pkt))
            return;
        var (own, page) = (s_pPlayer!.m_InfoExt, Main.m_pUIVar.m_pPageState);
        (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak, own.iBonusPointRemain) = stats;
        // The pages are given the stored values, so these calls have to follow the assignment
        // above.
        page.UpdateStrength(own.iStrength, own.iStrength_Delta);
        page.UpdateStamina(own.iStamina, own.iStamina_Delta);
        page.UpdateDexterity(own.iDexterity, own.iDexterity_Delta);
        page.UpdateIntelligence(own.iIntelligence, own.iIntelligence_Delta);
        page.UpdateMagicAttak(own.iMagicAttak, own.iMagicAttak_Delta);
        page.UpdateBonusPointAndButtons(own.iBonusPointRemain);
    }

    private static void TakeSkills(Packet pkt)
    {
        // For bytes 10, 20, 0, 5, 3 the entries 5 to 8 become 10, 20, 0 and 5, and entry 0 becomes
        // 3.
        var spread = (pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt))
            return;
        // The four branches, then what is unspent
        var points = Main.m_pUISkillTreeDlg.m_iSkillInfo;
        (points[5], points[6], points[7], points[8], points[0]) = spread;
        Main.m_pUISkillTreeDlg.InitIconUpdate();
    }
}
