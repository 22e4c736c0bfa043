/*
 * Handles short messages in place. TakeSmallMessage passes several opcodes to one switch, which
 * starts a skill effect, keeps a terrain value or hands a preset on. MsgRecv_OstrelSp25 updates
 * the power bar or prints absorbed damage.
 */
namespace Velquor.Core;

// Messages that are too small for a feature of their own.
public partial class CGameProcMain
{
    private const byte TerrainEffectValue = 1, AbsorbedDamage = 2;
    private const uint AbsorbedColor = 0xFF80FF80;

    public byte m_byTerrainEffect25;

    /// <summary>The special power of the classes that have one.</summary>
    public int m_iVP25, m_iVPMax25;

    [GameMessage(Packets.WIZ_EFFECT), GameMessage(Packets.WIZ_TERRAIN_EFFECTS), GameMessage(Packets.WIZ_PRESET)]
    [GameMessage(Packets.WIZ_STORY), GameMessage(Packets.WIZ_CAPTCHA)] // which change nothing
    private void TakeSmallMessage(Packet pkt) => MsgRecv_Misc25((byte)pkt.GetOpcode(), pkt);

    public void MsgRecv_Misc25(byte byCmd, Packet pkt)
    {
        switch (byCmd)
        {
            case Packets.WIZ_EFFECT:
                ShowSkillOnItsUser(pkt.read_int(), pkt.read_uint());
                break;
            // The opcode is compared first, so this byte is read for terrain messages only. With
            // another value the field keeps what it had.
            case Packets.WIZ_TERRAIN_EFFECTS when pkt.read_byte() == TerrainEffectValue:
                m_byTerrainEffect25 = pkt.read_byte();
                break;
            case Packets.WIZ_PRESET:
                PresetResult.Take(pkt);
                break;
        }
    }

    [GameMessage(Packets.WIZ_OSTREL_SP_CHANGE)]
    public void MsgRecv_OstrelSp25(Packet pkt)
    {
        var sub = pkt.read_byte();
        // Skipped, so that the reads below start at the right place.
        pkt.read_byte();
        if (sub != AbsorbedDamage)
        {
            (m_iVPMax25, m_iVP25) = (pkt.read_byte(), pkt.read_byte());
            // The maximum arrives before the current value.
            m_pUIStateBarAndMiniMap.UpdateVP25(m_iVP25, m_iVPMax25);
        }
        else if (pkt.read_int() is >= 1 and var amount)
        {
            MsgOutput(Q7Lang.Fill(Q7Lang.L("Absorbed {0} damage.", "{0} hasar emildi."), amount), AbsorbedColor);
        }
    }

    private static void ShowSkillOnItsUser(int user, uint skillID)
    {
        // A skill that is not in the table, or has no iSelfFX1 above 0, shows nothing.
        if (s_pTbl_Skill.Find(skillID) is { iSelfFX1: > 0 } skill)
            s_pFX?.TriggerBundle(user, skill.iSelfPart1, skill.iSelfFX1, user, skill.iSelfPart1);
    }
}
