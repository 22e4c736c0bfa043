/*
 * Keeps a flat set of method names on the procedure and passes their arguments on to the classes
 * that do the work, mostly unchanged and in one call. A few bodies act themselves: they end the
 * automatic hunt, pitch the camera, read the premium packet or build a party request. The three
 * opcode filters test their list before they run Take, so for any other opcode they return false
 * and leave the packet unread. Reading moves a packet forward, so one packet should go through one
 * of these names and not through a second. The tick names are of two kinds, a direct call or a
 * range of frame steps run by RunSteps.
 */
using Line = Velquor.Core.COffline2622QuestView.Line;

namespace Velquor.Core;

// Older names of what requests, messages and frames do. Nothing in the game calls them: a message goes straight to the method that is marked
// with its opcode, a frame to those marked with [EachFrame], and each name leads to that method.
public partial class CGameProcMain
{
    /// <summary>
    /// CharacterMoves also takes NPC moves, rotations, compact moves and moves in bands, each by a
    /// method of its own. A packet handed to the wrong one would be read with the wrong layout.
    /// </summary>
    public void MsgRecv_UserMove(Packet pkt) => CharacterMoves.TakePlayer(pkt);

    /// <summary>
    /// Players come into view by three ways, this one, a region and requested records, and
    /// NpcsInView mirrors the three for NPCs.
    /// </summary>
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

    /// <summary>
    /// Bundles has one method for each stage: the drop, the content after opening and the result of
    /// taking something.
    /// </summary>
    public void MsgRecv_ItemBundleDrop(Packet pkt) => Bundles.TakeDrop(pkt);

    public void MsgRecv_ItemBundleOpen(Packet pkt) => Bundles.TakeContent(pkt);

    public void MsgRecv_ItemDroppedGetResult(Packet pkt) => Bundles.TakeResult(pkt);

    public void MsgRecv_UserState(Packet pkt) => PlayerStates.Take(pkt);

    /// <summary>
    /// Returns what LookChanges.Take returns, unlike the void names around it, so the caller can
    /// act on the result.
    /// </summary>
    public bool MsgRecv_UserLookChange(Packet pkt) => LookChanges.Take(pkt);

    public void MsgRecv_PartyOrForce(Packet pkt) => PartyMessages.Take(pkt);

    public void MsgRecv_ObjectEvent(Packet pkt) => ObjectEvents.Take(pkt);

    public void MsgRecv_Knights(Packet pkt) => ClanMembership.Take(pkt);

    public void MsgRecv_KnightsListBasic(Packet pkt) => ClanMembership.TakeNames(pkt);

    /// <summary>
    /// StorageMessages reads three kinds of storage by separate methods; the VIP and the clan
    /// storage have their own names further down.
    /// </summary>
    public void MsgRecv_WareHouse(Packet pkt) => StorageMessages.Take(pkt);

    public void MsgRecv_Corpse(Packet pkt) => PlayersInView.TakeCorpse(pkt);

    /// <summary>
    /// Leads to MoonWar alone, although the name speaks of map events in general; the battle events
    /// of the next name go to EventBoards.
    /// </summary>
    public void MsgRecv_MapEvent25(Packet pkt) => MoonWar.Take(pkt);

    public void MsgRecv_BattleEvent25(Packet pkt) => EventBoards.Take(pkt);

    public void OfflineMsgRecv_AuthorityChange(Packet pkt) => Capes.TakeAuthority(pkt);

    public void MsgRecv_Event25(Packet pkt) => ServerEvents.Take(pkt);

    public void MsgRecv_Quest25(Packet pkt) => QuestMessages.Take(pkt);

    public void OfflineMsgRecv_Merchant(Packet pkt) => StallMessages.Take(pkt);

    public void MsgRecv_MerchantInOut25(Packet pkt) => StallMessages.TakeChange(pkt);

    public void MsgRecv_Pet25(Packet pkt) => PetMessages.Take(pkt);

    public void MsgRecv_Kelvaret25(Packet pkt) => EventTimers.Take(pkt);

    /// <summary>
    /// Leads to BattleStatus and has nothing to do with the daily ranking, which
    /// MsgRecv_DailyRank25 hands to DailyRank.
    /// </summary>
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

    /// <summary>
    /// Goes to SiegeAnswers. MsgRecv_Siege25 below is a different path: it gets the operation and
    /// the type as arguments and goes to CastleOwner.
    /// </summary>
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

    /// <summary>
    /// A direct call, without the try block of RunSteps: an exception in the tick reaches the
    /// caller instead of being reported as the fault of one step. The same goes for the other names
    /// here that call a Tick method.
    /// </summary>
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

