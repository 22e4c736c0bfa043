/*
 * Checks that a click goes by where a window is drawn on a phone and not by where the game
 * believes it to be. InSight finds a townsman in plain view, the window is put over him in the
 * game's coordinates, and a click on him must still make him the target and leave the window open.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>The world, played with a finger.</summary>
public sealed class TouchPlayTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_tap_beside_an_open_window_reaches_the_world_where_the_game_has_the_window()
    {
        _client.EnterWorld();
        var window = Exhibit.Plain(@"ui\re_clan_break.uif");
        _client.Wait(1);
        var (townsman, x, y) = InSight();
        // The game now has the window's corner 50 up and left of him, while the phone draws it at
        // MerkezKonum.
        window.SetPos(x - 50, y - 50);
        _client.Wait(1);
        Assert.True(PortBridge.Current!.TryGetNode(window, out var shown));
        var set = UiHost.Instance!.NativeSet!;
        Assert.Equal(MobilPlatformUi.MerkezKonum(shown.Get<UiWindow>()!), shown.Rect!.Pos);
        Assert.InRange(shown.LocalScale.X, 1.9f, set.DesignH / 600);

        _client.Click(x, y);
        _client.Picture("touch/tap-beside");
        Assert.Equal(townsman.IDNumber(), CGameBase.s_pPlayer!.m_iIDTarget);
        Assert.True(window.m_bVisible);
    }

    // Somebody whom no window covers, and where he is on the game's screen.
    private static (CPlayerNPC Townsman, int X, int Y) InSight()
    {
        var camera = CQ7Base.s_CameraData;
        foreach (var npc in CGameProcedure.s_pOPMgr!.m_NPCs.Values)
        {
            var chest = npc.Position() + new __Vector3(0, npc.Height() / 2, 0);
            var at = MathUtils._Convert3D_To_2DCoordinate(chest, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
            // Picking at his chest must yield himself, with no GUI node and no touch control on
            // top. A missing overlay counts as no hit, since null is not true.
            if (CGameProcedure.s_pOPMgr.PickPrecisely(at.x, at.y, out var id, out _) == npc && id == npc.IDNumber()
                && GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(at.x, at.y)) == null && TouchInput.Overlay?.Hit(VirtualScreen.ClientToScreen(at.x, at.y), out _) != true)
                return (npc, at.x, at.y);
        }
        Assert.Fail("Nobody is in sight.");
        return default;
    }
}
