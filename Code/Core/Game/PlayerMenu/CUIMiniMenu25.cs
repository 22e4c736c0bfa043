/*
 * Shows a short menu at the point touched and sends the choice to the main procedure. Load trims
 * the layout once and measures where the entries begin; OpenFor then stores the target, places the
 * window and sets button states and header. ReceiveMessage handles the numbered buttons and
 * MobilButton25 those of the small-screen layout. Both hide the menu first and act on the target
 * stored by OpenFor.
 */
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

/// <summary>The short menu on another player, which a touch opens: trade, whisper, friend and party.</summary>
public sealed class CUIMiniMenu25 : CUIClanSub25
{
    public string m_szTarget = "";

    /// <summary>
    /// Kept beside the name because following and the party check look the player up by id; -1
    /// until the first opening.
    /// </summary>
    private int _target = -1;

    // How far the entries lie below the window's top.
    private int m_iTop;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>Cuts the layout of the longer menu down to its first four entries.</summary>
    public override bool Load(FileReader? reader)
    {
        const int tallestEdge = 14;
        if (!base.Load(reader))
            return false;
        // The top of the fifth button is where the shortened menu has to end.
        var (entries, end) = (F("base_default") ?? this, F("btn_default04")?.m_rcRegion.top ?? 0);
        // Measured as a distance, so it holds wherever the window is moved later.
        m_iTop = entries.m_rcRegion.top - m_rcRegion.top;
        foreach (var image in entries.m_Children.OfType<CQ7UIImage>().Where(image => image.m_rcRegion.top >= end))
        {
            // Of the images from the cut downwards, those over 14 high are background and vanish;
            // lower ones are edges and move up to close the frame at the cut.
            if (image.GetHeight() > tallestEdge)
                image.SetVisible(false);
            else
                image.SetPos(image.m_rcRegion.left, end);
        }
        // With a header, btn_default04 and btn_default05 stay visible, so the duel branch in
        // ReceiveMessage can be reached there.
        string[] left = PlayerMenuParts.HasHeader(this) ? ["base_dynamic"] : ["base_dynamic", "btn_default04", "btn_default05"];
        foreach (var id in left)
            F(id)?.SetVisible(false);
        NameInvitation();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        // Has to follow the base call, so that the caption set here is the one that remains.
        NameInvitation();
    }

    public void OpenFor(CPlayerBase? player, int x, int y)
    {
        if (player == null)
            return;
        (_target, m_szTarget) = (player.IDNumber(), player.IDString());
        // Puts the entries, not the window's top, at y: with m_iTop 95 and y 300 the window starts
        // at 205. On a screen 1280 wide a menu of 120 opened at x 1200 moves left to 1160.
        SetPos(Math.Min(x, WindowSetUp.Screen.Width - GetWidth()), y - m_iTop);
        SetVisible(true);
        var hasHeader = PlayerMenuParts.HasHeader(this);
        // The party button differs by layout: btn_parti with a header, btn_default03 without.
        PlayerMenuParts.OfferWhatHeIsNot(this, m_szTarget, _target, "btn_default02", hasHeader ? "btn_parti" : "btn_default03");
        if (!hasHeader)
            return;
        var clan = player is CPlayerOther { m_InfoExt.szKnights: { Length: > 0 } name } ? " · " + Q7Lang.Plain(name) : "";
        WriteHeader("txt_ad", Q7Lang.Plain(m_szTarget) + clan);
        WriteHeader("txt_bilgi", PlayerMenuParts.LevelAndClass(player));
        PlayerMenuParts.YerliYazi82(this, "btn_parti", Q7Lang.L("Invite", "Davet et"));
        PlayerMenuParts.NameBlocking(this, m_szTarget);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return false;
        // A click on any button hides the menu, even one that matches no branch below.
        SetVisible(false);
        if (sender.HasId("btn_default00"))
            Main?.MiniMenuCommand25(m_szTarget, CMD_TRADE);
        else if (sender.HasId("btn_default01"))
            Whisper();
        else if (sender.HasId("btn_default02"))
            Main?.m_pUIVar.m_pPageFriends.MsgSend_Add25(m_szTarget);
        else if (sender.HasId("btn_default03"))
            Main?.MiniMenuCommand25(m_szTarget, CMD_PARTY);
        else if (sender.HasId("btn_default04"))
            Main?.MsgSend_Challenge(Challenge.Ask, m_szTarget);
        return true;
    }

    public override bool MobilButton25(string? id, string? act)
    {
        // Without a main procedure or a target the tap stays unhandled and the menu remains as it
        // is.
        if (Main == null || m_szTarget.Length == 0 || id is not ("btn_parti" or "btn_takip" or "btn_engelle"))
            return false;
        SetVisible(false);
        if (id == "btn_parti")
            Main.MiniMenuCommand25(m_szTarget, CMD_PARTY);
        else if (id == "btn_engelle")
            PlayerMenuParts.ToggleBlock(m_szTarget);
        else if (CGameBase.s_pOPMgr?.UPCGetByID(_target, false) is { } player)
            WayRound.SetOut(player.Position());
        return true;
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    // The layout has another entry in this place.
    private void NameInvitation() => COffline2622MiniMenu.SetButtonText(F("btn_default03"), Q7Lang.Ui("Party Invite"));

    private void WriteHeader(string id, string text)
    {
        CMobilVeri25.DizgiYaz(this, id, text);
        CMobilVeri25.YerliKisalt(F(id));
    }

    private void Whisper()
    {
        // The chat target is set on each device; the whisper window opens only in the mobile mode.
        Main?.MsgSend_ChatSelectTarget(m_szTarget);
        if (COfflineUI.Mobil25)
            COffline2622Whisper.OpenFor(m_szTarget);
    }
}
