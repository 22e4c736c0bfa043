/*
 * Rebinds keys on the settings panel and checks what the page shows, what the game then does and
 * what other texts call the keys. PanelHands opens the panel and clicks its rows, while Page gives
 * direct access to bindings and to the answers for a clash: undo, swap and clear. A clash stays
 * open until it is answered, or until another change or closing the panel gives the key back.
 * Tests that need a character call EnterWorld themselves; the others work from the log-in window.
 */
namespace Velquor.Tests.Practice;

/// <summary>The player's own keys, chosen on the settings panel. The pictures stay in artifacts/pictures/settings.</summary>
public sealed class KeyBindingTests : IDisposable
{
    private const string Forward = "Move/Forward", Backward = "Move/Backward";

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly PanelHands _hands;

    public KeyBindingTests() => _hands = new PanelHands(_client);

    public void Dispose() => _client.Dispose();

    private static KeyBindingPage Page => PanelHands.Panel.Keys!;

    /// <summary>
    /// The texts of both rows, as most clashes here are between them. A star marks a key that
    /// differs from the preset one: W and S become "S *" and "W *" when swapped.
    /// </summary>
    private static (string?, string?) Keys => (Page.KeyText(Forward), Page.KeyText(Backward));

    [Fact]
    public void A_key_clashes_is_undone_is_swapped_and_walks_also_after_a_restart()
    {
        _client.EnterWorld();
        OpenKeys();
        // The row lies further down, so the click has to scroll to it. The camera behind the panel
        // must not zoom with the same wheel.
        var zoom = CGameProcedure.s_pEng!.m_fZoomBackwardOrFoward;
        _hands.Click("key Camera/ChangeView", "default"); // down there, so the wheel turns
        Assert.Equal(zoom, CGameProcedure.s_pEng.m_fZoomBackwardOrFoward);
        _hands.Click("key " + Forward, "change");
        Assert.Equal("Press a key… (Esc: cancel)", PanelHands.Text("key " + Forward, "key"));
        _client.Picture("settings/keys-1-waits");
        Press(Key.S);
        Assert.Equal("Key S is also bound to: Backward. Choose:", PanelHands.Text("keys_conflict_text"));
        _client.Picture("settings/keys-2-clash");
        _hands.Click("keys_conflict_undo");
        Assert.Equal(("W", "S"), Keys);

        _hands.Click("key " + Forward, "change");
        Press(Key.S);
        _hands.Click("keys_conflict_swap");
        Assert.Equal(("S *", "W *"), Keys);
        _client.Picture("settings/keys-3-swapped");
        _hands.Close();
        // Walk measures along the direction in which the character looked at first, so S now has
        // to lead forward.
        Assert.True(Walk(Key.S) > 2);

        // The swap must come back from what was saved, as the restarted client has been told
        // nothing about it.
        _client.Restart();
        _client.EnterWorld();
        Assert.True(Walk(Key.S) > 2);
        Assert.True(Walk(Key.W) < -1);
        OpenKeys();
        _hands.Click("keys_reset_all");
        Assert.Equal(("W", "S"), Keys);
        _hands.Close();
        Assert.True(Walk(Key.W) > 2);
    }

