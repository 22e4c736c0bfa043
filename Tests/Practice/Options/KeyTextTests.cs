/*
 * Checks how sentences name keys, in English and in Turkish: in the help and its search, on the
 * map, in the hotkey bars and in remarks on items. The first test keeps the preset keys and
 * searches the help for them as a player reads them. The second takes keys away and expects a
 * phrase in sentences but a dash in the narrow slots. Plain is applied to many texts before they
 * are compared with the expected wording.
 */
namespace Velquor.Tests.Practice;

/// <summary>What texts call the keys that they name. The pictures stay in artifacts/pictures/settings.</summary>
public sealed class KeyTextTests
{
    private static CUIQuenbyHelper25 Help => CGameProcedure.s_pProcMain!.m_pUIQuenbyHelper25!;

    [Theory]
    [InlineData("EN", "press Z", "A fight", "press Space:", "Space or sword key)")]
    [InlineData("TR", "Z tuşuna bas", "Bir dövüş", "boşluk tuşuna bas:", "boşluk ya da kılıç tuşu)")]
    public void Keys_are_named_in_the_players_language_and_found_as_they_are_read(string language, string search, string page, string gather, string remark)
    {
        using var play = new BagPlay(new ClientSetup { Language = language });
        var client = play.Client;
        // The search and the help page come first, and the help window is closed before the bag
        // opens, so that it does not lie over the cell that is pointed at.
        client.Strike(Key.F10);
        client.Click("btn_help");
        client.Click(Help.MenuItem25(9)!);
        Search(search);
        client.Picture($"settings/key-search-{language}");
        Assert.Contains(page, Q7Lang.Plain(Help.FaqPages25));
        Search("imagechange"); // which names a picture, and is no text
        Assert.DoesNotContain(":", Help.FaqPages25);
        Help.ShowHelpContent25(404);
        Assert.Contains(gather, Help.HelpBody25);
        client.Click(Help.GetChildByID("btn_close")!);

        play.Give(CraftingPlay.Pickaxe);
        play.OpenBag();
        client.Wait(1);
        client.Point(play.Cell(play.SlotOf(CraftingPlay.Pickaxe)));
        client.Wait(0.5f);
        client.Picture($"settings/key-item-{language}");
        Assert.Contains(play.Inventory.m_pUITooltipDlg!.m_pstdstr, line => Q7Lang.Plain(line).Contains(remark, StringComparison.Ordinal));

        void Search(string text)
        {
            client.Click("edit_findtext");
            ((CQ7UIEdit)client.Find("edit_findtext")).SetString("");
            // The field is emptied first, or the second search would look for both texts in a row.
            // The steps let that take effect before the typing begins.
            client.Step(2);
            client.Type(text);
            client.Strike(Key.Enter);
        }
    }

    [Theory]
    [InlineData("EN", "(no key) opens the map, N shows", "(no key) or Esc closes the map.", "(no key or sword key)")]
    [InlineData("TR", "(tuş yok) haritayı açar, N", "(tuş yok) ya da Esc haritayı kapatır.", "(tuş yok ya da kılıç tuşu)")]
    public void Sentences_tell_that_a_key_was_taken_away_and_a_slot_shows_a_dash(string language, string help, string map, string remark)
    {
        using var client = new WholeClient(new ClientSetup { Language = language }).Start();
        client.EnterWorld();
        // Slot 2 and page 2 keep their keys, so the dashes can be compared with untouched
        // neighbours.
        foreach (var action in (string[])["Window/WorldMap", "Target/Gather", "Hotkey/Slot1", "Hotkey/Page1"])
            InputBindings.ClearBinding(InputHost.Adapter!, action);
        client.Say("/macroset");
        client.Picture($"settings/no-key-{language}");
        Assert.Equal(("–", "2", "Alt + –", "Alt + F2"), (TextOf("key_1"), TextOf("key_2"), TextOf("str_key_1"), TextOf("str_key_2")));
        client.Strike(Key.Escape);

        // The map has lost its key, so it is opened with the button.
        client.Click("btn_globalmap");
        client.Wait(0.5f);
        client.Picture($"settings/no-key-map-{language}");
        Assert.Equal(map, TextOf("text_keys"));
        InputBindings.SetBinding(InputHost.Adapter!, "Window/WorldMap", "<Keyboard>/space");
        // Space is a word and not a letter, so it differs between the languages, and the English
        // one begins the sentence with a capital.
        Assert.StartsWith(Q7Lang.L("Space or", "boşluk ya da"), TextOf("text_keys"), StringComparison.Ordinal);
        // The key is taken away again, because the help below is expected to say that the map has
        // none.
        InputBindings.ClearBinding(InputHost.Adapter!, "Window/WorldMap");
        client.Strike(Key.Escape);

        Help.Open(CUIQuenbyHelper25.TAB_HELP);
        Help.ShowHelpContent25(203);
        client.Picture($"settings/no-key-help-{language}");
        Assert.StartsWith(help, Q7Lang.Plain(Help.HelpBody25), StringComparison.Ordinal);
        // The remark depends on Target/Gather, cleared above, and still names the sword key as the
        // other way.
        Assert.EndsWith(remark, Q7Lang.Plain(ContentText.ItemRemark(CraftingPlay.Pickaxe)), StringComparison.Ordinal);

        string TextOf(string id) => ((CQ7UIString)client.Find(id)).m_szString;
    }
}
