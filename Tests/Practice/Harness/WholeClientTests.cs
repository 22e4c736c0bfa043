/*
 * Holds the harness that plays the whole client to its promises: drawing on request, time that
 * passes by frames, runs that repeat, and errors that fail a test. Each test starts a client of
 * its own, drives it by steps and waits, and disposes of it at the end. What is compared is the
 * client's own clocks, messages and pixels, so a failure here casts doubt on other tests that use
 * the harness.
 */
using Xunit.Sdk;

namespace Velquor.Tests.Practice;

/// <summary>What other tests rely on when they play the whole client.</summary>
public sealed class WholeClientTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_picture_shows_the_frame_and_no_other_frame_is_drawn(string language)
    {
        using var client = new WholeClient(new ClientSetup { Language = language }).Start();
        var drawn = 0;
        void Count() => drawn++;
        // Counts frames that are really drawn. The steps to the nation selection pass many frames
        // with drawing held, so the one counted must come from Picture.
        Pipeline.FrameBegin.Add(Count);
        client.ReachNationSelect();
        client.Wait(1);
        client.Picture("harness/nation-" + language);
        Pipeline.FrameBegin.Remove(Count);
        Assert.Equal(1, drawn);
        Assert.True(Capture.Pixels().Distinct().Count() > 100);
    }

    [Fact]
    public void The_clocks_of_game_and_server_go_on_by_frames_alone()
    {
        using var client = new WholeClient().Start();
        var game = CQ7Base.TimeGet();
        var milliseconds = Utilities.timeGetTime();
        var server = client.ServerTime;
        client.Wait(60);
        Assert.Equal(60, CQ7Base.TimeGet() - game, 0.05);
        Assert.Equal(60_000, Utilities.timeGetTime() - milliseconds, 50.0);
        Assert.Equal(60, (client.ServerTime - server).TotalSeconds, 0.05);
        Assert.Equal(client.Setup.FrameTime, CQ7Base.s_fSecPerFrm, 0.002);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_same_minute_passes_alike_each_time_however_busy_the_machine_is(bool isPhone)
    {
        var first = Minute();
        // Start resets the static state too, but after the constructor has made the server. This
        // call comes before the second server exists.
        StaticState.End(Lifetime.Host);
        Assert.Equal(first, Minute());

        string[] Minute()
        {
            var heard = new List<string>();
            using var client = new WholeClient((isPhone ? ClientSetup.Phone : new ClientSetup()) with { IsLively = true }).Start();
            // Notes the frame, first byte and length, so messages of equal length that differ
            // further in pass as alike.
            client.Heard += message => heard.Add($"frame {Clock.Frame}: {message[0]:X2}, {message.Length} bytes");
            client.EnterWorld();
            client.Wait(60);
            return [.. heard];
        }
    }

    [Fact]
    public void An_account_with_a_character_gets_to_its_selection()
    {
        using var client = new WholeClient().Start();
        client.ReachCharacterSelect("Tilda");
        Assert.Equal(GameDef.NATION_VANTIEL, CGameBase.s_pPlayer!.m_InfoBase.eNation);
    }

    [Fact]
    public void An_error_of_game_or_engine_fails_the_test_unless_it_was_allowed()
    {
        using var client = new WholeClient().AllowError("expected").Start();
        Log.error("as expected");
        // A logged error surfaces in the next step, not where it is logged.
        client.Step();
        Log.error("of the game");
        Assert.Contains("of the game", Assert.Throws<FailException>(() => client.Step()).Message);
        // A posted action runs within the next frame, so its exception takes the engine's way and
        // must end as the same kind of failure.
        Loop.Post(() => throw new InvalidOperationException("in a frame"));
        Assert.Contains("in a frame", Assert.Throws<FailException>(() => client.Step()).Message);
    }
}
