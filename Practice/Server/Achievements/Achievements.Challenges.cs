/*
 * Runs timed achievements from their start until they are done, stopped or late. _challenges holds
 * one at most for a visitor, with its end by the world's clock, and is not saved; the character's
 * progress keeps count and state. Starting, giving up and the deadline change both together, so
 * progress that says Running without a matching entry here counts as given up.
 */
namespace Velquor.Practice.Server;

// Challenges: achievements that are started, and have to be done within their time. Whoever leaves the realm gives his up.
internal sealed partial class Achievements
{
    private const short Granted = 1, NotPossible = 0, InTheWay = -1;

    private readonly Dictionary<Visitor, (Achievement Challenge, double Ends)> _challenges = [];

    /// <summary>
    /// A running challenge is looked for first, so even a second start of the same id gets
    /// InTheWay. NotPossible is for an unknown id, one without a time, or one completed already.
    /// </summary>
    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.Start, Stage.Playing)]
    public void TakeStart(Visitor visitor, Packet packet)
    {
        var id = packet.read_ushort();
        if (packet.IsCut())
            return;
        var answer = AchieveCode.Of(AchieveCode.Start).U16(id);
        if (_challenges.ContainsKey(visitor))
        {
            visitor.Send(answer.I16(InTheWay));
        }
        else if (!_all.TryGetValue(id, out var challenge) || challenge.Seconds == 0 || AchieveState.IsCompleted(ProgressOf(visitor, id).State))
        {
            visitor.Send(answer.I16(NotPossible));
        }
        else
        {
            _challenges.Add(visitor, (challenge, _world.Now + challenge.Seconds));
            Reset(visitor, id, AchieveState.Running);
            visitor.Send(answer.I16(Granted).U16(challenge.Seconds));
        }
    }

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.Stop, Stage.Playing)]
    public void TakeStop(Visitor visitor, Packet packet)
    {
        var id = packet.read_ushort();
        if (packet.IsCut())
            return;
        // A stop that names another id than the running one leaves that running, and gets
        // InTheWay.
        var isRunning = _challenges.TryGetValue(visitor, out var running) && running.Challenge.Id == id;
        if (isRunning)
            GiveUp(visitor, id);
        visitor.Send(AchieveCode.Of(AchieveCode.Stop).U16(id).I16(isRunning ? Granted : InTheWay));
    }

    private static void Reset(Visitor visitor, ushort id, byte state)
    {
        var progress = ProgressOf(visitor, id);
        (progress.Count, progress.State) = (0, state);
    }

    // Who left during a challenge was saved as he stood then.
    private bool IsGivenUp(Visitor visitor, ushort id) => _all[id].Seconds > 0
        && visitor.Character.Deeds.Achievements.GetValueOrDefault(id)?.State == AchieveState.Running
        && !(_challenges.TryGetValue(visitor, out var running) && running.Challenge.Id == id);

    private void GiveUp(Visitor visitor, ushort id)
    {
        _challenges.Remove(visitor);
        Reset(visitor, id, AchieveState.Open);
    }

    private void CountInChallenge(Visitor winner, Fighter fallen)
    {
        if (!_challenges.TryGetValue(winner, out var running) || !Counts(running.Challenge.Needs, fallen)
            || running.Challenge.Zone != 0 && running.Challenge.Zone != winner.Zone.Number)
            return;
        // With 3 needed, the entry stays at counts 1 and 2; at the third, 2 + 1 >= 3 takes it out
        // before the count is set, so the deadline can no longer reset it.
        if (ProgressOf(winner, running.Challenge.Id).Count + 1 >= running.Challenge.Needs.Count)
            _challenges.Remove(winner);
        SetCount(winner, running.Challenge, ProgressOf(winner, running.Challenge.Id).Count + 1);
    }

    private void EndLateChallenges()
    {
        if (_challenges.Count == 0)
            return;
        // An end equal to the present is late already. The list is made first because GiveUp takes
        // entries out of the dictionary.
        foreach (var (visitor, (challenge, _)) in _challenges.Where(entry => entry.Value.Ends <= _world.Now).ToList())
        {
            GiveUp(visitor, challenge.Id);
            visitor.Send(AchieveCode.Of(AchieveCode.Failed).U16(challenge.Id));
        }
    }
}
