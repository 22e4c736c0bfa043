using System.Globalization;
using System.Numerics;
using System.Text;

namespace Velquor.View;

// The engine's materials and textures of the game's, shared by characters, cloaks and static shapes. They are forgotten, never destroyed.
public sealed partial class OmbraChrVisual
{
    /// <summary>What the catalogs have ready-made.</summary>
    public const int KIND_SKIN = 0, KIND_PLUG = 1, KIND_TEX = 2;

    private const int MostMaterialKeys = 4096;
    private const int AlwaysKept = My3D.RF_DOUBLESIDED | My3D.RF_NOTUSELIGHT;
    private const int DepthFlags = My3D.RF_NOTZWRITE | My3D.RF_NOTZBUFFER;
    private const int CutoutQueue = 2450, TransparentQueue = 3000;
    private const int BlendSourceAlpha = 5, BlendInverseSourceAlpha = 10;

    /// <summary>Whether materials and renderers get their textures anew when those were replaced.</summary>
    public static bool s_bRecheckTextures = true;

    /// <summary>Whether materials are first looked up by a key that needs no name to be built ("ön": front).</summary>
    public static bool s_bOnMat87 = true;

    /// <summary>The audit ("denetim") counts how often the name gives the same material ("aynı") or another ("farklı").</summary>
    public static bool s_bOnMatDenetim87;
    public static int s_iOnMatAyni87, s_iOnMatFarkli87;

    internal static readonly int s_BaseColorId = Shader.Id("_BaseColor");
    private static readonly int s_MtlAmbient = Shader.Id("_ZUMtlAmbient"), s_MtlEmissive = Shader.Id("_ZUMtlEmissive");
    private static readonly int s_BaseMapId = Shader.Id("_BaseMap"), s_OverlapMapId = Shader.Id("_OverlapMap");

    private static readonly Dictionary<(string File, bool FromCatalog), Texture> s_Textures = [];
    private static readonly Dictionary<string, Material> s_Materials = [];
    private static readonly Dictionary<MatAnahtar87, Material> s_OnMat87 = []; // In English: "material key".
    private static Shader? s_Shader, s_ShaderOverlay;

    /// <summary>Forgets all meshes, textures and materials; when a zone is left.</summary>
    public static void ClearCaches25()
    {
        s_SkinMeshes.Clear();
        s_PlugMeshes.Clear();
        s_Textures.Clear();
        s_Materials.Clear();
        s_OnMat87.Clear();
    }

    /// <summary>The shared material of a texture, an overlay and a material's flags and blends.</summary>
    /// <param name="mg">Textures of the catalogs come first.</param>
    /// <param name="sp">It is for the part of a static shape.</param>
    public static Material GetMaterial(CQ7Texture? tex, in __Material mtl, CQ7Texture? texOv = null, bool mg = false, bool sp = false) =>
        GetMaterialCore(tex, mtl, texOv, mg, sp, false, default, default, default);

    /// <summary>As <see cref="GetMaterial"/>; with <paramref name="bake"/> the material has this diffuse, ambient and emissive colour.</summary>
    public static Material GetMaterialCore(
        CQ7Texture? tex, in __Material mtl, CQ7Texture? texOv, bool mg, bool sp, bool bake, Vector4 bd, Vector4 ba, Vector4 be)
    {
        if (!s_bOnMat87)
            return GetMaterialCoreAsil87(tex, mtl, texOv, mg, sp, bake, bd, ba, be);
        var overlay = GetTexture(texOv, mg);
        var key = new MatAnahtar87(
            tex?.m_szFileName, overlay ? texOv!.m_szFileName : null, mg, sp, (mtl.nRenderFlags, mtl.dwSrcBlend, mtl.dwDestBlend),
            bake ? (bd, ba, be) : null);
        if (s_OnMat87.TryGetValue(key, out var material) && material)
        {
            if (s_bOnMatDenetim87)
                (material == GetMaterialCoreAsil87(tex, mtl, texOv, mg, sp, bake, bd, ba, be) ? ref s_iOnMatAyni87 : ref s_iOnMatFarkli87)++;
            return s_bRecheckTextures ? WithTextures(material, GetTexture(tex, mg), overlay) : material;
        }
        if (s_OnMat87.Count > MostMaterialKeys)
            s_OnMat87.Clear();
        return s_OnMat87[key] = GetMaterialCoreAsil87(tex, mtl, texOv, mg, sp, bake, bd, ba, be);
    }

