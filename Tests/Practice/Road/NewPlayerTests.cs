/*
 * Walks through the first start as a new player sees it, from the maker's picture over language,
 * log-in and servers to the nation, and keeps a picture of each stop. The second test takes only
 * the beginning and strikes Return too often.
 */
namespace Velquor.Tests.Practice;

/// <summary>The road of a new player, from the first picture to the chosen nation. The pictures stay in artifacts/pictures/road.</summary>
public sealed class NewPlayerTests
{
    [Theory]
    [InlineData(UiSet.PC, "btn_eng")]
    [InlineData(UiSet.PC, "btn_tur")]
    [InlineData(UiSet.Mobil, "btn_eng")]
    [InlineData(UiSet.Mobil, "btn_tur")]
    public void A_new_player_gets_to_the_chosen_nation(UiSet set, string language)
    {
        // Without a language in the set-up the client has to ask for one.
        using var client = new WholeClient(new ClientSetup { Set = set, Language = null, Intro = true }).Start();
        client.Wait(1.2f);
        Keep("1-maker");
        client.Strike(Key.Space);
        client.Click(language);
        Keep("2-language");
        client.Strike(Key.Enter);
        Assert.Equal(language == "btn_tur", Q7Lang.IsTurkish);
        Keep("3-log-in");

        client.ReachServers();
        Keep("4-servers");
        client.Strike(Key.Enter);
        client.Until<CGameProcNationSelect>();
        Keep("5-nation");
        client.Click("btn_vant_selection");
        // Only this set asks whether the player is sure, so it needs one more key.
        if (set == UiSet.Mobil)
        {
            Keep("6-sure");
            client.Strike(Key.Enter);
        }
        client.Until<CGameProcCharacterSelect>();

        // The last three letters of the button tell the languages apart, as in
        // "road/PC-eng-1-maker".
        void Keep(string name) => client.Picture($"road/{set}-{language[^3..]}-{name}");
    }

    [Fact]
    public void Who_strikes_Return_once_more_than_the_first_picture_needs_chooses_no_language_by_that()
    {
        using var client = new WholeClient(new ClientSetup { Language = null, Intro = true }).Start();
        client.Wait(1.2f);
        client.Strike(Key.Enter);
        client.Wait(0.6f);
        // This second strike must not confirm a language that the player has not picked; if it
        // did, the choice would be gone before the click on btn_eng.
        client.Strike(Key.Enter);
        client.Wait(0.5f);
        client.Click("btn_eng");
        client.Strike(Key.Enter);
        Assert.False(Q7Lang.IsTurkish);
    }
}
