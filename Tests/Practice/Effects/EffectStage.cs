namespace Velquor.Tests.Practice;

/// <summary>Plays effects around a warrior on the ground of the Heron Flats, seen as the game's camera sees him.</summary>
internal sealed class EffectStage : CGameProcedure
{
    private const int HeronFlats = 210;

    private readonly CQ7Camera _camera = new();
    private readonly CQ7Chr _warrior = ModelStage.Warrior();

    public List<CQ7FXBundle> Effects { get; } = [];

    public static __Vector3 OnGround(float x, float z) => new(x, ACT_WORLD!.GetHeightWithTerrain(x, z), z);

    /// <summary>The high preset, with one sample a pixel: with more, nothing is drawn at half size.</summary>
    public static void LookFine(bool bloom)
    {
        VelquorGraphics.SetPreset("yuksek");
        VelquorGraphics.Apply(true);
        Graphics.TrySet("msaa", 1);
        VelquorGraphics.G!.bloom = bloom ? 2 : 0;
        OmbraPostFx.Apply(VelquorGraphics.G);
    }

    public override void Init()
    {
        base.Init();
        s_pPlayer!.m_InfoExt.iZoneCur = HeronFlats;
        s_pWorldMgr!.InitWorld(HeronFlats);
        s_lpD3DDev!.SetSamplerState(0, D3D9.D3DSAMP_MAGFILTER, D3D9.D3DTEXF_LINEAR); // as the main procedure does
        var sun = new Entity("sun") { KeepAcrossScenes = true }.Add<Light>();
        (sun.Kind, sun.Color) = (LightKind.Directional, new Color(.72f, .57f, .32f));
        sun.Entity.Look(new System.Numerics.Vector3(.5f, -.5f, 1), System.Numerics.Vector3.UnitY);
    }

    public void StandAt(__Vector3 feet)
    {
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = new Color(.48f, .52f, .56f);
        _warrior.PosSet(feet);
        _camera.LookAt(feet + new __Vector3(-2, 4.2f, -6), feet + new __Vector3(0, 1.2f, 0), new(0, 1, 0));
    }

    public void Play(string file, __Vector3 place)
    {
        var effect = new CQ7FXBundleGame { m_iMoveType = Q7FXDef.FX_BUNDLE_MOVE_DIR_FIXEDTARGET };
        Assert.True(effect.LoadFromFile(file), file);
        effect.m_vPos = place;
        effect.Trigger(-1, place + new __Vector3(1, 0, 0), -1);
        Effects.Add(effect);
    }

    public void Clear()
    {
        Effects.ForEach(effect => effect.Dispose());
        Effects.Clear();
    }

    public override void Tick()
    {
        _camera.Tick(My3D.FRAME_SELFPLAY);
        _camera.Apply();
        _warrior.Tick(0); // he holds still, so that pictures differ by the effects alone
    }

    public override void Render()
    {
        _warrior.Render();
        foreach (var effect in Effects)
        {
            effect.Tick();
            effect.Render();
        }
        s_AlphaMgr.Render();
        CQ7Eng.Present(null, default);
    }

    public override void Release()
    {
        Clear();
        _warrior.Dispose();
        base.Release();
    }
}
