namespace Velquor.Core;

// Every message of the game by its opcode. The handlers stand with their features.
public partial class CGameProcMain
{
    public const byte WIZ_BATTLE_EVENT25 = Packets.WIZ_BATTLE_EVENT, WIZ_KELVARET25 = Packets.WIZ_KELVARET;
    public const byte WIZ_LOGOSSHOUT25 = Packets.WIZ_LOGOSSHOUT, WIZ_RANK25 = Packets.WIZ_RANK, WIZ_MINING25 = Packets.WIZ_MINING;
    public const byte WIZ_HELMET25 = Packets.WIZ_HELMET, WIZ_UTC_MOVIE25 = Packets.WIZ_UTC_MOVIE, WIZ_GENIE25 = Packets.WIZ_GENIE;
    public const byte WIZ_PVORL_HOOK25 = Packets.WIZ_PVORL_HOOK, WIZ_EXP_SEAL25 = Packets.WIZ_EXP_SEAL, WIZ_DAILYRANK25 = Packets.WIZ_DAILYRANK;

    private static readonly PacketTable<CGameProcMain> s_gamePackets = new()
    {
        [Packets.WIZ_MOVE] = (main, packet) => main.MsgRecv_UserMove(packet),
        [Packets.WIZ_USER_INOUT] = (main, packet) => main.MsgRecv_UserInOut(packet),
        [Packets.WIZ_ATTACK] = (main, packet) => main.MsgRecv_Attack(packet),
        [Packets.WIZ_ROTATE] = (main, packet) => main.MsgRecv_Rotation(packet),
        [Packets.WIZ_NPC_INOUT] = (main, packet) => main.MsgRecv_NPCInOut(packet),
        [Packets.WIZ_NPC_MOVE] = (main, packet) => main.MsgRecv_NPCMove(packet),
        [Packets.WIZ_GAMESTART] = (_, _) => ConfirmGameStart(),
        [Packets.WIZ_MYINFO] = (main, packet) => main.MsgRecv_MyInfo_All(packet),
        [Packets.WIZ_CHAT] = (main, packet) => main.MsgRecv_Chat(packet),
        [Packets.WIZ_DEAD] = (main, packet) => main.MsgRecv_Dead(packet),
        [Packets.WIZ_REGENE] = (_, packet) => Deaths.RiseAgain(packet),
        [Packets.WIZ_TIME] = (main, packet) => main.MsgRecv_Time(packet),
        [Packets.WIZ_WEATHER] = (main, packet) => main.MsgRecv_Weather(packet),
        [Packets.WIZ_REGIONCHANGE] = (main, packet) => main.MsgRecv_UserInAndRequest(packet),
        [Packets.WIZ_REQ_USERIN] = (main, packet) => main.MsgRecv_UserInRequested(packet),
        [Packets.WIZ_HP_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_HP(packet),
        [Packets.WIZ_MSP_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_MSP(packet),
        [Packets.WIZ_NATION_CHAT] = (_, packet) => COffline2622ChatRoom.Recv(packet),
        [Packets.WIZ_EXP_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_EXP(packet),
        [Packets.WIZ_LEVEL_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_LevelChange(packet),
        [Packets.WIZ_NPC_REGION] = (main, packet) => main.MsgRecv_NPCInAndRequest(packet),
        [Packets.WIZ_REQ_NPCIN] = (main, packet) => main.MsgRecv_NPCInRequested(packet),
        [Packets.WIZ_WARP] = (_, packet) => MsgRecv_Warp(packet),
        [Packets.WIZ_ITEM_MOVE] = (main, packet) => main.MsgRecv_ItemMove(packet),
        [Packets.WIZ_ITEM_TRADE] = (main, packet) => main.MsgRecv_ItemTradeResult(packet),
        [Packets.WIZ_TARGET_HP] = (main, packet) => main.MsgRecv_TargetHP(packet),
        [Packets.WIZ_ITEM_DROP] = (main, packet) => main.MsgRecv_ItemBundleDrop(packet),
        [Packets.WIZ_BUNDLE_OPEN_REQ] = (main, packet) => main.MsgRecv_ItemBundleOpen(packet),
        [Packets.WIZ_TRADE_NPC] = (main, packet) => main.MsgRecv_ItemTradeStart(packet),
        [Packets.WIZ_ITEM_GET] = (main, packet) => main.MsgRecv_ItemDroppedGetResult(packet),
        [Packets.WIZ_ZONE_CHANGE] = (main, packet) => main.MsgRecv_ZoneChange(packet),
        [Packets.WIZ_POINT_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_PointChange(packet),
        [Packets.WIZ_STATE_CHANGE] = (main, packet) => main.MsgRecv_UserState(packet),
        [Packets.WIZ_LOYALTY_CHANGE] = (main, packet) => main.MsgRecv_MyInfo_RealmPoint(packet),
        [Packets.WIZ_USERLOOK_CHANGE] = (main, packet) => main.MsgRecv_UserLookChange(packet),
        [Packets.WIZ_NOTICE] = (main, packet) => main.MsgRecv_Notice(packet),
        [Packets.WIZ_PARTY] = (main, packet) => main.MsgRecv_PartyOrForce(packet),
        [Packets.WIZ_EXCHANGE] = (main, packet) => main.MsgRecv_PerTrade(packet),
        [Packets.WIZ_MAGIC_PROCESS] = (main, packet) => main.MsgRecv_MagicProcess(packet),
        [Packets.WIZ_SKILLPT_CHANGE] = (main, packet) => main.MsgRecv_SkillChange(packet),
        [Packets.WIZ_OBJECT_EVENT] = (main, packet) => main.MsgRecv_ObjectEvent(packet),
        [Packets.WIZ_CLASS_CHANGE] = (main, packet) => main.MsgRecv_NpcChangeOpen(packet),
        [Packets.WIZ_CHAT_TARGET] = (main, packet) => main.MsgRecv_ChatTarget(packet),
        [Packets.WIZ_CONCURRENTUSER] = (main, packet) => main.MsgRecv_UserCount(packet),
        [Packets.WIZ_DURATION] = (main, packet) => main.MsgRecv_DurabilityChange(packet),
        [Packets.WIZ_REPAIR_NPC] = (main, packet) => main.MsgRecv_NpcEvent(packet),
        [Packets.WIZ_ITEM_REPAIR] = (main, packet) => main.MsgRecv_ItemRepair(packet),
        [Packets.WIZ_KNIGHTS_PROCESS] = (main, packet) => main.MsgRecv_Knights(packet),
        [Packets.WIZ_ITEM_COUNT_CHANGE] = (main, packet) => main.MsgRecv_ItemCountChange(packet),
        [Packets.WIZ_KNIGHTS_LIST] = (main, packet) => main.MsgRecv_KnightsListBasic(packet),
        [Packets.WIZ_ITEM_REMOVE] = (main, packet) => main.MsgRecv_ItemDestroy(packet),
        [Packets.WIZ_CONTINOUS_PACKET] = (main, packet) => main.MsgRecv_ContinousPacket(packet),
        [Packets.WIZ_WAREHOUSE] = (main, packet) => main.MsgRecv_WareHouse(packet),
        [Packets.WIZ_FRIEND_PROCESS] = (main, packet) => main.m_pUIVar?.m_pPageFriends?.MsgRecv25(packet),
        [Packets.WIZ_GOLD_CHANGE] = (main, packet) => main.MsgRecv_CrellChange(packet),
        [Packets.WIZ_WARP_LIST] = (main, packet) => main.MsgRecv_WarpList(packet),
        [Packets.WIZ_CORPSE] = (main, packet) => main.MsgRecv_Corpse(packet),
        [Packets.WIZ_PARTY_BBS] = (main, packet) => main.m_pUIPartyBBS?.MsgRecv_RefreshData(packet),
        [Packets.WIZ_MAP_EVENT] = (main, packet) => main.MsgRecv_MapEvent25(packet),
        [Packets.WIZ_WEIGHT_CHANGE] = (main, packet) => main.MsgRecv_ItemWeightChange(packet),
        [Packets.WIZ_SELECT_MSG] = (main, packet) => QuestRequests.AnswerPick(main.m_pUIQuestMenu.Open, packet),
        [Packets.WIZ_NPC_SAY] = (main, packet) => QuestRequests.AnswerPick(main.m_pUIQuestTalk.Open, packet),
        [Packets.WIZ_BATTLE_EVENT] = (main, packet) => main.MsgRecv_BattleEvent25(packet),
        [Packets.WIZ_AUTHORITY_CHANGE] = (main, packet) => main.OfflineMsgRecv_AuthorityChange(packet),
        [Packets.WIZ_ITEM_UPGRADE] = (main, packet) => main.MsgRecv_ItemUpgrade(packet),
        [Packets.WIZ_ZONEABILITY] = (main, packet) => main.MsgRecv_ZoneAbility(packet),
        [Packets.WIZ_EVENT] = (main, packet) => main.MsgRecv_Event25(packet),
        [Packets.WIZ_QUEST] = (main, packet) => main.MsgRecv_Quest25(packet),
        [Packets.WIZ_MERCHANT] = (main, packet) => main.OfflineMsgRecv_Merchant(packet),
        [Packets.WIZ_MERCHANT_INOUT] = (main, packet) => main.MsgRecv_MerchantInOut25(packet),
        [Packets.WIZ_EFFECT] = (main, packet) => main.MsgRecv_Misc25(Packets.WIZ_EFFECT, packet),
        [Packets.WIZ_PET] = (main, packet) => main.MsgRecv_Pet25(packet),
        [Packets.WIZ_SKILLDATA] = (main, packet) => main.m_pUIHotKeyDlg?.MsgRecv_SkillData25(packet),
        [Packets.WIZ_KELVARET] = (main, packet) => main.MsgRecv_Kelvaret25(packet),
        [Packets.WIZ_LOGOSSHOUT] = (main, packet) => main.MsgRecv_ZivadShout25(packet),
        [Packets.WIZ_RANK] = (main, packet) => main.MsgRecv_Rank25(packet),
        [Packets.WIZ_STORY] = (main, packet) => main.MsgRecv_Misc25(Packets.WIZ_STORY, packet),
        [Packets.WIZ_NATION_TRANSFER] = (main, packet) => main.MsgRecv_NationTransfer25(packet),
        [Packets.WIZ_TERRAIN_EFFECTS] = (main, packet) => main.MsgRecv_Misc25(Packets.WIZ_TERRAIN_EFFECTS, packet),
        [Packets.WIZ_MINING] = (main, packet) => main.MsgRecv_Mining25(packet),
        [Packets.WIZ_HELMET] = (main, packet) => main.MsgRecv_Helmet25(packet),
        [Packets.WIZ_CHANGE_HAIR] = (main, packet) => main.MsgRecv_ChangeHair25(packet),
        [Packets.WIZ_VIPWAREHOUSE] = (main, packet) => main.MsgRecv_VipWare25(packet),
        [Packets.WIZ_GENDER_CHANGE] = (main, packet) => main.MsgRecv_GenderChange25(packet),
        [Packets.WIZ_UTC_MOVIE] = (main, packet) => main.MsgRecv_UtcMovie25(packet),
        [Packets.WIZ_GENIE] = (main, packet) => main.MsgRecv_Genie25(packet),
        [Packets.WIZ_USER_ACHIEVE] = (main, packet) => main.MsgRecv_Achieve25(packet),
        [Packets.WIZ_EXP_SEAL] = (main, packet) => main.MsgRecv_SealExp25(packet),
        [Packets.WIZ_OSTREL_SP_CHANGE] = (main, packet) => main.MsgRecv_OstrelSp25(packet),
        [Packets.WIZ_VANGUARD] = (main, packet) => main.MsgRecv_Vanguard25(packet),
        [Packets.WIZ_PRESET] = (main, packet) => main.MsgRecv_Misc25(Packets.WIZ_PRESET, packet),
        [Packets.WIZ_CAPTCHA] = (main, packet) => main.MsgRecv_Misc25(Packets.WIZ_CAPTCHA, packet),
        [Packets.WIZ_DAILYRANK] = (main, packet) => main.MsgRecv_DailyRank25(packet),
        [Packets.WIZ_PVORL_CLAN] = (main, packet) => main.MsgRecv_ClanWare25(packet),
        [Packets.WIZ_PVORL_HOOK] = (main, packet) => main.MsgRecv_Hook25(packet),
        [VelquorMoveCompact.Opcode] = (main, packet) => main.MsgRecv_MoveCompact25(packet),
        [VelquorMoveBands.Opcode] = (main, packet) => main.MsgRecv_MoveBands25(packet),
    };

    private static readonly Dictionary<int, Action<CGameProcMain, Packet>> s_telPackets = new()
    {
        [Packets.WIZ_EDIT_BOX] = (main, packet) => main.MsgRecv_EditBox25(packet),
        [Packets.WIZ_STEALTH] = (main, packet) => main.MsgRecv_Stealth25(packet),
        [Packets.WIZ_KISS] = (main, packet) => main.MsgRecv_Kiss25(packet),
        [Packets.WIZ_SERVER_INDEX] = (main, packet) => main.MsgRecv_ServerIndex(packet),
        [Packets.WIZ_MOVING_TOWER] = (main, packet) => main.MsgRecv_MovingTower25(packet),
        [Packets.WIZ_PVP] = (main, packet) => main.MsgRecv_Pvp25(packet),
        [Packets.WIZ_USER_INFORMATIN] = (main, packet) => main.MsgRecv_UserInformation25(packet),
        [Packets.WIZ_KILLASSIST] = (main, packet) => main.Rank25_KillAssist(packet),
        [Packets.WIZ_ADD_MSG] = (main, packet) => main.MsgRecv_AddMsg25(packet),
        [Packets.WIZ_PARTY_HP] = (main, packet) => main.MsgRecv_PartyHp25(packet),
    };

    private static readonly Dictionary<int, Action<CGameProcMain, Packet>> s_realmPackets = new()
    {
        [Packets.WIZ_SIEGE] = (main, packet) => main.OfflineMsgRecv_Siege(packet),
        [Packets.WIZ_CAPE] = (main, packet) => main.OfflineMsgRecv_Cape(packet),
        [Packets.WIZ_CHALLENGE] = (main, packet) => main.OfflineMsgRecv_Challenge(packet),
        [Packets.WIZ_KING] = (main, packet) => main.OfflineMsgRecv_King(packet),
        [Packets.WIZ_REPORT] = (main, packet) => main.MsgRecv_Report25(packet),
    };

    private static readonly Dictionary<int, Action<CGameProcMain, Packet>> s_servicePackets = new()
    {
        [Packets.WIZ_SANTA] = (main, packet) => main.OfflineMsgRecv_Santa(packet),
        [Packets.WIZ_SHOPPING_MALL] = (main, packet) => main.OfflineMsgRecv_ShoppingMall(packet),
        [Packets.WIZ_NAME_CHANGE] = (main, packet) => main.OfflineMsgRecv_NameChange(packet),
        [Packets.WIZ_WEBPAGE] = (main, packet) => main.OfflineMsgRecv_WebPage(packet),
        [Packets.WIZ_PREMIUM] = (main, packet) => main.MsgRecv_Premium25(packet),
        [Packets.WIZ_RENTAL] = (main, packet) => main.OfflineMsgRecv_Rental(packet),
    };

    public override bool ProcessPacket(Packet packet)
    {
        if (IsOfMissingZone(packet) || base.ProcessPacket(packet) || s_gamePackets.Process(this, packet))
            return true;
        int opcode = packet.read_byte();
        return ProcessPacketTel25(opcode, packet) || OfflineProcessPacketA(opcode, packet) || OfflineProcessPacketB(opcode, packet);
    }

    /// <summary>The opcodes that came later. The packet stands behind the opcode. "Tel" is Turkish for "wire".</summary>
    public bool ProcessPacketTel25(int iCmd, Packet pkt) => Route(s_telPackets, iCmd, pkt);

    /// <summary>The opcodes of clans, wars and reports. The packet stands behind the opcode.</summary>
    public bool OfflineProcessPacketA(int iCmd, Packet pkt) => Route(s_realmPackets, iCmd, pkt);

    /// <summary>The opcodes of shops and paid services. The packet stands behind the opcode.</summary>
    public bool OfflineProcessPacketB(int iCmd, Packet pkt) => Route(s_servicePackets, iCmd, pkt);

    private bool Route(Dictionary<int, Action<CGameProcMain, Packet>> handlers, int iCmd, Packet pkt)
    {
        if (!handlers.TryGetValue(iCmd, out var handler))
            return false;
        handler(this, pkt);
        return true;
    }

    // A read past the end gives 0. Handlers ask after the fields in which a 0 would do harm, such as a place.
    internal static bool IsCut(Packet pkt)
    {
        if (pkt.rpos <= pkt.size)
            return false;
        Log.warn("[paket] opcode {} ends after {} bytes: dropped", pkt.GetOpcode(), pkt.size);
        return true;
    }
}
