using Velquor.Tests.Practice;

namespace Velquor.Bench.Lasting;

/// <summary>The running game gets messages in any order, twice, cut and altered. One that ends, stops or swells the client is an error.</summary>
internal sealed class HostileMessages(string name, UiSet set) : Measurement(name, limit: 0)
{
    private const int Rounds = 10, MessagesOfARound = 20_000;
    private const string Failure = "[paket] opcode 0x";

    public override bool IsLong => true;

    public override double Run()
    {
        using var client = new WholeClient(new ClientSetup { Set = set, Touch = set == UiSet.Mobil }).AllowError(Failure).Start();
        client.EnterWorld();
        var barrage = new Barrage(client, seed: 2);
        for (var round = 0; round < Rounds; round++)
        {
            barrage.InWorld(MessagesOfARound);
            barrage.EnterAgain();
        }
        Remark = $"the player entered again {barrage.Returns + Rounds} times";
        return client.Logged.Count(line => line.Contains(Failure, StringComparison.Ordinal) && line.Contains("istisna", StringComparison.Ordinal));
    }
}