    /// <summary>
    /// The range 100 to 399 encloses both 200 to 299 of OfflineTickK25M and 320 to 399 of
    /// BB11_Tick_Pencere. Calling one of those in the same frame as this would run the shared steps
    /// twice. RunSteps catches the exception of a step and goes on with the next.
    /// </summary>
    public void OfflineTickB() => RunSteps(MarkedMethods.FrameSteps(100, 399));

    public void OfflineTickK25M() => RunSteps(MarkedMethods.FrameSteps(200, 299));

    /// <summary>
    /// Lies outside the range of OfflineTickB, so the two can run in one frame without sharing a
    /// step.
    /// </summary>
    public void TickTel25() => RunSteps(MarkedMethods.FrameSteps(450, 460));

    public void SembolRecv82(byte operation, Packet pkt) => Titles.Take(operation, pkt);

    public void OfflineRebuildLook() => ReLook25();

    public void OfflineSetKnightsPage() => ClanPages.InstallPage();

    public bool MsgRecv_Knights25(byte subCode, Packet pkt) => ClanReplies.Take(subCode, pkt);

    public void KnightsCommonFail25(byte code) => ClanReplies.TellFailure(code);

    public void RecvAllList25(Packet pkt) => ClanReplies.TakeAllClans(pkt);

    /// <summary>
    /// This and the names down to the invitation each take one kind of clan message, for a caller
    /// that already knows which kind it has. MsgRecv_Knights hands over the packet without such a
    /// choice.
    /// </summary>
    public void MsgRecv_Knights_Create(Packet pkt) => ClanMembership.TakeFounding(pkt);

    public void MsgRecv_Knights_Join(Packet pkt) => ClanMembership.TakeJoining(pkt);

    public void MsgRecv_Knights_Withdraw(Packet pkt) => ClanMembership.TakeLeaving(pkt);

    public void MsgRecv_Knights_Leave(Packet pkt) => ClanMembership.TakeRemoval(pkt);

    public void MsgRecv_Knights_AppointViceChief(Packet pkt) => ClanMembership.TakeAppointment(pkt);

    public void MsgRecv_Knights_MemberInfoAll(Packet pkt) => ClanMembership.TakeMembers(pkt);

    public void MsgRecv_Knights_Duty_Change(Packet pkt) => ClanMembership.TakeDuty(pkt);

    public void MsgRecv_Knigts_Join_Req(Packet pkt) => ClanMembership.TakeInvitation(pkt);

    public static byte[] MarkBlob25(byte[] pixels) => CrestUpload.FileOf(pixels);

    /// <summary>
    /// The result can be null, so a caller has to check it before it uses the pixels. MarkBlob25
    /// goes the other way, from pixels to bytes, and does not return null by its type.
    /// </summary>
    public static byte[]? MarkPixels25(ReadOnlySpan<byte> crest) => ClanMarks.PixelsOf(crest);

    public void OfflineShowOwnMark() => ClanMarks.ShowOwn();

    public void OfflineRefreshClanCapes(int clan) => ClanMarks.RefreshCapes(clan);

    /// <summary>Ends the automatic hunt.</summary>
    public void GenieOff25()
    {
        // Without this check, a call while no hunt runs would still switch off a continuous attack
        // that the player had begun by hand, and print the line again.
        if (!m_bGenieOn25)
            return;
        m_bGenieOn25 = false;
        // Cleared together with the flag, so that no target of the ended hunt is left for the next
        // one.
        m_iGenieTarget25 = -1;
        CommandEnableAttackContinous(false, null);
        // Goes through MsgOutput, which also sets m_fGorevYanit25 to -1, so ending the hunt counts
        // as the answer a quest request waits for.
        MsgOutput(fmt.format_text_resource(AutoHuntOffText), LineColor.Yellow);
    }

    public bool OnMouseLBtnPressd()
    {
        // A new press ends the mark of an earlier drag. The result is true in every case.
        m_bWorldDrag25 = false;
        return true;
    }

    /// <summary>Pitches the free camera by one step of a wheel.</summary>
    public void ControlViewVDegree(short sValue)
    {
        // Only the direction of the wheel counts, not how far it turned: 1 and 120 give the same
        // positive step, and a value below 1 gives the negative one. In the other views the call
        // does nothing.
        if (IsFreeCamera)
            s_pEng!.CameraPitchAdd(PitchStepFactor * (sValue >= 1 ? KeyPitchSpeed : -KeyPitchSpeed));
    }

