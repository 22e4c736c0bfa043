/*
 * Takes the answer to a preset: one byte for the kind, one for success, and after a success the
 * new points. Stat presets are announced whether they were applied or not, while skill presets
 * give no message here. The new points are read completely before any is stored.
 */
namespace Velquor.Core;

// The server's answer to a planned distribution of stat or skill points.
public partial class CGameProcMain
{
    private const byte StatPreset = 1, SkillPreset = 2, PresetApplied = 1;

    private void TakePresetResult(Packet pkt)
    {
        // The order of the two reads matters, as each moves the packet on.
        var (kind, isApplied) = (pkt.read_byte(), pkt.read_byte() == PresetApplied);
        if (kind == StatPreset)
        {
            COffline2622StatPreset.Uyar(isApplied
                ? Q7Lang.L("Stat preset applied.", "Stat ön ayarı uygulandı.")
                : Q7Lang.L("The preset could not be applied (not enough points).", "Ön ayar uygulanamadı (puan yetmiyor)."));
        }
        if (isApplied && kind == StatPreset)
            TakePresetStats(pkt);
        else if (isApplied && kind == SkillPreset)
            TakePresetSkills(pkt);
    }

    private void TakePresetStats(Packet pkt)
    {
        // Five stats of one byte each and the free points as a short, 7 bytes in all.
        var stats = (pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_short());
        if (IsCut(pkt))
            return;
        var (own, page) = (s_pPlayer!.m_InfoExt, m_pUIVar.m_pPageState);
        (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak, own.iBonusPointRemain) = stats;
        // The page gets each new value together with its delta, which this answer leaves as it
        // was.
        page.UpdateStrength(own.iStrength, own.iStrength_Delta);
        page.UpdateStamina(own.iStamina, own.iStamina_Delta);
        page.UpdateDexterity(own.iDexterity, own.iDexterity_Delta);
        page.UpdateIntelligence(own.iIntelligence, own.iIntelligence_Delta);
        page.UpdateMagicAttak(own.iMagicAttak, own.iMagicAttak_Delta);
        page.UpdateBonusPointAndButtons(own.iBonusPointRemain);
    }

    private void TakePresetSkills(Packet pkt)
    {
        // The fifth byte goes to entry 0. Entries of the array other than 0 and 5 to 8 keep their
        // values.
        var spread = (pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        if (IsCut(pkt))
            return;
        // The four branches, then what is unspent
        var points = m_pUISkillTreeDlg.m_iSkillInfo;
        (points[5], points[6], points[7], points[8], points[0]) = spread;
        m_pUISkillTreeDlg.InitIconUpdate();
    }
}
