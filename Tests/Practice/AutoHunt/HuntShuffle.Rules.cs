/*
 * Judges the hunter once a round of random actions is over. Judge first looks whether Ridod has
 * left the player's windows alone, then lets a pending exit through, brings the hunter to rest and
 * compares client with server; only then does it try him without Ridod, with Ridod among monsters,
 * and hurt. The checks rely on what the rest of the class records while the client steps: _now,
 * _used, _blows, _told and _woundedAt. A failed check throws, and Run adds the situation and the
 * story to it.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622Genie;

namespace Velquor.Tests.Practice;

// What must hold whenever the player leaves Ridod alone.
internal sealed partial class HuntShuffle
{
    private const float Moment = 3;

    // The events of a fight are told each time.
    private static readonly string[] s_news =
    [
        " loses ", " dodges ", "You lose ", "You regain ", "You gain ", "You use ", "You attack ", "You stop attacking", "You are stunned", "You receive ",
    ];

    /// <summary>
    /// Settings as text, as last chosen. Differences compares the present ones with it, so an
    /// action that changes settings has to call KeepSettings afterwards, or the next Agree fails.
    /// </summary>
    private string _settings = "";

    /// <summary>
    /// True if the plain blow is allowed or at least one attack slot is filled, 0 being an empty
    /// slot. Without either no fight can be expected, so GetOut and Hunt leave such settings out.
    /// </summary>
    private static bool HasChosenAttack => !Genie.m_bNoBasicAttack || Genie.m_dwAttack.AsSpan(0, FirstHeal - FirstAttack).ContainsAnyExcept(0u);

    /// <summary>The player has chosen these settings: they hold until he chooses others.</summary>
    public void KeepSettings() => _settings = SettingsHunt.All;

    /// <summary>The player does nothing for some seconds, or until something has happened.</summary>
    public void LetPass(float seconds, Func<bool>? isOver = null)
    {
        // The condition is asked before each step, so one that already holds costs no time.
        // Without a condition the comparison with true fails and the full time passes.
        for (var since = _now; _now - since < seconds && IsInWorld && isOver?.Invoke() != true;)
            Client.Step();
    }

    /// <summary>Something must be so, unless the hunter has died or left the world meanwhile.</summary>
    public void Expect(Func<bool> holds, string fault) => Check(!IsInWorld || Hero?.IsAlive != true || Me.IsDead() || Me.m_bStun || holds(), fault);

    /// <summary>
    /// Throws through Assert.Fail, which ends the whole run. Callers build the text of the fault
    /// even when the check holds, so whatever it reads must exist then too.
    /// </summary>
    private static void Check(bool holds, string fault)
    {
        if (!holds)
            Assert.Fail(fault);
    }

    private void Judge()
    {
        // From here on Receive neither refuses nor delays. What was held up before is at most 2
        // seconds late and so arrives during the wait of 3.
        _isPrompt = true;
        Client.Wait(Moment);
        // Must come before ComeToRest, which itself ends trades and stalls.
        KeepWhatIsBegun();
        GetOut();
        ComeToRest();
        // Taken after the rest, so that only lines told during the checks below count as repeated.
        var since = _now;
        Agree();
        if (Hero!.IsAlive && Me.IsAlive())
        {
            DoNothing();
            Hunt();
            Care();
        }
        _isPrompt = false;
        // Lines outside s_news may come twice after that moment; the third time fails.
        foreach (var (line, times) in _told)
            Check(s_news.Any(line.Contains) || times.Count(at => at > since) < 3, $"He is told again and again: {line}");
    }

    // Whatever Ridod does, it stays what the player has opened.
    private void KeepWhatIsBegun()
    {
        if (!IsInWorld || !Genie.m_bRunning || Me.IsDead())
            return;
        Note("is left alone");
        // The list fixes what is open now. Begun is evaluated lazily, so without ToList both sides
        // of the comparison would show the later state.
        var begun = Begun().ToList();
        Client.Wait(Moment);
        // Death or leaving may close windows rightly, so nothing is checked then. Only what has
        // disappeared counts; windows that have opened meanwhile do not matter.
        if (IsInWorld && Hero?.IsAlive == true)
            Check(!begun.Except(Begun()).Any(), $"Nobody has ended this: {string.Join(", ", begun.Except(Begun()))}.");
    }

    private static IEnumerable<string> Begun()
    {
        // A window with either of these styles is not counted as the player's own.
        const uint comesByItself = Q7UIDef.UISTYLE_FOCUS_UNABLE | Q7UIDef.UISTYLE_HIDE_UNABLE;
        foreach (var window in CGameProcedure.s_pUIMgr!.m_Children)
        {
            if (window.m_bVisible && (window.m_dwStyle & comesByItself) == 0 && window is not CUIDroppedItemDlg) // which goes with its corpse
                yield return $"{window.GetType().Name} {window.m_szID}";
        }
        if (Main.IsTradingWithPlayer)
            yield return "a trade";
        if (Main.m_pUIChatDlg.IsChatMode())
            yield return "a line in the chat";
    }

    // Whoever wants to leave does so when the fight is over, which Ridod sees to if he can.
    private void GetOut()
    {
        const float longest = 90;
        // Nothing to wait for unless an exit is pending and Ridod can bring the fight to an end.
        if (!IsInWorld || Main.m_eExitType == CGameProcMain.NoExit || !IsHunting || !HasChosenAttack || Main.IsTradingWithPlayer)
            return;
        Note("waits to get out");
        var since = _now;
        while (_now - since < longest && IsInWorld && Main.m_eExitType != CGameProcMain.NoExit && Genie.m_bRunning)
        {
            // Filled up on each pass, so that he does not die during a wait of up to 90 seconds.
            Refresh();
            Hero?.Zone.Creatures.FindAll(one => one.Enemy == Hero).ForEach(static one => one.Health = 1); // or others would have come before the last falls
            LetPass(Moment, static () => Main.m_eExitType == CGameProcMain.NoExit);
        }
        // An early end of the loop is enough, also when Ridod has stopped. After the full time he
        // must at least have been told a reason.
        Check(_now - since < longest || HasSaidWhyNot(), "He does not get out.");
    }

    private void ComeToRest()
    {
        Note("comes to rest");
        // GetOut may have taken him out of the world, and the calls below need him in it. The
        // second Return covers the same after the steps in between.
        Return();
        Refresh();
        Main.CallOffExit("");
        Main.m_pSubProcPerTrade.Abandon();
        StallPeople.CloseStall(Player);
        Person.ComeToRest(Client);
        Return();
        Main.CommandEnableAttackContinous(false, null);
        Main.CommandMove(GameDef.MD_STOP, true);
        // Gives the stop and the closed trade time to reach both sides before Agree compares them.
        Client.Wait(Moment);
    }

    /// <summary>
    /// Sets the health on the server and sends it to the client. The second argument of ChangeMana
    /// is a change, not a level: a whole MaxMana covers what is missing, however little he has.
    /// </summary>
    private void Refresh()
    {
        if (Hero is not { IsAlive: true } hero)
            return;
        hero.Health = hero.MaxHealth;
        Vitals.SendHealth(hero);
        Vitals.ChangeMana(hero, hero.MaxMana);
    }

    // At some moment: the fight goes on, and mostly something is on its way.
    private void Agree()
    {
        const int frames = 100;
        // Up to 100 frames, 10 seconds at 0.1 each. Differences runs anew each time and Any stops
        // at the first one, so all points must agree in one and the same frame.
        for (var frame = 0; frame < frames && Differences().Any(); frame++)
            Client.Step();
        Check(!Differences().Any(), string.Join('\n', Differences()));
    }

    private IEnumerable<string> Differences()
    {
        var hero = Hero!;
        if (SettingsHunt.All != _settings)
            yield return $"The settings are\n{SettingsHunt.All}, and were chosen as\n{_settings}.";
        if (Genie.m_bRunning != hero.IsHunting || Main.m_bGenieOn25 != hero.IsHunting)
            yield return $"Whether Ridod is on: {Genie.m_bRunning}, for the button {Main.m_bGenieOn25}, for the server {hero.IsHunting}.";
        // The client counts minutes and the server hours: 2 hours must show as 120.
        if (Genie.m_iMinutes != 60 * AutoHunts.HoursOf(hero.Character))
            yield return $"Ridod has {Genie.m_iMinutes} minutes left, for the server {AutoHunts.HoursOf(hero.Character)} hours.";
        // Compared only while he stands, since on the way the server lags behind. His own height
        // is put in for both, so only the distance on the ground counts, with 1 allowed.
        if (!Me.IsMovingNow() && Me.Distance(hero.Place.X, Me.Position().y, hero.Place.Z) > 1)
            yield return $"He is at {Me.Position().x:0.0} {Me.Position().z:0.0}, for the server at {hero.Place.X:0.0} {hero.Place.Z:0.0}.";
        if (Me.m_InfoBase.iHP != hero.Health)
            yield return $"He has {Me.m_InfoBase.iHP} health, for the server {hero.Health}.";
        for (var cell = 0; cell < Main.m_pUIInventory.Bag.Length; cell++)
        {
            var (shown, kept) = (Main.m_pUIInventory.Bag[cell], hero.Character.Items.GetValueOrDefault(ItemSlot.Bag + cell));
            // An empty cell gives nulls on both sides, and these are equal. An item on one side
            // only, another number or another count is a difference.
            if ((shown?.GetItemID(), shown?.iCount) != (kept?.Number, kept?.Count))
                yield return $"Cell {cell} has {shown?.iCount} of {shown?.GetItemID()}, for the server {kept?.Count} of {kept?.Number}.";
        }
    }

    // Without Ridod nothing goes on by itself that the player has ended.
    private void DoNothing()
    {
        if (Genie.m_bRunning)
            return;
        // Both are filled by Receive as requests leave the client. Cleared here, they hold only
        // what he does in the next 3 seconds, after ComeToRest has ended his attack.
        _used.Clear();
        _blows = 0;
        Client.Wait(Moment);
        Check(_used.Count + _blows == 0, $"Without Ridod he strikes {_blows} times and uses {string.Join(", ", _used)}.");
    }

    // Whoever stands among monsters with Ridod on sees him fight, or has been told why he does not.
    private void Hunt()
    {
        const float longest = 25, stray = 8;
        // Start accepts a refusal if a reason was told, so Ridod may still be off afterwards and
        // the hunt is left out.
        if (!Genie.m_bRunning)
            Start();
        if (!Genie.m_bRunning || !HasChosenAttack)
            return;
        Note("hunts");
        Refresh();
        // A hunter who stays in place gets the boar at 1.5, as he will not walk to it; others get
        // it at 4.
        Spawn(Field.Boar, Genie.m_bHuntInPlace ? 1.5f : 4);
        // He may already stand outside his range, so the distance at the start is kept for the
        // check of his ground.
        var (since, away) = (_now, Me.Distance(Genie.m_vAnchor));
        while (_now - since < longest && Genie.m_bRunning && _woundedAt <= since)
            Client.Step();
        // The comparison of times is made first, then matched with the setting: with attacks on he
        // must have wounded something since the start, with attacks off he must not have.
        Check(_woundedAt > since == Genie.m_bAutoAttack || HasSaidWhyNot(), Genie.m_bAutoAttack ? "Ridod does not fight." : "Ridod fights unasked.");
        // With a range of 20 and a start 35 away from the anchor, he may be up to 43 away.
        Check(!IsHunting || Me.Distance(Genie.m_vAnchor) < Math.Max(Genie.m_iRange, away) + stray, "Ridod has left his ground.");
    }

    private void Start()
    {
        Note("starts Ridod");
        // Without time left and without this item Ridod could not start, so one is given. The
        // second of waiting lets it reach the client before the click.
        if (Hero!.Character.HuntSeconds <= 0 && CountInBag(SPIRIT_OF_GENIE) == 0)
            World.Bags.Give(Hero, SPIRIT_OF_GENIE);
        Client.Wait(1);
        Client.Click(COfflineUI.Find(s_pBar!, "btn_genie_start")!);
        Client.Wait(Moment);
        Check(Genie.m_bRunning || HasSaidWhyNot(), "Ridod does not start.");
    }

    /// <summary>
    /// Looks for a known reason in a line whose latest telling is under 90 seconds old. Each list
    /// has at least one time, because Listen adds one as soon as it makes the list.
    /// </summary>
    private bool HasSaidWhyNot()
    {
        const float remembered = 90;
        return SettingsHunt.Reasons.Any(reason => _told.Any(told => told.Key.Contains(reason, StringComparison.Ordinal) && told.Value[^1] > _now - remembered));
    }

    // Whoever lies below what his settings say gets something for it.
    private void Care()
    {
        const int below = 10, least = 20;
        const float longest = 15;
        if (!Genie.m_bRunning || Hero is not { IsAlive: true } hero)
            return;
        Refresh();
        List<(int Rate, uint Skill)> cures = [];
        // The potion's skill is noted, not its item number, because _used holds skills.
        if (Genie.m_bPotionOn[HpPotion] && CountInBag(Genie.m_dwPotion[HpPotion]) > 0)
            cures.Add((Genie.m_iPotionRate[HpPotion], CUIInventory.Offline2622ItemSkill(CGameBase.s_pTbl_Items_Basic.Find(CGameBase.BaseNumber(Genie.m_dwPotion[HpPotion]))!, Genie.m_dwPotion[HpPotion])!.dwID));
        for (var slot = FirstHeal; slot < FirstPotion && Genie.m_bAutoRecovery; slot++)
        {
            // Empty slots and heals that still recover are left out, as he could not use them now.
            if (Genie.SlotValue(slot) is not 0 and var skill && Main.m_pMagicSkillMng.GetCooldown(Field.Row(skill)) <= 0)
                cures.Add((Genie.m_iSkillRate, skill));
        }
        // Below 20 the health set further down would be under 10 %.
        cures.RemoveAll(static cure => cure.Rate < least);
        if (cures.Count == 0)
            return;
        // Taken from the lowest rate, so that all cures are due at once: rates of 60 and 40 give
        // 30 %.
        var percent = cures.Min(static cure => cure.Rate) - below;
        Note($"has {percent} % of his health");
        hero.Health = hero.MaxHealth * percent / 100;
        Vitals.SendHealth(hero);
        _used.Clear();
        var since = _now;
        // Ends when one of the cures is used or the health is back at the lowest rate, 40 % in
        // that example, by whatever means. Only running out of the 15 seconds is a failure.
        while (_now - since < longest && Genie.m_bRunning && !cures.Exists(cure => _used.Contains(cure.Skill)) && hero.Health * 100 < hero.MaxHealth * (percent + below))
            Client.Step();
        Check(_now - since < longest, "Ridod does not look after him.");
    }

    // For whoever looks into a failure.
    private static string Situation()
    {
        // Run asks for this after any exception, also one that came while the client had no
        // player.
        if (s_pInstance == null || CGameBase.s_pPlayer == null)
            return "";
        var near = CGameBase.s_pOPMgr!.m_NPCs.Values.Where(static npc => npc.Distance(Me.Position()) < 15)
            .Select(static npc => $"{npc.IDString()} {npc.IDNumber()} {(npc.IsDead() ? "dead " : "")}at {npc.Distance(Me.Position()):0.0}");
        return $"""
            settings {SettingsHunt.All}
            at {Me.Position().x:0.0} {Me.Position().z:0.0}, his ground {Genie.m_vAnchor.x:0.0} {Genie.m_vAnchor.z:0.0}, his target {Me.m_iIDTarget}
            attacks {Me.m_bAttackContinous}, moves {Me.IsMovingNow()}, casts {Main.m_pMagicSkillMng.IsCasting()}, aims {Main.m_pMagicSkillMng.m_dwRegionMagicState}
            exit {Main.m_eExitType}, trade {Main.IsTradingWithPlayer}, way {WayRound.IsPlayersChoice}, start {Genie.m_bStartPending}
            near {string.Join(", ", near)}
            """;
    }
}
