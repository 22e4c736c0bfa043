/*
 * Simulates a hanging cloth as a grid of particles and draws it together with its springs. Init
 * takes a plug's mesh and builds the grid through SetLOD, Tick then moves particles and copied
 * vertices step by step, and Render hands the cloak to HostRender before it draws the springs as
 * lines. m_nLOD is the switch they share: while it is -1, Tick and Render return at once. Release
 * sets it back to -1 but keeps the plug's mesh and texture, so SetLOD can build the grid again.
 */
using static Velquor.Core.Q7CloakDef;

namespace Velquor.Core;

/// <summary>A grid of particles on springs that hangs from its top row and moves a copy of a plug's mesh. No character wears one: capes are ordinary plugs.</summary>
public partial class CQ7Cloak : CQ7Base
{
    private const int GridHeight = 5;
    /// <summary>
    /// RestLength spaces the new grid and is also the length at which Stretch finds no pull, so the
    /// cloth starts without tension.
    /// </summary>
    private const float Mass = 0.5f, GridCorner = 2, RestLength = 0.2f;

    /// <summary>Draws the cloak where a matrix says.</summary>
    public static Action<CQ7Cloak, __Matrix44>? HostRender;

    public static Action<CQ7Cloak>? HostDispose;

    /// <summary>The plug's.</summary>
    public CQ7Texture? m_pTex;

    /// <summary>The plug's.</summary>
    public CQ7PMesh? m_pPMesh;

    public __VertexT1[]? m_pVertex;
    public ushort[]? m_pIndex;
    public int m_nVertexCount, m_nIndexCount;
    public int m_nGridW, m_nGridH;

    /// <summary>-1 while there is no grid.</summary>
    public int m_nLOD = -1;

    /// <summary>Row by row; the first row is the anchor line.</summary>
    public __Particle[] m_pParticle = [];

    /// <summary>
    /// Used again for each spring, so the device must have taken the two points before the next
    /// call overwrites them.
    /// </summary>
    private readonly __VertexXyzColor[] _line = new __VertexXyzColor[2];

    public static int rand() => Q7ChrDef.CrtRand();

    public __VertexT1[]? VertexGet() => m_pVertex;

    public ushort[]? IndexGet() => m_pIndex;

    public int VertexCount() => m_nVertexCount;

    public int IndexCount() => m_nIndexCount;

    public CQ7Texture? Tex() => m_pTex;

    /// <summary>Takes the plug's mesh and texture. Without a mesh there is no cloth.</summary>
    public void Init(CQ7CPlug_Cloak plug)
    {
        // Sets the level to -1; without that, SetLOD(0) would return early on a cloak already at
        // level 0 and keep the old plug's vertices.
        Release();
        (m_pTex, m_pPMesh) = (plug.Tex(), plug.PMesh());
        DebugUtils.__ASSERT(m_pPMesh != null && m_pTex != null, "IN CQ7Cloak, PMesh or m_pTex is null");
        SetLOD(0);
        m_Force.Zero();
        // Only a start value for y: the first Tick with a stop, walk or run motion sets another.
        // The z part stays.
        m_GravityForce.Set(0, -0.0005f, 0.0005f);
    }

    /// <summary>Starts again from the grid at rest. Only level 0 has a mesh.</summary>
    public void SetLOD(int level)
    {
        // Asking for the current level leaves the moving cloth as it is.
        if (level == m_nLOD || m_pPMesh == null)
            return;
        m_pVertex = null;
        m_pIndex = null;
        m_nVertexCount = 0;
        m_nIndexCount = 0;
        // The new grid stands at rest, so a pattern that is still running must find nothing to
        // take back when RestoreAnchorLine ends it.
        Array.Clear(m_vOffset);
        if (level == 0)
        {
            (m_nGridW, m_nGridH) = (CLOAK_MAX_WIDTH, GridHeight);
            (m_nVertexCount, m_nIndexCount) = (m_pPMesh.GetMaxNumVertices(), m_pPMesh.GetMaxNumIndices());
            // A range of an array is a new array, so ApplyForce can move these vertices without
            // changing the plug's mesh.
            m_pVertex = m_pPMesh.GetVertices()?[..m_nVertexCount];
            m_pIndex = m_pPMesh.GetIndices()?[..m_nIndexCount];
        }
        // Other levels reuse the grid size of level 0, which Init builds first.
        m_pParticle = new __Particle[m_nGridW * m_nGridH];
        for (var i = 0; i < m_pParticle.Length; i++)
        {
            m_pParticle[i] = new __Particle();
            // The remainder is the column and the quotient the row: column 3 of row 1 lies at x =
            // 2 - 0.6 = 1.4 and y = 2 - 0.2 = 1.8.
            m_pParticle[i].Set(Mass, GridCorner - RestLength * (i % m_nGridW), GridCorner - RestLength * (i / m_nGridW), 0, 0, 0, 0);
        }
        m_nLOD = level;
    }

