/*
 * Plays the status page against the practice server and checks the two ways of writing a value
 * with its equipment bonus. The played test sets level and experience on the server, waits until
 * the page shows them, then spends the free points by clicking and compares the result with the
 * server's character. It runs in both languages, because the texts must not depend on them.
 */
namespace Velquor.Tests.Practice;

/// <summary>The status page of the character window, in the practice server's world.</summary>
public sealed class StatusPlayTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_page_has_the_servers_values_and_each_button_raises_its_own_stat(string language)
    {
        using var field = new Field(Field.Warrior, language);
        var client = field.Client;
        var page = field.Main.m_pUIVar.m_pPageState;
        var hero = field.Hero;
        field.World.Growth.SetLevel(hero, 22);
        field.World.Growth.Gain(hero, 9000);
        client.Strike(Key.U);
        field.Settle();
        // The values reach the page by messages, so the last one set is awaited before anything is
        // compared.
        client.Until(() => page.m_pText_Exp!.m_szString == "9000 / 48400");
        Assert.Equal(("Tilda", "22", $"{hero.Health} / {hero.MaxHealth}", $"{hero.Attack}", "6"), (page.m_pText_ID!.m_szString,
            page.m_pText_Level!.m_szString, page.m_pText_HP!.m_szString, page.m_pText_AP!.m_szString, page.m_pText_BonusPoint!.m_szString));
        Assert.Equal([true, true, false], new[] { "Strength", "Stamina", "Dexterity" }
            .Select(stat => COffline2622Window.Str(page, "Title_" + stat)!.m_Color == CUIState.OFFLINE_STAT_TITLE_BLUE));
        client.Wait(0.5f);
        client.Picture($"bars/status-{language}");

        // MagicAttack stands twice because there are six points for five buttons.
        foreach (var stat in (string[])["Strength", "Stamina", "Dexterity", "Intelligence", "MagicAttack", "MagicAttack"])
        {
            var text = COffline2622Window.Str(page, "Text_" + stat)!;
            var before = text.m_szString;
            client.Click("Btn_" + stat);
            // Waiting for the changed text confirms one click before the next is made.
            client.Until(() => text.m_szString != before);
        }
        var made = hero.Character;
        // One point went to each stat and a second to Magic, hence 72 against 71.
        Assert.Equal([71, 71, 71, 71, 72], new int[] { made.Strength, made.Stamina, made.Dexterity, made.Intelligence, made.Magic });
        Assert.Equal(("0", false), (page.m_pText_BonusPoint.m_szString, page.m_pBtn_Strength!.m_bVisible));
    }

    /// <summary>
    /// A delta of 0 leaves the brackets out; only the small-screen form groups thousands and
    /// colours the bonus, green for a gain and red for a loss.
    /// </summary>
    [Theory]
    [InlineData(1260, 0, "1260", "1,260")]
    [InlineData(60, 5, "60(+5)", "60<color=#4CE84C>(+5)</color>")]
    [InlineData(60, -5, "60(-5)", "60<color=#FF4040>(-5)</color>")]
    public void What_equipment_adds_stands_in_brackets(int value, int delta, string usual, string onSmallScreens) =>
        Assert.Equal((usual, onSmallScreens), (CUIState.FormatWithDelta(value, delta), CUIState.Delta25(value, delta)));
}
