using System.Reflection;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>
/// The players do what people do with one another. A feature joins with methods in a file of its own, as <see cref="PartyPeople"/> does.
/// </summary>
internal sealed class PeopleShuffle : GroupShuffle
{
    // In which all that was sent has arrived, and in which every question has run out.
    private const float Quiet = 3, LongestQuestion = 40;

    // The players recover all the time, and hear of that a little later.
    private const float LongestNews = 1;

    private readonly List<string> _agreements = [], _unasked = [];
    private readonly HashSet<(string Bond, string, string)> _bonds = [];
    private readonly HashSet<string> _lost = [];

    private readonly Func<GameWorld, Visitor, Visitor, bool>[] _kinds =
        [.. Marked(typeof(PeopleBondAttribute)).Select(one => one.Method.CreateDelegate<Func<GameWorld, Visitor, Visitor, bool>>())];
    private readonly Dictionary<byte, Func<byte[], string?>> _requests =
        Marked(typeof(PeopleRequestAttribute)).ToDictionary(one => ((PeopleRequestAttribute)one.Mark).Opcode, one => one.Method.CreateDelegate<Func<byte[], string?>>());

    public PeopleShuffle(int seed)
        : base(seed, typeof(PeopleActionAttribute), typeof(PeopleRuleAttribute))
    {
        Enter();
        Client.Stepping += Watch;
        Client.Server.Door = (request, answer) =>
        {
            if (_requests.GetValueOrDefault(request[0])?.Invoke(request) is { } question && !_agreements.Remove(_agreements.Find(line => line.Contains(question)) ?? ""))
                _unasked.Add($"Nobody has said yes to \"{question}\", and somebody does it.");
            answer();
        };
    }

    /// <summary>Ends a player's connection. He comes back when it is his turn again.</summary>
    public void Lose(Visitor player)
    {
        _lost.Add(player.Character.Name);
        Deeds["lost line"] = 1;
        World.Players.Kick(player.Account);
    }

    // What binds two people has to have been agreed to by one of them, in a question that named the other.
    private void Watch()
    {
        _agreements.AddRange(Agreed);
        Agreed.ForEach(line => Note("    " + line));
        Agreed.Clear();
        Assert.Empty(_unasked);
        var players = Players.ToArray();
        var begun = new List<(string Bond, string One, string Other)>();
        foreach (var kind in _kinds)
        {
            foreach (var one in players)
            {
                foreach (var other in players.Where(other => one.Id < other.Id))
                {
                    var bond = (kind.Method.Name, one.Character.Name, other.Character.Name);
                    if (!kind(World, one, other))
                        _bonds.Remove(bond);
                    else if (_bonds.Add(bond))
                        begun.Add(bond);
                }
            }
        }
        foreach (var (bond, one, other) in begun)
        {
            Note($"    {bond}: {one} and {other}");
            Deeds[bond] = Deeds.GetValueOrDefault(bond) + 1;
            var agreement = _agreements.Find(line => Names(line, one, other) || Names(line, other, one));
            if (agreement != null)
                _agreements.Remove(agreement);
            else if (!_lost.Contains(one) && !_lost.Contains(other) && !Array.Exists(People, third => Binds(bond, one, third) && Binds(bond, other, third)))
                Assert.Fail($"{bond} binds {one} and {other}, and neither has agreed to that.");
        }

        static bool Names(string line, string who, string whom) =>
            line.StartsWith(who + " agrees", StringComparison.Ordinal) && line.AsSpan(who.Length).Contains(whom, StringComparison.Ordinal);

        bool Binds(string bond, string one, string other) => _bonds.Contains((bond, one, other)) || _bonds.Contains((bond, other, one));
    }

    protected override void Rest()
    {
        Wait(Quiet);
        Settle(LongestNews);
        Wait(LongestQuestion);
        IsNobodyAsked = true;
        foreach (var name in People)
        {
            if (See(name, Person.IsAskedByOthers) is { } question)
                Assert.Fail($"{name} is still asked: {question}");
        }
        Settle(LongestNews);
        foreach (var name in People)
            As(name, static his => Person.ComeToRest(his));
        Wait(Quiet);
        Settle(LongestNews);
        TalkToEachOther();
        WalkAbout();
        _agreements.Clear();
        _lost.Clear();
        IsNobodyAsked = false;
    }

    // Whoever can say something that the others hear is neither locked nor hidden.
    private void TalkToEachOther()
    {
        foreach (var speaker in Players.ToArray())
        {
            var (name, line) = (speaker.Character.Name, $"Word {Dice.Next(1_000_000)}");
            As(name, his =>
            {
                CGameProcedure.s_pProcMain!.m_pUIChatDlg.ChangeChattingMode(GameDef.Q7_CHAT_NORMAL); // not to a whisper's partner
                his.Say(line);
            });
            Wait(Quiet);
            foreach (var other in Players.Where(other => other.Zone == speaker.Zone))
            {
                if (!See(other.Character.Name, his => his.ChatLines.Any(heard => heard.EndsWith(line, StringComparison.Ordinal))))
                    Assert.Fail($"{other.Character.Name} does not hear {name}.");
            }
        }
    }

    // Nothing that is over holds anybody.
    private void WalkAbout()
    {
        const float least = 1;
        var waiting = Players.Where(player => !World.Stalls.Keeps(player)).ToList();
        foreach (var key in (int[])[(int)Key.W, (int)Key.S]) // there may be a wall ahead
        {
            var starts = waiting.ToDictionary(player => player, player => player.Place);
            waiting.ForEach(player => As(player.Character.Name, his => his.Hold((Key)key)));
            Wait(1);
            waiting.ForEach(player => As(player.Character.Name, his => his.LetGo((Key)key)));
            Wait(Quiet);
            waiting.RemoveAll(player => player.Place.DistanceTo(starts[player]) >= least);
        }
        if (waiting.Count > 0)
            Assert.Fail($"{string.Join(" and ", waiting.Select(player => player.Character.Name))} cannot walk.");
    }
}
