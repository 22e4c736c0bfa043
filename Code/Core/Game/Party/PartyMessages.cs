/*
 * Applies the server's party packets to the list in m_pUIPartyOrForce and tells the player the
 * news. Take reads the sub-code and hands the rest of the packet to a method here, to the list or
 * to COffline2622Commander, while TakeHealth serves a separate packet that knows members by name.
 * Condition reads the same list for PartyRequests, which in turn sends the answers and renews the
 * buttons. s_companions outlives an emptied list: only a removal, the party's end or a character
 * reset takes names from it.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.TextResources;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>What the server tells of the player's party.</summary>
internal static class PartyMessages
{
    private const uint PartyIsFullText = 3418;
    private const byte PositionOfNewLeader = 100;

    // Who has been told of, by number: in each new zone the server sends the whole party again, and on the way there the list is empty.
    private static readonly Dictionary<int, string> s_companions = [];

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>The health of a party member, who is named and may be far away.</summary>
    [GameMessage(Packets.WIZ_PARTY_HP)]
    public static void TakeHealth(Packet pkt)
    {
        var told = PartyHp.Read(pkt);
        // MemberHPChange sets mana too, which this packet lacks, so the member's present values
        // are handed back. A name that is not listed changes nothing.
        if (Main.m_pUIPartyOrForce.m_Members.Find(member => member.szID.Equals(told.Name, StringComparison.OrdinalIgnoreCase)) is { } member)
            Main.m_pUIPartyOrForce.MemberHPChange(member.iID, told.Hp, told.HpMax, member.iMP, member.iMPMax);
    }

    [GameMessage(Packets.WIZ_PARTY)]
    public static void Take(Packet pkt)
    {
        var party = Main.m_pUIPartyOrForce;
        switch (pkt.read_byte())
        {
            case PARTY_PERMIT:
                TakeInvitation(pkt.read_int(), ReadText16(pkt));
                break;
            case PARTY_INSERT:
                // A negative number is the refusal's code, and nothing more is read; zero or more
                // is only passed over, and the member's record begins behind it.
                if (pkt.read_short() is < 0 and var refusal)
                    TakeRefusal(refusal);
                else
                    TakeMember(pkt);
                break;
            case PARTY_REMOVE:
                TakeRemoval(pkt.read_int());
                break;
            case PARTY_DELETE:
                TakeEnd(fmt.format_text_resource(IDS_PARTY_DESTROY));
                break;
            case PARTY_HPCHANGE:
                var id = pkt.read_int();
                // The packet has each maximum before the current value, but MemberHPChange takes
                // the current one first; the locals keep the reads in packet order.
                var hpMax = pkt.read_short();
                var hp = pkt.read_short();
                var mpMax = pkt.read_short();
                var mp = pkt.read_short();
                party.MemberHPChange(id, hp, hpMax, mp, mpMax);
                break;
            case PARTY_LEVELCHANGE:
                party.MemberLevelChange(pkt.read_int(), pkt.read_byte());
                break;
            case PARTY_CLASSCHANGE:
                party.MemberClassChange(pkt.read_int(), (byte)pkt.read_ushort());
                break;
            case PARTY_STATUSCHANGE:
                // C# evaluates arguments from left to right, so their order here is the order of
                // the bytes.
                party.MemberStatusChange(pkt.read_int(), pkt.read_byte(), pkt.read_byte() != 0);
                break;
            case (PARTY_COMMANDER or PARTY_MARK or PARTY_ORDER) and var sub:
                COffline2622Commander.Recv(sub, pkt);
                break;
        }
    }

    /// <summary>How the player's character stands to its party; gives the target's record when the target is a member.</summary>
    public static __InfoPartyOrForce? Condition(out bool isLeader, out bool isMember, out int targetIndex, out CPlayerBase? target)
    {
        var (party, own) = (Main.m_pUIPartyOrForce, s_pPlayer!);
        target = own.m_iIDTarget < 0 ? null : s_pOPMgr?.CharacterGetByID(own.m_iIDTarget, true);
        // One entry is not yet a party: PartyRequests.Create lists the player alone while his
        // first invitation is open. Hence leading also needs two entries.
        isMember = party.MemberCount() >= 2;
        isLeader = isMember && party.MobilLider82(own.IDNumber());
        targetIndex = -1;
        // With the third member as the target this gives index 2 and his record; a target outside
        // the party gives -1 and null.
        return isMember ? party.MemberInfoGetByID(own.m_iIDTarget, out targetIndex) : null;
    }

    /// <summary>Invites a player, and says whether the invitation went out.</summary>
    public static void Invite(string name) =>
        Main.Reply(name + fmt.format_text_resource(PartyRequests.Create(name) ? IDS_PARTY_INVITE : IDS_PARTY_INVITE_FAILED), LineColor.Yellow);

    private static void TakeInvitation(int inviter, string name)
    {
        if (inviter < 0)
            return;
        // A blocked name is refused at once, and the player is not asked.
        if (COffline2622Whisper.IsBlocked(name))
        {
            PartyRequests.Answer(false);
            return;
        }
        if (CUIMobilIlan25.OtoKatil25 && s_pPlayer!.m_bRecruitParty)
        {
            PartyRequests.Answer(true);
            name = Q7Lang.Plain(name);
            Main.MsgOutput(Q7Lang.L($"Party invitation from {name} accepted automatically (party board).",
                $"{name} parti daveti otomatik kabul edildi (parti panosu)."), LineColor.Success);
            return;
        }
        var question = name + fmt.format_text_resource(IDS_PARTY_PERMIT);
        // The message box asks only when Show returns false, so the question does not appear
        // twice.
        if (!COffline2622PartyAccess.Show(question))
            MessageBoxPost(question, "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_PARTY_PERMIT);
    }

    private static void TakeRefusal(int code)
    {
        var text = code switch
        {
            -1 => IDS_PARTY_INSERT_ERR_REJECTED,
            -2 => IDS_PARTY_INSERT_ERR_LEVEL_DIFFERENCE,
            -3 => IDS_PARTY_INSERT_ERR_INVALID_NATION,
            -6 => PartyIsFullText,
            _ => IDS_PARTY_INSERT_ERR,
        };
        Main.Reply(fmt.format_text_resource(text), LineColor.White);
        // A single entry is the player's own, left by the invitation that has now failed. A party
        // of two or more stays as it is.
        if (Main.m_pUIPartyOrForce.MemberCount() == 1)
            Main.m_pUIPartyOrForce.MemberDestroy();
        PartyRequests.UpdateButtons();
    }

    private static void TakeMember(Packet pkt)
    {
        const int unusedBytes = 7;
        var id = pkt.read_int();
        var position = pkt.read_byte();
        var name = ReadText16(pkt);
        var hpMax = pkt.read_short();
        var hp = pkt.read_short();
        var level = pkt.read_byte();
        var job = pkt.read_ushort();
        var (mpMax, mp) = (pkt.read_short(), pkt.read_short());
        // A record that ran past the packet's end is dropped here, before the list is touched.
        if (pkt.rpos > pkt.size)
            return;
        pkt.rpos += unusedBytes;

        var party = Main.m_pUIPartyOrForce;
        // The rank lies behind the skipped bytes; 0 or less removes the one stored for this id.
        party.OfflineMemberRankSet(id, pkt.read_sbyte());
        // Has to be asked before MemberAdd, after which the id is listed in either case.
        var isNew = party.MemberInfoGetByID(id, out _) == null;
        party.MemberAdd(id, name, level, job, hp, hpMax, mp, mpMax); // also who is listed may have been hurt or healed since
        // For somebody already listed, 100 is a signal and not a place. Without the return below,
        // MemberMoveTo would clamp it to the last row, in a party of four to 3, and undo the
        // promotion.
        if (!isNew && position == PositionOfNewLeader)
        {
            party.MemberPromote25(id);
            name = Q7Lang.Plain(name);
            Main.MsgOutput(Q7Lang.L($"{name} is now the party leader.", $"{name} artık parti lideri."), LineColor.Yellow);
            return;
        }
        // MemberAdd appends whoever is new, so the server's position is applied afterwards; the
        // first place decides who leads.
        party.MemberMoveTo(id, position);
        if (!isNew)
            return;
        // TryAdd fails for a companion who is known from before a zone change, so his joining is
        // not told again. The player's own id is recorded too, but not announced.
        if (s_companions.TryAdd(id, name) && id != s_pPlayer!.IDNumber())
            Main.MsgOutput(name + fmt.format_text_resource(IDS_PARTY_INSERT), LineColor.White);
        PartyRequests.UpdateButtons();
    }

    private static void TakeRemoval(int id)
    {
        if (id == s_pPlayer!.IDNumber())
        {
            TakeEnd(Q7Lang.L("You are no longer in the party.", "Artık partide değilsin."));
            return;
        }
        // Only somebody in s_companions gets a farewell line, but the row is removed below in any
        // case.
        if (s_companions.Remove(id, out var name))
        {
            name = Q7Lang.Plain(name);
            Main.MsgOutput(Q7Lang.L($"{name} left the party.", $"{name} partiden ayrıldı."), LineColor.White);
        }
        Main.m_pUIPartyOrForce.MemberRemove(id);
        PartyRequests.UpdateButtons();
    }

    private static void TakeEnd(string news)
    {
        // Forgetting the companions lets the next party announce them anew. The list is emptied
        // before UpdateButtons, which works out from it whether the player leads or belongs to a
        // party.
        s_companions.Clear();
        Main.m_pUIPartyOrForce.MemberDestroy();
        Main.MsgOutput(news, LineColor.White);
        PartyRequests.UpdateButtons();
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_companions.Clear();
}
