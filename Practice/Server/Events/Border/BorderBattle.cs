/*
 * Runs a war for one altar as a cycle driven by the world's ticks. Touch, or a resident's search
 * for a foe, makes somebody the taker. Follow then lets Take check him until he has held out and
 * becomes the bearer, and after that watches the bearer until he is home, dead or gone. Lose ends
 * the carrying and has the altar opened again after a wait. The altar's open state, _taker and
 * _bearer together tell which stage the war is in, so they have to change together.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// The border defence war. Whoever is left in peace at the altar for some seconds takes its fragment, and scores by bringing that into
/// his nation's camp. Fallen enemies count too.
/// </summary>
internal sealed partial class BorderBattle : ZoneEvent
{
    public const int SecondsToTake = 4, ForFragment = 10;

    private const byte Started = 1, AltarBack = 2, Scores = 3, AltarTaken = 49, AltarWait = 50;
    private const uint WarTime = 4, FragmentSkill = 300130;
    private const short AltarPrototype = 14003;
    private const int Lasts = 300, SecondsToReturn = 15, ForFallen = 1;
    /// <summary>
    /// Camp is how near to his nation's home a bearer scores, Reach how far a taker may stray from
    /// the altar. Reach is wider than the distance at which residents begin, so they do not lose
    /// their hold at once.
    /// </summary>
    private const float Camp = 7, Reach = 6;

    private readonly GameWorld _world;
    private readonly uint[] _scores = new uint[2];
    /// <summary>
    /// Since is the world's time at the first touch; Take measures both the holding time and any
    /// later fight against it.
    /// </summary>
    private (Visitor Who, double Since)? _taker;
    private Visitor? _bearer;
    /// <summary>
    /// The world's time at which the altar opens again. Lose sets it, and Describe reckons from it
    /// what is left of the wait.
    /// </summary>
    private double _returns;

    public BorderBattle(GameWorld world) : base(world, "border", 84, Lasts)
    {
        _world = world;
        world.Fights.Died += Count;
        world.Ticked += Follow;
        // Without this, a bearer who is carried to his camp would score there at the next tick,
        // since Follow looks only at where he stands.
        world.Travel.CarriedOff += visitor =>
        {
            if (!IsOn || visitor != _bearer)
                return;
            Chat.Tell(visitor, "The fragment has to be carried on foot: it returns to the altar. / Parça yürüyerek taşınır: sunağa dönüyor.");
            Lose();
        };
        world.Objects.Offer(AltarPrototype, (visitor, _) => Touch(visitor));
    }

    /// <summary>The nation that has more points, 0 for a draw.</summary>
    public byte Winner => _scores[0] == _scores[1] ? (byte)0 : _scores[0] > _scores[1] ? (byte)1 : (byte)2;

    /// <summary>
    /// Looked up anew at each use, and null if the zone has no such creature; callers have to allow
    /// for that.
    /// </summary>
    private Creature? Altar => Zone.Creatures.Find(thing => thing.Origin.Prototype == AltarPrototype);

    private PacketWriter Standing => Event(Scores).U32(_scores[0]).U32(_scores[1]);

    public override (string Name, IReadOnlyList<Spot> Spots) Goals => ("Sunak", Altar is { } altar ? [altar.Place] : []);

    protected override string Task =>
        "Take the altar's fragment and carry it into your camp: 10 points. A fallen enemy: 1. / Sunağın parçasını al, kampına taşı: 10 puan. Öldürülen düşman: 1.";

    protected override void Begin()
    {
        Array.Clear(_scores);
        (_taker, _bearer) = (null, null);
        // The last war may have ended with the altar closed, so it is opened here.
        ShowAltar(true);
    }

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(Event(Started));
        visitor.Send(Standing);
        visitor.Send(Timer(WarTime).U32(SecondsLeft));
        // Whoever comes in late has missed the messages sent when the fragment was taken or lost.
        // With 8.7 seconds left he is told 8, and in the last second still 1.
        if (_bearer is { } bearer)
            Show(visitor, bearer);
        else if (Altar is { IsOpen: false })
            visitor.Send(Event(AltarWait).U16((ushort)Math.Max(1, _returns - _world.Now)));
    }

    /// <summary>
    /// In a draw Winner is 0, which is no player's nation, so neither side has won.
    /// </summary>
    protected override bool? HasWon(Visitor visitor) => Winner == visitor.Nation;

    // Everybody sees the fragment over its bearer.
    private static void Show(Visitor visitor, Visitor bearer)
    {
        visitor.Send(Event(AltarTaken).Text8(bearer.Character.Name).U8(bearer.Nation));
        visitor.Send(new MagicRecord(FragmentSkill, bearer.Id, bearer.Id).Write(Packets.MAGIC_EFFECTING));
    }

    private void ShowAltar(bool isThere)
    {
        // Whether the altar opens or closes, the residents' patience with players starts afresh.
        Array.Clear(_patientSince);
        if (Altar is { } altar && altar.IsOpen != isThere)
            ZoneObjects.Show(altar, isThere);
    }

    private void Score(byte nation, uint points)
    {
        // Nations count from 1, the array from 0; a nation of 0 would fall outside it.
        _scores[nation - 1] += points;
        Zone.Tell(Standing);
    }

    private void Count(Fighter fallen, Fighter killer)
    {
        // Both sides are compared by nation, so a death by one's own side brings nothing. A
        // bearer's fall is scored here like any other; the fragment itself is dealt with in
        // Follow.
        if (IsOn && fallen is Visitor && fallen.Zone == Zone && killer.Player is { } winner && fallen.Nation != winner.Nation)
            Score(winner.Nation, ForFallen);
    }

    private void Touch(Visitor visitor)
    {
        // The order matters: a closed altar is reported before a rival's hand on it. A taker who
        // touches again matches no case, so his time keeps running.
        if (!IsOn)
            Chat.Tell(visitor, "The altar is still. It gives its fragment only in a war. / Sunak sessiz. Parçasını yalnız savaşta verir.");
        else if (Altar is { IsOpen: false })
            Chat.Tell(visitor, "The fragment has been taken from here. / Parça buradan alınmış.");
        else if (_taker is { } taker && taker.Who != visitor)
            Chat.Tell(visitor, $"{taker.Who.Character.Name} has a hand on it. / {taker.Who.Character.Name} ona el atmış.");
        else if (_taker == null)
            Begin(visitor);
    }

    private void Begin(Visitor visitor)
    {
        // Checks nothing itself: callers make sure first that nobody else is taking the fragment.
        _taker = (visitor, _world.Now);
        Chat.Tell(visitor, $"Hold on for {SecondsToTake} seconds without being struck. / {SecondsToTake} saniye darbe almadan dayan.");
    }

    private void Follow()
    {
        if (!IsOn)
            return;
        // The pattern does not match null, so Take runs only while there is a taker. It comes
        // before the bearer's part, which thus sees a new bearer in the same tick.
        if (_taker is var (who, since))
            Take(who, since);
        if (_bearer is not { } bearer)
            return;
        var isHere = bearer.IsAlive && Zone.Players.Contains(bearer);
        // Still on his way. Below this he is either home and scores, or dead or gone and does not;
        // the fragment is lost to him in both cases.
        if (isHere && bearer.Place.DistanceTo(Zone.Plan.HomeOf(bearer.Nation)) > Camp)
            return;
        if (isHere)
            Score(bearer.Nation, ForFragment);
        Lose();
    }

    private void Take(Visitor who, double since)
    {
        // A fight counts only if it is later than the first touch. With a touch at 100, one at 99
        // does no harm, one at 101.5 breaks the hold, and without any the fragment is his at 104.
        if (!who.IsAlive || !Zone.Players.Contains(who) || Altar is not { } altar || who.DistanceTo(altar) > Reach || who.LastFight > since)
        {
            _taker = null;
            Chat.Tell(who, "You have let go of the altar. / Sunağı bıraktın.");
        }
        else if (_world.Now - since >= SecondsToTake)
        {
            (_taker, _bearer) = (null, who);
            ShowAltar(false);
            Zone.Players.ForEach(player => Show(player, who));
            Chat.Tell(who, "You have the fragment. Bring it into your camp! / Parça sende. Onu kampına götür!");
        }
    }

    // It returns to the altar, whether it was brought home or fell with its bearer.
    private void Lose()
    {
        // Cleared at once, or the next tick would score the same fragment again.
        _bearer = null;
        _returns = _world.Now + SecondsToReturn;
        Zone.Tell(Event(AltarWait).U16(SecondsToReturn));
        _world.Events.After(SecondsToReturn, this, () =>
        {
            ShowAltar(true);
            Zone.Tell(Event(AltarBack).U8(0));
        });
    }
}