    [Fact]
    public void A_code_is_typed_by_the_digits_on_the_keys_whatever_they_press_in_the_game()
    {
        _client.EnterWorld();
        Assert.Equal("1", TextOf("key_1"));
        InputBindings.SetBinding(InputHost.Adapter!, "Hotkey/Slot1", "<Keyboard>/t");
        Assert.Equal("T", TextOf("key_1"));
        string? given = null;
        COffline2622SealKey.Ask(code => given = code);
        _client.Strike(Key.T);
        // These eight digits make up 12145671. T, which is bound to the first slot and shows there
        // in place of 1, was struck before them; had it typed a digit, the code would be longer.
        Array.ForEach([Key.Digit1, Key.Digit2, Key.Digit1, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit1], key => _client.Strike(key));
        _client.Strike(Key.Enter);
        Assert.Equal("12145671", given);

        InputBindings.SetBinding(InputHost.Adapter!, "System/ToggleNames", "<Keyboard>/h");
        _client.Strike(Key.H);
        Assert.Contains("Players' names are hidden. Show them again (H)", _client.InfoLines);

        InputBindings.SetBinding(InputHost.Adapter!, "Hotkey/Page1", "<Keyboard>/j");
        _client.Say("/macroset");
        // Page 1 was rebound and page 2 was not, so the two labels show a changed key beside an
        // untouched one.
        Assert.Equal(("Alt + J", "Alt + F2"), (TextOf("str_key_1"), TextOf("str_key_2")));
        _client.Picture("settings/keys-4-named");

        InputBindings.SetBinding(InputHost.Adapter!, "Window/Inventory", "<Keyboard>/g");
        _client.Point(_client.Find("btn_06"));
        _client.Wait(0.5f);
        Assert.Equal("Bag (G)", CQ7UIBase.s_pTooltipCtrl!.m_Children.OfType<CQ7UIString>().First().m_szString);

        InputBindings.SetBinding(InputHost.Adapter!, "Window/WorldMap", "<Keyboard>/v");
        _client.Strike(Key.V);
        Assert.Equal("V or Esc closes the map.", TextOf("text_keys"));
        _client.Picture("settings/keys-5-map");
        // The map stays open during the change, so its text has to be written anew. English is set
        // again before the help is read, which is expected in English.
        Q7Lang.SetLanguage(1);
        Assert.Equal("V ya da Esc haritayı kapatır.", TextOf("text_keys"));
        Q7Lang.SetLanguage(0);
        var help = CGameProcedure.s_pProcMain!.m_pUIQuenbyHelper25!;
        help.Open(CUIQuenbyHelper25.TAB_HELP);
        help.ShowHelpContent25(203);
        Assert.StartsWith("V opens the map, N shows", help.HelpBody25, StringComparison.Ordinal);

        string TextOf(string id) => ((CQ7UIString)_client.Find(id)).m_szString;
    }

    [Fact]
    public void Escape_ends_one_thing_after_the_other()
    {
        OpenKeys();
        _hands.Click("key " + Forward, "change");
        _client.Strike(Key.Escape);
        Assert.Equal((true, false, ("W", "S")), (PanelHands.Panel.IsOpen, Page.Listening, Keys));
        // The panel covers the log-in window, whose name field must get none of the letters typed
        // meanwhile.
        _client.Type("q");
        Assert.Equal("", _client.LogInWindow.m_pEdit_id!.GetString());

        _hands.Click("key " + Forward, "change");
        Press(Key.S);
        _client.Wait(0.5f);
        // Escape first answers the clash with an undo and leaves the panel open; the next one
        // closes the panel and leads back to the options window.
        _client.Strike(Key.Escape);
        Assert.Equal((true, false, ("W", "S")), (PanelHands.Panel.IsOpen, Page.HasConflict, Keys));
        _client.Strike(Key.Escape);
        Assert.Equal((false, true), (PanelHands.Panel.IsOpen, CUIOption.IsOpen));
    }

    [Fact]
    public void An_action_can_lose_its_key_and_get_it_back()
    {
        OpenKeys();
        Assert.Single(Page.ApplyBinding("Window/Inventory", "<Keyboard>/k"));
        // An unknown answer is refused and leaves the clash open, or "clear" could not succeed
        // right after it.
        Assert.False(Page.ResolveConflict("other"));
        Assert.True(Page.ResolveConflict("clear"));
        Assert.Equal(("K *", "(none) *"), (Page.KeyText("Window/Inventory"), Page.KeyText("Window/Skill")));
        // The key in brackets is replaced by the current one, dropped with its brackets when the
        // action has none, and left as it is when nothing was changed.
        Assert.Equal(("Bag (K)", "Skills", "Map (M)"), (CQ7UIBase.HostTooltip!("Bag (I)"), CQ7UIBase.HostTooltip("Skills (K)"), CQ7UIBase.HostTooltip("Map (M)")));
        // The clash is settled, so there is nothing left to answer.
        Assert.False(Page.ResolveConflict("clear"));
        Assert.Contains("Window", _client.Read("settings.json"));

        _hands.Click("key Window/Skill", "default");
        Assert.Equal("K", PanelHands.Text("key Window/Skill", "key"));
        Page.ApplyBinding("Window/Skill", "");
        Page.ApplyBinding("Window/Skill", "<Keyboard>/w");
        // Undo returns to the state just before the clash, which was no key at all, and not to the
        // preset K.
        Assert.True(Page.ResolveConflict("undo"));
        Assert.Equal("(none) *", Page.KeyText("Window/Skill"));
        Page.ApplyBinding("Window/Inventory", "<Keyboard>/k");
        // Going back to a preset key can clash too: Inventory holds K by now.
        Page.Revert("Window/Skill");
        Assert.Equal("Key K is also bound to: Inventory. Choose:", PanelHands.Text("keys_conflict_text"));

        Page.ApplyBinding("Window/Skill", "<Keyboard>/enter");
        // Enter opens the chat, and that action can neither lose its key nor trade it, so both
        // answers are refused and its path stays.
        Assert.Equal((false, false), (Page.ResolveConflict("clear"), Page.ResolveConflict("swap")));
        Assert.Equal("<Keyboard>/enter", Page.EffectivePath("Chat/Open"));
        Assert.Equal(["Hotkey 10", "Hotkey page 3", "Skills"], new[] { "Hotkey/Slot10", "Hotkey/Page3", "Window/Skill" }.Select(KeyBindingPage.ActionName));
    }

