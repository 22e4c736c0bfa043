using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>The innkeeper's services: in the NPC menu where that can show them, else in this window.</summary>
public sealed class CUIInn : CUIFocusWindow
{
    /// <summary>What founding a clan costs, and from which level on one can.</summary>
    public const int ClanPrice = 500_000, ClanLevel = 20;

    private const uint MenuRow = 101;
    private const string ClanBank = "Clan bank";

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CPlayerMySelf Me => CGameBase.s_pPlayer!;

    /// <summary>Shows the services in the NPC menu; false when that cannot.</summary>
    public bool Open25()
    {
        if (CGameProcedure.s_pProcMain?.m_pUIQuestMenu is not { m_b25: true } menu)
            return false;
        var disbands = Me.m_InfoExt.eKnightsDuty == CUIKnightsOperation.Chief;
        var parting = disbands ? Q7Lang.L("Disband clan", "Klanı dağıt") : Q7Lang.L("Leave clan", "Klandan ayrıl");
        return menu.OpenNpcMenu25(Main.m_iNpcEventID25, MenuRow, null, Pick, Me.m_InfoBase.iKnightsID >= 1 ? [ClanBank, parting] : null);

        void Pick(string entry)
        {
            if (entry == parting)
                COffline2622ClanBreak.Ask(disbands, disbands ? Main.m_pUIKnightsOp.MsgSend_KnightsDestroy : Main.MsgSend_KnightsWithdraw);
            else
                Serve(entry);
        }
    }

    /// <summary>Asks for the name of a new clan, or says why the player cannot found one.</summary>
    public void MakeClan()
    {
        SetVisible(false);
        if (Me.m_InfoBase.iLevel < ClanLevel)
            Message(IDS_CLAN_DENY_LOWLEVEL);
        else if (Me.m_InfoExt.iGold < ClanPrice)
            Message(IDS_CLAN_DENY_LOWGOLD);
        else if (Me.m_InfoBase.iKnightsID != 0)
            Message(IDS_CLAN_DENY_ALREADYJOINED);
        else
            Main.m_pUICreateClanName.Open(IDS_CLAN_INPUT_NAME);
    }

    /// <summary>Shows a numbered text in a message box.</summary>
    public void Message(uint id) => CGameProcedure.MessageBoxPost(
        id == IDS_CLAN_DENY_LOWGOLD ? fmt.format_text_resource(id, ClanPrice) : fmt.format_text_resource(id), "", Q7UIDef.MB_OK);

    public void MsgSend_OpenWareHouse() => CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_WAREHOUSE).U8(Packets.WAREHOUSE_OPEN));

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        Action? service = message != Q7UIDef.UIMSG_BUTTON_CLICK ? null : sender.m_szID.ToLowerInvariant() switch
        {
            "btn_warehouse" => MsgSend_OpenWareHouse,
            "btn_makeclan" => MakeClan,
            "btn_seal" => () => Main.m_pUIItemSeal25?.Open25(Main.m_iNpcEventID25),
            "btn_sale" => () => Main.MsgOutput(
                Q7Lang.L("The trade board is not available on this server.", "Ticaret panosu bu sunucuda yok."), LineColor.Loss),
            _ => null,
        };
        if (service != null)
            SetVisible(false);
        service?.Invoke();
        return true;
    }

    // By the wording of the table.
    private void Serve(string entry)
    {
        switch (entry)
        {
            case ClanBank: Main.MsgSend_ClanBankOpen25(); break;
            case "Seal / Cancel": Main.OpenHermeticSeal25(); break;
            case "Create clan": MakeClan(); break;
            case "Power Up Store": Main.PowerUpStoreOpen25(); break;
            case "Use storage.": MsgSend_OpenWareHouse(); break;
            case "Use [VIP] storage": StorageRequests.OpenVip("", compact: false, Main.m_iNpcEventID25); break;
            case "Character Seal / Cancel": Main.OpenCharSealInn25(); break;
            case "Seal / Cancel(anti-theft)": Main.OpenItemSeal2622_25(); break;
        }
    }
}