    public bool OnMouseRBtnPressd() => true;

    public void CloseUIs()
    {
    }

    public void EtkinlikKatilim25() => TempleEvents.OpenEntry();

    /// <summary>
    /// The sub code comes as an argument of its own beside the packet, as in the two names below,
    /// and the result of the event's class is returned unchanged.
    /// </summary>
    private bool MsgRecv_EventBdw25(byte subCode, Packet pkt) => BorderWar.Take(subCode, pkt);

    private bool MsgRecv_Torvek25(byte subCode, Packet pkt) => TorvekTower.Take(subCode, pkt);

    private bool MsgRecv_DungeonDefence25(byte subCode, Packet pkt) => FullMoonRift.Take(subCode, pkt);

    public void ProcessPlayerInclination()
    {
    }

    /// <summary>Opens or closes the whispers. In English: "mobile whisper".</summary>
    public void MobilPm25() => COffline2622Whisper.ToggleLast();

    /// <summary>The same for small screens. In English: "mobile: count in the bag".</summary>
    public int MobilCantaSay25(uint item) => OfflineCountInBag25(item);

    public void OpenKingRegist25(bool introduces, string? text) => ElectionWindows.OpenWriting(introduces, text);

    public void MsgSend_KingBoardRead(string name) => KingRequests.ReadPledge(name);

    public void KingMsg25(string text, uint color) => Elections.Tell(text, color);

    /// <summary>
    /// The labels come as a span, which cannot be kept on the heap, so KingMenu has to use or copy
    /// them before the call returns.
    /// </summary>
    public void OfflineKingSetButtons(uint header, params ReadOnlySpan<uint> labels) => KingMenu.SetButtons(header, labels);

    public void KingLayout25() => KingMenu.LayOut();

    public void OfflineKingMainButton(string id) => KingMenu.TakeButton(id);

    public void LootShow25() => LootSettings.Show();

    public void MiningError25(int result, bool fishing) => Gathering.TellError(result, fishing);

    /// <summary>
    /// Static and open to null, so it can be asked about a character that was not found.
    /// </summary>
    public static int RodJoint25(CPlayerBase? character) => Miners.RodJoint(character);

    public void MinerStart25(int id, bool fishing) => Miners.Start(id, fishing);

    public void MinerStop25(int id) => Miners.Stop(id);

    public float Swing25(CPlayerBase character, int id, bool fishing, bool first) => Miners.Swing(character, id, fishing, first);

    /// <summary>
    /// Builds the request here: the party opcode, the promotion code and the id in 16 bits. An id
    /// from 0 to 32767 goes out as it is; a larger one does not fit into a short.
    /// </summary>
    public void MsgSend_PartyPromote25(int id) => Send(Request(Packets.WIZ_PARTY).U8(Packets.PARTY_PROMOTE).I16((short)id));

    public void MsgSend_PartyOrForceLeave() => PartyRequests.Leave();

    public void UpdatePetHud25() => Pet2622Sync25();

    public void OpenPetState25() => PetRequests.Open();

    public void Pet2622Summoned25() => PetRequests.Begin();

    public void MsgSend_PetFeed25(int slot, uint food) => PetRequests.Feed(slot, food);

    public void MsgSend_PetSkill25(uint skill, int target) => PetRequests.UseSkill(skill, target);

    /// <summary>
    /// The NPC and both slots are ints, and the pet and the scroll are both uints, so swapped
    /// arguments would still compile. Keep this order in step with ChangeLooks.
    /// </summary>
    public void MsgSend_PetImage25(int npc, uint pet, int petSlot, uint scroll, int scrollSlot) =>
        PetRequests.ChangeLooks(npc, pet, petSlot, scroll, scrollSlot);

    /// <summary>Takes the hours of the first premium as those of the one in use.</summary>
    public void OfflineMsgRecv_Premium(Packet pkt)
    {
        const byte OwnedList = 1;
        // A packet with another first byte is left after that byte, with the premium fields
        // unchanged and no message printed.
        if (pkt.read_byte() != OwnedList)
            return;
        var count = pkt.read_byte();
        short firstHours = 0;
        for (var i = 0; i < count; i++)
        {
            // The elements of a tuple are read from left to right, first the byte and then the
            // short. Every entry has to be read, even though only the first one's hours are kept,
            // because the type in use stands behind the last. After the first byte, the values 2,
            // (3, 48), (5, 100), 5 give 48 hours and type 5.
            var (_, hours) = (pkt.read_byte(), pkt.read_short());
            if (i == 0)
                firstHours = hours;
        }
        var inUse = pkt.read_byte();
        m_sOfflinePremiumHours = firstHours;
        // With an empty list the type becomes 0 whatever the last byte says, and the hours stay 0.
        m_byOfflinePremiumType = count == 0 ? (byte)0 : inUse;
        // A byte is not negative, so the sign is 0 for no premium and 1 for any type: 5 gives 1.
        m_byOfflineAccountStatus = (byte)Math.Sign(m_byOfflinePremiumType);
        // Called after the three fields are set, so that it finds the new values.
        OfflinePremiumMessage();
    }

