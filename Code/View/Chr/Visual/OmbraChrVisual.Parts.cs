/*
 * Keeps a list of renderers in step with the character's parts. SyncParts fits the list to the
 * part count, rebuilds the slots whose sources changed, swaps the mesh when only the level of
 * detail did, and then colours what is shown. BuildPart prefers a catalog mesh over one made from
 * the game's skin, and that choice also decides where the textures come from. Materials are shared
 * between characters, so colours that differ from the loaded ones go into a block of values on the
 * renderer.
 */
using System.Numerics;

namespace Velquor.View;

// One skinned renderer for each part slot.
public sealed partial class OmbraChrVisual
{
    private readonly List<PartView> m_PartViews = [];

    /// <summary>
    /// Gives an overlay only while both textures are loaded. Shows asks this again, so an overlay
    /// that is loaded later makes the slot rebuild.
    /// </summary>
    private static CQ7Texture? OverlapOf(CQ7Texture? tex, CQ7Texture? overlay) =>
        tex?.m_lpTexture != null && overlay?.m_lpTexture != null ? overlay : null;

    private static bool Blends(in __Material mtl) => (mtl.nRenderFlags & My3D.RF_ALPHABLENDING) != 0;

    private static __Material FadeMtl(__Material mtl)
    {
        // Must come before the flag is set, as Blends reads that flag. A material that already
        // blends keeps its own factors.
        if (!Blends(mtl))
            (mtl.dwSrcBlend, mtl.dwDestBlend) = (D3D9.D3DBLEND_SRCALPHA, D3D9.D3DBLEND_INVSRCALPHA);
        mtl.nRenderFlags |= My3D.RF_ALPHABLENDING;
        return mtl;
    }

    // The diffuse colour; its alpha counts only in a material that blends.
    private static Vector4 BaseColor(in __ColorValue diffuse, bool blends, float fade) =>
        new(diffuse.r, diffuse.g, diffuse.b, blends ? fade * diffuse.a : fade);

    // Whether textures were destroyed since the last look, and the renderer's own is among them.
    private static bool LostTexture(ref int epoch, CQ7Texture? tex, Renderer? renderer)
    {
        if (!s_bRecheckTextures || epoch == OmbraHostHooks.TextureEpoch)
            return false;
        // Noted before the result is known, so each slot looks at its material once for each
        // change of the epoch.
        epoch = OmbraHostHooks.TextureEpoch;
        return tex != null && renderer?.Shared is { } material && !material.Main;
    }

    private static void AssignPartMaterial(PartView slot, in __Material mtl, in __Material org)
    {
        // The colours come from the material as loaded and with a fade of 1, so that they do not
        // vary with the current state and the shared material can be found again.
        slot.baked = (BaseColor(org.Diffuse, Blends(mtl), 1), ToVector(org.Ambient), ToVector(org.Emissive));
        var (diffuse, ambient, emissive) = slot.baked;
        slot.smr!.Shared = GetMaterialCore(slot.tex, mtl, slot.texOv, !slot.fromCpuSkin, false, true, diffuse, ambient, emissive);
        // The new material has other colours baked in, so ColorPart has to decide anew whether a
        // block is needed.
        slot.applied = null;
    }

    private void SyncParts(CharacterView view)
    {
        ResizeParts(m_Chr.PartCount());
        var lod = Math.Clamp(m_Chr.m_nLOD, 0, Q7ChrDef.MAX_CHR_LOD - 1);
        for (var i = 0; i < m_PartViews.Count; i++)
        {
            var (slot, part) = (m_PartViews[i], m_Chr.m_Parts[i]);
            // A new level of detail alone is no reason to rebuild: a mesh from the game's skin is
            // swapped in the next branch, and a catalog mesh serves all levels.
            if (m_bPartsDirty || !slot.Shows(part) || LostTexture(ref slot.texEpoch, slot.tex, slot.smr))
                BuildPart(view, i, slot, part, lod);
            else if (slot.fromCpuSkin && slot.lod != lod)
                SetPartMesh(slot, CpuSkinMesh(slot.skins!, slot.lod = lod));
            // A part without a mesh is hidden too. Hidden parts are not coloured; they catch up
            // when they are shown again.
            var shown = part.m_bVisible && slot.smr!.Mesh;
            slot.smr!.Entity.Active = shown;
            if (shown)
                ColorPart(slot, part);
        }
        m_bPartsDirty = false;
    }

    private void ResizeParts(int count)
    {
        // Runs from the end, so that a removal does not shift the slots still to be visited.
        for (var i = m_PartViews.Count - 1; i >= count; i--)
        {
            View?.DestroyObject(m_PartViews[i].smr?.Entity);
            m_PartViews.RemoveAt(i);
        }
        while (m_PartViews.Count < count)
            m_PartViews.Add(new PartView());
    }

