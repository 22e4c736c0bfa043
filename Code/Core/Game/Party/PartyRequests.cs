using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>Founding, joining and leaving a party.</summary>
internal static class PartyRequests
{
    private const byte PlainParty = 0, RiftParty = 2;

    private static string Title => Q7Lang.L("Party", "Parti");

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Answers an invitation.</summary>
    public static void Answer(bool bYesNo) => Send(Main.Request(WIZ_PARTY).U8(PARTY_PERMIT).U8(bYesNo ? (byte)1 : (byte)0));

    /// <summary>Invites a player; false for an impossible name, and for a member who does not lead.</summary>
    public static bool Create(string? szID)
    {
        PartyMessages.Condition(out var isLeader, out var isMember, out _, out _);
        if (szID is not { Length: > 0 and <= LongestName } || (isMember && !isLeader))
            return false;
        var members = Main.m_pUIPartyOrForce.MemberCount();
        Send(Main.Request(WIZ_PARTY).U8(members < 2 ? PARTY_CREATE : PARTY_INSERT).Text16(szID).U8(Main.m_bRiftParty25 ? RiftParty : PlainParty));
        if (members == 0)
        {
            var own = s_pPlayer!.m_InfoBase;
            var (mana, manaMax) = (s_pPlayer.m_InfoExt.iMSP, s_pPlayer.m_InfoExt.iMSPMax);
            Main.m_pUIPartyOrForce.MemberAdd(own.iID, own.szID, own.iLevel, own.eClass, own.iHP, own.iHPMax, mana, manaMax);
        }
        return true;
    }

    /// <summary>A member leaves. The leader sends away the member who is the target or, without a target, ends the party.</summary>
    /// <param name="asksFirst">A leader has said no more than that he leaves, and is asked whether that member is to go, or the party to end for all.</param>
    public static void Leave(bool asksFirst = false)
    {
        if (Main.m_pUIPartyOrForce.MemberCount() == 0)
            return;
        PartyMessages.Condition(out var isLeader, out var isMember, out var targetIndex, out _);
        if (!isLeader && !isMember)
            Main.m_pUIPartyOrForce.MemberDestroy(); // Only the player's entry of an open invitation: the server has no party to leave.
        else if (!isLeader)
            Main.MsgSend_PartyKick25(s_pPlayer!.IDNumber());
        else if (targetIndex >= 1 && Main.m_pUIPartyOrForce.MemberInfoGetByIndex(targetIndex) is { } member)
        {
            if (asksFirst)
                AskToRemove(member);
            else
                Main.MsgSend_PartyKick25(member.iID);
        }
        else if (s_pPlayer!.m_iIDTarget > 0 && s_pPlayer.TargetPointerCheck(false) != null)
            Main.MsgOutput(Q7Lang.L("The target is not a member of your party.", "Hedef partinizin üyesi değil."), LineColor.Loss);
        else if (asksFirst)
            AskToLeave();
        else
            Send(Main.Request(WIZ_PARTY).U8(PARTY_DELETE));
    }

    /// <summary>Asks whether the player leaves his party, or ends it for all when he leads it.</summary>
    public static void AskToLeave()
    {
        PartyMessages.Condition(out var leads, out var isMember, out _, out _);
        if (!isMember)
        {
            if (Main.m_pUIPartyOrForce.MemberCount() > 0) // the player's own entry
                Main.MsgOutput(Q7Lang.L("There is no party yet: your invitation has not been answered.", "Henüz parti yok: davetin yanıtlanmadı."), LineColor.Loss);
            return;
        }
        var question = leads ? Q7Lang.L("Disband the party?", "Parti dağıtılsın mı?") : Q7Lang.L("Leave the party?", "Partiden ayrılınsın mı?");
        COffline2622Prompt.Choose(Title, question, () => LeaveAs(leads), null);
    }

    /// <summary>Leaves the party, or ends it, as the question said; asks again when somebody else leads it by now.</summary>
    public static void LeaveAs(bool leader)
    {
        PartyMessages.Condition(out var leadsNow, out _, out _, out _);
        if (leadsNow == leader)
            LeaveAlone();
        else
            AskToLeave();
    }

    /// <summary>Asks a leader whether a member is to leave the party.</summary>
    public static void AskToRemove(__InfoPartyOrForce member)
    {
        var id = member.iID;
        COffline2622Prompt.Choose(Title, Q7Lang.Fill(Q7Lang.L("Remove {0} from the party?", "{0} partiden çıkarılsın mı?"), member.szID), () => Remove(id), null);
    }

    /// <summary>Removes a member, if he is still there and the player still leads.</summary>
    public static void Remove(int member)
    {
        PartyMessages.Condition(out var leads, out _, out _, out _);
        if (leads && Main.m_pUIPartyOrForce.MemberInfoGetByID(member, out _) != null)
            Main.MsgSend_PartyKick25(member);
    }

    // With a member as the target a leader would send that one away.
    private static void LeaveAlone()
    {
        var target = s_pPlayer!.m_iIDTarget;
        s_pPlayer.m_iIDTarget = -1;
        Leave();
        s_pPlayer.m_iIDTarget = target;
    }

    /// <summary>Marks the target in the party list, and lets the command bar offer what can be done with it.</summary>
    public static void UpdateButtons()
    {
        PartyMessages.Condition(out var isLeader, out var isMember, out var targetIndex, out var target);
        Main.m_pUIPartyOrForce.MemberSelect(targetIndex);
        Main.m_pUICmd.UpdatePartyButtons(isLeader, isMember, targetIndex, target);
    }
}
