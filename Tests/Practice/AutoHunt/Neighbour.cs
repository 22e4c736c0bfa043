/*
 * Runs a second player on the hunter's server, a priest with a clan of his own, who puts questions
 * to the hunter and replies to his. Hear is called for incoming packets and only queues a reply;
 * nothing goes out until Answer empties the queue.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>Somebody who stands beside the hunter of the <see cref="HuntShuffle"/>. He asks him this and that, and mostly says yes himself.</summary>
internal sealed class Neighbour : IDisposable
{
    private const float Near = 8;

    private readonly HuntShuffle _shuffle;
    private readonly Player _player;
    private readonly Queue<PacketWriter> _answers = [];

    public Neighbour(HuntShuffle shuffle, Field field)
    {
        _shuffle = shuffle;
        _player = new Player(field.Client.Server);
        field.Join(_player, Field.LaterPriest);
        // Join has to come first, since Own looks him up by name among the players in the world.
        field.World.Clans.Found(Own, "Herons");
        _player.Link.PacketReceived += Hear;
    }

    public Visitor Own => _shuffle.World.Players.Named(HuntShuffle.Friend)!;

    public void Ask(PacketWriter question) => _player.Send(question);

    public void Answer()
    {
        while (_answers.TryDequeue(out var answer))
            _player.Send(answer);
    }

    /// <summary>Has him alive and at the hunter's side, or nobody could deal with him.</summary>
    public void StayNear()
    {
        // He does not follow into another zone; until both share one, he is left as he is, dead or
        // alive.
        if (_shuffle.Hero is not { } hero || Own.Zone != hero.Zone)
            return;
        if (!Own.IsAlive)
            _shuffle.World.Vitals.Revive(Own, hero.Place);
        else if (Own.DistanceTo(hero) > Near)
            _shuffle.World.Travel.Jump(Own, hero.Place with { X = hero.Place.X + 2 });
        Own.Health = Own.MaxHealth;
    }

    public void Dispose() => _player.Dispose();

    private void Hear(byte[] message)
    {
        // Three draws in four mean yes. The die is rolled for every packet heard, even one that
        // gets no reply, so packets also move the shared Dice on.
        var yes = (byte)(_shuffle.Dice.Next(4) > 0 ? 1 : 0);
        if (message is [WIZ_PARTY, PARTY_PERMIT, ..])
            _answers.Enqueue(Party.Message(PARTY_PERMIT).U8(yes));
        else if (message is [WIZ_EXCHANGE, EXCHANGE_REQ, ..])
            _answers.Enqueue(Trades.Message(EXCHANGE_AGREE).U8(yes));
        else if (message is [WIZ_CHALLENGE, Challenge.Ask, ..])
            _answers.Enqueue(Challenge.Of(yes == 1 ? Challenge.Accept : Challenge.Decline));
    }
}
