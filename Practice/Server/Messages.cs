namespace Velquor.Practice.Server;

/// <summary>Every message that the server takes, and the feature that answers it.</summary>
internal sealed class Messages
{
    public Messages(GameWorld world, AccountStore accounts, TimeProvider clock, int gamePort)
    {
        var (realm, players) = (world.Realm, world.Players);
        var servers = new ServerList(realm.Info, world.Kingdoms, players, gamePort);
        var kickOut = new KickOut(accounts, players, clock);
        var accountLogIn = new AccountLogIn(accounts, players, world.Devices, kickOut, servers.Address);
        LogIn = new MessageTable
        {
            [0xF8] = (Stage.Any, NoAnswer), // the launch ticket
            [0xF9] = (Stage.Any, TrustedDevices.Note),
            [Packets.LS_SERVERLIST] = (Stage.Any, servers.Send),
            [Packets.LS_LOGIN_REQ] = (Stage.Any, accountLogIn.Take),
            [Packets.LS_VORNU_LOGIN] = (Stage.Any, accountLogIn.Take),
            [Packets.LS_NEWS] = (Stage.Any, new News(realm.Info).Send),
        };

        var gameLogIn = new GameLogIn(realm.Info, accounts, players, world.Devices);
        var stats = new StatPoints(world);
        var skills = new SkillPoints(world);
        var rebirth = new Rebirth(world);
        world.ClassMaster.OfferServices(world.NpcTalk);
        rebirth.OfferServices(world.NpcTalk);
        var moves = new Moves(world);
        var commands = new ChatCommands(world);
        var friends = new Friends(world);
        var names = new NameChanges(world, accounts, friends);
        var dropLists = new DropLists(world);
        var itemMoves = new ItemMoves(world);
        var upgrades = new Upgrades(world);
        var freeStore = new FreeStore(world);
        var schedule = new EventSchedule(world.Notices.Plan, clock);
        var temples = new Temples(world);
        var tower = new Tower(world);
        var rift = new Rift(world);
        var stones = new MonsterStones(world);
        var standings = new Standings(world);
        var parties = world.Parties;
        var partyCommand = new PartyCommand(world.Parties);
        var partyBoard = new PartyBoard(world);
        var clans = world.Clans;
        var clanPoints = new ClanPoints(world);
        var alliances = world.Alliances;
        var weaver = new ClanWeaver(world);
        var hatchery = new Hatchery(world);
        var appearances = new Appearances(world);
        var transfers = new NationTransfers(world);
        Game = new MessageTable
        {
            [Packets.WIZ_VERSION_CHECK] = (Stage.Any, gameLogIn.SendVersion),
            [Packets.WIZ_LOGIN] = (Stage.Stranger, gameLogIn.Take),
            [Packets.WIZ_KICKOUT] = (Stage.Stranger, kickOut.Take),

            [Packets.WIZ_SEL_NATION] = (Stage.Choosing, new NationChoice(accounts).Take),
            [Packets.WIZ_ALLCHAR_INFO_REQ] = (Stage.Choosing, new CharacterList().Send),
            [Packets.WIZ_NEW_CHAR] = (Stage.Choosing, new CharacterCreation(realm.NewCharacters, accounts).Take),
            [Packets.WIZ_DEL_CHAR] = (Stage.Choosing, new CharacterDeletion(realm.Info, accounts, clans.Store).Take),
            [Packets.WIZ_SEL_CHAR] = (Stage.Choosing, new CharacterSelection(world).Take),

            [Packets.WIZ_GAMESTART] = (Stage.Loading | Stage.Playing, new WorldEntry(world).Take),
            [Packets.WIZ_REQ_USERIN] = (Stage.Playing, Surroundings.SendPlayers),
            [Packets.WIZ_REQ_NPCIN] = (Stage.Playing, Surroundings.SendCreatures),
            [Packets.WIZ_MOVE] = (Stage.Loading | Stage.Playing | Stage.Travelling, moves.Take),
            [Packets.WIZ_ROTATE] = (Stage.Playing, moves.TakeTurn),
            [Packets.WIZ_STATE_CHANGE] = (Stage.Playing, moves.TakeState),
            [Packets.WIZ_ZONE_CHANGE, Packets.ZONE_CHANGE_LOADING] = (Stage.Travelling, world.Travel.TakeLoaded),
            [Packets.WIZ_ZONE_CHANGE, Packets.ZONE_CHANGE_LOADED] = (Stage.Travelling, world.Travel.TakeArrival),
            [Packets.WIZ_NPC_EVENT] = (Stage.Playing, world.NpcTalk.TakeClick),
            [Packets.WIZ_SELECT_MSG] = (Stage.Playing, world.NpcTalk.TakeChoice),
            [Packets.WIZ_QUEST] = (Stage.Playing, new QuestGivers(world).Take),
            [Packets.WIZ_WARP_LIST] = (Stage.Playing, world.Ferries.Take),
            [Packets.WIZ_ITEM_TRADE, Shops.Buy] = (Stage.Playing, world.Shops.TakePurchase),
            [Packets.WIZ_ITEM_TRADE, Shops.Sell] = (Stage.Playing, world.Shops.TakeSale),
            [Packets.WIZ_ITEM_TRADE, BuyBack.Family] = (Stage.Playing, world.Shops.BuyBack.Take),
            [Packets.WIZ_WAREHOUSE] = (Stage.Playing | Stage.Travelling, world.Inn.TakeWarehouse),
            [Packets.WIZ_PVORL_CLAN] = (Stage.Playing | Stage.Travelling, world.Inn.TakeBank),
            [Packets.WIZ_VIPWAREHOUSE] = (Stage.Playing | Stage.Travelling, world.VipStorage.Take),
            [Packets.WIZ_SHOPPING_MALL, Post.Family] = (Stage.Playing | Stage.Travelling, world.Post.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Store] = (Stage.Playing | Stage.Travelling, world.Store.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Refunds] = (Stage.Playing | Stage.Travelling, world.Refunds.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Roulette] = (Stage.Playing | Stage.Travelling, new Wheel(world).Take),
            [Packets.WIZ_EDIT_BOX, PrepaidCards.Family] = (Stage.Playing | Stage.Travelling, new PrepaidCards(world).Take),
            [Packets.WIZ_SHOPPING_MALL, FreeStore.Open] = (Stage.Playing | Stage.Travelling, FreeStore.TakeOpening),
            [Packets.WIZ_SHOPPING_MALL, FreeStore.Order] = (Stage.Playing | Stage.Travelling, freeStore.TakeOrder),
            [Packets.WIZ_SHOPPING_MALL, FreeStore.Close] = (Stage.Playing | Stage.Travelling, freeStore.TakeClosing),
            [Packets.WIZ_MERCHANT] = (Stage.Playing, world.Stalls.Take),
            [Packets.WIZ_OBJECT_EVENT] = (Stage.Playing, world.Objects.Take),
            [Packets.WIZ_CHAT] = (Stage.Playing, world.Chat.Take),
            [Packets.WIZ_CHAT_TARGET, Chat.ChoosePartner] = (Stage.Playing, world.Chat.TakePartner),
            [Packets.WIZ_NATION_CHAT, ChatRooms.Family] = (Stage.Playing, new ChatRooms(world).Take),
            [Packets.WIZ_LOGOSSHOUT, Shouts.Request] = (Stage.Playing, new Shouts(world).Take),
            [Packets.WIZ_USER_INFORMATIN] = (Stage.Playing | Stage.Travelling, ZoneUsers.Send),
            [Packets.WIZ_PARTY, Packets.PARTY_CREATE] = (Stage.Playing, parties.TakeInvitation),
            [Packets.WIZ_PARTY, Packets.PARTY_INSERT] = (Stage.Playing, parties.TakeInvitation),
            [Packets.WIZ_PARTY, Packets.PARTY_PERMIT] = (Stage.Playing, parties.TakeAnswer),
            [Packets.WIZ_PARTY, Packets.PARTY_REMOVE] = (Stage.Playing, parties.TakeRemoval),
            [Packets.WIZ_PARTY, Packets.PARTY_DELETE] = (Stage.Playing, parties.TakeEnd),
            [Packets.WIZ_PARTY, Packets.PARTY_PROMOTE] = (Stage.Playing, parties.TakePromotion),
            [Packets.WIZ_PARTY, Packets.PARTY_COMMANDER] = (Stage.Playing, partyCommand.TakeAppointment),
            [Packets.WIZ_PARTY, Packets.PARTY_MARK] = (Stage.Playing, partyCommand.TakeMark),
            [Packets.WIZ_PARTY, Packets.PARTY_ORDER] = (Stage.Playing, partyCommand.TakeOrder),
            [Packets.WIZ_PARTY_BBS, PartyBoard.Newer] = (Stage.Playing, partyBoard.Take),
            [Packets.WIZ_PARTY_BBS] = (Stage.Playing, partyBoard.TakeClassic),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_CREATE] = (Stage.Playing, clans.TakeFounding),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_DESTROY] = (Stage.Playing, clans.TakeBreakUp),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_JOIN] = (Stage.Playing, clans.TakeInvitation),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_JOIN_REQ] = (Stage.Playing, clans.TakeAnswer),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_WITHDRAW] = (Stage.Playing, clans.TakeWithdrawal),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_REMOVE] = (Stage.Playing, clans.TakeRemoval),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_VICECHIEF] = (Stage.Playing, clans.TakeViceChief),
            [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_MEMBER_REQ] = (Stage.Playing, clans.SendMembers),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AppointOfficer] = (Stage.Playing, clans.TakeOfficer),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.HandOver] = (Stage.Playing, clans.TakeHandOver),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllClans] = (Stage.Playing, clans.SendClans),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Notice] = (Stage.Playing, clans.TakeNotice),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Memo] = (Stage.Playing, clans.TakeMemo),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Points] = (Stage.Playing, ClanPoints.SendFigures),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.PointMethod] = (Stage.Playing, clanPoints.TakeMethod),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Donate] = (Stage.Playing, clanPoints.TakeDonation),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Donations] = (Stage.Playing, ClanPoints.SendDonations),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Ladder] = (Stage.Playing, ClanPoints.SendLadder),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyCreate] = (Stage.Playing, alliances.TakeOffer),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyInsert] = (Stage.Playing, alliances.TakeOffer),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyAsk] = (Stage.Playing, alliances.TakeAnswer),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyRemove] = (Stage.Playing, alliances.TakeLeaving),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyPunish] = (Stage.Playing, alliances.TakeRemoval),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.AllyList] = (Stage.Playing, alliances.SendList),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.CrestPermission] = (Stage.Playing, weaver.SendPermission),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.CrestUpload] = (Stage.Playing, weaver.TakeCrest),
            [Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Mark] = (Stage.Playing, weaver.TakeCrestRequest),
            [Packets.WIZ_CAPE] = (Stage.Playing, weaver.TakePurchase),
            [Packets.WIZ_PVORL_HOOK, Extension.ClanAds] = (Stage.Playing, world.ClanBoard.Take),
            [Packets.WIZ_CHALLENGE] = (Stage.Playing, world.Challenges.Take),
            [Packets.WIZ_NAME_CHANGE, NameChange.Character] = (Stage.Playing, names.Take),
            [Packets.WIZ_NAME_CHANGE, NameChange.Clan] = (Stage.Playing, NameChanges.TakeClanName),
            [Packets.WIZ_REPORT, ReportCode.File] = (Stage.Playing, world.Reports.TakeCharge),
            [Packets.WIZ_REPORT, ReportCode.Agree] = (Stage.Playing, (visitor, packet) => world.Reports.TakeVote(visitor, packet, ReportCode.Agree)),
            [Packets.WIZ_REPORT, ReportCode.Disagree] = (Stage.Playing, (visitor, packet) => world.Reports.TakeVote(visitor, packet, ReportCode.Disagree)),
            [Packets.WIZ_REPORT, ReportCode.List] = (Stage.Playing, world.Reports.SendPage),
            [Packets.WIZ_PVORL_HOOK, Extension.Support] = (Stage.Playing, SupportReports.Take),
            [Packets.WIZ_EXCHANGE, Packets.EXCHANGE_REQ] = (Stage.Playing, world.Trades.TakeRequest),
            [Packets.WIZ_EXCHANGE, Packets.EXCHANGE_AGREE] = (Stage.Playing | Stage.Travelling, world.Trades.TakeAnswer),
            [Packets.WIZ_EXCHANGE, Packets.EXCHANGE_ADD] = (Stage.Playing | Stage.Travelling, world.Trades.TakeOffer),
            [Packets.WIZ_EXCHANGE, Packets.EXCHANGE_DECIDE] = (Stage.Playing | Stage.Travelling, world.Trades.TakeConfirmation),
            [Packets.WIZ_EXCHANGE, Packets.EXCHANGE_CANCEL] = (Stage.Playing | Stage.Travelling, world.Trades.TakeCancelling),
            [Packets.WIZ_FRIEND_PROCESS, Friends.List] = (Stage.Playing | Stage.Travelling, friends.SendList),
            [Packets.WIZ_FRIEND_PROCESS, Friends.Report] = (Stage.Playing | Stage.Travelling, friends.SendStates),
            [Packets.WIZ_FRIEND_PROCESS, Friends.Add] = (Stage.Playing | Stage.Travelling, friends.TakeAdding),
            [Packets.WIZ_FRIEND_PROCESS, Friends.Remove] = (Stage.Playing | Stage.Travelling, friends.TakeRemoving),
            [Packets.WIZ_USER_INFORMATIN, Inspection.Request] = (Stage.Playing, Inspection.Send),
            [Packets.WIZ_HOME] = (Stage.Playing, commands.TakeTown),
            [Packets.WIZ_WARP] = (Stage.Playing, commands.TakeJump),
            [Packets.WIZ_TIME] = (Stage.Playing, commands.TakeTime),
            [Packets.WIZ_WEATHER] = (Stage.Playing, commands.TakeWeather),
            [Packets.WIZ_CONCURRENTUSER] = (Stage.Playing, commands.SendCount),
            [Packets.WIZ_OPERATOR] = (Stage.Playing, ChatCommands.RefuseSanction),
            [Packets.WIZ_ATTACK] = (Stage.Playing, world.Fights.TakeAttack),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CASTING] = (Stage.Playing, world.Magic.TakeCasting),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FLYING] = (Stage.Playing, world.Magic.TakeFlying),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_EFFECTING] = (Stage.Playing, world.Magic.TakeEffecting),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL] = (Stage.Playing, world.Magic.TakeFailure),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CANCEL] = (Stage.Playing, world.Magic.TakeCancel),
            [Packets.WIZ_SKILLDATA, SkillBars.Save] = (Stage.Playing | Stage.Travelling, new SkillBars(players).Take),
            [Packets.WIZ_SKILLDATA, SkillBars.Load] = (Stage.Playing | Stage.Travelling, SkillBars.Send),
            [Packets.WIZ_GENIE, AutoHunts.Family] = (Stage.Playing | Stage.Travelling, new AutoHunts(world).Take),
            [Packets.WIZ_POINT_CHANGE] = (Stage.Playing, stats.TakePoint),
            [Packets.WIZ_PRESET, StatPoints.Preset] = (Stage.Playing, stats.TakePreset),
            [Packets.WIZ_SKILLPT_CHANGE] = (Stage.Playing, skills.TakePoint),
            [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_COST_REQ] = (Stage.Playing, world.ClassMaster.TakePriceQuestion),
            [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_STAT_REQ] = (Stage.Playing, stats.TakeReset),
            [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_RESET_SKILL_REQ] = (Stage.Playing, skills.TakeReset),
            [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_REBIRTH] = (Stage.Playing, rebirth.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Reset] = (Stage.Playing, new ResetCommands(stats, skills).Take),
            [Packets.WIZ_CLASS_CHANGE, Packets.CLASS_REBIRTH_RESET] = (Stage.Playing, rebirth.TakeReset),
            [Packets.WIZ_EXP_SEAL, SealedExperience.On] = (Stage.Playing, SealedExperience.TakeOn),
            [Packets.WIZ_EXP_SEAL, SealedExperience.Off] = (Stage.Playing, SealedExperience.TakeOff),
            [Packets.WIZ_EXP_SEAL, SealedExperience.Fill] = (Stage.Playing, new SealedExperience(world).TakeFill),
            [Packets.WIZ_ITEM_UPGRADE, CharacterSeals.Family] = (Stage.Playing, new CharacterSeals(world, accounts).Take),
            [Packets.WIZ_TARGET_HP] = (Stage.Playing, world.Fights.TakeHealthRequest),
            [Packets.WIZ_ITEM_MOVE, ItemMoves.Move] = (Stage.Playing | Stage.Travelling, itemMoves.TakeMove),
            [Packets.WIZ_ITEM_MOVE, ItemMoves.Arrange] = (Stage.Playing | Stage.Travelling, itemMoves.TakeArrange),
            [Packets.WIZ_ITEM_MOVE, ItemMoves.Resend] = (Stage.Playing | Stage.Travelling, ItemMoves.SendBag),
            [Packets.WIZ_ITEM_REMOVE] = (Stage.Playing | Stage.Travelling, itemMoves.TakeDestroy),
            [Packets.WIZ_HELMET] = (Stage.Playing, Looks.TakeHiding),
            [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CANCEL_TRANSFORMATION] = (Stage.Playing, (visitor, _) => Forms.End(visitor)),
            [Packets.WIZ_EVENT, EventSchedule.Upcoming] = (Stage.Playing, schedule.SendUpcoming),
            [Packets.WIZ_EVENT, EventSchedule.Week] = (Stage.Playing, schedule.SendWeek),
            [Packets.WIZ_EVENT, Temples.Join] = (Stage.Playing, temples.TakeJoin),
            [Packets.WIZ_EVENT, Temples.Withdraw] = (Stage.Playing, temples.TakeWithdrawal),
            [Packets.WIZ_EVENT, Tower.Best] = (Stage.Playing, tower.SendBest),
            [Packets.WIZ_EVENT, Tower.Enter] = (Stage.Playing, tower.TakeEntry),
            [Packets.WIZ_EVENT, Tower.ToTown] = (Stage.Playing, tower.TakeReturn),
            [Packets.WIZ_EVENT, Rift.SignUp] = (Stage.Playing, rift.TakeSignUp),
            [Packets.WIZ_EVENT, MonsterStones.Use] = (Stage.Playing, stones.TakeUse),
            [Packets.WIZ_PREMIUM, Premiums.Switch] = (Stage.Playing, world.Premiums.TakeSwitch),
            [Packets.WIZ_REGENE] = (Stage.Playing, world.Vitals.TakeRevival),
            [Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_KELVARET_EXCHANGE] = (Stage.Playing, new Generator(world).Take),
            [Packets.WIZ_RENTAL, Rentals.Family] = (Stage.Playing, new Rentals(world).Take),
            [Packets.WIZ_MINING] = (Stage.Playing, new Gathering(world).Take),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.Summary] = (Stage.Playing | Stage.Travelling, world.Achievements.SendSummary),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.Details] = (Stage.Playing | Stage.Travelling, world.Achievements.SendDetails),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.Reward] = (Stage.Playing, world.Achievements.TakeReward),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.Start] = (Stage.Playing, world.Achievements.TakeStart),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.Stop] = (Stage.Playing, world.Achievements.TakeStop),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.CoverTitle] = (Stage.Playing, world.Achievements.Titles.TakeCover),
            [Packets.WIZ_USER_ACHIEVE, AchieveCode.SkillTitle] = (Stage.Playing, world.Achievements.Titles.TakeSkill),
            [Packets.WIZ_PVORL_HOOK, Extension.Attendance] = (Stage.Playing | Stage.Travelling, world.Attendance.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.DailyQuests] = (Stage.Playing | Stage.Travelling, world.DailyHunts.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Perks] = (Stage.Playing, world.Perks.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Lottery] = (Stage.Playing | Stage.Travelling, world.Lottery.Take),
            [Packets.WIZ_DAILYRANK, DailyRanks.List] = (Stage.Playing, new DailyRanks(world).Send),
            [Packets.WIZ_RANK, Standings.OfZone] = (Stage.Playing | Stage.Travelling, standings.SendZone),
            [Packets.WIZ_RANK, Standings.OfMonth] = (Stage.Playing | Stage.Travelling, standings.SendMonth),
            [Packets.WIZ_RANK, BattleNews.BorderBattle] = (Stage.Playing | Stage.Travelling, world.BattleNews.SendBorderBattle),
            [Packets.WIZ_RANK, BattleNews.ChaosBattle] = (Stage.Playing | Stage.Travelling, world.BattleNews.SendChaosBattle),
            [Packets.WIZ_KING, KingCode.Election] = (Stage.Playing, world.Kingdoms.TakeElection),
            [Packets.WIZ_KING, KingCode.Impeachment] = (Stage.Playing, world.Kingdoms.TakeImpeachment),
            [Packets.WIZ_KING, KingCode.Tax] = (Stage.Playing, world.Kingdoms.TakeTax),
            [Packets.WIZ_KING, KingCode.Command] = (Stage.Playing, world.Kingdoms.TakeCommand),
            [Packets.WIZ_KING, KingCode.Introduction] = (Stage.Playing, world.Kingdoms.TakeIntroduction),
            [Packets.WIZ_SIEGE, SiegeCode.Application] = (Stage.Playing, world.Sieges.TakeApplication),
            [Packets.WIZ_SIEGE, SiegeCode.Information] = (Stage.Playing, world.Sieges.TakeQuestion),
            [Packets.WIZ_SIEGE, SiegeCode.Taxes] = (Stage.Playing, world.Sieges.TakeTax),
            [Packets.WIZ_SIEGE, SiegeCode.Ranking] = (Stage.Playing, world.Sieges.SendRanking),
            [Packets.WIZ_VANGUARD, 1] = (Stage.Playing, world.Vanguards.TakeAcceptance),
            [Packets.WIZ_PVORL_HOOK, Extension.RightExchange] = (Stage.Playing, world.Boxes.Take),
            [Packets.WIZ_PVORL_HOOK, Extension.Drops] = (Stage.Playing, dropLists.Send),
            [Packets.WIZ_PVORL_HOOK, Extension.DropBlockList] = (Stage.Playing | Stage.Travelling, dropLists.TakeBlockList),
            [Packets.WIZ_BUNDLE_OPEN_REQ] = (Stage.Playing, world.Loot.TakeOpen),
            [Packets.WIZ_ITEM_GET] = (Stage.Playing, world.Loot.TakePick),
            [Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_UPGRADE_PROCESS] = (Stage.Playing, upgrades.TakeGear),
            [Packets.WIZ_ITEM_UPGRADE, Packets.ITEM_UPGRADE_ACCESSORIES] = (Stage.Playing, upgrades.TakeAccessory),
            [Packets.WIZ_ITEM_UPGRADE, ItemSeals.Request] = (Stage.Playing, new ItemSeals(world).Take),
            [Packets.WIZ_ITEM_UPGRADE, Combinations.Request] = (Stage.Playing, new Combinations(world).Take),
            [Packets.WIZ_ITEM_UPGRADE, Divisions.Request] = (Stage.Playing, new Divisions(world).Take),
            [Packets.WIZ_ITEM_REPAIR] = (Stage.Playing, new Repairs(world).Take),
            [Packets.WIZ_PVORL_HOOK, Extension.LootFilter] = (Stage.Playing | Stage.Travelling, world.Loot.TakeFilter),
            [Packets.WIZ_PVORL_HOOK, Extension.TemporaryItems] = (Stage.Playing | Stage.Travelling, TimedItems.SendList),
            [Packets.WIZ_DATASAVE] = (Stage.Playing, (visitor, _) => players.Save(visitor)),

            [Packets.WIZ_PVORL_HOOK, Extension.Tags] = (Stage.Playing | Stage.Travelling, new NameTags(world).Take),
            [Packets.WIZ_PET, PetMessage.Own] = (Stage.Playing, world.Pets.Take),
            [Packets.WIZ_PET, PetMessage.Skills] = (Stage.Playing, world.Pets.TakeSkill),
            [Packets.WIZ_ITEM_UPGRADE, Hatchery.Hatch] = (Stage.Playing, hatchery.TakeHatching),
            [Packets.WIZ_ITEM_UPGRADE, Hatchery.Change] = (Stage.Playing, hatchery.TakeChange),
            [Packets.WIZ_CHANGE_HAIR, Appearances.Change] = (Stage.Playing, appearances.TakeHair),
            [Packets.WIZ_GENDER_CHANGE, Appearances.Change] = (Stage.Playing, appearances.TakeRace),
            [Packets.WIZ_NATION_TRANSFER, NationTransfers.Transfer] = (Stage.Playing, transfers.Take),

            [Packets.WIZ_PVORL_HOOK, Extension.Mobile] = (Stage.Playing | Stage.Travelling, world.Mobile.Take),

            [VelquorNetSettings.Opcode] = (Stage.Any, Moves.TakeWishes),
            [VelquorClientPerf.Opcode] = (Stage.Playing | Stage.Travelling, PerformanceRecords.Take),
        };
    }

    /// <summary>The messages of a log-in connection.</summary>
    public MessageTable LogIn { get; }

    /// <summary>The messages of a game connection.</summary>
    public MessageTable Game { get; }

    private static void NoAnswer(Visitor visitor, Packet packet)
    {
    }
}
