/*
 * Checks the party score panel from the server's counting down to the texts in its rows. Two tests
 * play real fights and party changes through Talk, on the PC layout and on the phone layout; the
 * third feeds hand-made answers to one client. Table builds such an answer, and Shown reads the
 * visible rows from top to bottom and their texts from left to right, so an expected string reads
 * like the screen. The panel and its members are static, so what they hold passes from one step to
 * the next.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class PartyScoreTests
{
    private const string NoParty = "You are not in a party.";

    private static CUIPartyScore25 Panel => CUIPartyScore25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Two_members_who_fight_are_counted_until_their_leader_begins_anew(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        var client = talk.Client;
        var world = talk.Client.Server.World;
        var bob = talk.Bob;
        // Without a party the panel still opens, but with a notice in place of rows.
        Open();
        client.Until(() => Panel.TextOf("txt_bilgi") == NoParty);
        client.Click(Panel.Control("btn_close"));
        Assert.False(Panel.m_bVisible);

        talk.FoundParty();
        foreach (var member in new[] { talk.Own, bob })
        {
            var monster = world.Monsters.Spawn(member.Zone, new CreaturePlace(101, member.Place.X + 2, member.Place.Z));
            world.Fights.Damage(member, monster, 3);
            // The health is read after the first blow, so this one takes exactly what is left and
            // the whole health counts as damage.
            world.Fights.Damage(member, monster, monster.Health);
        }
        // Blows on a fellow member count too: Tilda's 100 are 60 from her monster and 40 from Bob.
        // The healing of 1500 is credited with 40 only, since Bob lacked no more.
        world.Fights.Damage(talk.Own, bob, 40);
        world.Fights.Heal(bob, 1500, talk.Own);
        Open();
        client.Until(() => Shown().Length == 2);
        Assert.Equal(["Tilda 1 0 100 40", "Bob 1 0 60 0"], Shown());
        client.Picture($"party/score-{set}");
        Q7Lang.SetLanguage(1);
        Assert.Equal(("Parti skoru", "Sıfırla", "Hasar"), (Panel.TextOf("txt_baslik_pencere"), Caption("btn_sifirla"), Panel.TextOf("txt_b_hasar")));
        client.Picture($"party/score-{set}-TR");
        // The language is static and would otherwise stay Turkish, while the refusal further down
        // is awaited in English.
        Q7Lang.SetLanguage(0);

        Panel.Close();
        Open();
        client.Click(Panel.Control("btn_sifirla"));
        client.Click("Btn_Yes");
        client.Until(() => Shown() is ["Tilda 0 0 0 0", "Bob 0 0 0 0"]);

        // The names in UntilParty stand with the leader first. Tilda is no longer that, yet her
        // client still asks for a confirmation, and the refusal comes only after her yes.
        talk.Main.MsgSend_PartyPromote25(bob.Id);
        talk.UntilParty("Bob", "Tilda");
        client.Click(Panel.Control("btn_sifirla"));
        client.Click("Btn_Yes");
        client.Answer("Only the party leader can reset.");

        // Single also demands that the button has exactly one text; a second one would make this
        // throw.
        string Caption(string button) => Q7Lang.Plain(Panel.Control(button).m_Children.OfType<CQ7UIString>().Single().m_szString);

        // Phones have it as a page of the party's panel.
        void Open()
        {
            if (set == UiSet.PC)
                client.Say("/PScore");
            else
                CUIPartyScore25.Open25();
            client.Step(2);
        }
    }

    /// <summary>
    /// The panel is opened once, before there is a party, and nobody opens it again: the list has
    /// to grow to two and empty itself while it stays open.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_open_score_follows_who_comes_and_goes(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        var client = talk.Client;
        Assert.True(talk.Main.MobilPencere25("pscore"));
        client.Wait(1);
        talk.FoundParty();
        client.Until(() => CUIPartyScore25.Uyeler.Count == 2);
        talk.Main.MsgSend_PartyOrForceLeave();
        client.Until(() => CUIPartyScore25.Uyeler.Count == 0);
    }

    [Fact]
    public void No_answer_does_harm_and_the_next_character_sees_nothing()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var table = Table(("Ayşe", true, 1234), ("Bob", false, 5), ("Odo", true, 6)).ToArray();
        // The first answer comes before the panel is opened, the second while it is open; neither
        // may throw or double the rows.
        Hear(table);
        Panel.Open();
        Hear(table);
        Assert.Equal(["Ayşe 1,234 1,234 1,234 1,234", "Bob (off) 5 5 5 5", "Odo 6 6 6 6"], Shown());
        // Cuts the answer at every length from one byte short down to two bytes. No step looks at
        // the rows, as it is enough that none throws.
        for (var length = table.Length - 1; length >= 2; length--)
            Hear(table[..length]);
        // Odo's record is 22 bytes: 2 for the length of his name, 3 for its letters, 1 for his
        // presence and 16 for four figures. The count still says three, so the panel must keep the
        // two who are whole.
        Hear(table[..^22]);
        Assert.Equal(2, Shown().Length);
        // A 13 where the table has its 0 means that no table follows, and the old rows must go.
        Hear(Extension.OfMobile(CMobil25.SYS_PSKOR, 1).U8(13).ToArray());
        Assert.Equal((0, NoParty, ""), (Shown().Length, Panel.TextOf("txt_bilgi"), Panel.TextOf("txt_parti")));

        // Fills the static list again, so that the emptiness after the return is the work of the
        // change of character.
        Hear(table);
        client.ReenterWorld();
        Assert.Empty(CUIPartyScore25.Uyeler);
        Assert.Equal((false, 0), (Panel.m_bVisible, CUIPartyScore25.Parti));

        void Hear(byte[] message) => client.Hear(new PacketWriter().Bytes(message));
    }

    /// <summary>The server's answer with a table of members, each with one figure for all that is counted.</summary>
    internal static PacketWriter Table(params (string Name, bool IsInGame, uint Figure)[] members)
    {
        // The order is fixed: 0 for success, a number for the party, then the count in one byte,
        // which must match the records that follow.
        var table = Extension.OfMobile(CMobil25.SYS_PSKOR, 1).U8(0).U16(7).U8((byte)members.Length);
        foreach (var (name, isInGame, figure) in members)
            table.Text16(name).U8(Convert.ToByte(isInGame)).U32(figure).U32(figure).U32(figure).U32(figure);
        return table;
    }

    // The rows that the panel shows, each with its texts.
    private static string[] Shown() =>
    [
        .. Panel.Control("lst_skor").m_Children.Where(row => row.m_bVisible).OrderBy(row => row.m_rcRegion.top)
            .Select(row => string.Join(' ', row.m_Children.OfType<CQ7UIString>().OrderBy(text => text.m_rcRegion.left).Select(text => Q7Lang.Plain(text.m_szString)))),
    ];
}
