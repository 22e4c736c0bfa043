/*
 * Tests the extra messages that client and server exchange under the leading byte E9. SentBy runs
 * an action and gives the bytes it sent as hex, while Hear hands the client a message as if the
 * server had sent it; the tests compare those bytes, or the lines, windows and values that follow.
 * Tests that type commands or enter the world let the practice server answer for itself. Much of
 * the state checked is static on the client's side.
 */
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

public sealed class ExtensionChannelTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own client. The field is set
    /// before the constructor's body runs, which needs a started client to enter the world.
    /// </summary>
    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    public ExtensionChannelTests() => _main = _client.EnterWorld();

    private string LastLine => Q7Lang.Plain(WholeClient.LastInfoLine);

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Each_character_greets_the_server_once_and_learns_its_features()
    {
        _client.Until(() => CMobil25.Known);
        Assert.True(CMobil25.PingMs >= 0);
        Assert.False(CMobil25.Has(20));
        Assert.Equal("", _client.SentBy(_main.TickHook25));

        // Going back to the selection must forget what the server told, and the next entry must
        // learn it anew.
        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        _client.UntilCharactersStand();
        Assert.False(CMobil25.Known);
        _client.StartSelected();
        _client.UntilInWorld();
        _client.Until(() => CMobil25.Known);

        // With both marks cleared the hook sends its three opening messages again. The greeting,
        // E9ED0000, is then held back at the next tick and goes out once more after a little over
        // 15 seconds.
        _main.m_bAttendAsked25 = _main.m_bMobilHello25 = false;
        Assert.Equal("E9ED0000 E9E800 E9D101", _client.SentBy(_main.TickHook25));
        Assert.Equal("", _client.SentBy(() => CMobil25.Tick(true)));
        _client.Wait(15.1f);
        Assert.Equal("E9ED0000", _client.SentBy(() => CMobil25.Tick(true)));
    }

    [Fact]
    public void Each_hook_sends_its_bytes()
    {
        // The two attendance entries set below decide the claims: day 2 is the second entry, so
        // its item 9 goes out as 09000000. Days 0 and 3 lie outside the list and the entry of day
        // 1 is 0; these send nothing.
        _main.InitHookWindows25();
        (_main.m_iAttendDays25, _main.m_AttendItems25) = (2, [0, 9]);
        (string Bytes, Action Request)[] cases =
        [
            ("D1", () => _main.MsgSend_Hook25(209, null)),
            ("A8 01 07000000 02", () => Store.HostBuy!(7, 2)),
            ("A8 03 01 07000000 0000", () => Store.HostGift!(1, 7, null)),
            ("A8 04 02 07000000 01 08000000 03", () => Store.HostBasket!([(7, 1), (8, 3)])),
            ("D4 00 0100000000000000 00", () => Store.HostReturn!(1)),
            ("E8 01 09000000", () => COffline2622Attendance.HostClaim!(2, 0)),
            ("", () => Array.ForEach([0, 1, 3], day => COffline2622Attendance.HostClaim!(day, 0))),
            ("EC 01 0200 FE69", () => COffline2622ClanAd.HostPost!("şi")),
            ("EC 03 0500", () => COffline2622ClanAd.HostApply!(5)),
            ("E6 05 05000000 02 00 00 07", () => COffline2622RightExchange.HostGenerator!(5, 2, 7)),
            ("E6 04 01 05000000 06000000", () => COffline2622RightExchange.HostGive!(1, 5, 6)),
            ("AE 03 6400", () => COffline2622DropSearch.HostMob!(100)),
            ("E5 00 0200 01000000 02000000", () => COffline2622DropSearch.HostBlockSave!([1, 2])),
            ("B8", () => CUIExitMenu.HostTempItems!()),
            ("BB 01 0100 61 0200 6263", () => COffline2622Report.HostSend!(1, "a", "bc")),
            ("D1 02 0100 61 010203", () => COffline2622Tags.HostSet!("a", 1, 2, 3)),
            ("ED 0E 01", () => CMobil25.Send(14, 1)),
            ("ED 11 02 0200 61FE 0201", () => CMobil25.Send(17, 2, new CMobil25.Body().Str("aşc", 2).U16(0x10102))),
        ];
        // The cases leave out the leading E9, which is added here. Numbers stand with the low byte
        // first, and a text has its length in two bytes before it: "şi" gives 0200 FE69. In the
        // last case the text is cut to two characters and 0x10102 keeps its low 16 bits, sent as
        // 0201.
        foreach (var (bytes, request) in cases)
            Assert.Equal(bytes.Length > 0 ? "E9" + bytes.Replace(" ", "") : "", _client.SentBy(request));
    }

    [Fact]
    public void The_servers_lines_are_printed_as_they_are()
    {
        // Holds markup and format marks that would vanish or fail if a line were formatted or
        // parsed on its way to the screen.
        const string Odd = "<b>%s {0} <color=red>";
        (PacketWriter Message, string Line)[] cases =
        [
            (Extension.Of(Extension.InfoLine).Text16(Odd), Odd),
            (Extension.Of(Extension.TitledNotice).Text16("").Text16("Ferry"), "Ferry"),
            (Extension.Of(Extension.Message).U8(1).Text16("Pim").Text16("Işık"), "[Pim] Işık"),
            (Extension.Of(Extension.Message).U8(0).Text16("Green").U32(0x00FF00), "Green"),
            (Extension.Of(Extension.Tags).U8(3).U8(0).Text16("Tilda").Text16("Reed").U8(1).U8(2).U8(3), "Tag changed: Reed"),
            (PacketWriter.Of(Packets.WIZ_OSTREL_SP_CHANGE).U8(2).U8(0).I32(40), "Absorbed 40 damage."),
        ];
        foreach (var (message, line) in cases)
        {
            _client.Hear(message);
            // A notice with an empty title is printed as a line, so no message box may be open
            // after any case.
            Assert.Equal((line, null), (LastLine, _client.Message));
        }
        Assert.Equal("[Reed] Tilda", COffline2622Tags.Decorate("Tilda"));

        // With a title the notice opens a box instead. Its text has more than 54,000 characters,
        // and the box must still be laid out, be found by its title and close when answered.
        _client.Hear(Extension.Of(Extension.TitledNotice).Text16(Odd).Text16(Odd + string.Concat(Enumerable.Repeat(" ferry", 9000))));
        _client.Step(2);
        _client.Picture("extension/long-notice");
        _client.Answer(Odd);
        Assert.Null(_client.Message);
    }

    [Fact]
    public void A_tag_costs_an_item_and_is_there_again_at_the_next_entry()
    {
        // One item for four commands, so their order matters. The first uses it up; the repeated
        // tag is refused as the same, though no item is left; a new tag then fails for want of
        // one. The last, of 21 letters, is refused for itself and not for the missing item.
        _client.Server.World.Bags.Give(_client.Server.World.Players.InWorld.Single(), 800099000);
        (string Typed, string Answer)[] cases =
        [
            ("/tag Işık 9 8 7", "Tag changed: Işık"), ("/tag Işık 9 8 7", "That is already your tag."),
            ("/tag Reed", "You need a Tag Change item (800099000)."), ("/tag " + new string('a', 21), "The tag could not be changed."),
        ];
        foreach (var (typed, answer) in cases)
        {
            _client.Say(typed);
            _client.Until(() => _client.InfoLines.Contains(answer), answer);
        }
        // After the restart the tag can be right only if the server kept it and sent it again.
        _client.Restart();
        _client.EnterWorld();
        _client.Until(() => Q7Lang.Plain(COffline2622Tags.Decorate("Tilda")) == "[Işık] Tilda");
    }

    [Fact]
    public void Lists_end_where_their_bytes_do_and_noise_breaks_nothing()
    {
        _client.IsServerSilent = true;
        // Announces three entries but carries one whole. An entry takes 1 + 4 + 2 + 4 = 11 bytes,
        // and the ten that follow are one short of a second, so the list must end after the first.
        _client.Hear(Extension.Of(Extension.TemporaryItems).U8(3).U8(1).U32(810100000).U16(4).U32(99).Skip(10));
        Assert.Equal([new CUIExitMenu.TempItem(1, 810100000, 4, 99)], CUIExitMenu.s_Temp);

        // The features are bits: 2 has bit 1 set and bit 0 clear.
        _client.Hear(Extension.OfMobile(0, 0).U16(2).U8(1));
        Assert.Equal((true, false, 0, true), (CMobil25.Has(1), CMobil25.Has(0), CMobil25.BekleyenHediye, CMobil25.SaatlikEtkin));

        // The fixed seed gives the same noise in each run, so a failure can be repeated.
        var random = new Random(3);
        for (var i = 0; i < 4000; i++)
        {
            // Bodies have 0 to 39 bytes, and about two in three bytes are below 8, so that small
            // codes and counts come up often. The 4000 messages go round the codes 165 to 244, 50
            // times each. Nothing is asserted: an exception is what fails the test.
            var body = new byte[random.Next(40)];
            for (var at = 0; at < body.Length; at++)
                body[at] = (byte)random.Next(random.Next(3) == 0 ? 256 : 8);
            _client.Hear(Extension.Of((byte)(165 + i % 80)).Bytes(body));
        }
    }

    [Fact]
    public void Presets_change_the_own_values()
    {
        // The first four values land in places 5 to 8 and the fifth in place 0, so 1, 2, 3, 4, 9
        // is read back as 9, 1, 2, 3, 4.
        _client.Hear(PacketWriter.Of(Packets.WIZ_PRESET).U8(2).U8(1).Bytes([1, 2, 3, 4, 9]));
        Assert.Equal([9, 1, 2, 3, 4], _main.m_pUISkillTreeDlg.m_iSkillInfo.Where((_, i) => i is 0 or >= 5));

        var own = CGameBase.s_pPlayer!.m_InfoExt;
        _client.Hear(PacketWriter.Of(Packets.WIZ_PRESET).U8(1).U8(1).Bytes([61, 62, 63, 64, 65]).I16(7));
        // This one breaks off after two of its five values. It must change nothing, not even the
        // two it has.
        _client.Hear(PacketWriter.Of(Packets.WIZ_PRESET).U8(1).U8(1).Bytes([1, 1]));
        Assert.Equal((61, 62, 63, 64, 65, 7), (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak, own.iBonusPointRemain));
    }
}
