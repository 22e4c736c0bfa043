namespace Velquor.Core;

// Older names of what messages and frames do. Nothing in the game calls them: a message goes straight to the method that is marked with its
// opcode, a frame to those marked with [EachFrame], and each name leads to that method.
public partial class CGameProcMain
{
    public void MsgRecv_UserMove(Packet pkt) => CharacterMoves.TakePlayer(pkt);

    public void MsgRecv_UserInOut(Packet pkt) => PlayersInView.Take(pkt);

    public void MsgRecv_Attack(Packet pkt) => Attacks.Take(pkt);

    public void MsgRecv_Rotation(Packet pkt) => CharacterMoves.TakeRotation(pkt);

    public void MsgRecv_NPCInOut(Packet pkt) => NpcsInView.Take(pkt);

    public void MsgRecv_NPCMove(Packet pkt) => CharacterMoves.TakeNpc(pkt);

    public void MsgRecv_Dead(Packet pkt) => Deaths.Take(pkt);

    public void MsgRecv_UserInAndRequest(Packet pkt) => PlayersInView.TakeRegion(pkt);

    public void MsgRecv_UserInRequested(Packet pkt) => PlayersInView.TakeRecords(pkt);

    public void MsgRecv_NPCInAndRequest(Packet pkt) => NpcsInView.TakeRegion(pkt);

    public void MsgRecv_NPCInRequested(Packet pkt) => NpcsInView.TakeRecords(pkt);

    public void MsgRecv_TargetHP(Packet pkt) => Attacks.TakeTargetHealth(pkt);

    public void MsgRecv_ItemBundleDrop(Packet pkt) => Bundles.TakeDrop(pkt);

    public void MsgRecv_ItemBundleOpen(Packet pkt) => Bundles.TakeContent(pkt);

    public void MsgRecv_ItemDroppedGetResult(Packet pkt) => Bundles.TakeResult(pkt);

    public void MsgRecv_UserState(Packet pkt) => PlayerStates.Take(pkt);

    public bool MsgRecv_UserLookChange(Packet pkt) => LookChanges.Take(pkt);

    public void MsgRecv_PartyOrForce(Packet pkt) => PartyMessages.Take(pkt);

    public void MsgRecv_ObjectEvent(Packet pkt) => ObjectEvents.Take(pkt);

    public void MsgRecv_Knights(Packet pkt) => ClanMembership.Take(pkt);

    public void MsgRecv_KnightsListBasic(Packet pkt) => ClanMembership.TakeNames(pkt);

    public void MsgRecv_WareHouse(Packet pkt) => StorageMessages.Take(pkt);

    public void MsgRecv_Corpse(Packet pkt) => PlayersInView.TakeCorpse(pkt);

    public void MsgRecv_MapEvent25(Packet pkt) => MoonWar.Take(pkt);

    public void MsgRecv_BattleEvent25(Packet pkt) => EventBoards.Take(pkt);

    public void OfflineMsgRecv_AuthorityChange(Packet pkt) => Capes.TakeAuthority(pkt);

    public void MsgRecv_Event25(Packet pkt) => ServerEvents.Take(pkt);

    public void MsgRecv_Quest25(Packet pkt) => QuestMessages.Take(pkt);

    public void OfflineMsgRecv_Merchant(Packet pkt) => StallMessages.Take(pkt);

    public void MsgRecv_MerchantInOut25(Packet pkt) => StallMessages.TakeChange(pkt);

    public void MsgRecv_Pet25(Packet pkt) => PetMessages.Take(pkt);

    public void MsgRecv_Kelvaret25(Packet pkt) => EventTimers.Take(pkt);

    public void MsgRecv_Rank25(Packet pkt) => BattleStatus.Take(pkt);

    public void MsgRecv_Mining25(Packet pkt) => Gathering.Take(pkt);

    public void MsgRecv_VipWare25(Packet pkt) => StorageMessages.TakeVip(pkt);

    public void MsgRecv_UtcMovie25(Packet pkt) => EventBoards.TakeCastleStage(pkt);

