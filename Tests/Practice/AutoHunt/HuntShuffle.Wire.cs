using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

// What goes between the hunter and a server that answers late and refuses, and what the player reads.
internal sealed partial class HuntShuffle
{
    // A connection keeps its order: what is late holds up the requests behind it.
    private readonly Queue<(float Due, Action Answer)> _held = [];
    private readonly Random _fate;

    // Since the last look: the skills that he has used, and his blows
    private readonly HashSet<uint> _used = [];
    private int _blows;

    // When each line of the information window was told
    private readonly Dictionary<string, List<float>> _told = [];
    private __ChatInfo? _lastLine;

    private float _now, _woundedAt = float.NegativeInfinity;
    private bool _isPrompt, _answersAtOnce;

    private void Receive(byte[] request, Action answer)
    {
        const int refused = 5, late = 10;
        const float latest = 2;
        var roll = _isPrompt ? 100 : _fate.Next(100);
        if (World.BegunUse(request) is { } use && use.Source == Me.IDNumber())
        {
            _used.Add(use.Skill);
            if (roll < refused)
                answer = () => Hero?.Send((use with { Data3 = MagicRecord.Failed }).Write(Packets.MAGIC_FAIL));
        }
        _blows += request[0] == Packets.WIZ_ATTACK ? 1 : 0;
        if (_answersAtOnce)
            answer();
        else
            _held.Enqueue((_now + (roll is >= refused and < late ? latest * _fate.NextSingle() : 0), answer));
    }

    // The road into the world is another test's.
    private void AnswerAtOnce(bool isOn)
    {
        while (_held.TryDequeue(out var late))
            late.Answer();
        _answersAtOnce = isOn;
    }

    private void PassOn()
    {
        _now += Client.Setup.FrameTime;
        while (_held.TryPeek(out var next) && next.Due <= _now)
            _held.Dequeue().Answer();
        Neighbour.Answer();
    }

    private void Listen()
    {
        if (!IsInWorld)
            return;
        var lines = Main.m_pUIMsgDlg.m_ChatBuffer;
        if (_lastLine != null && !lines.Contains(_lastLine))
            _lastLine = lines.LastOrDefault(); // the window is another one, with the lines of the last
        for (var next = _lastLine == null ? 0 : lines.LastIndexOf(_lastLine) + 1; next < lines.Count; next++)
        {
            _lastLine = lines[next];
            var line = Q7Lang.Plain(_lastLine.szChat);
            Note($"    \"{line}\"");
            if (!_told.TryGetValue(line, out var times))
                _told[line] = times = [];
            times.Add(_now);
        }
    }
}