    public void QuestNpcList25(uint talk, int npcPrototype) => QuestRequests.ListOf(talk, npcPrototype);

    public static void LoadQuestTables25() => QuestData.Load();

    public static bool QuestTablesReady25() => QuestData.IsReady();

    public static int QuestHelperLevel25(int quest) => QuestData.LevelOf(quest);

    public static bool QuestClassOk25(int code) => QuestData.IsForOwnClass(code);

    public static Line ExchangeLine25(uint item, long count, string? countText) => QuestLines.LineOf(item, count, countText);

    /// <summary>
    /// Counts through QuestLines, whereas MobilCantaSay25 counts through OfflineCountInBag25. Do
    /// not swap one for the other without comparing what they count.
    /// </summary>
    public int CountInBag25(uint item) => QuestLines.CountInBag(item);

    /// <summary>
    /// Each of the three lists may be null by its type, and the bool comes from
    /// QuestLines.OfExchange.
    /// </summary>
    public bool ExchangeLines25(uint exchange, List<Line>? needs, List<Line>? rewards, List<Line>? options) =>
        QuestLines.OfExchange(exchange, needs, rewards, options);

    public void RefreshNameColor25(int id) => RivalLink.RefreshNameColor(id);

    public void Rank25_Pvp(Packet pkt) => RivalLink.TakeBody(pkt);

    /// <summary>
    /// The argument is -1 when the caller gives none, so a real argument should not use that value.
    /// </summary>
    public void MsgSend_Rental(byte operation, int argument = -1) => RentalWindows.Ask(operation, argument);

    public void RentalText(uint id, params ReadOnlySpan<object?> args) => RentalWindows.TextOf(id, args);

    public void RentalError(uint id) => RentalWindows.TellError(id);

    public void OfflineRentalNpcButton(CUIRentalGrid menu, string id) => RentalWindows.TakeNpcButton(menu, id);

    public void OfflineRentalMineButton(CUIRentalGrid mine, string id) => RentalWindows.TakeMineButton(mine, id);

    /// <summary>
    /// The entry window belongs to Lending, from opening through cells, buttons and fee to the
    /// registration. The buttons of the NPC's menu and of the player's own list go to RentalWindows
    /// instead.
    /// </summary>
    public void OfflineRentalOpenEntry() => Lending.Open();

    public void OfflineRentalEntryCell(CUIRentalGrid entry, CUIRentalGrid.Cell cell) => Lending.ClickCell(entry, cell);

    public void OfflineRentalEntryButton(CUIRentalGrid entry, string id) => Lending.TakeButton(entry, id);

    public void OfflineRentalFeeEntered() => Lending.TakeFee();

    public void OfflineRentalRegisterConfirmed() => Lending.Register();

    public static void MsgSend_Siege(byte operation, byte type, int value = 0) => SiegeMenus.Ask(operation, type, value);

    public void OfflineOpenRate(int type) => SiegeMenus.OpenRate(type);

    public void OfflineUpdateRate() => SiegeMenus.ShowRate();

    public static bool InMirvane25() => CastleOwner.IsInside();

    public void UpdateSiegeInfo25() => CastleOwner.Refresh();

    public void SahipAdi25(string name) => CastleOwner.TakeName(name);

    public bool MsgRecv_Siege25(byte operation, byte type, Packet pkt) => CastleOwner.Take(operation, type, pkt);

    public string StallShapeFN25(int ownerId) => StallCounters.FileOf(ownerId);

    /// <summary>
    /// Stalls are known by the id of their owner: what is set here is removed by
    /// OfflineMerchantStallClear with the same id.
    /// </summary>
    public void OfflineMerchantStallSet(int iID, string? szMsg, int[] slotItemIds) => KnownStalls.Set(iID, szMsg, slotItemIds);

    public void OfflineMerchantStallClear(int ownerId) => KnownStalls.Remove(ownerId);

    public CUIMerchantItemDisplay StallDispAl88(string file) => StallDisplays.Take(file);