    /// <summary>The look-up by name, which makes the materials ("asıl": the real one).</summary>
    public static Material GetMaterialCoreAsil87(
        CQ7Texture? tex, in __Material mtl, CQ7Texture? texOv, bool mg, bool sp, bool bake, Vector4 bd, Vector4 ba, Vector4 be)
    {
        var flags = FlagsOf(mtl, sp);
        var overlay = GetTexture(texOv, mg);
        var name = string.Concat(
            tex == null ? "notex" : KeyOf(tex.m_szFileName), "_f", flags.ToString("X", CultureInfo.InvariantCulture),
            Blends(mtl) ? $"_b{mtl.dwSrcBlend}_{mtl.dwDestBlend}" : "", overlay ? "_ov_" + KeyOf(texOv!.m_szFileName) : "",
            mg ? "" : "_1298", bake ? BakeKey(bd, ba, be) : "");
        if (s_Materials.TryGetValue(name, out var material) && material)
            return s_bRecheckTextures ? WithTextures(material, GetTexture(tex, mg), overlay) : material;

        material = WithTextures(new Material(ShaderOf(overlay)) { Name = name }, GetTexture(tex, mg), overlay);
        SetStates(material, flags, mtl);
        if (bake)
        {
            material.SetVector(s_BaseColorId, bd);
            material.SetVector(s_MtlAmbient, ba);
            material.SetVector(s_MtlEmissive, be);
        }
        return s_Materials[name] = material;
    }

    /// <summary>The engine's texture of one of the game's; with <paramref name="mg"/> that of the catalogs comes first.</summary>
    public static Texture? GetTexture(CQ7Texture? tex, bool mg)
    {
        if (tex == null)
            return null;
        var key = (tex.m_szFileName, mg);
        if (s_Textures.TryGetValue(key, out var texture) && texture)
            return texture;
        texture = (mg && s_UseVornuAssets ? LoadVornu<Texture>(KIND_TEX, KeyOf(tex.m_szFileName)) : null) ?? tex.m_lpTexture?.HostTexture as Texture;
        if (!texture)
            return null;
        if (tex.m_szFileName.Length > 0) // those that the game drew itself have no name to tell them apart
            s_Textures[key] = texture;
        return texture;
    }

    /// <summary>Puts a material's ambient and emissive colour among the values of one renderer.</summary>
    public static void SetMtlColors(MaterialBlock block, in __Material mtl)
    {
        block.SetVector(s_MtlAmbient, ToVector(mtl.Ambient));
        block.SetVector(s_MtlEmissive, ToVector(mtl.Emissive));
    }

    /// <summary>A ready-made asset of the catalogs.</summary>
    public static T? LoadVornu<T>(int kind, string key) where T : EngineObject
    {
        EngineObject? asset = kind switch
        {
            KIND_SKIN => VisualCatalogs.SkinMesh(key),
            KIND_PLUG => VisualCatalogs.PlugMesh(key),
            KIND_TEX => VisualCatalogs.Texture(key),
            _ => null,
        };
        return asset ? asset as T : null;
    }

    public static Shader? FindShader(string name, Shader? fromCatalog) => fromCatalog ? fromCatalog : Shader.Find(name) ?? Shader.Find("Lit");

