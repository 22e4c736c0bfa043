namespace Velquor.Core;

// The members, in the server's order: the first one leads.
public sealed partial class CUIPartyOrForce
{
    private const int LowestRank = 200;

    public readonly List<__InfoPartyOrForce> m_Members = [];

    /// <summary>The selected row; -1 for none.</summary>
    public int m_iIndexSelected = -1;

    private readonly Dictionary<int, int> m_OfflineMemberRank25 = [];

    public int MemberCount() => m_Members.Count;

    public __InfoPartyOrForce? MemberInfoGetByID(int id, out int index) => MemberInfoGetByIndex(index = IndexOf(id));

    public __InfoPartyOrForce? MemberInfoGetByIndex(int index) => (uint)index < m_Members.Count ? m_Members[index] : null;

    public __InfoPartyOrForce? MemberInfoGetSelected() => MemberInfoGetByIndex(m_iIndexSelected);

    /// <summary>Whether a character is the leader (lider).</summary>
    public bool MobilLider82(int id) => IndexOf(id) == 0;

    /// <summary>The member in view who is nearest to a place; never the player's character.</summary>
    public CPlayerBase? MemberGetByNearst(float x, float y, float z) =>
        m_Members.Select(member => CGameBase.s_pOPMgr?.UPCGetByID(member.iID, false)).OfType<CPlayerBase>()
            .MinBy(player => player.Distance(x, y, z));

    /// <summary>Adds a member at the end, or renews the one with that id.</summary>
    public __InfoPartyOrForce MemberAdd(int id, string name, int level, int eClass, int hp, int hpMax, int mp, int mpMax)
    {
        if (MemberInfoGetByID(id, out _) is not { } member)
            m_Members.Add(member = new __InfoPartyOrForce { iID = id });
        member.szID = name;
        member.iLevel = level;
        member.eClass = (byte)eClass;
        member.iHP = hp;
        member.iHPMax = hpMax;
        member.iMP = mp;
        member.iMPMax = mpMax;
        MemberInfoReInit();
        return member;
    }

    public bool MemberRemove(int id)
    {
        if (MemberInfoGetByID(id, out var index) == null)
            return false;
        Rearrange(() => m_Members.RemoveAt(index));
        return true;
    }

    /// <summary>False when there is no such member, or it is there already.</summary>
    public bool MemberMoveTo(int id, int position)
    {
        if (MemberInfoGetByID(id, out var index) is not { } member || (position = Math.Clamp(position, 0, m_Members.Count - 1)) == index)
            return false;
        Rearrange(() =>
        {
            m_Members.RemoveAt(index);
            m_Members.Insert(position, member);
        });
        return true;
    }

    public bool MemberMoveToFront(int id) => MemberMoveTo(id, 0);

    public void MemberPromote25(int id)
    {
        if (MemberMoveToFront(id))
            m_iIndexSelected = -1;
    }

    public void MemberDestroy() => Rearrange(m_Members.Clear);

    public void MemberHPChange(int id, int hp, int hpMax, int mp, int mpMax)
    {
        if (ShownMember(id) is not { } member)
            return;
        member.iHP = hp;
        member.iHPMax = hpMax;
        member.iMP = mp;
        member.iMPMax = mpMax;
        _rows[IndexOf(id)].MoveBars(member);
    }

    /// <param name="id">The member.</param>
    /// <param name="kind">One of the PARTY_STATUS_ constants.</param>
    /// <param name="suffers">Whether the ailment begins.</param>
    public void MemberStatusChange(int id, byte kind, bool suffers)
    {
        if (kind == Packets.PARTY_STATUS_DOWN_HP)
            ShownMember(id)?.bSufferDown_HP = suffers;
        else if (kind == Packets.PARTY_STATUS_DOWN_ETC)
            ShownMember(id)?.bSufferDown_Etc = suffers;
    }

    public void MemberLevelChange(int id, int level) => ShownMember(id)?.iLevel = level;

    public void MemberClassChange(int id, byte eClass) => ShownMember(id)?.eClass = eClass;

    public void MemberSelect(int index)
    {
        if (MemberInfoGetByIndex(index) != null)
            m_iIndexSelected = index;
    }

    /// <summary>Selects a row and makes its member the target, also one who has fallen and whom a priest could raise.</summary>
    public bool TargetByIndex(int index)
    {
        if (MemberInfoGetByIndex(index) is not { } member)
            return false;
        m_iIndexSelected = index;
        Main?.ChooseTarget(member.iID);

        // The list shows him chosen, but what is meant for him would go to the player himself.
        if (CGameBase.CharacterGetByID(member.iID, false) == null)
        {
            var line = Q7Lang.L("{0} is too far away to be your target.", "{0} hedefin olamayacak kadar uzakta.");
            Main?.MsgOutput(Q7Lang.Fill(line, Q7Lang.Plain(member.szID)), LineColor.Yellow);
        }
        return true;
    }

    public void OfflineMemberRankSet(int id, int rank)
    {
        if (rank is >= 1 and <= LowestRank)
            m_OfflineMemberRank25[id] = rank;
        else
            m_OfflineMemberRank25.Remove(id);
    }

    /// <summary>The tier of the character in view, else that of the rank which came with the member.</summary>
    public int OfflineMemberRankTier(int id)
    {
        CPlayerBase? character = CGameBase.s_pPlayer?.IDNumber() == id ? CGameBase.s_pPlayer : CGameBase.s_pOPMgr?.UPCGetByID(id, false);
        return character?.OfflineNpRankTier() is < CPlayerBase.NP_RANK_TIER_NONE and var tier
            ? tier
            : CPlayerBase.OfflineNpRankTier(m_OfflineMemberRank25.GetValueOrDefault(id));
    }

    private int IndexOf(int id)
    {
        for (var index = 0; index < m_Members.Count; index++)
        {
            if (m_Members[index].iID == id)
                return index;
        }
        return -1;
    }

    private __InfoPartyOrForce? ShownMember(int id) => MemberInfoGetByID(id, out var index) is { } member && index < Rows ? member : null;

    // The selection stays with its member: the menu must not expel whoever has moved up into the row.
    private void Rearrange(Action change)
    {
        var selected = MemberInfoGetSelected();
        change();
        m_iIndexSelected = selected == null ? -1 : m_Members.IndexOf(selected);
        MemberInfoReInit();
    }
}