    [Fact]
    public void Of_an_action_with_two_keys_only_the_one_that_clashes_changes()
    {
        const string Bag = "Window/Inventory", Run = "Move/ToggleRun"; // Y and T
        OpenKeys();
        Page.ApplyBinding(Bag, "<Keyboard>/t");
        Assert.Equal("Key T is also bound to: Walk / run. Choose:", PanelHands.Text("keys_conflict_text"));
        _hands.Click("keys_conflict_clear");
        // The first key stays and the second is empty, which leaves the comma at the end.
        Assert.Equal("y,", KeysOf(Run));

        // This would give T back to Run while the bag holds it. Undo therefore ends with Run at
        // "y," again and the bag at T.
        Page.Revert(Run);
        Assert.True(Page.ResolveConflict("undo"));
        Assert.Equal(("y,", "t"), (KeysOf(Run), KeysOf(Bag)));

        Page.ResetAll();
        Page.ApplyBinding(Bag, "<Keyboard>/t");
        _hands.Click("keys_conflict_swap");
        Assert.Equal(("y,i", "t"), (KeysOf(Run), KeysOf(Bag)));

        static string KeysOf(string action) =>
            string.Join(',', Page.ActionOf(action)!.Bindings.Select(binding => binding.EffectivePath.Replace("<Keyboard>/", "", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_taken_key_that_nobody_decides_about_is_given_back()
    {
        const string Nearest = "Target/NearestEnemy"; // Z; R begins the attack, and X chooses somebody of the party
        OpenKeys();
        Change(Nearest, Key.R);
        Assert.True(Page.HasConflict);
        // R is still undecided here. Choosing X must first give R back, or its clash would remain
        // after the swap and show up in FindConflicts.
        Change(Nearest, Key.X);
        _hands.Click("keys_conflict_swap");
        Assert.Equal("X *", Page.KeyText(Nearest));
        Assert.Empty(InputBindings.FindConflicts(Page.Adapter!.Asset));

        Change(Nearest, Key.R);
        // Closing with an open clash counts as an undo: the action returns to X, its last settled
        // key, and not to the preset Z.
        _hands.Close();
        Assert.Equal("X *", Page.KeyText(Nearest));
        Assert.Empty(InputBindings.FindConflicts(Page.Adapter.Asset));

        void Change(string action, Key key)
        {
            _hands.Click("key " + action, "change");
            Press(key);
        }
    }

    [Fact]
    public void Who_turns_to_another_page_gives_no_key_any_more()
    {
        OpenKeys();
        _hands.Click("key " + Forward, "change");
        _hands.Click("tab_audio");
        // M comes after the page was left, so it must neither be taken for Forward nor end as a
        // clash when the page is shown again.
        Press(Key.M);
        _hands.Click("tab_keys");
        Assert.Equal((false, ("W", "S")), (Page.Listening, Keys));
    }

    private void OpenKeys()
    {
        _hands.Open();
        _hands.Click("tab_keys");
    }

    private void Press(Key key)
    {
        _client.Strike(key);
        // Gives the page time to take the key before its texts are read.
        _client.Wait(0.2f);
    }

    // How far the character gets ahead while a key is held.
    private float Walk(Key key)
    {
        var me = CGameBase.s_pPlayer!;
        // Both are taken before the key goes down, since the result is the way covered along the
        // first direction: positive ahead, negative backward, near 0 sideways.
        var (from, ahead) = (me.Position(), me.Direction());
        _client.Hold(key);
        _client.Wait(1);
        _client.LetGo(key);
        // Lets the character come to rest, so that the last steps count as well.
        _client.Wait(0.5f);
        return (me.Position() - from).Dot(ahead);
    }
}
