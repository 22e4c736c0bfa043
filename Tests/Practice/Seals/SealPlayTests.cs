/*
 * Plays the desktop seal windows against a practice server: characters into rings and back,
 * experience into jars, items sealed, unsealed and unbound. Most steps go through clicks and keys;
 * some tests send packets themselves to reach cases the windows don't offer. After a request a
 * test waits for its message or state, and Settle comes before checks that compare client and
 * server. The private helpers at the end are shared, and several rely on a window that is already
 * open or an item that is in the bag.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.SealSteps;

namespace Velquor.Tests.Practice;

public sealed class SealPlayTests : IDisposable
{
    /// <summary>
    /// Has the form of a real code, so it gets as far as the server. AssertNoCodeIsLogged looks for
    /// it as well.
    /// </summary>
    private const string WrongCode = "11223344";

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test sees the bag or characters
    /// of another.
    /// </summary>
    private readonly BagPlay _play = new();

    /// <summary>
    /// The most talkative level, so that the search for codes in the log covers the detailed lines
    /// too.
    /// </summary>
    public SealPlayTests() => Log.MinLevel = LogLevel.trace;

    private WholeClient Client => _play.Client;

    private string Code => _play.World.Realm.Info.SealCode;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_character_goes_into_a_ring_and_comes_back()
    {
        // Both values come back later: the half-filled level as 5000 on the ring, which counts in
        // ten-thousandths, and the honour as "1,234" in the preview.
        var (account, osric) = (_play.OnServer.Account, _play.AddCharacter(1, "Osric"));
        (osric.Honour, osric.Experience) = (1234, Growth.Needed(osric.Level) / 2);
        Client.OpenShop(NpcSteps.Grocer);
        // Intersect leaves what the grocer sells of the two: the scroll, but not the jar.
        Assert.Equal([Scroll], ShopSteps.Shop.m_pMyTrade.OfType<__IconItemSkill>().Select(ware => ware.GetItemID()).Intersect([Scroll, Jar]));
        ShopSteps.Shop.LeaveTransactionState();
        _play.Give(Scroll);
        _play.Use(Scroll);
        Client.Until(() => SealWindow.m_bListReady);
        // The scroll and the innkeeper lead to the same window. It is closed here so that the
        // second way is tried from the start.
        Client.ClickIn(SealWindow, "btn_close");
        _play.Inventory.Close();
        Client.AskInnkeeper("Character Seal / Cancel", SealWindow);
        Client.ClickIn(SealWindow.m_pSealing, "btn_ok");
        Client.Until(() => SealWindow.m_bListReady);
        Assert.Equal(["lv.1    Tilda (you)  Warrior", "lv.7    Osric  Warrior", "(empty slot)", "(empty slot)"], Captions(SealWindow.m_pSelect));
        // Tilda, who is being played, and an empty slot cannot be chosen and give -1. btn_2 comes
        // last so that Osric is the choice the password is asked for.
        Assert.Equal([-1, -1, 1], new[] { "btn_1", "btn_3", "btn_2" }.Select(id => Choose(SealWindow.m_pSelect, id)));
        Client.Picture("seals/choose");

        EnterPassword(WrongCode);
        Client.UntilTold("Wrong seal password or the character cannot be sealed. (2)");
        // The very same object, so a refused try has neither removed nor rebuilt him.
        Assert.Same(osric, account.Characters[1]);
        EnterPassword(Code);
        Client.UntilTold("Osric was sealed into a Cypher Ring.");
        _play.Settle();
        Assert.Equal((null, false, ""), (account.Characters[1], SealWindow.m_bVisible, SealWindow.m_pEdit!.GetString()));
        // His name stays taken while he is in the ring, and is found in lower case too.
        Assert.True(Client.Server.KeptAccounts.HasCharacter("osric"));

        // The ring keeps its label when the whole bag comes anew.
        var before = _play.At(_play.SlotOf(CypherRing));
        Assert.Equal(5000, before!.pUnique25!.Exp);
        // Asks for the bag again. The item object is then another one, which is how the next line
        // knows that the answer has come.
        _play.Inventory.EsitlemeIste82();
        Client.Until(() => _play.At(_play.SlotOf(CypherRing)) != before);
        Assert.Equal(("Osric", 5000), (_play.At(_play.SlotOf(CypherRing))!.pUnique25!.Name, _play.At(_play.SlotOf(CypherRing))!.pUnique25!.Exp));
        _play.OpenBag();
        Client.Point(_play.Cell(_play.SlotOf(CypherRing)));
        Client.Picture("seals/ring");

        _play.Use(CypherRing);
        Client.Until(() => COffline2622CharPreview.s_pInstance?.m_bVisible == true);
        var preview = COffline2622CharPreview.s_pInstance!;
        Assert.Equal(("Osric", "75", osric.Items.Count), (preview.Str("str_2")!.m_szString, preview.Str("str_5")!.m_szString, preview.m_Icons.Count));
        Assert.Equal("1,234", preview.Str("str_16")!.m_szString);
        // Here the empty slots are the ones to choose: btn_1 is Tilda's and gives -1, btn_4 gives
        // 3. Osric thus returns to another slot than the 1 he left.
        Assert.Equal([-1, 3], new[] { "btn_1", "btn_4" }.Select(id => Choose(SealWindow.m_pRelease, id)));
        Client.Picture("seals/preview");
        Client.ClickIn(SealWindow.m_pRelease, "btn_ok");
        Client.Click("Btn_Yes");
        Client.UntilTold("The character was unsealed.");
        _play.Settle();
        Assert.Same(osric, account.Characters[3]);
        Assert.Equal((0, false, false), (account.Sealed.Count, SealWindow.m_bVisible, preview.m_bVisible));
        AssertNoCodeIsLogged();
    }

    [Fact]
    public void A_scroll_that_was_moved_beside_its_window_still_seals()
    {
        _play.AddCharacter(1, "Osric");
        _play.Give(Scroll);
        _play.Use(Scroll);
        Client.Until(() => SealWindow.m_bListReady);
        // The window was opened from the old cell, so sealing has to find the scroll where it lies
        // now.
        MoveAside(Scroll);
        Client.ClickIn(SealWindow.m_pSealing, "btn_ok");
        Choose(SealWindow.m_pSelect, "btn_2");
        EnterPassword(Code);
        Client.UntilTold("Osric was sealed into a Cypher Ring.");
    }

    [Fact]
    public void Of_two_rings_that_change_places_the_one_that_was_used_is_emptied()
    {
        string[] names = ["Osric", "Edda"];
        var characters = names.Select((name, at) => _play.AddCharacter(at + 1, name)).ToArray();
        foreach (var name in names)
        {
            _play.Give(Scroll);
            // Seals without the window. FindBag runs anew in each round because the packet names
            // the cell of the scroll, and waiting for each answer puts Osric's ring before Edda's.
            COffline2622CharSeal.Send25(CharacterSeals.Answer(CharacterSeals.Seal).U32(0).U8((byte)COffline2622Seal.FindBag(Scroll)).U32(Scroll)
                .Text16(name).Text16(Code).ToArray());
            Client.UntilTold($"{name} was sealed");
            _play.Settle();
        }
        var ring = _play.SlotOf(CypherRing);
        _play.Use(CypherRing);
        Client.Until(() => COffline2622CharPreview.s_pInstance?.m_bVisible == true && SealWindow.m_bListReady);
        // Osric's ring is the one in use and moves to ring + 1, while Edda's comes to ring. The
        // release below must still free Osric.
        _play.Drag(ring, ring + 1);
        _play.Settle();
        Client.Picture("seals/two-rings");
        Assert.Equal(names.Reverse(), new[] { ring, ring + 1 }.Select(slot => _play.At(slot)?.pUnique25?.Name));
        Choose(SealWindow.m_pRelease, "btn_2");
        Client.ClickIn(SealWindow.m_pRelease, "btn_ok");
        Client.Click("Btn_Yes");
        Client.UntilTold("The character was unsealed.");
        Assert.Same(characters[0], _play.OnServer.Account.Characters[1]);

        // The question goes when a ring is used anew, or it would wait behind the window for whichever ring came last.
        _play.Use(CypherRing);
        Client.Until(() => SealWindow.m_bListReady);
        Choose(SealWindow.m_pRelease, "btn_3");
        Client.ClickIn(SealWindow.m_pRelease, "btn_ok");
        Assert.True(Client.Shows("Btn_Yes"));
        // Edda's ring has been in this cell since the swap. Using it again while the question is
        // open must take the question away.
        _play.RightClick(ring);
        Client.Step(2);
        Assert.False(Client.Shows("Btn_Yes"));
    }

    [Fact]
    public void A_ring_releases_its_character_once_into_an_empty_slot_of_whoever_has_it()
    {
        var (owner, osric) = (_play.OnServer, _play.AddCharacter(1, "Osric"));
        _play.Give(Scroll);
        using var other = new Player(Client.Server);
        other.Enter("Buyer", "Wenna");
        var buyer = _play.World.Players.InWorld.Single(visitor => visitor.Character.Name == "Wenna");
        // The ring takes the cell of the scroll it was made from, so this number serves for both.
        var cell = (byte)COffline2622Seal.FindBag(Scroll);
        // Even the right code does not seal the character who is in the world.
        Seal("Tilda");
        Client.UntilTold("Wrong seal password or the character cannot be sealed.");
        Seal("Osric");
        Client.UntilTold("Osric was sealed");
        // Slot 0 is Tilda's own.
        COffline2622CharSeal.SendRing(cell, 0);
        Client.UntilTold("That character slot is not empty.");

        var ring = _play.World.Bags.RemoveAt(owner, cell, CypherRing, 1)!;
        _play.World.Bags.AddAt(buyer, 20, ring);
        // The same ring a second time, so that two releases can be tried for one character.
        _play.World.Bags.AddAt(buyer, 21, ring);
        COffline2622CharSeal.SendPreview(ring.Ring!.Id);
        Client.UntilTold("No information for this Cypher Ring.");
        other.Send(CharacterSeals.Answer(CharacterSeals.Release).U32(0).U8(20).U32(CypherRing).U8(2));
        other.Send(CharacterSeals.Answer(CharacterSeals.Release).U32(0).U8(21).U32(CypherRing).U8(3));
        // Marks the end: packets of one player are handled in order, so once this switch is on,
        // both releases have been dealt with. Osric must then be in slot 2, and slot 3 still
        // empty.
        other.Send(PacketWriter.Of(Packets.WIZ_EXP_SEAL).U8(SealedExperience.On));
        Client.Until(() => buyer.SealsExperience);
        Assert.Equal([null, osric, null], buyer.Account.Characters[1..]);
        Assert.Empty(owner.Account.Sealed);

        void Seal(string name) =>
            COffline2622CharSeal.Send25(CharacterSeals.Answer(CharacterSeals.Seal).U32(0).U8(cell).U32(Scroll).Text16(name).Text16(Code).ToArray());
    }

    [Fact]
    public void Experience_is_set_aside_and_poured_into_a_jar()
    {
        var window = _play.Main.m_pUISealExp25!;
        _play.Give(Jar);
        _play.Use(Jar);
        MoveAside(Jar);
        Client.ClickIn(window, "btn_on");
        Client.UntilTold("EXP sealing on.");
        // With sealing on, all of it is set aside and the level stays 1. 600,000,000 shows as 60
        // percent.
        Try("+exp 600000000");
        Client.Until(() => Me.m_InfoExt.iSealedExp == 600_000_000);
        Assert.Equal((1, "60"), (_play.OnServer.Character.Level, ((CQ7UIString)window.F("text_realpercent")!).m_szString));

        Pour("Group_Ten");
        Client.UntilTold("Not enough sealed EXP.");
        Client.IsServerSilent = true;
        // Takes 500,000,000 of the 600,000,000, which leaves 100,000,000. While the answer is held
        // back, another click on btn_start must not send a second request.
        Pour("Group_Five");
        Assert.False(Client.Sends(Packets.WIZ_EXP_SEAL, () => Client.ClickIn(window, "btn_start")));
        Client.IsServerSilent = false;
        Client.Until(() => Me.m_InfoExt.iSealedExp == 100_000_000);
        _play.Settle();
        Assert.Equal(1, Bags.CountOf(_play.OnServer.Character, SealedExperience.Jars[500_000_000]));
        Client.Picture("seals/jar");
        // There would be enough experience, but the jar has been used up by the last pouring.
        Pour("Group_One");
        Client.UntilTold("Right-click an empty Seal Jar.");

        // Without another jar a word leads back.
        window.SetVisible(false);
        Client.UntilTold("Sealing goes on. \"/sealexp\" opens its switch.");
        Client.Say("/sealexp");
        Client.ClickIn(window, "btn_off");
        Client.UntilTold("EXP sealing off.");
        Try("+exp 100");
        Client.Until(() => Me.m_InfoBase.iLevel == 2);

        var full = SealedExperience.Jars[500_000_000];
        // Asked before the full jar is used, because using it puts it on this free hot key; the
        // click on that key is what empties it.
        Assert.True(_play.Main.m_pUIHotKeyDlg.GetEmptySlotIndex(out var free));
        _play.Use(full);
        Client.Click(_play.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, free]!.pUIIcon!);
        Client.Until(() => Me.m_InfoBase.iLevel == Growth.HighestLevel);
        Assert.Equal(0, Bags.CountOf(_play.OnServer.Character, full));

        // Who can learn no more keeps the jar.
        _play.Give(full);
        Client.Wait(10);
        Client.Click(_play.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, free]!.pUIIcon!);
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("You have learned all there is.", StringComparison.Ordinal)));
        Assert.Equal(1, Bags.CountOf(_play.OnServer.Character, full));

        void Pour(string amount)
        {
            Client.ClickIn(window, "btn_boxbtn");
            Client.ClickIn(window, amount);
            Client.ClickIn(window, "btn_start");
        }
    }

    [Fact]
    public void An_item_is_sealed_and_its_seal_lifted()
    {
        _play.Give(Earring, Broth);
        SetMoney(999_999);
        Client.AskInnkeeper("Seal / Cancel(anti-theft)");
        var window = COffline2622ItemSeal.s_pInstance!;
        Pick(window, Broth);
        Client.UntilTold("This item cannot be sealed.");
        Pick(window, Earring);
        // With one coin missing the refusal comes at once, before the question and the keypad.
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold(COffline2622Seal.Txt(15114));

        SetMoney(1_000_000);
        Confirm(WrongCode);
        Client.UntilTold("The code does not match.");
        // The item was not picked again, so a wrong code leaves it in the window. Nor was money
        // taken, or the single fee would not be enough now.
        Confirm(Code);
        Client.UntilTold("The item is sealed.");
        _play.Settle();
        Assert.Equal((ItemFlag.Sealed, Earring, 0u), (FlagOf(Earring), window.m_pResult!.GetItemID(), _play.OnServer.Character.Money));
        Client.Picture("seals/item-sealed");

        Pick(window, Earring);
        // The money is 0 by now, so lifting a seal has no fee.
        Confirm(Code);
        Client.UntilTold("The seal of the item is lifted.");
        _play.Settle();
        Assert.Equal(ItemFlag.None, FlagOf(Earring));
        AssertNoCodeIsLogged();

        void Confirm(string code)
        {
            Client.ClickIn(window, "btn_ok");
            Client.Click("Btn_Yes");
            Client.KeyIn(code);
        }
    }

    [Fact]
    public void The_next_item_may_be_picked_before_the_last_one_is_sealed()
    {
        _play.Give(Earring, ReedRing);
        SetMoney(2_000_000);
        Client.AskInnkeeper("Seal / Cancel(anti-theft)");
        var window = COffline2622ItemSeal.s_pInstance!;
        Pick(window, Earring);
        Confirm();
        // Falls silent as soon as the code is keyed in, so that ReedRing is picked before the
        // answer for Earring arrives. That answer must not clear the new choice.
        Client.IsServerSilent = true;
        Pick(window, ReedRing);
        Client.IsServerSilent = false;
        Client.UntilTold("The item is sealed.");
        Client.Picture("seals/next-item");
        Assert.Equal(ReedRing, window.m_pOnSlot?.GetItemID());
        Confirm();
        Client.Until(() => FlagOf(ReedRing) == ItemFlag.Sealed);
        _play.Settle();
        Assert.Equal(ReedRing, window.m_pResult?.GetItemID());

        void Confirm()
        {
            Client.ClickIn(window, "btn_ok");
            Client.Click("Btn_Yes");
            Client.KeyIn(Code);
        }
    }

    [Fact]
    public void A_binding_is_released_for_a_release_item()
    {
        _play.Give(Earring, ReedRing);
        // The word counts bag places from 1: the first bag slot gives ItemSlot.Bag - ItemSlot.Bag
        // + 1 = 1.
        Try($"+bind {_play.SlotOf(Earring) - ItemSlot.Bag + 1}");
        // The window goes by the flag the client knows, so the binding has to arrive before an
        // item is picked.
        Client.Until(() => _play.At(_play.SlotOf(Earring))!.byFlag25 == COffline2622Seal.FLAG_BOUND);
        Client.AskInnkeeper("Seal / Cancel");
        var window = COffline2622HermeticSeal.s_pInstance!;
        Pick(window, ReedRing);
        Client.UntilTold("Choose a bound item.");
        Pick(window, Earring);
        Client.ClickIn(window, "btn_ok");
        Client.Picture("seals/keypad");
        Assert.Contains(Code, Keypad.Str("str_seal_note")!.m_szString, StringComparison.Ordinal); // nothing else tells players
        Client.KeyIn(Code);
        Client.UntilTold("Releasing this binding takes 1 ");

        _play.Give(COffline2622HermeticSeal.ITEM_SEALED);
        // The earring is still chosen from before; only the release item was missing.
        Client.ClickIn(window, "btn_ok");
        Client.KeyIn(Code);
        Client.UntilTold("The binding of the item is released.");
        _play.Settle();
        // A released item is marked Unbound, not None, and the release item is spent, for which
        // FindBag gives -1.
        Assert.Equal((ItemFlag.Unbound, -1), (FlagOf(Earring), COffline2622Seal.FindBag(COffline2622HermeticSeal.ITEM_SEALED)));
        Client.Picture("seals/released");
        AssertNoCodeIsLogged();
    }

    private static IEnumerable<string> Captions(CQ7UIBase? page) =>
        Enumerable.Range(1, 4).Select(slot => COffline2622Window.Str(COfflineUI.Find(page, $"btn_{slot}"), "text_slot")!.m_szString);

    /// <summary>
    /// The assertion makes sure that the item has really moved, or the tests that call this would
    /// pass without trying anything.
    /// </summary>
    private void MoveAside(uint item)
    {
        var slot = _play.SlotOf(item);
        _play.Drag(slot, slot + 1);
        _play.Settle();
        Assert.Equal(slot + 1, _play.SlotOf(item));
    }

    private void Try(string word) => _play.World.TryingWords.Take(_play.OnServer, word);

    /// <summary>
    /// Gives the selection after the click: the slot counted from 0, or -1 if that button cannot be
    /// chosen.
    /// </summary>
    private int Choose(CQ7UIBase? page, string id)
    {
        Client.ClickIn(page, id);
        return SealWindow.m_iSel;
    }

    /// <summary>
    /// Needs a chosen character, as btn_ok on the select page is what brings up the password box.
    /// </summary>
    private void EnterPassword(string code)
    {
        Client.ClickIn(SealWindow.m_pSelect, "btn_ok");
        Client.Type(code);
        Client.Picture("seals/password");
        Client.Strike(Key.Enter);
    }

    /// <summary>
    /// The item must be in the bag: FindBag gives -1 otherwise, and no slot has that name.
    /// </summary>
    private void Pick(SealPickWindow window, uint item) => Client.ClickIn(window, $"a_slot_{COffline2622Seal.FindBag(item)}");

    private ItemFlag FlagOf(uint item) => _play.OnServer.Character.Items[_play.SlotOf(item)].Flag;

    private void SetMoney(uint total)
    {
        _play.World.Bags.GiveMoney(_play.OnServer, total - _play.OnServer.Character.Money);
        _play.Settle();
    }

    // The server runs in this process and writes to the same log, as its complaint shows.
    private void AssertNoCodeIsLogged()
    {
        // Provokes a complaint from the server and waits for it. This proves that the server's
        // lines reach Logged; without it, finding no code there would say nothing about the
        // server.
        COffline2622Merchant.Send([Packets.WIZ_NEW_CHAR]);
        Client.Until(() => Client.Logged.Any(line => line.Contains("is not allowed while", StringComparison.Ordinal)));
        Assert.All([Code, WrongCode], code => Assert.DoesNotContain(Client.Logged.Concat(Client.InfoLines).Concat(Client.ChatLines),
            line => line.Contains(code, StringComparison.Ordinal)));
    }
}