    private void BuildPart(CharacterView view, int index, PartView slot, CQ7CPart part, int lod)
    {
        slot.part = part;
        slot.skins = part.m_pSkinsRef;
        slot.tex = part.m_pTexRef;
        slot.texOv = OverlapOf(part.m_pTexRef, part.m_pTexOverlapRef);
        slot.lod = lod;
        slot.flags = part.m_Mtl.nRenderFlags;
        // The material assigned below is the one without fading; if the character is fading,
        // ColorPart sees the difference and changes it.
        slot.fadeMat = false;
        // Without bones there is no skin, hence no mesh and no material, and SyncParts hides the
        // part.
        var skins = view.BoneCount > 0 ? slot.skins : null;
        var mesh = skins != null && s_UseVornuAssets ? VornuSkinMesh(skins) : null;
        // Has to be settled before AssignPartMaterial, which takes the catalogs' textures only for
        // a catalog mesh.
        slot.fromCpuSkin = skins != null && !mesh;
        if (slot.fromCpuSkin)
            mesh = CpuSkinMesh(skins!, lod);

        slot.smr ??= view.CreatePart(index, Layer);
        slot.smr.Entity.Name = $"part{index} {part.m_szFileName}";
        slot.smr.Bones = view.Bones;
        slot.smr.Root = view.BoneCount > 0 ? view.Bone(0) : view.Entity;
        SetPartMesh(slot, mesh);
        if (skins != null)
            AssignPartMaterial(slot, part.m_Mtl, part.m_MtlOrg);
    }

    // The box is wide enough for every pose, so that it need not follow the bones.
    private static void SetPartMesh(PartView slot, Mesh? mesh)
    {
        slot.smr!.Mesh = mesh;
        // A box centre 1 away from the origin with a half diagonal of 1 gives 2 * 1.25 + 0.5 = 3
        // on each axis.
        if (mesh)
            slot.smr.LocalBox = new Box(Vector3.Zero, new Vector3((mesh.Box.Center.Length() + mesh.Box.Half.Length()) * 1.25f + 0.5f));
    }

    // The colours as loaded are in the shared material; only a part that differs from them gets values of its own.
    private void ColorPart(PartView slot, CQ7CPart part)
    {
        // Changes the material only when fading starts or ends; between those moments only the
        // alpha below moves.
        if (slot.fadeMat != Fading)
            AssignPartMaterial(slot, (slot.fadeMat = Fading) ? FadeMtl(part.m_Mtl) : part.m_Mtl, part.m_MtlOrg);
        ref readonly var mtl = ref part.m_Mtl;
        // At a fade of 0.5, a diffuse alpha of 0.8 gives 0.4 if the part's own material blends,
        // and plain 0.5 if it is opaque.
        var colors = (Diffuse: BaseColor(mtl.Diffuse, Blends(mtl), m_fFade), Ambient: ToVector(mtl.Ambient), Emissive: ToVector(mtl.Emissive));
        if (slot.applied == colors)
            return;
        slot.applied = colors;
        // Without a block the renderer shows the shared material's own colours.
        slot.smr!.Block = colors == slot.baked ? null : ColorBlock(colors.Diffuse, mtl);
    }

    private MaterialBlock ColorBlock(Vector4 diffuse, in __Material mtl)
    {
        // The same block is filled for one part after another, so the values of the last one are
        // dropped first.
        m_Mpb.Clear();
        m_Mpb.SetVector(s_BaseColorId, diffuse);
        SetMtlColors(m_Mpb, mtl);
        return m_Mpb;
    }

    // What a slot's renderer was built from.
    private sealed class PartView
    {
        public CQ7CPart? part;
        public CQ7CPartSkins? skins;
        public CQ7Texture? tex, texOv;
        public int lod = -1, flags, texEpoch = -1;
        public SkinnedRenderer? smr;

        /// <summary>The mesh is made from the game's skin, not taken from a catalog.</summary>
        public bool fromCpuSkin;

        /// <summary>The material is the one that blends.</summary>
        public bool fadeMat;

        /// <summary>The colours in the material, and those that are shown.</summary>
        public (Vector4 Diffuse, Vector4 Ambient, Vector4 Emissive) baked;
        public (Vector4 Diffuse, Vector4 Ambient, Vector4 Emissive)? applied;

        /// <summary>
        /// Compares references, not contents. Level of detail, fading and colours are left out,
        /// because SyncParts and ColorPart follow those without a rebuild.
        /// </summary>
        public bool Shows(CQ7CPart now) =>
            part == now && skins == now.m_pSkinsRef && tex == now.m_pTexRef && texOv == OverlapOf(tex, now.m_pTexOverlapRef)
            && flags == now.m_Mtl.nRenderFlags;
    }
}