    /// <summary>The engine's number of one of the game's blend factors.</summary>
    public static int ToOmbraBlend(uint legacy, int fallback) =>
        legacy is >= D3D9.D3DBLEND_ZERO and <= D3D9.D3DBLEND_INVDESTCOLOR ? FxMaterials.MapBlend((int)legacy) : fallback;

    /// <summary>The end of the name of a material with these colours.</summary>
    public static string BakeKey(Vector4 bd, Vector4 ba, Vector4 be)
    {
        var text = new StringBuilder("_c");
        foreach (var color in (ReadOnlySpan<Vector4>)[bd, ba, be])
        {
            for (var i = 0; i < 4; i++)
                AppendBits(text, color[i]);
        }
        return text.ToString();
    }

    internal static Vector4 ToVector(in __ColorValue color) => new(color.r, color.g, color.b, color.a);

    private static void AppendBits(StringBuilder text, float value) =>
        text.Append(CultureInfo.InvariantCulture, $"{BitConverter.SingleToUInt32Bits(value):X8}");

    // What is opaque on a character has two sides; only shapes may switch the depth off.
    private static int FlagsOf(in __Material mtl, bool shape) => Blends(mtl)
        ? mtl.nRenderFlags & (My3D.RF_ALPHABLENDING | AlwaysKept | (shape ? DepthFlags : 0))
        : (mtl.nRenderFlags & AlwaysKept) | (shape ? 0 : My3D.RF_DOUBLESIDED);

    private static Shader? ShaderOf(bool overlay) => overlay
        ? s_ShaderOverlay ??= FindShader("Velquor/ObjectOverlay", VisualCatalogs.OverlayShader)
        : s_Shader ??= FindShader("Velquor/Object", VisualCatalogs.ObjectShader);

    private static Material WithTextures(Material material, Texture? main, Texture? overlay)
    {
        if (main && material.GetTexture(s_BaseMapId) != main)
            material.SetTexture(s_BaseMapId, main);
        if (overlay && material.Has(s_OverlapMapId) && material.GetTexture(s_OverlapMapId) != overlay)
            material.SetTexture(s_OverlapMapId, overlay);
        return material;
    }

    private static void SetStates(Material material, int flags, in __Material mtl)
    {
        const int hideBack = 2;
        var blends = Has(My3D.RF_ALPHABLENDING);
        Set("_Cull", Has(My3D.RF_DOUBLESIDED) ? 0 : hideBack);
        material.Keyword("_ZU_UNLIT", Has(My3D.RF_NOTUSELIGHT));
        Set("_Unlit", Has(My3D.RF_NOTUSELIGHT) ? 1 : 0);
        material.Keyword("_ALPHATEST_ON", true);
        Set("_AlphaClip", 1);
        Set("_Cutoff", blends ? 1 / 255f : 0.1f);
        Set("_Surface", blends ? 1 : 0);
        Set("_SrcBlend", blends ? ToOmbraBlend(mtl.dwSrcBlend, BlendSourceAlpha) : FxMaterials.BlendOne);
        Set("_DstBlend", blends ? ToOmbraBlend(mtl.dwDestBlend, BlendInverseSourceAlpha) : FxMaterials.BlendZero);
        Set("_ZWrite", Has(My3D.RF_NOTZWRITE) ? 0 : 1);
        Set("_ZTest", Has(My3D.RF_NOTZBUFFER) ? FxMaterials.TestNothing : FxMaterials.TestNearer);
        material.Tag("RenderType", blends ? "Transparent" : "TransparentCutout");
        material.Queue = blends ? TransparentQueue : CutoutQueue;

        bool Has(int flag) => (flags & flag) != 0;
        void Set(string property, float value) => material.SetFloat(Shader.Id(property), value);
    }

    // All that decides on a material ("anahtar": key).
    private readonly record struct MatAnahtar87(
        string? Texture, string? Overlay, bool FromCatalog, bool Shape, (int, uint, uint) States, (Vector4, Vector4, Vector4)? Baked);
}