    public virtual void Render(in __Matrix44 world)
    {
        if (m_nLOD < 0 || s_lpD3DDev is not { } device)
            return;
        device.SetTransform(D3D9.D3DTS_WORLD, world);
        // The cull mode is read so that it can be put back at the end. The world matrix, textures,
        // stage states and vertex format stay as set here.
        device.GetRenderState(D3D9.D3DRS_CULLMODE, out int cull);
        device.SetRenderState(D3D9.D3DRS_CULLMODE, D3D9.D3DCULL_NONE);
        device.SetTexture(0, m_pTex?.m_lpTexture);
        device.SetTexture(1, null);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLOROP, D3D9.D3DTOP_MODULATE);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLORARG1, D3D9.D3DTA_DIFFUSE);
        device.SetTextureStageState(0, D3D9.D3DTSS_COLORARG2, D3D9.D3DTA_TEXTURE);
        device.SetFVF(D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX1);
        // Runs after the states are set and before RecordSprings changes the vertex format to
        // coloured points.
        HostRender?.Invoke(this, world);
        RecordSprings(device);
        device.SetRenderState(D3D9.D3DRS_CULLMODE, cull);
    }

    public override void Release()
    {
        m_pParticle = [];
        m_pVertex = null;
        m_pIndex = null;
        m_nVertexCount = 0;
        m_nIndexCount = 0;
        m_nLOD = -1;
        m_eAnchorPattern = AMP_NONE;
    }

    public override void Dispose()
    {
        // Comes before Release, so the handler can still read the grid and the vertices.
        HostDispose?.Invoke(this);
        Release();
        base.Dispose();
    }

    /// <summary>
    /// The hooks are shared by all cloaks. While HostRender is null, Render still sets its states
    /// and draws the springs.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetHooks() => (HostRender, HostDispose) = (null, null);

    /// <summary>
    /// Draws the same pairs that UpdateLocalForce pulls on, each once: neighbours in a row, then
    /// neighbours in a column. A grid of 3 by 5 gives 10 + 12 = 22 lines.
    /// </summary>
    private void RecordSprings(IDirect3DDevice9 device)
    {
        device.SetFVF(D3D9.D3DFVF_XYZ | D3D9.D3DFVF_DIFFUSE);
        for (var i = 0; i < m_pParticle.Length; i++)
        {
            // The last particle of a row has no right neighbour; in a grid 4 wide, 3 and 4 lie in
            // different rows.
            if ((i + 1) % m_nGridW != 0)
                RecordSpring(device, m_pParticle[i], m_pParticle[i + 1]);
        }
        for (var i = m_nGridW; i < m_pParticle.Length; i++)
            RecordSpring(device, m_pParticle[i - m_nGridW], m_pParticle[i]);
    }

    private void RecordSpring(IDirect3DDevice9 device, __Particle from, __Particle to)
    {
        const uint white = 0xFFFFFFFF;
        _line[0].Set(from.x, from.y, from.z, white);
        _line[1].Set(to.x, to.y, to.z, white);
        device.DrawPrimitiveUP(D3D9.D3DPT_LINELIST, 1, _line);
    }

    /// <summary>One knot of the cloth. Its speed is a way for each step.</summary>
    public sealed class __Particle
    {
        public float x, y, z;
        public float vx, vy, vz;

        /// <summary>The pull of its springs in the last step.</summary>
        public __Vector3 LocalForce;

        public float mass;

        /// <summary>
        /// Each read builds a new vector, so a move has to go through the setter, as Position +=
        /// way does.
        /// </summary>
        public __Vector3 Position
        {
            get => new(x, y, z);
            set
            {
                x = value.x;
                y = value.y;
                z = value.z;
            }
        }

        public __Vector3 Velocity
        {
            get => new(vx, vy, vz);
            set
            {
                vx = value.x;
                vy = value.y;
                vz = value.z;
            }
        }

        public void Set(float mass, float x, float y, float z, float vx, float vy, float vz)
        {
            this.mass = mass;
            Position = new __Vector3(x, y, z);
            Velocity = new __Vector3(vx, vy, vz);
        }
    }
}
