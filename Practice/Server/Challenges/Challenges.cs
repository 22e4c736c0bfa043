/*
 * Leads two players from a challenge through a duel to its end. Ask puts a Pair into _asked; there
 * it waits until Begin moves it to _duels, or CallOff drops it. End closes a duel with a winner or
 * a draw. Besides the messages in Take, Tick ends what has run out of time, and Withdraw what a
 * player leaves by going, being carried off or dying. During a duel each player's Opponent points
 * to the other, and it must be set and cleared together with the entry in _duels.
 */
namespace Velquor.Practice.Server;

/// <summary>Duels between two players, where the challenged one stands. The loser falls, but loses nothing.</summary>
internal sealed class Challenges
{
    private const double SecondsToAnswer = 15, SecondsOfADuel = 180;
    private const float StepsApart = 3;

    private readonly GameWorld _world;
    /// <summary>
    /// A pair is in one of the two lists at a time. IsFree looks at _asked and at Opponent, and so
    /// keeps a player from entering a second pair.
    /// </summary>
    private readonly List<Pair> _asked = [], _duels = [];

    public Challenges(GameWorld world)
    {
        _world = world;
        world.Ticked += Tick;
        world.Players.Left += Withdraw;
        world.Travel.CarriedOff += Withdraw;
        // The victim is the one who withdraws, so the other wins.
        world.Fights.Died += (victim, _) => Withdraw(victim);
    }

    /// <summary>A player has been challenged.</summary>
    public event Action<Visitor>? Asked;

