/*
 * Plays at random from a seed and then checks that a sensible player still gets into the world.
 * Each round runs Act sixty times, after which GoToWorld looks at the current state again and
 * again and takes the next fitting step. All choices come from one Random, so a seed gives the
 * same sequence of draws as long as the client offers the same buttons. The latest actions are
 * kept in a queue for the failure message.
 */
namespace Velquor.Tests.Practice;

/// <summary>
/// Hundreds of random clicks and keys between the log-in and the world, while the server falls silent or starts anew, other programs come in front
/// and the window changes. Who plays on sensibly after that must get into the world.
/// </summary>
public sealed class RoadShuffleTests : IDisposable
{
    /// <summary>
    /// One run makes 4 * 60 = 240 random actions. LongestRoad limits the steps of one way into the
    /// world; at two seconds of waiting each, that is 120 seconds besides the actions themselves.
    /// </summary>
    private const int Rounds = 4, ActionsInRound = 60, LongestRoad = 60;

    /// <summary>
    /// Enter stands here twice to be drawn twice as often as any other key, in 2 of 9 cases.
    /// </summary>
    private static readonly Key[] s_keys = [Key.Enter, Key.Enter, Key.Escape, Key.Tab, Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.Backspace];
    private static readonly string[] s_words = [WholeClient.Account, "pass-word", "Odo", "x", "Çığ", " "];

    private readonly Queue<string> _done = new();
    private WholeClient _client = null!;
    private Random _dice = null!;

    /// <summary>
    /// Every seed is run with both window sets, so one seed gives two rows.
    /// </summary>
    public static IEnumerable<TheoryDataRow<UiSet, int>> Orders =>
        from seed in Seeds.Given(usual: 1)
        from set in (UiSet[])[UiSet.PC, UiSet.Mobil]
        select new TheoryDataRow<UiSet, int>(set, seed);

    public void Dispose() => _client.Dispose();

    [Theory, MemberData(nameof(Orders))]
    public void The_world_can_always_be_reached(UiSet set, int seed)
    {
        _dice = new Random(seed);
        _client = new WholeClient(ClientSetup.On(set)).Start();
        for (var round = 0; round < Rounds; round++)
        {
            for (var action = 0; action < ActionsInRound; action++)
                Act();
            GoToWorld();
            _client.BackToCharacters();
            // After rounds 0 and 2 the game server is left as well, so the next round starts from
            // another state than after 1 and 3.
            if (round % 2 == 0)
                CGameProcedure.LeaveGameServer();
        }
    }

    private void Act()
    {
        if (CHaldrethMain.s_bQuit)
            _client.Restart();
        // Half of the draws, 10 to 19, click something. When a 3 fails its extra condition it
        // falls through to the typing below, so a server restart has a chance of only 1 in 60.
        switch (_dice.Next(20))
        {
            case 0:
                Do("resize", () => AppWindow.Resize(_dice.Next(1024, 2000), _dice.Next(720, 1100)));
                break;
            case 1:
                Do("another program", () => _client.TurnTo(game: false));
                _client.Wait(_dice.Next(3));
                _client.TurnTo(game: true);
                break;
            case 2:
                Do("silence", () => _client.IsServerSilent = !_client.IsServerSilent);
                break;
            case 3 when _dice.Next(3) == 0:
                Do("restart of the server", () =>
                {
                    _client.Server.Stop();
                    // The client runs up to 199 steps without a server before it starts again.
                    _client.Step(_dice.Next(200));
                    _client.Server.Start();
                });
                break;
            case < 7:
                var word = s_words[_dice.Next(s_words.Length)];
                Do($"type {word}", () => _client.Type(word));
                break;
            case < 10:
                var key = s_keys[_dice.Next(s_keys.Length)];
                Do($"{key}", () => _client.Strike(key));
                break;
            default:
                // Nothing is clicked, and nothing is noted, when no control can be used at the
                // moment.
                if (Buttons() is { Count: > 0 } buttons && buttons[_dice.Next(buttons.Count)] is { } button)
                    Do($"click {button.m_szID}", () => _client.Click(button));
                break;
        }
        // The product of two draws favours short pauses: 0.5 and 0.5 give one second, the limit is
        // four and the mean is one.
        _client.Wait((float)(_dice.NextDouble() * _dice.NextDouble() * 4));
    }

