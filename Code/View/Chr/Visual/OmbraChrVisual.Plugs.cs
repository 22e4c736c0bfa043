/*
 * Keeps one renderer for each of the model's plugs, slot i for plug i, and brings them up to date
 * at each pose. SyncPlugs first matches the number of slots, then rebuilds a slot whose sources
 * changed or only refills its mesh, and last places and colours it. m_bPlugsDirty, set by SetPlugs
 * and BuildBones, forces a rebuild of all slots.
 */
using System.Numerics;

namespace Velquor.View;

// One renderer for each plug slot, under the bone of its joint.
public sealed partial class OmbraChrVisual
{
    private readonly List<PlugView> m_PlugViews = [];

    private static bool IsColored(in __Material mtl) =>
        (Blends(mtl) && mtl.Diffuse.a < 1) || mtl.Emissive is { r: > 0 } or { g: > 0 } or { b: > 0 } or { a: > 1.5f };

    private static void FillPlugCpuMesh(PlugView slot, CQ7PMeshInstance instance)
    {
        // Remembered so that SyncPlugs refills the mesh only when the plug's index count differs.
        slot.numIndices = instance.GetNumIndices();
        ChrMeshes.Fill(slot.cpuMesh!, instance);
    }

    private static void AssignPlugMaterial(PlugView slot, in __Material mtl) =>
        slot.mr!.Shared = GetMaterial(slot.tex, mtl, slot.texOv, !slot.fromCpuMesh, false);

    private void SyncPlugs(CharacterView view)
    {
        ResizePlugs(m_Chr.PlugCount());
        for (var i = 0; i < m_PlugViews.Count; i++)
        {
            var (slot, plug) = (m_PlugViews[i], m_Chr.m_Plugs[i]);
            if (m_bPlugsDirty || !slot.Shows(plug) || LostTexture(ref slot.texEpoch, slot.tex, slot.mr))
            {
                BuildPlug(view, i, slot, plug);
            }
            else if (slot.fromCpuMesh && slot.numIndices != plug.m_PMeshInst.GetNumIndices())
            {
                FillPlugCpuMesh(slot, plug.m_PMeshInst);
                slot.cloth?.MeshChanged();
            }
            // As uint a negative joint is huge, so -1 fails the test just like one past the last
            // bone. BuildPlug hangs such a slot under the root, and here it stays hidden.
            var shown = plug.m_bVisible && (uint)slot.joint < (uint)view.BoneCount && slot.mr!.Mesh is { Alive: true, VertexCount: > 0 };
            slot.mr!.Entity.Active = shown;
            if (!shown)
                continue;
            SetTransform(slot.mr.Entity, plug.m_Matrix, local: true);
            slot.cloth?.Tick();
            ColorPlug(slot, plug);
        }
        m_bPlugsDirty = false;
    }

    private void ResizePlugs(int count)
    {
        // From the end, so that removal shifts no slot still to come: 5 slots and a count of 3
        // drop 4, then 3.
        for (var i = m_PlugViews.Count - 1; i >= count; i--)
        {
            var slot = m_PlugViews[i];
            slot.cloth?.Unbind();
            slot.cpuMesh?.Destroy();
            View?.DestroyObject(slot.mr?.Entity);
            m_PlugViews.RemoveAt(i);
        }
        while (m_PlugViews.Count < count)
            m_PlugViews.Add(new PlugView());
    }

    private void BuildPlug(CharacterView view, int index, PlugView slot, CQ7CPlug plug)
    {
        slot.cloth?.Unbind();
        slot.plug = plug;
        slot.pmesh = plug.PMesh();
        slot.tex = plug.m_pTexRef;
        slot.texOv = OverlapOf(plug.m_pTexRef, plug.m_pTexOverlapRef);
        slot.joint = plug.m_nJointIndex;
        slot.flags = plug.m_Mtl.nRenderFlags;
        // The material assigned below is the unfaded one. If the character is fading, ColorPlug
        // sees the difference and swaps it in the same pose.
        slot.fadeMat = false;
        slot.fromCpuMesh = false;
        var bone = (uint)slot.joint < (uint)view.BoneCount ? view.Bone(slot.joint) : view.Entity;
        slot.mr ??= view.CreatePlug(index, Layer);
        slot.mr.Entity.Name = $"plug{index} {plug.m_szFileName}";
        slot.mr.Entity.SetParent(bone);
        slot.mr.Mesh = slot.pmesh != null && s_UseVornuAssets ? VornuPlugMesh(slot.pmesh.m_szFileName) : null;
        // The slot already holds the plug's state, so Shows stays true and a plug without a mesh
        // is not rebuilt at each pose.
        if (slot.pmesh == null)
            return;
        if (!slot.mr.Mesh)
        {
            // Set before AssignPlugMaterial, which reads it.
            slot.fromCpuMesh = true;
            slot.mr.Mesh = slot.cpuMesh ??= new Mesh { Name = slot.pmesh.m_szFileName };
            FillPlugCpuMesh(slot, plug.m_PMeshInst);
        }
        AssignPlugMaterial(slot, plug.m_Mtl);
        if (CloakCloth.IsCloakPlug(plug.m_szFileName))
            (slot.cloth ??= new CloakCloth()).Bind(slot.mr, bone, view.Entity, view.BoneCount > 0 ? view.Bone(0) : null);
    }

    private void ColorPlug(PlugView slot, CQ7CPlug plug)
    {
        ref readonly var mtl = ref plug.m_Mtl;
        // Assigns only when fading starts or ends. Going from 1 to 0.4 swaps the material; from
        // 0.4 to 0.3 only the block's alpha changes.
        if (slot.fadeMat != Fading)
            AssignPlugMaterial(slot, (slot.fadeMat = Fading) ? FadeMtl(mtl) : mtl);

        // All slots share this block, so values of the slot before must go first.
        m_Mpb.Clear();
        if (Fading)
            m_Mpb.SetVector(s_BaseColorId, new Vector4(1, 1, 1, m_fFade));
        if (plug.m_iOfflineOverlapMode != 0 || plug.m_dwOfflinePaint != 0 || plug.m_pOfflineSymbolTex != null)
            CloakView.ApplyClanCape(slot.mr!, m_Mpb, plug.m_iOfflineOverlapMode, plug.m_dwOfflinePaint, GetTexture(plug.m_pOfflineSymbolTex, false));
        else if (IsColored(mtl))
            slot.mr!.Block = ColorBlock(BaseColor(mtl.Diffuse, Blends(mtl), m_fFade), mtl);
        else
            slot.mr!.Block = Fading ? m_Mpb : null;
    }

    // What a slot's renderer was built from.
    private sealed class PlugView
    {
        public CQ7CPlug? plug;
        public CQ7PMesh? pmesh;
        public CQ7Texture? tex, texOv;
        public int joint = -2, numIndices = -1, flags, texEpoch = -1;
        public MeshRenderer? mr;

        /// <summary>The slot's own mesh, which follows the plug's level of detail.</summary>
        public Mesh? cpuMesh;

        public bool fromCpuMesh, fadeMat;
        public CloakCloth? cloth;

        /// <summary>
        /// Compares with what BuildPlug stored. The index count is left out, since a change there
        /// needs only a refill.
        /// </summary>
        public bool Shows(CQ7CPlug now) =>
            plug == now && pmesh == now.PMesh() && tex == now.m_pTexRef && texOv == OverlapOf(tex, now.m_pTexOverlapRef)
            && joint == now.m_nJointIndex && flags == now.m_Mtl.nRenderFlags;
    }
}
