/*
 * Turns the sky state of a frame into properties of one dome material and hangs that material into
 * the scene as its sky. OnCreate finds or builds the material, Ready tells whether it can be used,
 * and Apply fills it with colours, sun, moon and clouds. SkyLighting asks Ready before each Apply
 * and clears the camera with a plain colour when there is no dome. The material belongs to this
 * component and is destroyed with it.
 */
using System.Numerics;
using static Velquor.View.SkyLighting;

namespace Velquor.View;

/// <summary>Fills the material of the sky's dome.</summary>
public sealed class SkySystem : Component
{
    public const string MaterialKey = "world/skydome";

    /// <summary>While set, the sky leaves alone what the camera clears with.</summary>
    public static bool HoldCameraClear;

    /// <summary>
    /// These four are internal because ZUSky writes the same properties into its own material.
    /// </summary>
    internal static readonly int TopColor = Shader.Id("_TopColor"), HorizonColor = Shader.Id("_HorizonColor");
    internal static readonly int SunDir = Shader.Id("_SunDir"), SunColor = Shader.Id("_SunColor");

    private static readonly int SunTex = Shader.Id("_SunTex"), GlowTex = Shader.Id("_GlowTex"), FlareTex = Shader.Id("_FlareTex");
    private static readonly int GlowColor = Shader.Id("_GlowColor"), FlareColor = Shader.Id("_FlareColor"), SunSize = Shader.Id("_SunSize");
    private static readonly int MoonDir = Shader.Id("_MoonDir"), MoonTex = Shader.Id("_MoonTex"), MoonRect = Shader.Id("_MoonRect");
    private static readonly int MoonSize = Shader.Id("_MoonSize"), StarAlpha = Shader.Id("_StarAlpha"), CloudScroll = Shader.Id("_CloudScroll");
    private static readonly int[] CloudTex = [Shader.Id("_Cloud1Tex"), Shader.Id("_Cloud2Tex"), Shader.Id("_Cloud3Tex")];
    private static readonly int[] CloudColor = [Shader.Id("_Cloud1Color"), Shader.Id("_Cloud2Color"), Shader.Id("_Cloud3Color")];

    public Material? Material { get; private set; }

    public bool Ready => Material is { Alive: true };

    /// <summary>
    /// A missing picture, one of another kind and one already destroyed all give null, so callers
    /// have a single case to handle.
    /// </summary>
    public static Texture? Tex(IDirect3DTexture9? texture) => texture?.HostTexture is Texture { Alive: true } picture ? picture : null;

    /// <summary>The angle that a share of the screen's width takes.</summary>
    public static float Angular(float ratio, Camera? camera)
    {
        // Without a camera, or with a view of no height that would divide by zero, 60 degrees and
        // 16:9 stand in. Half the view's width at distance 1 is aspect * tan(fov / 2), here 1.026,
        // so a ratio of 0.1 gives atan(0.1026), about 0.102 radians or 5.9 degrees. Negative
        // ratios count as 0.
        var (fov, aspect) = camera && camera.PixelRect is { Height: > 0 } view ? (camera.Fov, (float)view.Width / view.Height) : (60, 16 / 9f);
        return MathF.Atan(Math.Max(ratio, 0) * aspect * MathF.Tan(float.DegreesToRadians(fov / 2)));
    }

    public void Apply(__SkyState state, Camera? camera)
    {
        if (Material is not { Alive: true } dome)
            return;
        dome.SetColor(TopColor, Opaque(state.crSky));
        dome.SetColor(HorizonColor, Opaque(state.crFog));
        dome.SetFloat(StarAlpha, Math.Clamp(state.fStarAlpha, 0, 1));
        ShowSun(dome, state, camera);
        ShowMoon(dome, state, camera);
        ShowCloud(dome, 0, Tex(state.pTexCloud1), state.crCloud1);
        ShowCloud(dome, 1, Tex(state.pTexCloud2), state.crCloud2);
        ShowCloud(dome, 2, Tex(state.pTexCloud3), state.crCloud3);
        // One vector carries two scrolls: x and y for the first cloud layer, z and w for the
        // second.
        dome.SetVector(CloudScroll, new Vector4(state.fCloudU1, state.fCloudV1, state.fCloudU2, state.fCloudV2));
        SceneLook.SkyMaterial = dome;
        if (camera && !HoldCameraClear)
            camera.Clear = ClearMode.Sky;
    }

    protected override void OnCreate()
    {
        // The stored material is copied because Apply writes to it each time and OnDestroy
        // destroys it; neither may touch the loaded one.
        if (ContentLoader.Load<Material>(MaterialKey) is { } stored)
            Material = stored.Copy();
        else if (Shader.Find("Velquor/SkyDome") is { } shader)
            Material = new Material(shader);
        else
            EngineLog.Warn($"[Velquor] gök kubbesi malzemesi yok ({MaterialKey})");
        // With neither material nor shader this stays null, Ready stays false and Apply returns at
        // once.
        Material?.Name = "SkyDome (çalışma)";
    }

    protected override void OnDestroy() => Material?.Destroy();

    [Reset(Lifetime.Host)]
    private static void Reset() => HoldCameraClear = false;

    private static void ShowSun(Material dome, __SkyState state, Camera? camera)
    {
        dome.SetVector(SunDir, new Vector4(state.vSunDir.ToEngine(), 0));
        dome.SetTexture(SunTex, Tex(state.pTexSun));
        dome.SetTexture(GlowTex, Tex(state.pTexGlow));
        dome.SetTexture(FlareTex, Tex(state.pTexFlare));
        dome.SetColor(SunColor, ToColor(state.crSun));
        dome.SetColor(GlowColor, ToColor(state.crGlow));
        dome.SetColor(FlareColor, ToColor(state.crFlare));
        // Three angles in radians, for disc, glow and flare in that order; w stays 0.
        dome.SetVector(SunSize, new(Angular(state.fSunRatio, camera), Angular(state.fGlowRatio, camera), Angular(state.fFlareRatio, camera), 0));
    }

    private static void ShowMoon(Material dome, __SkyState state, Camera? camera)
    {
        dome.SetVector(MoonDir, new Vector4(state.vMoonDir.ToEngine(), 0));
        dome.SetTexture(MoonTex, Tex(state.pTexMoon));
        dome.SetVector(MoonRect, new Vector4(state.fMoonU0, state.fMoonV0, state.fMoonU1, state.fMoonV1));
        dome.SetFloat(MoonSize, Angular(state.fMoonRatio, camera));
    }

    /// <summary>
    /// The layer indexes CloudTex and CloudColor alike, so it has to be 0 to 2 and both arrays must
    /// keep the same order.
    /// </summary>
    private static void ShowCloud(Material dome, int layer, Texture? picture, uint color)
    {
        dome.SetTexture(CloudTex[layer], picture);
        // A layer without a picture gets a clear colour, whatever tint the state holds for it.
        dome.SetColor(CloudColor[layer], picture ? ToColor(color) : Color.Clear);
    }
}