    /// <summary>
    /// Counterpart of StallDispAl88. A display taken there by its file is released here with the id
    /// of the owner, and null is accepted.
    /// </summary>
    public void StallDispBirak88(int ownerId, CUIMerchantItemDisplay? display) => StallDisplays.Release(ownerId, display);

    public bool OfflineMsgRecv_MerchantBuy(byte sub, Packet pkt) => StallMessages.TakeForVisitor(sub, pkt);

    public void MsgRecv_MerchantList25(Packet pkt) => StallMessages.TakePreview(pkt);

    public bool StoreSelect25() => BuyingStalls.AskForKind();

    /// <summary>
    /// Buying stalls have their own Set and Remove in BuyingStalls; the pair of KnownStalls above
    /// does not stand in for them.
    /// </summary>
    public void BuyStallSet25(int sid, int[] four) => BuyingStalls.Set(sid, four);

    public void BuyStallClear25(int ownerId) => BuyingStalls.Remove(ownerId);

    public bool MsgRecv_BuyMerchant25(byte sub, Packet pkt) => BuyingStalls.Take(sub, pkt);

    public void MsgRecv_WareHouseOpen(Packet pkt) => StorageMessages.TakeOpened(pkt);

    public void SistemEnvanterAc79() => StorageRequests.OpenSystem();

    public void VipPasswordReply25(byte sub, Packet pkt) => StorageRequests.TakePasswordReply(sub, pkt);

    public bool OpenPowerUp25() => WebStore.Open();

    public void OfflinePowerUpStoreButton() => WebStore.TakeButton();

    public void MsgRecv_StoreClose25(Packet pkt) => WebStore.TakeClosing(pkt);

    public void PusFlashOpen25() => StoreRequests.OpenFlash();

    public List<CUIShoppingMall.OfflineStoreEntry> PusFlashCatalog25() => StoreRequests.Catalogue();

    /// <summary>
    /// The caller passes the time, while the other tick names take no argument.
    /// </summary>
    public void TickTrapContact25(float now) => Traps.Tick(now);

    /// <summary>
    /// Both collections belong to the caller and are passed by reference, so whatever FlushQueue
    /// adds or removes is seen there. The opcode is an argument, which lets one method serve more
    /// than one queue.
    /// </summary>
    public void Flush25(HashSet<int> queue, Dictionary<int, int> sent, byte opcode, int now) =>
        UnknownCharacters.FlushQueue(queue, sent, opcode, now);

    /// <summary>
    /// Accepts null, unlike UpdateOtherVisibility25, which expects a player and goes to
    /// HiddenPlayers.
    /// </summary>
    public void ApplyInvisibility25(CPlayerBase? p, byte type) => PlayerStates.ApplyInvisibility(p, type);

    public void UpdateOtherVisibility25(CPlayerBase player) => HiddenPlayers.Update(player);

    public bool MsgRecv_NPCIn(Packet pkt) => NpcsInView.TakeArrival(pkt);

    /// <summary>
    /// Returns the bool of GoOn, as UserInDevam86 does for players, so the caller has to look at
    /// the result.
    /// </summary>
    public bool NpcInDevam86(Packet pkt) => NpcsInView.GoOn(pkt);

    public bool MsgRecv_NPCInfo25(Packet pkt, int id) => NpcsInView.Read(pkt, id);

    public bool UserInDevam86(Packet pkt) => PlayersInView.GoOn(pkt);

    public bool MsgRecv_UserIn(Packet pkt, bool bWithFX) => PlayersInView.Read(pkt, bWithFX);

    public bool MsgRecv_UserOut(Packet pkt) => PlayersInView.TakeLeaving(pkt);

    public uint NameColor25(CPlayerBase? p) => PlayersInView.ColorOf(p);

    public static void ShrinkBottom25(CQ7UIBase bb, int dy) => TaskbarLayout.ShrinkBottom(bb, dy);

    public bool TaskbarButton25b(string id) => TaskbarButtons.Run(id);

    /// <summary>
    /// An option is found by its name as a string, so reading and setting it must spell the name
    /// alike; the compiler will not notice a difference.
    /// </summary>
    public static int TbOption25(string name, int usual) => TaskbarOptions.Option(name, usual);

    public static void TbOptionSet25(string name, int value) => TaskbarOptions.SetOption(name, value);

    public static void TbSetAlpha25(CQ7UIBase? control, byte alpha) => TaskbarOptions.SetAlpha(control, alpha);

    public void TbApplyAlpha25(int position) => TaskbarOptions.ApplyAlpha(position);

    public void TbApplyBar25() => TaskbarOptions.ApplyBar();
}
