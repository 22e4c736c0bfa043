/*
 * Adds the small-screen buttons and header texts to the menu. MobilButton25 closes the menu, then
 * acts on the target that OpenFor stored. FillHeader runs at the end of Open, when m_szTarget,
 * m_iTargetID and m_bExpels are set, so that the caption of btn_parti and its action follow the
 * same flag.
 */
namespace Velquor.Core;

// The design for small screens has a header, and buttons of its own for party, following (takip) and blocking (engelle).
public sealed partial class COffline2622MiniMenu
{
    /// <summary>
    /// Looked up by id at each use, so it turns null once the player is gone; following and the
    /// header both allow for that.
    /// </summary>
    private CPlayerOther? Player => CGameBase.s_pOPMgr?.UPCGetByID(m_iTargetID, false);

    public override bool MobilButton25(string? id, string? act)
    {
        // Any other id is left unhandled, with the menu still open.
        if (id is not ("btn_parti" or "btn_takip" or "btn_engelle"))
            return false;
        Close();
        if (id == "btn_engelle")
            PlayerMenuParts.ToggleBlock(m_szTarget);
        else if (id == "btn_parti" && m_bExpels)
            Expel();
        else if (id == "btn_parti")
            Invite();
        else if (Player is { } player)
            WayRound.SetOut(player.Position());
        return true;
    }

    private void FillHeader()
    {
        if (!PlayerMenuParts.HasHeader(this))
            return;
        var clan = Player?.m_InfoExt.szKnights is { Length: > 0 } name ? " · " + Q7Lang.L("Clan ", "Klan ") + Q7Lang.Plain(name) : "";
        CMobilVeri25.DizgiYaz(this, "txt_ad", m_szTarget);
        CMobilVeri25.DizgiYaz(this, "txt_bilgi", Player is { } player ? PlayerMenuParts.LevelAndClass(player) + clan : "");
        PlayerMenuParts.YerliYazi82(this, "btn_default01", Q7Lang.L("Add friend", "Arkadaş ekle"));
        PlayerMenuParts.YerliYazi82(this, "btn_default02", Q7Lang.L("Equipment View", "Donanımı gör"));
        PlayerMenuParts.YerliYazi82(this, "btn_parti", m_bExpels ? Q7Lang.L("Kick", "Partiden at") : Q7Lang.L("Party invite", "Parti daveti"));
        PlayerMenuParts.NameBlocking(this, m_szTarget);
    }
}
