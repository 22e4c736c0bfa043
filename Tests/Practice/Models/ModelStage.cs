/*
 * Runs a small scene as a game procedure, so that tests can look at models without a zone. Init
 * sets up the camera and the lights, Tick moves the models of the world, and Render draws these
 * first, then the previews into their rectangles, and presents the frame. Models given to Add or
 * put into Previews belong to the stage from then on, and Release disposes of them.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>A procedure that plays models in the light of a sun, and others in rectangles as windows do.</summary>
internal sealed class ModelStage : CGameProcedure
{
    private readonly CQ7Camera _camera = new();
    private readonly CPlayerBase _painter = new();

    public List<CQ7Chr> Models { get; } = [];

    public List<(CQ7Chr Model, _RECT Place)> Previews { get; } = [];

    /// <summary>How opaque the models in the world are.</summary>
    public float Alpha { get; set; } = 1;

    public static OmbraChrVisual Visual(CQ7Chr model) => (OmbraChrVisual)model.m_pVisual!;

    /// <summary>What the engine draws of a model.</summary>
    public static List<Renderer> Drawn(CQ7Chr model)
    {
        var renderers = new List<Renderer>();
        Visual(model).Root!.All(renderers);
        // Renderers that are switched off hang below the root too, so they are taken out after the
        // search.
        return renderers.FindAll(renderer => !renderer.Off);
    }

    /// <summary>
    /// The model is in no list yet: the caller passes it to Add or Previews, or disposes of it. The
    /// set is an index into Figures.Sets.
    /// </summary>
    public static CQ7Chr Warrior(int set = 0)
    {
        var looks = CGameBase.s_pTbl_UPC_Looks.Find(2)!;
        var model = Figures.Of(looks);
        Figures.Dress(model, looks, Figures.Sets[set]);
        model.JointPartSet(0, 16, 23);
        model.JointPartSet(1, 1, 15);
        model.AniCurSet(GameDef.ANI_BREATH, fBlendTime: 0);
        return model;
    }

    /// <summary>
    /// Throws when no row has "crab", in small letters, in the name of its joint file.
    /// </summary>
    public static CQ7Chr Crab()
    {
        var model = Figures.Of(CGameBase.s_pTbl_NPC_Looks.Select(row => row.Value).First(looks => looks.szJointFN.Contains("crab")));
        model.AniCurSet(GameDef.ANI_WALK, fBlendTime: 0);
        return model;
    }

    /// <summary>
    /// Stands the model at height 0; yaw is in degrees about the upright axis.
    /// </summary>
    public CQ7Chr Add(CQ7Chr model, float x, float z = 0, float yaw = 0)
    {
        model.PosSet(x, 0, z);
        model.RotSet(new __Vector3(0, 1, 0), float.DegreesToRadians(yaw));
        Models.Add(model);
        return model;
    }

    public override void Init()
    {
        base.Init();
        _camera.LookAt(new(0, 1.6f, 4.2f), new(0, 0.9f, 0), new(0, 1, 0));
        var sun = new Entity("sun").Add<Light>();
        (sun.Kind, sun.Color) = (LightKind.Directional, new Color(0.8f, 0.75f, 0.65f));
        sun.Entity.Look(new Vector3(0.5f, -0.7f, -1), Vector3.UnitY);
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = new Color(0.5f, 0.5f, 0.55f);
        (Camera.Main!.Clear, Camera.Main.Background) = (ClearMode.Color, new Color(0.4f, 0.5f, 0.6f));
        CQ7Light.__Light lamp = default;
        lamp.InitDirection(0, new(0.3f, -0.3f, -1), 1, 1, 1, 1);
        s_lpD3DDev!.SetLight(0, lamp.D3D);
        s_lpD3DDev.LightEnable(0, true);
    }

    public override void Tick()
    {
        _camera.Tick(My3D.FRAME_SELFPLAY);
        _camera.Apply();
        // Models in Previews are not ticked here, so they keep their pose unless a test ticks
        // them.
        Models.ForEach(model => model.Tick());
    }

    public override void Render()
    {
        // The factor is static and would also fade the previews and whatever is rendered later, so
        // it goes back to 1 right after the world's models.
        CQ7Chr.s_fHostAlphaFactor = Alpha;
        Models.ForEach(model => model.Render());
        CQ7Chr.s_fHostAlphaFactor = 1;
        s_AlphaMgr.Render();
        s_lpD3DDev!.SetRenderState(D3D9.D3DRS_AMBIENT, 0xFF909090);
        foreach (var (model, place) in Previews)
            _painter.RenderChrInRect(model, place);
        CQ7Eng.Present(null, default);
    }

    public override void Release()
    {
        // A model in both lists would be disposed of twice, so it belongs in one only.
        foreach (var model in Models.Concat(Previews.Select(preview => preview.Model)))
            model.Dispose();
        _painter.Dispose();
        base.Release();
    }
}
