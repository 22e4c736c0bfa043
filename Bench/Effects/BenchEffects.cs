/*
 * Writes a small effect with its shape, mesh and texture into memory and loads it through FileIO's
 * file source into one origin, from which all copies are duplicated. The object is itself the
 * installed view, and its DrawPrimitive only counts. Frame ticks the copies, renders them and then
 * renders the alpha manager. The constructor replaces static hooks that Dispose restores or
 * clears, so two of these must not live at once.
 */
using System.Numerics;

namespace Velquor.Bench.Effects;

/// <summary>Running copies of one effect with an emitter of 30 particles, before a view that only counts.</summary>
internal sealed class BenchEffects : IFxView, IDisposable
{
    public const int Particles = 30;

    /// <summary>
    /// Set before the constructor's body runs, so it holds the source that was there before and
    /// that Dispose puts back.
    /// </summary>
    private readonly Func<string, byte[]?>? _source = FileIO.FileSource;
    private readonly CQ7FXBundle _origin = new();
    private readonly CQ7FXBundle[] _copies;

    public BenchEffects(int count, params FxPartData[] others)
    {
        var emitter = new FxParticleData
        {
            NumParticle = Particles, NumCreate = 2, SizeMin = .2f, SizeMax = .4f, LifeMin = .5f, LifeMax = 1, FadeOut = .3f, DistanceNumFix = true,
            EmitType = FxEmitType.Spread, EmitAngle = 90, PtEmitDir = Vector3.UnitY, PtVelocity = 3, PtGravity = 5,
        };
        var effect = new FxbFile();
        foreach (var part in others.Prepend(emitter))
        {
            // The slot is the index that the part is about to get: 0 for the emitter, 1 for the
            // first of the others. This writes into the caller's objects.
            part.Slot = effect.Parts.Count;
            part.Alpha = true;
            part.NumTex = 1;
            part.TexFPS = 0;
            part.TexName = "t";
            effect.Parts.Add(part);
        }
        var shape = new Q7Shape { KeyPos = new(30, new Vector3[9]), Parts = [new Q7SPart { MeshFile = "m.q7pmesh", Textures = ["t0000.dxt"] }] };
        Dictionary<string, byte[]> files = new()
        {
            ["e.fxb"] = effect.ToArray(),
            ["s.q7shape"] = shape.ToArray(),
            ["m.q7pmesh"] = Q7PMeshFile.Solid("", new Vector3[3], new Vector3[3], new Vector2[3], [0, 1, 2]).ToArray(),
            ["t0000.dxt"] = TextureFileWriter.Write("t", new byte[64], 4, 4, D3DFormat.A8R8G8B8, false),
        };
        // A name that is not in the dictionary gives null instead of an exception.
        FileIO.FileSource = files.GetValueOrDefault;
        (CQ7Base.s_lpD3DDev, CQ7Base.s_fSecPerFrm) = (new IDirect3DDevice9(), 1 / 60f);
        (CQ7FXView.s_View, CQ7AlphaPrimitiveManager.HostDraw) = (this, CQ7FXView.DrawAlphaPrimitive);
        if (!_origin.LoadFromFile("e.fxb"))
            throw new InvalidDataException("e.fxb");
        _copies = [.. Enumerable.Range(0, count).Select(_ => new CQ7FXBundle())];
        StartAll();
        // 90 frames of 1/60 s make 1.5 s, so callers get effects that are already running, and
        // Drawn is filled.
        for (var i = 0; i < 90; i++)
            Frame();
    }

    /// <summary>The primitives of the last frame.</summary>
    public int Drawn { get; private set; }

    public void StartAll()
    {
        for (var i = 0; i < _copies.Length; i++)
        {
            // Lets StartAll run again on copies in use without making new bundles.
            _copies[i].Recycle();
            _origin.Duplicate(_copies[i]);
            // 15 copies to a row: number 37 stands at x 7, z 2.
            _copies[i].m_vPos.Set(i % 15, 0, i / 15);
            _copies[i].Trigger(0, -1, -1, -1);
        }
    }

    public void Frame()
    {
        Drawn = 0;
        foreach (var copy in _copies)
            copy.Tick();
        foreach (var copy in _copies)
            copy.Render();
        CQ7Base.s_AlphaMgr.Render();
    }

    /// <summary>
    /// The count is raised before it is compared, so the answer is true.
    /// </summary>
    public bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count) => ++Drawn > 0;

    public int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target) => -1;

    public void SetPosition(int handle, __Vector3 pos, __Vector3 dir) => throw new NotSupportedException();

    public void Trigger(int handle) => throw new NotSupportedException();

    public void Stop(int handle, bool immediately) => throw new NotSupportedException();

    public void SetHdr(bool on) => throw new NotSupportedException();

    public void Dispose()
    {
        foreach (var effect in _copies.Append(_origin))
            effect.Dispose();
        FileIO.FileSource = _source;
        CQ7Base.s_lpD3DDev = null;
        CQ7FXView.s_View = null;
        CQ7AlphaPrimitiveManager.HostDraw = null;
    }
}
