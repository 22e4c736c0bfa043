/*
 * Drives the whole client against a practice server whose answers are held back or replaced by
 * numbers the client does not know, and checks that the player is told and can try again. Silence
 * and Speak swap the server's Door, which gets each request together with the answer that would
 * follow it; Hear hands the client a packet without passing the Door. A typical test reaches a
 * screen, silences the server, acts, lets the wait run out or hears a refusal, checks the text,
 * then speaks and repeats the act.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A server that connects, but then answers nothing, or with numbers that nobody knows: the player reads so and can go on.</summary>
public sealed class SilenceTests
{
    [Fact]
    public void The_dead_may_choose_again()
    {
        using var field = new Field(Field.Warrior);
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        // The damage equals the hero's whole health, so one hit kills him and brings up the window
        // whose button is clicked below.
        field.World.Fights.Damage(field.Spawn(Field.Boar, 30), field.Hero, field.Hero.Health);
        client.Until(() => window.m_bVisible);
        Silence(client);
        client.Click("btn_ok");
        // One second past the limit, so the wait for an answer has run out when the line is looked
        // for.
        client.Wait(AnswerWait.Seconds + 1);
        Assert.Contains("The server has not answered your choice. Please choose again.", client.InfoLines);
        Speak(client);
        client.Click("btn_ok");
        client.Until(() => BagPlay.Me.IsAlive());
    }

    [Fact]
    public void A_bag_whose_list_never_comes_may_be_used_again()
    {
        using var play = new BagPlay();
        Silence(play.Client);
        play.OpenBag();
        play.Drag(ItemSlot.Bag, ItemSlot.Bag + 5);
        play.Client.Within(30, () => play.Client.InfoLines.Any(line => line.StartsWith("The server did not send the contents of your bag.", StringComparison.Ordinal)));
        Speak(play.Client);
        // The drag made during the silence is repeated as it was; the broth's slot at the end
        // shows that it was carried out this time.
        play.Drag(ItemSlot.Bag, ItemSlot.Bag + 5);
        play.Settle();
        Assert.Equal(ItemSlot.Bag + 5, play.SlotOf(BagPlay.Broth));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_second_game_server_that_does_not_take_the_character_leads_back_to_the_log_in(bool isSilent)
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        Silence(client);
        // The packet names this same practice server as the next one, so the client connects again
        // to a server whose Door still swallows its requests.
        client.Hear(PacketWriter.Of(Packets.WIZ_SERVER_CHANGE).Text16("127.0.0.1").U16((ushort)client.Server.GamePort).U8(1).U8(21).U8(0));
        // When silent, the client's own patience runs out by a second. Otherwise WIZ_SEL_CHAR with
        // 2 arrives after one second. Both ways must end in the same message.
        client.Wait(isSilent ? CGameProcMain.EntryPatience + 1 : 1);
        if (!isSilent)
            client.Hear(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(2));
        client.Answer("The server did not let your character in.");
        Speak(client);
        client.EnterWorld();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_server_that_does_not_let_the_account_in_can_be_tried_again(bool isSilent)
    {
        using var client = new WholeClient().Start();
        client.ReachServers();
        Silence(client);
        client.Click("Btn_Connect");
        client.Wait(isSilent ? AnswerWait.Seconds + 1 : 1);
        if (!isSilent)
            client.Hear(PacketWriter.Of(Packets.WIZ_LOGIN).U8(77));
        client.Answer(isSilent ? "The server does not answer. Please try again" : "");
        Speak(client);
        client.Click("Btn_Connect");
        client.Until<CGameProcNationSelect>();
    }

    [Fact]
    public void Refused_nations_and_lists_of_characters_say_so()
    {
        using var client = new WholeClient().Start();
        client.ReachNationSelect();
        Silence(client);
        client.Click("btn_vant_selection");
        client.Hear(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(0));
        client.Answer("The server refused this nation.");
        Speak(client);
        client.Click("btn_vant_selection");
        client.Until<CGameProcCharacterSelect>();

        // Only the request for the list of characters gets the unknown answer; the others are
        // passed through to the server's own.
        client.Server.Door = (request, answer) =>
        {
            if (request[0] == Packets.WIZ_ALLCHAR_INFO_REQ)
                client.Hear(PacketWriter.Of(Packets.WIZ_ALLCHAR_INFO_REQ).U8(1).U8(9));
            else
                answer();
        };
        CGameProcedure.s_pProcCharacterSelect!.MsgSend_RequestAllCharacterInfo();
        client.Wait(AnswerWait.Seconds + 3);
        client.Answer("The server does not show your characters.");
        Assert.IsType<CGameProcLogIn_1298>(CGameProcedure.s_pProcActive, exactMatch: false);
    }

    [Fact]
    public void Unknown_refusals_leave_a_line()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Wait(1);
        byte[] clan = [Packets.KNIGHTS_JOIN, Packets.KNIGHTS_WITHDRAW, Packets.KNIGHTS_REMOVE, Packets.KNIGHTS_DESTROY, Packets.KNIGHTS_VICECHIEF];
        foreach (var request in clan)
            LeavesALine(PacketWriter.Of(Packets.WIZ_KNIGHTS_PROCESS).U8(request).U8(99));
        LeavesALine(PacketWriter.Of(Packets.WIZ_WARP_LIST).U8(2).U8(99));
        client.Hear(PacketWriter.Of(Packets.WIZ_KNIGHTS_PROCESS).U8(Packets.KNIGHTS_CREATE).U8(99));
        client.Answer("The clan's request could not be fulfilled.");

        // Counting before and after makes earlier lines irrelevant, and a refusal that leaves no
        // line fails just as one that leaves two.
        void LeavesALine(PacketWriter refusal)
        {
            var lines = client.InfoLines.Length;
            client.Hear(refusal);
            Assert.Equal(lines + 1, client.InfoLines.Length);
        }
    }

    private static void Silence(WholeClient client) => client.Server.Door = (_, _) => { };

    /// <summary>
    /// Lets answers through from now on. A request dropped during the silence is not made up for,
    /// so the tests repeat the click or the drag.
    /// </summary>
    private static void Speak(WholeClient client) => client.Server.Door = (_, answer) => answer();
}
