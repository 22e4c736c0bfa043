namespace Velquor.Core;

// The menus that the server sends, and their replies. The flag of some leads to another window.
public sealed partial class CUIQuestMenu
{
    private const sbyte FlagQuest = 4, FlagExchange = 5, FlagEventTimer = 7, FlagCombine = 18, FlagDivide = 27;
    private const int NoReward = -1, LastReward = 4;

    // For each row its place in the packet, which may have gaps.
    private readonly int[] m_iServerMenuIndex25 = new int[MAX_STRING_MENU];
    private string m_szLuaFilename25 = "";
    private sbyte m_byFlag25;

    /// <summary>Takes the server's menu, from behind the opcode. One that cannot be shown leaves the present menu as it is.</summary>
    public void Open(Packet pkt)
    {
        if (!m_b25 && Templates.Contains(null))
            return;
        var npc = pkt.read_int();
        m_byFlag25 = pkt.read_sbyte();
        if (HandOver(npc, pkt))
            return;

        var (quest, talkId) = (pkt.read_int(), pkt.read_uint());
        var entries = Enumerable.Range(0, MAX_STRING_MENU).Select(place => (Place: place, Id: pkt.read_int())).Where(entry => entry.Id >= 0).ToList();
        var script = pkt.readString(pkt.read_byte());
        if (entries.Count == 0 || CGameBase.s_pTbl_QuestTalk.Find(talkId) is not { } talk)
            return;
        (m_szLuaFilename25, m_OnPick25) = (script, null);
        entries.ConvertAll(entry => entry.Place).CopyTo(m_iServerMenuIndex25);
        ShowServerMenu(npc, quest, talk, entries.ConvertAll(entry => CGameBase.s_pTbl_QuestMenu.Find((uint)entry.Id)?.szMenu ?? ""));
    }

    /// <summary>Tells the server that a row was picked.</summary>
    public void MsgSend_SelectMenu(byte index) => MsgSend_SelectMenu25((byte)m_iServerMenuIndex25[index], NoReward);

    /// <summary>Tells the server the entry by its place in the packet, and the chosen reward.</summary>
    public void MsgSend_SelectMenu25(byte byServerIndex, int iReward)
    {
        var script = ClientCodePage.GetBytes(m_szLuaFilename25);
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_SELECT_MSG).U8(byServerIndex).U8((byte)script.Length).Bytes(script)
            .U8(iReward is >= 0 and <= LastReward ? (byte)iReward : byte.MaxValue));
    }

    private bool HandOver(int npc, Packet pkt)
    {
        var main = CGameProcedure.s_pProcMain;
        switch (m_byFlag25)
        {
            case FlagDivide:
                main?.m_pUIItemDivide25.Open25(npc);
                return true;
            case FlagCombine:
                main?.m_pUICombine25.Open25(npc);
                return true;
            case FlagEventTimer:
                main?.MsgRecv_EventTimer25(pkt);
                return true;
            default:
                return main?.SelectMsgWindow25(m_byFlag25, npc) == true;
        }
    }

    private void ShowServerMenu(int npc, int quest, __TABLE_QUEST_TALK row, List<string> choices)
    {
        var talk = row.szTalk.Replace('|', '\n');
        if (!m_b25)
        {
            ShowClassic(CGameBase.s_pOPMgr?.NPCGetByID(npc, false)?.IDString(), talk, choices);
            return;
        }
        if (m_byFlag25 == FlagQuest && ShowQuestView25(npc, quest, talk, choices))
            return;
        if (m_byFlag25 == FlagExchange && ShowExchangeView25(npc, quest, talk, choices))
            return;
        var picture = row.dwNo1 == 0 ? null : CGameBase.s_pTbl_QuestImage25.Find(row.dwNo1)?.szText;
        Show25(NpcOrTarget25(npc)?.IDString(), talk, choices, picture ?? "");
    }
}
