/*
 * Drives a started client through keys, chat words and right clicks, and reads the result from the
 * client's windows, the player's state, the chat and the messages it sends. The constructor enters
 * the world once for each test and parks the pointer. Strike presses a key and waits until sliding
 * windows have come to rest. Use sends the player to a thing on the server, selects it on the
 * client with a left click and then right-clicks it; OnScreen turns places in the world into the
 * points to click.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Keys, chat words and right clicks that open windows, switch something or use what stands in the world.</summary>
public sealed class CommandTests : IDisposable
{
    /// <summary>
    /// Prototype numbers by which the gate and the lift are found among the creatures of zone 71.
    /// </summary>
    private const short Gate = 14001, Lift = 14002;

    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    public CommandTests()
    {
        _main = _client.EnterFullWorld();
        // At the edge of the screen the pointer would turn the camera, so it waits well inside.
        _client.Point(600, 200);
        _client.Wait(1);
    }

    private static CPlayerMySelf Me => s_pPlayer!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_key_opens_its_window_and_the_same_key_or_Escape_closes_it()
    {
        (Key Key, Func<bool> IsOpen)[] windows =
        [
            (Key.I, () => _main.m_pUIInventory.m_bVisible),
            (Key.U, () => _main.m_pUIVar.m_bVisible),
            (Key.K, () => _main.m_pUISkillTreeDlg.m_bVisible),
            (Key.M, () => CGameProcedure.s_pUIMgr!.m_Children.Any(window => window is COffline2622GlobalMap { m_bVisible: true })),
            (Key.F10, () => _main.m_pUIQuenbyHelper25!.m_bVisible),
        ];
        foreach (var (key, isOpen) in windows)
        {
            // Each window is opened twice, and closed once by its own key and once by Escape.
            foreach (var closing in (Key[])[key, Key.Escape])
            {
                Strike(key);
                Assert.True(isOpen(), $"{key} opens nothing.");
                Strike(closing);
                Assert.False(isOpen(), $"{closing} does not close the window of {key}.");
            }
        }

        // One at a time, also after a click into the world or on the HUD
        foreach (var (key, _) in windows[..2])
            Strike(key);
        _client.Click(600, 450);
        _client.Click(_main.m_pUIStateBarAndMiniMap);
        _client.Picture("play/windows");
        // Two windows are open. The first Escape leaves one, the second none, and the third has
        // nothing left to close.
        foreach (var left in (int[])[1, 0, 0])
        {
            Strike(Key.Escape);
            Assert.Equal(left, windows.Count(window => window.IsOpen()));
        }

        // Keys without a window, and an Escape with nothing to close, leave the keyboard to the game.
        foreach (var key in (Key[])[Key.F10, Key.F10, Key.P, Key.X, Key.Escape, Key.I])
            Strike(key);
        Assert.True(_main.m_pUIInventory.m_bVisible);
    }

    [Fact]
    public void Keys_and_words_switch_their_states_there_and_back()
    {
        (string Name, Action Do, Func<bool> State)[] switches =
        [
            ("N", () => Strike(Key.N), () => _main.m_pUIStateBarAndMiniMap.Offline2622MapOpen),
            ("O", () => Strike(Key.O), () => CPlayerBase.s_bHideUserID25),
            ("Y", () => Strike(Key.Y), Me.IsRunning),
            ("E", () => Strike(Key.E), Me.IsMovingNow),
            ("/RUN", () => _client.Say("/RUN"), Me.IsRunning),
            ("/sit", () => _client.Say("/sit"), () => Me.m_bSitDown),
        ];
        // Each switch is compared with its own state before the first press, so it does not matter
        // whether it starts on or off.
        foreach (var (name, act, state) in switches)
        {
            var before = state();
            act();
            Assert.True(state() != before, name);
            act();
            Assert.True(state() == before, name + " again");
        }

        // The order counts: F3 goes straight to page 2, and the other two keys move one page on
        // and back from there.
        foreach (var (key, page) in ((Key, int)[])[(Key.F3, 2), (Key.PageDown, 3), (Key.PageUp, 2)])
        {
            Strike(key);
            Assert.Equal(page, _main.m_pUIHotKeyDlg.m_iCurPage);
        }

        Strike(Key.B);
        // B should choose whoever is nearest, so the expected number is worked out from the
        // distances to the NPCs the client knows.
        Assert.Equal(s_pOPMgr!.m_NPCs.Values.MinBy(npc => npc.Distance(Me.Position()))!.IDNumber(), Me.m_iIDTarget);
        Strike(Key.Q);
        Assert.True(Me.IsHostileTarget(Me.TargetPointerCheck(true)));

        var eye = CQ7Base.s_CameraData.vEye.y;
        _client.Hold(Key.Home);
        _client.Wait(.5f);
        _client.LetGo(Key.Home);
        // The camera's height must have changed by more than .5 while Home was held.
        Assert.NotEqual(eye, CQ7Base.s_CameraData.vEye.y, .5f);

        // The message carries tenths: 8114 is 811.4 and 6027 is 602.7, which /where rounds to 811
        // and 603.
        _client.Hear(PacketWriter.Of(Packets.WIZ_WARP).U16(8114).U16(6027).I16(0));
        _client.Say("/where");
        Assert.Equal("811, 603", _client.InfoLines[^1]);
    }

    [Fact]
    public void A_right_click_opens_the_selected_gate_and_sends_the_lift_up_but_not_from_afar()
    {
        var wood = _client.Server.World.ZoneOf(71)!;
        // Without monsters in the zone nobody begins a fight or walks into a click.
        wood.Creatures.RemoveAll(creature => creature.Breed.IsMonster);
        var (gate, lift) = (First(Gate), First(Lift));

        // From 11 away the gate must refuse, from 3.5 it must open.
        Use(gate, from: 11);
        Assert.Equal("You are too far away for that.", _client.InfoLines[^1]);
        Use(gate, from: 3.5f);
        _client.Until(() => gate.IsOpen && _client.InfoLines[^1] == "It opens.");
        _client.Wait(1);
        _client.Picture("play/gate");
        Use(lift, from: 3.5f);
        var shape = s_pOPMgr!.NPCGetByID(lift.Id, true)!.m_pShapeExtraRef!;
        // The server raises the lift, but what counts here is that the client's own shape of it
        // has left the ground.
        _client.Until(() => shape.m_fOfflineHeightCur > 0);

        // Nobody stood on it, and nobody reaches it up there.
        _client.Wait((float)Velquor.Practice.Server.ZoneObjects.SecondsUp);
        // After its time at the top the lift must be down on both sides: closed on the server, and
        // at height 0 on the client.
        _client.Until(() => !lift.IsOpen && shape.m_fOfflineHeightCur == 0);

        Creature First(short prototype) => wood.Creatures.First(creature => creature.Origin.Prototype == prototype);
    }

    [Fact]
    public void A_right_click_on_a_selected_stone_asks_to_bind_there_and_on_a_warp_gate_for_its_list()
    {
        _client.Server.World.Travel.Send(_client.OnServer, _client.OnServer.Zone, new Spot(808.5f, 607.5f));
        _client.Until(() => Me.Position().z > 607);
        _client.Wait(1);
        var stone = ((CQ7TerrainManager)ACT_WORLD!).m_pShapes!.m_Shapes.Single(shape => shape.m_szName == "return_stone");
        // The bytes of the two numbers all differ, so the sent message shows which one it carries
        // and in what order. 0x0102 appears low byte first as 0201, and 0x0304 as 0403.
        stone.m_iEventID = 0x0102;
        stone.m_iEventType = 0;
        stone.m_iNPC_ID = 0x0304;
        var (x, y) = OnScreen(stone.m_vPos + new __Vector3(0, .7f, 0));

        _client.Click(x, y, WholeClient.RightButton);
        // The stone is not selected yet, so the first right click must ask nothing; the left click
        // after it selects the stone.
        Assert.Null(_client.Message);
        _client.Click(x, y);
        (x, y) = OnScreen(stone.m_vPos + new __Vector3(0, .7f, 0));
        _client.Click(x, y, WholeClient.RightButton);
        // Behind the leading 33 come the event number and, for type 0, two zero bytes where a warp
        // gate's message has the NPC's number.
        Assert.Contains("3302010000", _client.SentBy(() => _client.Answer("Return to this stone", "Btn_Yes")).Split(' '));

        // The same stone now acts as a warp gate. It is still selected, so a single right click is
        // enough, and it sends 0403 at the end without asking first.
        stone.m_iEventType = 5;
        _client.Wait(2);
        (x, y) = OnScreen(stone.m_vPos + new __Vector3(0, .7f, 0));
        Assert.Contains("3302010403", _client.SentBy(() => _client.Click(x, y, WholeClient.RightButton)).Split(' '));
    }

    private static (int X, int Y) OnScreen(__Vector3 place)
    {
        var camera = CQ7Base.s_CameraData;
        // Uses the camera as it is now, so a point goes stale as soon as the player or the view
        // moves, and callers work it out again before they click.
        var point = MathUtils._Convert3D_To_2DCoordinate(place, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        return (point.x, point.y);
    }

    private void Use(Creature thing, float from)
    {
        // The player is put the given distance from the thing, towards lower Z.
        var (hero, place) = (_client.OnServer, thing.Place with { Z = thing.Place.Z - from });
        _client.Server.World.Travel.Send(hero, thing.Zone, place);
        // Both have to be true before going on: the client has moved the player, and it knows the
        // thing under its number.
        _client.Until(() => MathF.Abs(Me.Position().z - place.Z) < .2f && s_pOPMgr!.NPCGetByID(thing.Id, true) != null);
        Me.RotateTo(.3f, true);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
        // The turn and the new view point need time to settle, or the point worked out below would
        // miss the thing.
        _client.Wait(2);
        var seen = s_pOPMgr!.NPCGetByID(thing.Id, true)!;
        var (x, y) = OnScreen((seen.Min() + seen.Max()) * .5f + new __Vector3(.6f, 0, 0));
        _client.Click(x, y);
        // The right click acts on what is selected, so a left click that missed is reported here
        // and not as a silent gate or lift.
        Assert.Equal(thing.Id, Me.m_iIDTarget);
        _client.Click(x, y, WholeClient.RightButton);
    }

    // Windows slide.
    private void Strike(Key key)
    {
        _client.Strike(key);
        _client.Wait(1);
    }
}