    public void MsgRecv_Achieve25(Packet pkt) => AchievementMessages.Take(pkt);

    public void MsgRecv_DailyRank25(Packet pkt) => DailyRank.Take(pkt);

    public void MsgRecv_ClanWare25(Packet pkt) => StorageMessages.TakeClan(pkt);

    public void MsgRecv_MoveCompact25(Packet pkt) => CharacterMoves.TakeCompact(pkt);

    public void MsgRecv_MoveBands25(Packet pkt) => CharacterMoves.TakeBands(pkt);

    public void MsgRecv_Stealth25(Packet pkt) => HiddenPlayers.Take(pkt);

    public void MsgRecv_Kiss25(Packet pkt) => PlayerStates.TakeGreeting(pkt);

    public void MsgRecv_Pvp25(Packet pkt) => RivalLink.Take(pkt);

    public void MsgRecv_PartyHp25(Packet pkt) => PartyMessages.TakeHealth(pkt);

    public void OfflineMsgRecv_Siege(Packet pkt) => SiegeAnswers.Take(pkt);

    public void OfflineMsgRecv_Cape(Packet pkt) => Capes.TakePurchase(pkt);

    public void OfflineMsgRecv_King(Packet pkt) => Elections.Take(pkt);

    public void OfflineMsgRecv_ShoppingMall(Packet pkt) => WebStore.Take(pkt);

    public void OfflineMsgRecv_Rental(Packet pkt) => RentalWindows.Take(pkt);

    /// <summary>Takes the opcodes that came later. The packet stands behind the opcode. "Tel" is Turkish for "wire".</summary>
    public bool ProcessPacketTel25(int iCmd, Packet pkt) => iCmd is Packets.WIZ_EDIT_BOX or Packets.WIZ_STEALTH or Packets.WIZ_KISS
        or Packets.WIZ_SERVER_INDEX or Packets.WIZ_MOVING_TOWER or Packets.WIZ_PVP or Packets.WIZ_USER_INFORMATIN or Packets.WIZ_KILLASSIST
        or Packets.WIZ_ADD_MSG or Packets.WIZ_PARTY_HP && Take(iCmd, pkt);

    /// <summary>Takes the opcodes of clans, wars and reports. The packet stands behind the opcode.</summary>
    public bool OfflineProcessPacketA(int iCmd, Packet pkt) =>
        iCmd is Packets.WIZ_SIEGE or Packets.WIZ_CAPE or Packets.WIZ_CHALLENGE or Packets.WIZ_KING or Packets.WIZ_REPORT && Take(iCmd, pkt);

    /// <summary>Takes the opcodes of shops and paid services. The packet stands behind the opcode.</summary>
    public bool OfflineProcessPacketB(int iCmd, Packet pkt) => iCmd is Packets.WIZ_SANTA or Packets.WIZ_SHOPPING_MALL or Packets.WIZ_NAME_CHANGE
        or Packets.WIZ_WEBPAGE or Packets.WIZ_PREMIUM or Packets.WIZ_RENTAL && Take(iCmd, pkt);

    public void OfflineTickB_Merchant() => StallDisplays.Tick();

    public void TickMining25() => Gathering.Tick();

    public void TickLunar25() => MoonWar.Tick();

    public void TickTorvek25() => TorvekTower.Tick();

    public void TickSiege25() => SiegeWindows.Tick();

    public void TickBoard25() => EventBoards.Tick();

    public void GorevYanitDenetle25() => QuestRequests.Tick();

    public void TickMerchantNotice25() => OwnStall.Tick();

    public void LootSyncTick25() => LootSettings.Tick();

    public void BB11_Tick_Rank() => COffline2622SubHpBar.Sync25();

    // pencere: window
    public void BB11_Tick_Pencere() => RunSteps(MarkedMethods.FrameSteps(320, 399));

    public void OfflineTickB() => RunSteps(MarkedMethods.FrameSteps(100, 399));

    public void OfflineTickK25M() => RunSteps(MarkedMethods.FrameSteps(200, 299));

    public void TickTel25() => RunSteps(MarkedMethods.FrameSteps(450, 460));
}
