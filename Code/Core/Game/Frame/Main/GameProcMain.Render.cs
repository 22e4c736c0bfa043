/*
 * Draws one frame, or a reduced picture while there is no world to show. Render gives a pending
 * zone change the first say, then checks that loading, the player's record, the land and the world
 * are there, and only then runs s_drawing. The first of those steps opens the scene and the last
 * closes and presents it; s_effectDrawing runs nested between them as a single step. The steps use
 * ACT_WORLD without a test of their own and rely on the check in Render.
 */
using static Velquor.Core.D3D9;

namespace Velquor.Core;

// The picture of a frame. The order of the steps is the order of the drawing.
public partial class CGameProcMain
{
    private const int FilteredStages = 2;

    // Effects advance here and not in the tick: they follow joints, which have their pose once the characters are drawn.
    private static readonly FrameStep[] s_effectDrawing =
    [
        new("efekt gok", static _ => s_pFX?.Tick(), Slot.EffectTick),
        new("efekt gok", static _ => RenderEffectsAndBirds(ACT_WORLD!), Slot.EffectsAndBirds),
        new("efekt gok", static _ => s_AlphaMgr.Render(), Slot.Alpha),
        new("efekt gok", static _ => ACT_WORLD!.RenderSkyWeather(), Slot.Weather),
    ];

    /// <summary>
    /// A step that draws has to stand between BeginPicture and EndPicture, since the scene is open
    /// only there. Windows come after the world because later steps paint over earlier ones.
    /// </summary>
    private static readonly FrameStep[] s_drawing =
    [
        new("tick sonu + gok", static _ => BeginPicture(ACT_WORLD!)),
        new("arazi nesne", static _ => RenderLand(ACT_WORLD!), Slot.Land),
        new("digerleri cizim", static _ => s_pOPMgr!.Render(ACT_WORLD!.GetSunAngleByRadinWithSky()), Slot.Others),
        new("oyuncu + hedef cizim", static _ => s_pPlayer!.Render(ACT_WORLD!.GetSunAngleByRadinWithSky())),
        new("oyuncu + hedef cizim", static main => main.RenderStallShapes25()),
        new("oyuncu + hedef cizim", static main => main.RenderTarget()),
        new("oyuncu + hedef cizim", static _ => COffline2622Genie.RenderRange()),
        new("efekt gok", static main => main.RunSteps(s_effectDrawing), Slot.EffectsToWeather),
        new("arayuz", static main => main.RenderWindows(), Slot.Interface),
        new("imlec sunum", static main => main.EndPicture()),
    ];

    public override void Render()
    {
        if (RenderZonePending25())
        {
            RenderBoxes();
            return;
        }
        if (!m_bLoadComplete || AwaitsOwnRecord || AwaitsLand || ACT_WORLD == null)
        {
            RenderWithoutWorld();
            return;
        }
        RunSteps(s_drawing);
    }

    private static void RenderWithoutWorld()
    {
        s_pUILoading?.RenderLast25();
        RenderBoxes();
    }

    // Over the loading screen: one may say what has gone wrong.
    private static void RenderBoxes()
    {
        s_pMsgBoxMgr?.Render();
        s_pGameCursor?.Render();
    }

    private static void BeginPicture(CQ7WorldBase world)
    {
        CQ7Eng.Clear(world.GetSkyColorWithSky());
        s_lpD3DDev?.BeginScene();
        world.RenderSky();
        FilterTextures();
    }

    /// <summary>
    /// Sets linear filtering on stages 0 and 1. It follows the sky, so the land starts with these
    /// filters whatever the sky has set.
    /// </summary>
    private static void FilterTextures()
    {
        for (var stage = 0; stage < FilteredStages; stage++)
        {
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MINFILTER, D3DTEXF_LINEAR);
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MAGFILTER, D3DTEXF_LINEAR);
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MIPFILTER, D3DTEXF_LINEAR);
        }
    }

    private static void RenderLand(CQ7WorldBase world)
    {
        world.RenderTerrain();
        world.RenderShape();
    }

    private static void RenderEffectsAndBirds(CQ7WorldBase world)
    {
        s_pFX?.Render();
        world.RenderBirdMgr();
    }

    private void RenderWindows() => base.Render();

    private void EndPicture()
    {
        // Drawn after the windows so that it lies over them; the cursor follows, so that the
        // message cannot cover it.
        m_pWarMessage.RenderMessage();
        s_pGameCursor?.Render();
        s_lpD3DDev?.EndScene();
        // Direct3D 9 wants the scene ended before it is presented.
        CQ7Eng.Present(s_hWndBase, default);
    }
}
