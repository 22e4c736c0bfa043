/*
 * Plays a border war whose altar needs no player: GoOn moves it through taken, waiting and back,
 * and credits two named wardens in turn. Kills by players add to the same scores. Each change of
 * the scores goes through Score, which tells the whole zone the new standing.
 */
namespace Velquor.Practice.Server;

/// <summary>The border defence war. The altar changes hands by itself, and every kill counts.</summary>
internal sealed class BorderWar : ZoneEvent
{
    private const byte Started = 1, AltarBack = 2, Scores = 3, AltarTaken = 49, AltarWait = 50;
    private const uint WarTime = 4;
    private const int ForAltar = 10, Round = 3;

    private static readonly (string Name, byte Nation)[] s_wardens = [("Osk", 1), ("Lisk", 2)];

    private readonly uint[] _scores = new uint[2];

    public BorderWar(GameWorld world) : base(world, 84) => world.Fights.Died += (fallen, killer) =>
    {
        // Nations are not compared here: a kill counts for the killer's nation whoever fell,
        // unless he felled himself.
        if (IsOn && fallen is Visitor && killer is Visitor && killer != fallen && killer.Zone == Zone)
            Score(killer.Nation, 1);
    };

    /// <summary>The nation that has more points, 0 for a draw.</summary>
    public byte Winner => _scores[0] == _scores[1] ? (byte)0 : _scores[0] > _scores[1] ? (byte)1 : (byte)2;

    protected override void Begin() => Array.Clear(_scores);

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(Event(Started));
        visitor.Send(Standing);
        visitor.Send(Timer(WarTime).U32(SecondsLeft));
    }

    // The altar is taken, falls, and returns.
    protected override void GoOn(int step)
    {
        // Three steps make a round, and the wardens alternate by round. Step 1 gives Osk's nation
        // 10 points, step 4 Lisk's (4 / 3 = 1), and step 7 Osk's again (2 % 2 = 0).
        var (name, nation) = s_wardens[step / Round % s_wardens.Length];
        switch (step % Round)
        {
            case 1:
                Zone.Tell(Event(AltarTaken).Text8(name).U8(nation));
                Score(nation, ForAltar);
                break;
            case 2:
                Zone.Tell(Event(AltarWait).U16(StepSeconds));
                break;
            default:
                Zone.Tell(Event(AltarBack).U8(0));
                break;
        }
    }

    private PacketWriter Standing => Event(Scores).U32(_scores[0]).U32(_scores[1]);

    private void Score(byte nation, uint points)
    {
        _scores[nation - 1] += points;
        Zone.Tell(Standing);
    }
}
