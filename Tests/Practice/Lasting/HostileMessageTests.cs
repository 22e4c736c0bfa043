/*
 * Sends thousands of made-up messages to a client in the world, at the characters and at the
 * log-in, and has the player enter the world again after each round. Barrage holds the checks made
 * on the way.
 */
namespace Velquor.Tests.Practice;

/// <summary>A part of what the bench does with 200,000 messages.</summary>
public sealed class HostileMessageTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void No_message_ends_the_client_or_keeps_the_player_from_entering_again(UiSet set)
    {
        const int inWorld = 10_000, atSelection = 2000, atLogIn = 1000;
        using var client = new WholeClient(new ClientSetup { Set = set, Touch = set == UiSet.Mobil }).Start();
        var barrage = new Barrage(client, seed: 1);
        client.EnterWorld();
        barrage.InWorld(inWorld);
        barrage.EnterAgain();
        client.BackToCharacters();
        barrage.Anywhere(atSelection);
        barrage.LogInAgain();
        // LogInAgain ends in the world, so the last round must first leave it.
        CGameProcedure.LeaveGameServer();
        client.Until<CGameProcLogIn>();
        barrage.Anywhere(atLogIn);
        barrage.LogInAgain();
    }
}
