/*
 * Puts a character through one or more lives in a started client and fails if the core's memory
 * then differs from what it was before in anything that WhatStays does not name. Each life enters
 * the world, acts and goes back to the characters. It is compared with the one snapshot taken
 * before the first, so what an early life leaves also shows up after the later ones.
 */
namespace Velquor.Tests.Practice;

public sealed class ForgottenCharacterTests
{
    [Fact]
    public void Nothing_of_a_character_is_left_for_the_next() =>
        AssertForgotten(new ClientSetup(), static client => [client.LiveFully, new AllWindows(client).Tour, client.HearEverything]);

    [Fact]
    public void Nothing_is_left_on_small_screens_either() =>
        AssertForgotten(ClientSetup.Phone with { Size = (1200, 540) },
            static client => [new AllWindows(client).Tour, client.HearEverything]);

    private static void AssertForgotten(ClientSetup setup, Func<WholeClient, Action[]> livesOf)
    {
        Assert.Empty(WhatStays.Outdated());
        using var client = new WholeClient(setup).Start();
        client.ReachCharacterSelect("Tilda");
        var before = Remember(client);
        // Lines are told apart by their first word alone, so a place that several lives change is
        // reported once.
        var left = livesOf(client).SelectMany(LeftBy).DistinctBy(line => line.Split(' ')[0]).ToArray();
        Assert.True(left.Length == 0, $"Reset what a character leaves, or name it in {nameof(WhatStays)}:\n{string.Join('\n', left)}");

        string[] LeftBy(Action life)
        {
            client.StartSelected();
            client.UntilInWorld();
            life();
            client.BackToCharacters();
            return Remember(client).Since(before);
        }
    }

    // The player's character is one object for the whole run, which is emptied when the next one enters.
    private static CoreMemory Remember(WholeClient client)
    {
        var me = CGameBase.s_pPlayer!;
        var nation = me.m_InfoBase.eNation;
        me.Release();
        me.m_InfoBase.eNation = nation;
        client.Wait(1);
        return new CoreMemory(WhatStays.Has);
    }
}
