using static Velquor.Core.D3D9;

namespace Velquor.Core;

// The picture of a frame. The order of the calls is the order of the drawing.
public partial class CGameProcMain
{
    private const int FilteredStages = 2;

    public override void Render()
    {
        if (RenderZonePending25())
            return;
        if (!m_bLoadComplete || AwaitsOwnRecord || ACT_WORLD is not { } world)
        {
            RenderWithoutWorld();
            return;
        }
        CQ7Eng.Clear(world.GetSkyColorWithSky());
        s_lpD3DDev?.BeginScene();
        world.RenderSky();
        FilterTextures();
        AllocProbe.Isaret("tick sonu + gok");

        RenderLandAndCharacters(world);
        RenderEffects(world);

        var lap = ClientProf.Begin(Slot.Interface);
        base.Render();
        ClientProf.Lap(Slot.Interface, lap, Slot.None);
        AllocProbe.Isaret("arayuz");

        m_pWarMessage.RenderMessage();
        s_pGameCursor?.Render();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, default);
        AllocProbe.Isaret("imlec sunum");
    }

    // The loading screen stays, with the box that says what has gone wrong.
    private static void RenderWithoutWorld()
    {
        s_pUILoading?.RenderLast25();
        s_pMsgBoxMgr?.Render();
        s_pGameCursor?.Render();
    }

    private static void FilterTextures()
    {
        for (var stage = 0; stage < FilteredStages; stage++)
        {
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MINFILTER, D3DTEXF_LINEAR);
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MAGFILTER, D3DTEXF_LINEAR);
            s_lpD3DDev?.SetSamplerState(stage, D3DSAMP_MIPFILTER, D3DTEXF_LINEAR);
        }
    }

    private void RenderLandAndCharacters(CQ7WorldBase world)
    {
        var sunAngle = world.GetSunAngleByRadinWithSky();
        var lap = ClientProf.Begin(Slot.Land);
        world.RenderTerrain();
        world.RenderShape();
        AllocProbe.Isaret("arazi nesne");
        lap = ClientProf.Lap(Slot.Land, lap, Slot.Others);
        s_pOPMgr!.Render(sunAngle);
        AllocProbe.Isaret("digerleri cizim");
        ClientProf.Lap(Slot.Others, lap, Slot.None);

        s_pPlayer!.Render(sunAngle);
        RenderStallShapes25();
        RenderTarget();
        COffline2622Genie.RenderRange();
        AllocProbe.Isaret("oyuncu + hedef cizim");
    }

    // Effects advance here and not in the tick: they follow joints, which have their pose once the characters are drawn.
    private static void RenderEffects(CQ7WorldBase world)
    {
        var start = ClientProf.Begin(Slot.EffectsToWeather);
        s_pFX?.Tick();
        var lap = ClientProf.Lap(Slot.EffectTick, start, Slot.EffectsAndBirds);
        s_pFX?.Render();
        world.RenderBirdMgr();
        lap = ClientProf.Lap(Slot.EffectsAndBirds, lap, Slot.Alpha);
        s_AlphaMgr.Render();
        lap = ClientProf.Lap(Slot.Alpha, lap, Slot.Weather);
        world.RenderSkyWeather();
        ClientProf.Lap(Slot.Weather, lap, Slot.None);
        ClientProf.Lap(Slot.EffectsToWeather, start, Slot.None);
        AllocProbe.Isaret("efekt gok");
    }
}
