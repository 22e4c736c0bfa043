namespace Velquor.Tests.Practice;

public sealed class ForgottenCharacterTests
{
    [Fact]
    public void Nothing_of_a_character_is_left_for_the_next()
    {
        Assert.Empty(WhatStays.Outdated());
        using var client = new WholeClient().Start();
        client.ReachCharacterSelect("Tilda");
        var before = Remember(client);
        string[] left = [.. LeftBy(client.LiveFully), .. LeftBy(client.OpenAllWindows), .. LeftBy(client.HearEverything)];
        var fields = left.DistinctBy(line => line.Split(' ')[0]).ToArray();
        Assert.True(fields.Length == 0, $"Reset what a character leaves, or name it in {nameof(WhatStays)}:\n{string.Join('\n', fields)}");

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