    private void Do(string what, Action act)
    {
        // Noted before the action runs, with the procedure that was active then. Only the last 25
        // entries are kept.
        _done.Enqueue($"{CGameProcedure.s_pProcActive?.GetType().Name}: {what}");
        if (_done.Count > 25)
            _done.Dequeue();
        act();
    }

    private static List<CQ7UIBase> Buttons()
    {
        var found = new List<CQ7UIBase>();
        Add(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef as CQ7UIBase ?? CGameProcedure.s_pUIMgr!);
        return found;

        void Add(CQ7UIBase control)
        {
            if (!control.m_bVisible)
                return;
            // The pattern is evaluated before the &&, so a disabled edit field is left out just
            // like a disabled button. Its children are still visited.
            if (control is CQ7UIButton or CQ7UIEdit && control.m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE)
                found.Add(control);
            foreach (var child in control.m_Children)
                Add(child);
        }
    }

    /// <summary>
    /// Ends a silence first, since the random actions may have left the server mute. Then each step
    /// handles the most pressing state: a client that quit, the world reached, a captured input, an
    /// open message, and only then the procedure itself.
    /// </summary>
    private void GoToWorld()
    {
        _client.IsServerSilent = false;
        for (var step = 0; step < LongestRoad; step++)
        {
            if (CHaldrethMain.s_bQuit)
                _client.Restart();
            if (CGameProcedure.s_pProcActive is CGameProcMain { IsPlayed: true })
                return;
            if (CGameProcedure.s_UiCapture25?.Invoke() == true)
                _client.Strike(Key.Escape);
            else if (_client.Message != null)
                Click("Btn_Ok", CGameProcedure.s_pProcActive is CGameProcNationSelect ? "Btn_Yes" : "Btn_No");
            else
                GoOn();
            _client.Wait(2);
        }
        _client.Picture("road/stuck");
        Assert.Fail($"The way into the world is closed. {CGameProcedure.s_pProcActive?.GetType().Name}, \"{_client.Message}\". Before:\n{string.Join('\n', _done)}");
    }

    private void GoOn()
    {
        // The order of the log-in cases counts: choosing a server comes before typing the account,
        // and Enter is for whatever else the log-in shows.
        switch (CGameProcedure.s_pProcActive)
        {
            case CGameProcLogIn when _client.LogInWindow.CanChooseServer:
                Click("Btn_Connect");
                break;
            case CGameProcLogIn when _client.LogInWindow.m_pGroup_LogIn!.m_bVisible:
                _client.LogIn();
                break;
            case CGameProcLogIn:
                _client.Strike(Key.Enter);
                break;
            case CGameProcNationSelect:
                Click("btn_vant_selection");
                break;
            case CGameProcCharacterCreate:
                Make();
                break;
            case CGameProcCharacterSelect:
                Click("btn_start");
                break;
        }
    }

    private void Make()
    {
        // The random letters make it unlikely that a name from an earlier round comes up again.
        var letters = new string([.. Enumerable.Range(0, 8).Select(_ => (char)('a' + _dice.Next(26)))]);
        if (CGameProcedure.s_pUIMgr!.m_bEnableOperation)
            _client.CreateCharacter("N" + letters, CGameBase.s_pPlayer!.m_InfoBase.eNation == GameDef.NATION_DORVASK ? "ka_at" : "el_rm"); // chance may have chosen the nation
    }

    /// <summary>
    /// Does nothing if no usable control has one of the ids; GoToWorld then simply looks again in
    /// its next step.
    /// </summary>
    private void Click(params string[] ids)
    {
        if (Buttons().Find(button => ids.Any(id => button.HasId(id))) is { } button)
            _client.Click(button);
    }
}
