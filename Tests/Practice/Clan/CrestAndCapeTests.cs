/*
 * Plays the making of a clan's crest and cape through a running client and its practice server,
 * and compares what the two sides hold afterwards. Some tests click through the windows as a
 * player would; others write packets by hand or call the client's senders directly, to reach
 * refusals that the windows would stop earlier. Main and Shop read static client state, so a test
 * starts its WholeClient or Talk before it uses them. Server news reaches the client later, which
 * is why Until stands before most checks. Expected packets are hex strings with the low byte of
 * each number first.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class CrestAndCapeTests
{
    private const short Weaver = 13060;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIKnightsMantleShop Shop => Main.m_pUIOfflineMantleShop!;

    /// <summary>
    /// The crest is made before the cape, because the last check expects the cape to show the
    /// clan's own crest texture.
    /// </summary>
    [Fact]
    public void A_chief_has_a_crest_and_a_painted_cape_made_and_wears_both()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan 3 1");
        client.Answer("The clan is founded.");
        client.Say($"+give {Bags.Money} 6000000");
        client.Until(() => BagPlay.Me.m_iOfflineKnightsFlag == 3 && BagPlay.Me.m_InfoExt.iGold >= 6_000_000);
        var clan = client.OnServer.Clan!;
        // Paint is paid from this fund, not from the chief's gold: of 40,000 the purchase below
        // leaves 4,000, so 36,000 are taken.
        clan.Fund = 40_000;

        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        client.Picture("clans/weaver");
        client.Click("btn_application");
        client.Until(() => Main.m_pUIOfflineCrest!.m_bVisible);
        client.Click("btn_ok");
        client.Picture("clans/crest");
        client.Click("btn_ok");
        client.Answer("Shall the clan bear this crest?", "Btn_Yes");
        client.Until(() => client.InfoLines.Contains("The clan has a new crest."));
        Assert.Equal((1, 1, false), (BagPlay.Me.m_iOfflineMarkVersion, clan.CrestVersion, Main.m_pUIOfflineCrestChr!.m_bVisible));

        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        // Escape has to close the menu without spoiling it, so the weaver is spoken to once more
        // and must open it again.
        client.Strike(Key.Escape);
        Assert.False(Main.m_pUIOfflineMantleMenu!.m_bVisible);
        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        client.Click("btn_mantle");
        // Turns the colour page before a pattern with a single page is chosen. The first area must
        // then give 102, so the turned page may not carry over.
        client.Click("btn_colorup");
        client.Click("area_pattern_1"); // has only one page of colours
        client.Click("area_color_1");
        // A cape number is the pattern times 100 plus the colour, and on the first page area 1
        // stands for colour 2: pattern 1 gives 102, and pattern 3 with area 5 gives 306.
        Assert.Equal(102, Shop.CapeID());
        client.Click("area_pattern_3");
        client.Click("area_color_5");
        client.Step(2);
        client.Picture("clans/shop");
        AssertFramed("img_pattern_chosen", "area_pattern_3");
        AssertFramed("img_color_chosen", "area_color_5");
        client.Click("btn_paint");
        client.Point(client.Find("img_palette"));
        client.Picture("clans/palette");
        client.ClickAtOnce();
        Assert.Equal((CUIKnightsMantleShop.CustomPaint, 306), (Shop.m_iPaint, Shop.CapeID()));
        client.Step(2);
        client.Picture("clans/shop-paint");
        client.Click("btn_purchase");
        client.Click("Btn_Yes");
        client.Until(() => client.InfoLines.Contains("The clan wears its new cape."));
        Assert.Equal((306, 306, 4000u, false), (BagPlay.Me.m_iOfflineCape, clan.Cape, clan.Fund, Shop.m_bVisible));
        client.Wait(1);
        // Gives the camera the character's own yaw, so that the picture is taken from behind,
        // where the cape hangs.
        CGameProcedure.s_pEng!.m_fRotYawVPGod = BagPlay.Me.Yaw();
        client.Wait(1);
        client.Picture("clans/cape");
        Assert.Equal(CGameProcMain.OfflineMarkTexName(clan.Id), BagPlay.Me.m_szOfflineCapeSymbolShown);
    }

    private static void AssertFramed(string frame, string area)
    {
        // Right and bottom lie just outside a region, hence the minus one. Two opposite corners
        // within the frame are enough to prove that it holds the whole area.
        var (around, inside) = (COfflineUI.Find(Shop, frame)!, COfflineUI.Find(Shop, area)!.m_rcRegion);
        Assert.True(around.m_bVisible && around.IsIn(inside.left, inside.top) && around.IsIn(inside.right - 1, inside.bottom - 1));
    }

    [Fact]
    public void A_double_click_pays_for_one_cape()
    {
        const int price = 20_000;
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan 3 1");
        client.Answer("The clan is founded.");
        client.Say($"+give {Bags.Money} {5 * price}");
        client.Until(() => BagPlay.Me.m_iOfflineKnightsFlag == 3 && BagPlay.Me.m_InfoExt.iGold >= 5 * price);
        // Taken after the clan is founded and the money has come, so that the cape is the only
        // expense in the difference.
        var gold = BagPlay.Me.m_InfoExt.iGold;
        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        client.Click("btn_mantle");
        client.Click("area_pattern_3");
        client.Click("area_color_1");
        Assert.Equal(302, Shop.CapeID());
        client.DoubleClick(client.Find("btn_purchase"));
        client.Until(() => client.InfoLines.Contains("The clan wears its new cape."));
        // Leaves time for a second purchase to arrive. From 100,000 one cape leaves 80,000, while
        // paying twice would leave 60,000 and fail the check.
        client.Wait(2);
        Assert.Equal((302, gold - price), (client.OnServer.Clan!.Cape, BagPlay.Me.m_InfoExt.iGold));
    }

    [Fact]
    public void The_honour_of_its_members_brings_a_new_clan_to_its_cape()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        client.Say("+level 20");
        client.Say($"+give {Bags.Money} 600000");
        client.Until(() => BagPlay.Me.m_InfoExt.iGold >= 600_000 && BagPlay.Me.m_InfoBase.iLevel == 20);
        client.AskInnkeeper("Create clan", Main.m_pUICreateClanName);
        client.Enter("Eelers");
        client.Answer("Founding a clan costs", "Btn_Yes");
        client.Answer("The clan is founded.");
        client.Until(() => client.ChatLines.Any(line => line.Contains("accredited once its members have won 2,000 national points", StringComparison.Ordinal)));
        // The honour adds up: 400 is short of the 2,000 points, and 1,600 more reach them exactly.
        // With flag 0 the wait in Buys ends at once, as no new rank is expected.
        Buys("Your clan is too young for capes.", 400, flag: 0);
        Buys("The clan wears its new cape.", 1600, Clan.FirstAccreditedFlag);

        // After a new start the shop offers the clan's own mixture, and takes it away from nobody.
        CPlayerBase.s_OfflineClanPaint[talk.Own.Clan!.Id] = 0x123456;
        Shop.Open();
        Assert.Equal((CUIKnightsMantleShop.CustomPaint, 0x123456u), (Shop.m_iPaint, CUIKnightsMantleShop.s_Paints[Shop.m_iPaint]));
        Shop.SetVisible(false);
        client.Wait(1);
        client.Picture("clans/first-cape");

        // The clan reads the rank that capes are made for.
        client.Say("+honour 398000");
        // With the 2,000 points from before this makes 400,000, which brings flag 7. Both texts
        // must name that rank alike.
        client.Until(() => BagPlay.Me.m_iOfflineKnightsFlag == 7);
        Assert.Equal(("Accredited, grade 1", "Accredited, grade 1"), (CUIClanWindow25.GradeText25(), CUIKnightsMantleShop.ClanTypeText(7)));

        void Buys(string told, int honour, byte flag)
        {
            client.Say($"+honour {honour}");
            client.Until(() => BagPlay.Me.m_iOfflineKnightsFlag >= flag);
            client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
            client.Wait(0.6f);
            client.Click("btn_mantle");
            client.Wait(0.6f);
            client.Click("area_pattern_3");
            client.Click("area_color_1");
            client.Click("btn_purchase");
            client.Wait(0.6f);
            // The question comes only when the client lets the purchase go ahead; a refusal is
            // told without one, so there may be nothing to confirm.
            if (client.Message != null)
                client.Click("Btn_Yes");
            talk.UntilTold(told);
            Shop.SetVisible(false);
        }
    }

    [Fact]
    public void Others_see_the_crest_and_the_cape_of_a_clan()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var bob = talk.Bob;
        var world = talk.Client.Server.World;
        var clan = world.Clans.Found(bob, "Eelers");
        world.Clans.SetStanding(clan, flag: 3, grade: 1);
        Bags.AddMoney(bob.Character, ClanWeaver.CrestPrice + 20_000);
        var weaver = bob.Zone.Creatures.First(creature => creature.Origin.Prototype == Weaver);
        client.StandBefore(Weaver);
        var (here, ahead) = (BagPlay.Me.Position(), BagPlay.Me.Direction());
        // Two steps ahead and one to the right: facing along z, ahead is (0, 1), so from (10, 10)
        // Bob is sent to (11, 12).
        world.Travel.Send(bob, bob.Zone, new Spot(here.x + 2 * ahead.x + ahead.z, here.z + 2 * ahead.z - ahead.x)); // before her to the right
        talk.Other.Send(PacketWriter.Of(WIZ_NPC_EVENT).U8(0).U32(weaver.Id).U32(0));

        // A blue cross on yellow, two bytes a pixel.
        var pixels = Enumerable.Range(0, 32 * 32).SelectMany(i => i % 32 is > 12 and < 19 || i / 32 is > 12 and < 19 ? new byte[] { 0x1F, 0x80 } : [0xE0, 0xFF]);
        // 21 is the length of the name that follows. The header takes 4 + 21 + 3 + 1 + 20 = 49
        // bytes, so the whole crest has 2,097, the length sent before it.
        var crest = new PacketWriter().I32(21).Bytes("symbol_us\\s_2_1_1.dxt"u8).Bytes("QTF"u8).U8(4).I32(32).I32(32).I32(25).I32(0).I32(clan.Id).Bytes([.. pixels]);
        talk.Other.Send(ClanCode.Of(ClanCode.CrestUpload).U16((ushort)crest.Length).Bytes(crest.Written));
        talk.Other.Send(PacketWriter.Of(WIZ_CAPE).U8(0).I16(302).U8(0).U8(0).U8(0));
        client.Until(() => talk.See(bob) is { m_iOfflineCape: 302, m_szOfflineCapeSymbolShown.Length: > 0 });
        // Bob stands ahead of the viewer, so turning him the same way shows his back. The packet
        // carries the yaw times 100 as a short.
        talk.Other.Send(PacketWriter.Of(WIZ_ROTATE).I16((short)(BagPlay.Me.Yaw() * 100)));
        client.Wait(2);
        client.Picture("clans/cape-of-another");
        Assert.NotNull(ClanSymbols.Get(clan.Id));

        talk.Other.Send(ClanCode.Of(KNIGHTS_DESTROY));
        client.Until(() => talk.See(bob).m_InfoBase.iKnightsID == 0);
        Assert.Equal("", talk.See(bob).Plug(GameDef.PLUG_POS_BACK)!.m_szFileName);
        // The new clan gets the number of the old one. A crest kept under that number would pass
        // to the Herons, so the last check wants none.
        Assert.Equal(clan.Id, world.Clans.Found(bob, "Herons").Id);
        client.Until(() => talk.See(bob).m_InfoExt.szKnights == "Herons");
        Assert.Null(ClanSymbols.Get(clan.Id));
    }

    [Fact]
    public void A_crest_of_any_size_and_content_does_no_harm()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var clan = (short)7;
        BagPlay.Me.KnightsInfoSet(clan, "Eelers", 1, 0);
        // The file source is static and is replaced in the loop; the usual one is kept here and
        // put back before the good crest is read.
        var usual = FileIO.FileSource;
        var plain = usual!(@"Symbol\symbol.bmp")!;
        byte[] low = [.. plain];
        // Byte 22 is the lowest byte of the height in a bitmap's header.
        low[22] = 31; // one row less
        // A missing file, an empty one, a bare signature, a wrong height, a file one byte short
        // and plain rubbish: each must leave neither a pending symbol nor an open preview.
        foreach (var file in (byte[]?[])[null, [], "BM"u8.ToArray(), low, plain[..^1], [.. Enumerable.Repeat<byte>(255, 4000)]])
        {
            FileIO.FileSource = _ => file;
            Main.OfflineCrestPreview();
            Assert.Equal((null, false), (Main.m_OfflinePendingSymbol, Main.m_pUIOfflineCrestChr!.m_bVisible));
        }
        FileIO.FileSource = usual;
        Main.OfflineCrestPreview();
        var blob = CGameProcMain.MarkBlob25(Main.m_OfflinePendingSymbol!);
        // Without the 2,048 bytes of pixels only the header remains: the name's length 0x15 = 21,
        // the name with clan 7 in it, and then the numbers, ending with the clan's.
        Assert.Equal("150000" + "00" + Convert.ToHexString("symbol_us\\s_2_7_1.dxtQTF"u8) + "04" + "20000000" + "20000000" + "19000000" + "00000000" + "07000000",
            Convert.ToHexString(blob[..^2048]));

        // Too few pixels, a length beyond the bytes that came, and the largest length with no
        // bytes at all: none may record a version.
        client.Hear(Mark(clan, 1, length: 2047, bytes: 2047));
        client.Hear(Mark(clan, 1, length: 5000, bytes: 2048));
        client.Hear(Mark(clan, 1, length: 65535, bytes: 0));
        Assert.Empty(Main.m_OfflineMarkVersions);
        // More than the 2,048 bytes needed is accepted, as long as the packet really holds the
        // length it tells.
        client.Hear(Mark(clan, 4, length: 5000, bytes: 5000));
        Assert.Equal((4, 4), (Main.m_OfflineMarkVersions[clan], BagPlay.Me.m_iOfflineMarkVersion));
        Assert.Equal("3C230900", client.SentBy(() =>
        {
            Assert.True(Main.MarkReady25(clan, 4));
            // All three must be false for the whole chain to run. Clan 9 is asked for just once
            // although it is wanted twice, and clan 0 is not asked for.
            Assert.False(Main.MarkReady25(9, 1) || Main.MarkReady25(9, 1) || Main.MarkReady25(0, 1));
        }));
        Assert.StartsWith("3C230700", client.SentBy(() => client.Hear(ClanCode.Of(ClanCode.CrestUpload).I16(1).I16(4))));

        // Takes the told length apart from the number of bytes that follow, so that the two can
        // disagree.
        static PacketWriter Mark(short clan, short version, ushort length, int bytes) =>
            ClanCode.Of(ClanCode.Mark).I16(1).I16(0).I16(clan).I16(version).U16(length).Skip(bytes);
    }

    [Fact]
    public void The_shop_sells_only_what_a_clan_may_wear()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var me = BagPlay.Me;
        Shop.Open();
        // From here each step removes the cause of the last refusal, so that the next rule gets to
        // speak.
        Refuses("You belong to no clan.");
        me.KnightsInfoSet(7, "Eelers", 5, 0);
        Refuses("Only the leader buys capes.");
        me.m_InfoExt.eKnightsDuty = ClanDuty.Chief;
        Refuses("Your clan is too young for capes.");
        me.m_iOfflineKnightsFlag = 2;
        me.m_InfoExt.iKnightsGrade = 5;
        Refuses("You cannot pay for it.");
        me.m_InfoExt.iGold = 1_000_000;
        Shop.m_iPaint = 4;
        Refuses("Accredited clans can paint their capes.");
        (Shop.m_iPaint, Shop.m_iPattern) = (0, 3);
        Refuses("Clans in training need grade 3 or better.");
        Shop.m_iPattern = 9;
        Shop.m_iColor = 7;
        Refuses("For clans of this rank: Accredited, grade 4");
        Shop.m_iColor = 8;
        Refuses("There is no such cape for sale.");

        me.m_iOfflineKnightsFlag = 4;
        Shop.m_iColor = 7;
        // Ticket 1, then 0x038B = 907 for pattern 9 and colour 7, then three bytes of paint.
        Assert.Equal("7001" + "8B03" + "000000", client.SentBy(() => Shop.Buy25(bTicket: true)));
        me.m_iOfflineCape = 907;
        // The clan wears 907 already and no paint is chosen, so there is nothing to buy.
        Assert.Equal("", client.SentBy(() => Shop.Buy25(bTicket: true)));
        Shop.m_iPaint = 5;
        // The cape stays as it is, so its number goes out as -1, FFFF, and only the paint is
        // bought.
        Assert.Equal("7000" + "FFFF" + "FF4040", client.SentBy(() =>
        {
            Shop.Buy25(bTicket: false);
            client.Click("Btn_Yes");
        }));

        // A ticket pays for no paint, so the clan's points are asked for.
        me.m_iOfflineCape = 0;
        Assert.Equal("", client.SentBy(() => Shop.Buy25(bTicket: true)));
        client.Picture("clans/ticket");
        Assert.Equal("7001" + "8B03" + "FF4040", client.SentBy(() => client.Click("Btn_Yes")));

        // The paint that the clan has costs it nothing, so there is no question.
        CPlayerBase.s_OfflineClanPaint[7] = 0xFF4040;
        Assert.Equal("7001" + "8B03" + "FF4040", client.SentBy(() => Shop.Buy25(bTicket: true)));

        CUIKnightsMantleShop.s_b25 = false; // Older content, and a server that knows no tickets
        // This form has no ticket byte: 0x012E = 302 follows the opcode directly.
        Assert.Equal("702E01" + "000000", client.SentBy(() => CUIKnightsMantleShop.MsgSend_Cape(302, 0, 0, 0, 0)));

        void Refuses(string reason)
        {
            Assert.Equal("", client.SentBy(() => Shop.Buy25(bTicket: false)));
            Assert.Equal(reason, client.InfoLines[^1]);
        }
    }

    [Fact]
    public void The_weaver_serves_chiefs_who_can_pay()
    {
        using var talk = new Talk();
        var (own, world) = (talk.Own, talk.Client.Server.World);
        var clan = world.Clans.Found(own, "Eelers");
        talk.Client.Answer("The clan is founded.");
        world.Clans.SetStanding(clan, flag: 3, grade: 5);
        // The same request is refused differently once the weaver has been spoken to: the server
        // sells nothing before that.
        Answers("There is no such cape for sale.", 302, ticket: false);
        talk.Client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        Answers("You cannot pay for it.", 302, ticket: false);
        // The chief has no gold either, yet the fund is named: with paint, the fund is looked at
        // before the purse.
        Answers("The clan's fund does not suffice.", 302, ticket: false, paint: 1);
        Answers("You have no ticket that buys this cape.", 402, ticket: true);
        world.Bags.Give(own, ClanWeaver.Ticket);
        Answers("The clan wears its new cape.", 402, ticket: true);
        Assert.Equal((402, 0, 0), (clan.Cape, (int)clan.Fund, Bags.CountOf(own.Character, ClanWeaver.Ticket)));
        clan.Fund = CUIKnightsMantleShop.PAINT_CONT;
        // Cape -1 keeps 402 and changes the paint alone. The fund holds exactly its price and must
        // end at zero.
        CUIKnightsMantleShop.MsgSend_Cape(-1, 1, 1, 0, 0); // a ticket pays for no paint, so none is needed
        talk.Client.Until(() => clan.Paint == 0x010000);
        Assert.Equal((402, 0), (clan.Cape, (int)clan.Fund));
        world.Bags.GiveMoney(own, 20_000);
        // The fund is empty now, so this succeeds only because paint that the clan already has is
        // not charged again.
        CUIKnightsMantleShop.MsgSend_Cape(302, 0, 1, 0, 0); // the clan has this paint
        talk.Client.Until(() => clan.Cape == 302);
        Assert.Equal(0x010000, clan.Paint);
        Main.OfflineCrestPreview();
        Main.OfflineCrestApplyAsk();
        talk.Client.Answer("Shall the clan bear this crest?", "Btn_Yes");
        talk.UntilTold("A crest costs 5,000,000 Crell.");

        void Answers(string line, short cape, bool ticket, byte paint = 0)
        {
            // Goes past the shop's own checks, so that the answer is the server's.
            CUIKnightsMantleShop.MsgSend_Cape(cape, Convert.ToByte(ticket), paint, 0, 0);
            talk.UntilTold(line);
        }
    }

    [Fact]
    public void A_change_of_authority_makes_a_commander()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan");
        client.Answer("The clan is founded.");
        client.Say("+command 1");
        client.Until(() => CMagicSkillMng.Komutan84());
        client.Say("+command 0");
        client.Until(() => !CMagicSkillMng.Komutan84());
        Assert.Equal((1, ClanDuty.Chief), (BagPlay.Me.m_InfoExt.iFame, BagPlay.Me.m_InfoExt.eKnightsDuty));
        var id = BagPlay.Me.IDNumber();
        // The rows build on each other: the first makes duty 5, and the next two, for another id
        // and of another kind, must leave it so. The last two change it again, to 0 and to 4.
        foreach (var (kind, who, fame, duty) in new (byte, int, byte, byte)[] { (1, id, 3, 5), (1, id + 1, 2, 5), (2, id, 2, 5), (1, id, 7, 0), (1, id, 5, 4) })
        {
            client.Hear(PacketWriter.Of(WIZ_AUTHORITY_CHANGE).U8(kind).I32(who).U8(fame));
            Assert.Equal(duty, BagPlay.Me.m_InfoExt.eKnightsDuty);
        }
    }
}
