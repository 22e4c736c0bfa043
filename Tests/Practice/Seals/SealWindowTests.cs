/*
 * Plays the server's part for the seal windows: the tests press controls of a whole client,
 * compare what it would send and feed in the answers by hand. The constructor hooks HostRaw, so
 * the bodies meant for the byte channel land in _sent as hex. Answers go straight into
 * RecvCharacterSeal or RecvList, or through Client.Hear where they come as packets. Order matters,
 * for an answer only takes effect on a window that has asked or been opened before.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.SealSteps;

namespace Velquor.Tests.Practice;

/// <summary>What the practice server never answers, and the windows of the byte channel, which it does not have.</summary>
public sealed class SealWindowTests : IDisposable
{
    private readonly BagPlay _play = new();
    /// <summary>
    /// Holds the hex of the bodies in the order of sending, except in the test of the slow frame,
    /// which collects the typed code itself here.
    /// </summary>
    private readonly List<string> _sent = [];

    public SealWindowTests() => COffline2622Seal.HostRaw = body => _sent.Add(Convert.ToHexString(body));

    private WholeClient Client => _play.Client;

    private string LastLine => Client.InfoLines[^1];

    public void Dispose() => _play.Dispose();

    /// <summary>
    /// A refused entry stays on the keypad: after seven digits the 8 of "890" completes 12345678,
    /// and what follows it is not taken. After a mismatch the first of the two entries begins anew,
    /// so the two that count here are both 10000000.
    /// </summary>
    [Fact]
    public void A_new_code_is_typed_twice_and_handed_over_when_the_server_has_it()
    {
        List<string> handed = [];
        COffline2622SealKey.AskNew(handed.Add);
        Assert.Equal("The secret key has 8 digits.", After("1234567"));
        Assert.Equal("Enter the same key again.", After("890"));
        Assert.Equal("The code does not match. Try again.", After("12345679"));
        After("10000000");
        // The first Backspace finds nothing to remove, the second takes the 9 away, and of the
        // nine zeros only seven fit behind the 1. That again makes 10000000.
        foreach (var key in (int[])[DInput.DIK_BACK, DInput.DIK_1, DInput.DIK_9, DInput.DIK_BACK, .. Enumerable.Repeat(DInput.DIK_0, 9)])
            Keypad.OnKeyPress(key);
        Assert.Equal("********", Keypad.Str("str_id")!.m_szString);
        Client.Strike(Key.Enter);
        // The body is 09, the kind 20, the length 0800 with its low byte first, and the eight
        // digits in ASCII. The answer below begins with the same kind, written 32 in decimal.
        Assert.Equal(["092008003130303030303030"], _sent);
        Assert.Empty(handed);
        COffline2622Seal.RecvCharacterSeal([32, 1]);
        Assert.Equal(["10000000"], handed);

        // Neither a refused code nor one that could not be sent reaches the caller, whatever comes later.
        ChooseTwice();
        COffline2622Seal.RecvCharacterSeal([32, 0]);
        Assert.Equal("The seal code could not be set.", LastLine);
        // Without the hook there is no channel to send on. The later success must then find no
        // caller waiting, so handed keeps its single entry.
        COffline2622Seal.HostRaw = null;
        ChooseTwice();
        Assert.Equal("Not connected.", LastLine);
        COffline2622Seal.RecvCharacterSeal([32, 1]);
        Assert.Single(handed);

        string After(string digits)
        {
            Client.KeyIn(digits);
            return Keypad.Str("text_message")!.m_szString;
        }

        void ChooseTwice()
        {
            COffline2622SealKey.AskNew(handed.Add);
            Client.KeyIn("22222222");
            Client.KeyIn("22222222");
        }
    }

    /// <summary>
    /// The strokes are queued together, so one frame has to work through them in order. The 7 falls
    /// to the Backspace, while the doubled 1 and 2 must each count twice, which leaves 91102283.
    /// </summary>
    [Fact]
    public void Digits_struck_within_one_slow_frame_keep_their_order()
    {
        COffline2622SealKey.Ask(_sent.Add);
        Client.Step();
        foreach (var key in (Key[])[Key.Digit9, Key.Digit1, Key.Digit1, Key.Digit0, Key.Digit7, Key.Backspace, Key.Digit2, Key.Digit2, Key.Digit8, Key.Digit3, Key.Enter])
            SystemEvents.Queue.AddRange([new SystemEvent(SystemEventKind.KeyDown, 0) { Key = key }, new SystemEvent(SystemEventKind.KeyUp, 0) { Key = key }]);
        Client.Until(() => !Keypad.m_bVisible);
        Assert.Equal(["91102283"], _sent);
    }

    /// <summary>
    /// Both keypads are tried, since each has to keep the key from the skill bar by itself.
    /// </summary>
    [Fact]
    public void Digits_typed_on_the_keypad_do_not_reach_the_skill_bar()
    {
        COffline2622SealKey.Ask(null);
        Assert.False(Client.Sends(Packets.WIZ_MAGIC_PROCESS, StrikeThePotionsKey));
        Assert.Equal("*", Keypad.Str("str_id")!.m_szString);
        Client.Strike(Key.Escape);
        var storageKeypad = CGameProcedure.s_pProcMain!.m_pUIVipPw25;
        storageKeypad.Open25(CUIVipPassword25.MODE_SET);
        Assert.False(Client.Sends(Packets.WIZ_MAGIC_PROCESS, StrikeThePotionsKey));
        Client.Strike(Key.Numpad7);
        // The 2 was struck as the potions key just before, so the keypad took the very key that
        // the bar did not get.
        Assert.Equal("27", storageKeypad.Input25);
        Client.Strike(Key.Escape);
        // The counter-check: with both keypads closed the same key does send, so the two refusals
        // above mean something.
        Assert.True(Client.Sends(Packets.WIZ_MAGIC_PROCESS, StrikeThePotionsKey));

        void StrikeThePotionsKey()
        {
            Client.Strike(Key.Digit2);
            Client.Wait(1);
        }
    }

    /// <summary>
    /// Each answer is the hex that follows the opcode and the family. The number in a line is read
    /// from two bytes, low byte first: 0300 gives 3, and 0101 gives 257.
    /// </summary>
    [Fact]
    public void Each_refusal_has_its_line()
    {
        COffline2622CharSeal.OpenScroll(0);
        (string Answer, string Line)[] refusals =
        [
            ("0202", "You need a Character Seal Scroll or a Cypher Ring."),
            ("020300", "The server could not process the seal. (3)"),
            ("020101", "Character seal failed. (257)"),
            ("030300", "That character slot is not empty."),
            ("03030000", "Character unseal failed."),
            ("0400", "No information for this Cypher Ring."),
        ];
        foreach (var (answer, line) in refusals)
        {
            Client.Hear(PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(CharacterSeals.Family).Bytes(Convert.FromHexString(answer)));
            Assert.Equal(line, LastLine);
        }
        COffline2622ItemSeal.OnResult(1, 20, BagPlay.Earring, 0);
        Assert.Equal("Your account has no seal code yet", LastLine);
        // After result 4 one more byte chooses the line: 0 blames the code, 1 the sealing itself.
        COffline2622Seal.RecvCharacterSeal([2, 4, 0]);
        Assert.Equal("The code does not match. Try again.", LastLine);
        COffline2622Seal.RecvCharacterSeal([2, 4, 1]);
        Assert.Equal("The character could not be sealed.", LastLine);
    }

    [Fact]
    public void The_second_window_seals_and_releases_over_the_channel()
    {
        _play.Give(Scroll, CypherRing);
        var (scroll, ring) = (COffline2622Seal.FindBag(Scroll), COffline2622Seal.FindBag(CypherRing));
        COffline2622CharacterSeal.OpenFromInn();
        var window = COffline2622CharacterSeal.s_pInstance!;
        Client.ClickIn(window.m_pSealing, "btn_ok");
        COffline2622CharacterSeal.RecvList(ChannelList("Tilda", "Os"));
        Client.ClickIn(window.m_pSelect, "btn_1");
        // The first place, that of "Tilda", cannot be chosen, so the choice stays at -1 and the
        // second is taken.
        Assert.Equal(-1, window.m_iChoice);
        Confirm(window.m_pSelect, "btn_2");
        Client.Enter("1234567");
        Assert.Equal("The secret key has 8 digits.", LastLine);
        window.m_pEdit!.SetString("12345678");
        Client.ClickIn(window.m_pInput, "btn_ok");

        Client.ClickIn(window.m_pSealing, "btn_cancle");
        var pick = COffline2622CharacterSealTrans.s_pInstance!;
        Client.ClickIn(pick, $"a_slot_{scroll}");
        Assert.Equal("Choose a Cypher Ring with a sealed character.", LastLine);
        Client.ClickIn(pick, $"a_slot_{ring}");
        // A click on the area puts the ring back, so it has to be picked again before OK.
        Client.ClickIn(pick, "area_upgrade");
        Assert.Equal(-1, pick.m_iSelected);
        Client.ClickIn(pick, $"a_slot_{ring}");
        Client.ClickIn(pick, "btn_ok");
        COffline2622CharacterSeal.RecvList(ChannelList("Tilda"));
        Confirm(window.m_pRelease, "btn_3");
        // Each page asks for the list with 0901 first. The seal names the bag slot, then after the
        // lengths 0200 and 0800 the name "Os" and the code in ASCII. The release ends with 02, the
        // place of btn_3 counted from zero.
        Assert.Equal(["0901", $"0902FFFFFFFF{scroll:X2}98B9B02F02004F7308003132333435363738", "0901", $"0903FFFFFFFF{ring:X2}80BDB02F02"], _sent);
        COffline2622Seal.RecvCharacterSeal([3, 1]);
        Assert.False(window.m_bVisible);

        void Confirm(CQ7UIBase? page, string slot)
        {
            Client.ClickIn(page, slot);
            Client.ClickIn(page, "btn_ok");
            Client.Click("Btn_Yes");
        }
    }

    /// <summary>
    /// Hovering lasts three frames, yet only one request may go out, and none before the tooltip is
    /// enabled.
    /// </summary>
    [Fact]
    public void The_tooltip_of_a_ring_asks_once_and_shows_the_character()
    {
        _play.Give(CypherRing);
        _play.OpenBag();
        Hover();
        Assert.Empty(_sent);
        COffline2622CharSealTip.s_bEnabled25 = true;
        Hover();
        Assert.Equal(["090401000000"], _sent);

        // The answer repeats the number 1 of the request, by which the sheet is matched to the
        // ring.
        COffline2622Seal.RecvCharacterSeal(Sheet(new PacketWriter().U8(4).U8(1).U32(1), treeValues: 5).ToArray());
        Hover();
        var tip = COffline2622CharSealTip.s_pInstance!;
        Client.Picture("seals/tooltip");
        // The tooltip has to stand left of the pointer, or it would cover the ring.
        Assert.True(tip.m_bVisible && tip.m_rcRegion.right <= Client.PointerInWindow.X);
        Assert.Equal(["Osric", "62", "7", "1,234,567", "", "5"],
            new[] { "str_2", "str_7", "str_15", "text_gold", "0", "1" }.Select(id => COffline2622Window.Str(tip, id)!.m_szString));
        // Twelve places of the sheet hold an item, but only four of them get an icon.
        Assert.Equal(4, tip.m_Icons.Count);
        Client.Point(300, 300);
        Client.Step(2);
        Assert.False(tip.m_bVisible);

        void Hover()
        {
            Client.Point(_play.Cell(_play.SlotOf(CypherRing)));
            Client.Step(3);
        }
    }
}
