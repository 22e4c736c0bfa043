/*
 * Takes characters through death and, for the player, back to life. MsgRecv_Dead marks the
 * character and lets it fall, and offers the player a revival box. The answer arrives in RiseAgain
 * or MsgRecv_Regen, which leads through RiseAt to ShowRevival. The state they share is
 * m_fTimeAfterDeath, which RiseAt sets back to 0.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Death and revival.
public partial class CGameProcMain
{
    // Any time above 0 marks a character as dead.
    private const float JustDied = 0.1f;

    // A longer message about the player's death means that the server revives the player in its own way.
    private const int LongestPlainDeath = 11;

    /// <summary>
    /// The box is posted and closed by this text, so both must take it from here.
    /// </summary>
    private static string RevivalPrompt => fmt.format_text_resource(TextResources.IDS_REGENERATION);

    public void MsgRecv_Dead(Packet pkt)
    {
        var id = pkt.read_int();
        if (IsCut(pkt) || CharacterGetByID(id, false) is not { } character)
            return;
        if (character == s_pPlayer)
        {
            // Counted after the number has been read: 11 bytes left still bring up the box, 12 do
            // not.
            if (BytesLeft(pkt) <= LongestPlainDeath)
                OfferRevival(null);
            CLogWriter.Write("Dead!!!");
        }
        // Such a character is removed at once and plays no dying action.
        if (character.m_pShapeExtraRef != null)
        {
            s_pOPMgr!.CharacterDelete(id);
            return;
        }
        character.m_fTimeAfterDeath = JustDied;
        character.ActionDying(PSD_KEEP_POSITION, new __Vector3(0, 0, 1));
    }

    /// <summary>The player's character rises again; false when the message does not say where.</summary>
    public bool MsgRecv_Regen(Packet pkt)
    {
        // The height comes last and is signed, so it may lie below zero.
        var (x, z, y) = (pkt.read_ushort(), pkt.read_ushort(), pkt.read_short());
        if (IsCut(pkt))
            return false;
        RiseAt(Places.OfTenths(x, y, z));
        return true;
    }

    private void RiseAt(__Vector3 place)
    {
        var me = s_pPlayer!;
        Places.PutPlayer(place);
        me.RegenerateCollisionMesh();
        me.m_iSendRegeneration = 0;
        me.m_fTimeAfterDeath = 0;
        CLogWriter.Write("Receive Regeneration");
        ShowRevival(me);
    }

    private void RiseAgain(Packet pkt)
    {
        // A visible window reads the message itself, and the box is closed whatever comes of it.
        // Otherwise a cut message leaves the box open.
        if (m_pUIDead.m_bVisible)
            m_pUIDead.MsgRecv_Revival(pkt);
        else if (!MsgRecv_Regen(pkt))
            return;
        MessageBoxClose(RevivalPrompt);
        m_pUITargetBar?.SetVisible(false);
    }

    private void OfferRevival(string? killer)
    {
        OlumBasladi25(killer);
        MessageBoxPost(RevivalPrompt, "", Q7UIDef.MB_OK, BEHAVIOR_REGENERATION);
    }

    private void ShowRevival(CPlayerMySelf me)
    {
        m_pUIStateBarAndMiniMap?.ClearMagic();
        m_pMagicSkillMng?.ClearDurationalMagic();
        s_pFX?.StopMine();
        CharacterEffects.PlayByNation(me, CharacterEffects.FxArrivalDorvask, CharacterEffects.FxArrivalVantiel);
    }
}