    [Answers(Packets.WIZ_CHALLENGE, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        var name = sub is Challenge.Ask or Challenge.ClanAsk ? packet.ReadShortText() : "";
        if (packet.IsCut())
            return;
        // Null when nobody has asked him and he has asked nobody. The guards below then fail, and
        // an answer to a challenge that has lapsed is passed over in silence.
        var pair = _asked.Find(asked => asked.Has(visitor));
        switch (sub)
        {
            case Challenge.Ask: Ask(visitor, name); break;
            case Challenge.ClanAsk when visitor.Fame == ClanMember.Chief:
                Chat.Tell(visitor, "Clans do not fight each other in this realm. / Bu diyarda klanlar birbiriyle dövüşmez.");
                break;
            case Challenge.ClanAsk: visitor.Send(Challenge.Of(Challenge.NoClan)); break;
            // Only the challenged one may accept or decline, and only the challenger may cancel.
            case Challenge.Accept when pair?.Challenged == visitor: Begin(pair); break;
            case Challenge.Cancel when pair?.Challenger == visitor: CallOff(pair); break;
            case Challenge.Decline when pair?.Challenged == visitor: CallOff(pair); break;
        }
    }

    private bool IsFree(Visitor player) =>
        player is { Stage: Stage.Playing, IsAlive: true, Opponent: null } && _world.Stalls.Of(player) == null
        && !_asked.Exists(pair => pair.Has(player));

    private void Ask(Visitor challenger, string name)
    {
        var challenged = _world.Players.Named(name);
        // Without this, a repeated challenge would fail at IsFree, since both are already in a
        // pair, and be answered as impossible while the first still waits.
        if (_asked.Exists(pair => pair.Challenger == challenger && pair.Challenged == challenged))
            return; // he is being asked
        if (challenger.Zone.Plan.NationsFight || challenger.Zone.IsBesieged)
        {
            challenger.Send(Challenge.Of(Challenge.NotHere));
        }
        else if (challenged == null || challenged == challenger || challenged.Zone != challenger.Zone || !IsFree(challenger) || !IsFree(challenged))
        {
            challenger.Send(Challenge.Of(Challenge.Impossible));
            TellWhyNot(challenger, challenged, name);
        }
        else
        {
            // Until is a time of the world, not a duration: asked at 100, the challenge lapses at
            // 115.
            _asked.Add(new(challenger, challenged, _world.Now + SecondsToAnswer));
            challenger.Send(Challenge.Of(Challenge.Waiting).Text8(challenged.Character.Name));
            challenged.Send(Challenge.Of(Challenge.Ask).Text8(challenger.Character.Name));
            Asked?.Invoke(challenged);
        }
    }

    // The client has one text for all of it.
    private void TellWhyNot(Visitor challenger, Visitor? challenged, string name)
    {
        // The order carries meaning. Reasons of the challenger come first, and each branch relies
        // on those above: after the third, challenged is not null; when IsFree fails for the
        // challenger, only a duel or an open challenge is left as the cause. One who challenges
        // himself may get no text beyond the general refusal.
        if (challenger.Stage != Stage.Playing)
            Chat.TellOnTheWay(challenger);
        else if (!challenger.IsAlive)
            Chat.Tell(challenger, "You cannot challenge anybody before you have risen. / Dirilmeden kimseye meydan okuyamazsın.");
        else if (challenged is not { Stage: Stage.Playing } || challenged.Zone != challenger.Zone)
            Chat.TellNobody(challenger, name);
        else if (_world.Stalls.Of(challenger) != null)
            Chat.Tell(challenger, "Close your stall first. / Önce tezgâhını kapat.");
        else if (!IsFree(challenger))
            Chat.Tell(challenger, "You can have only one duel at a time. / Aynı anda yalnız bir düello yapabilirsin.");
        else if (_world.Stalls.Of(challenged) != null)
            Chat.TellUnasked(challenger, challenged, "keeps a stall", "tezgâh başında");
        else if (!challenged.IsAlive)
            Chat.TellUnasked(challenger, challenged, "has fallen", "öldü");
        else if (challenged != challenger)
            Chat.TellUnasked(challenger, challenged, "is busy with another duel", "başka bir düelloda");
    }

    private void CallOff(Pair pair)
    {
        // Serves refusal, cancelling, lapse and withdrawal alike. Both are told whoever ended it,
        // the challenger by Decline and the challenged by Cancel.
        _asked.Remove(pair);
        pair.Challenger.Send(Challenge.Of(Challenge.Decline));
        pair.Challenged.Send(Challenge.Of(Challenge.Cancel));
    }

    private void Begin(Pair pair)
    {
        var (challenger, challenged, _) = pair;
        // The pair leaves _asked before the journey, and the duel is entered after it. Should the
        // journey raise CarriedOff, Withdraw finds nothing to end.
        _asked.Remove(pair);

        // No message says "accepted": a client stops waiting when it enters a zone.
        _world.Travel.Send(challenger, challenged.Zone, challenged.Place.Towards(challenger.Place, StepsApart), entersAnew: challenger.Peer != null);

        // With his hands full he could not strike back. What the other was at ends with his journey.
        _world.Trades.Cancel(challenged);
        // He had no stall when he was asked, but up to 15 seconds may have passed since.
        if (_world.Stalls.Of(challenged) != null)
            _world.Stalls.Close(challenged);
        (challenger.Opponent, challenged.Opponent) = (challenged, challenger);
        // The copy gets its own end: accepted at 110, the duel runs until 290, whatever was left
        // of the time to answer.
        _duels.Add(pair with { Until = _world.Now + SecondsOfADuel });
        var (one, other) = (challenger.Character.Name, challenged.Character.Name);
        Announce(pair, $"The duel between {one} and {other} begins. / {one} ile {other} arasındaki düello başladı.");
    }

    private void End(Pair duel, Visitor? winner)
    {
        _duels.Remove(duel);
        // Cleared before Announce, which describes the zone again to both; otherwise they would be
        // told of rules that still name an opponent. Begin sets it before announcing for the same
        // reason.
        duel.Challenger.Opponent = duel.Challenged.Opponent = null;
        Announce(duel, winner?.Character.Name is not { } name ? "The duel ends in a draw. / Düello berabere bitti."
            : $"{name} has won the duel. / {name} düelloyu kazandı.");
    }

    // The rules of the zone tell a client whom it may attack.
    private void Announce(Pair duel, string news)
    {
        foreach (var player in (Visitor[])[duel.Challenger, duel.Challenged])
        {
            _world.Travel.DescribeZone(player);
            Chat.Tell(player, news);
        }
    }

    private void Withdraw(Fighter player)
    {
        // A challenge ends without a winner, a duel is won by the one who stays. For a fighter in
        // no pair nothing happens.
        if (_asked.Find(pair => pair.Has(player)) is { } asked)
            CallOff(asked);
        if (_duels.Find(pair => pair.Has(player)) is { } duel)
            End(duel, duel.Challenger == player ? duel.Challenged : duel.Challenger);
    }

    private void Tick()
    {
        // FindAll gives a new list, so CallOff and End can remove pairs from the real ones
        // meanwhile. A duel that ends here, by time or by a siege, is a draw.
        _asked.FindAll(IsOver).ForEach(CallOff);
        _duels.FindAll(IsOver).ForEach(duel => End(duel, null));
    }

    // In a siege there are more to fight than one.
    private bool IsOver(Pair pair) => _world.Now >= pair.Until || pair.Challenged.Zone.IsBesieged;

    private sealed record Pair(Visitor Challenger, Visitor Challenged, double Until)
    {
        public bool Has(Fighter player) => player == Challenger || player == Challenged;
    }
}
