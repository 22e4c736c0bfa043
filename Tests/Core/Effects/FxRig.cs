/*
 * Gives effect tests a small world: files in a dictionary, a fixed camera and frame time, and a
 * view that records primitives. The constructor points static hooks of the engine at this
 * instance, so the rig made last gets the draws. Start packs parts into a file, loads it and
 * triggers the effect; Run ticks and renders it, and the engine calls back into DrawPrimitive,
 * which fills Drawn.
 */
using System.Numerics;

namespace Velquor.Tests.Core;

/// <summary>Effect files in memory, a camera 5 m before the origin, and a view that keeps what is drawn.</summary>
internal sealed class FxRig : IFxView, IDisposable
{
    public const string Shape = @"fx\s.q7shape", SecondShape = @"fx\bright.q7shape";

    private readonly Func<string, byte[]?>? _source = FileIO.FileSource;

    public FxRig()
    {
        // Three triangles are made of these points, and the last point lies off the plane of the
        // others, so a turn shows in its place.
        Vector3[] corners = [new(0, 0, 0), new(1, 0, 0), new(1, 1, 0), new(0, 1, 0), new(0, 2, 2)];
        var mesh = Q7PMeshFile.Solid("fan", corners, new Vector3[5], new Vector2[5], [0, 1, 2, 1, 2, 3, 2, 4, 3]);
        // The least detail is one triangle, 3 vertices and 3 indices out of 5 and 9.
        mesh.MinVertices = 3;
        mesh.MinIndices = 3;
        mesh.IndexChanges = [2];
        (mesh.Collapses, mesh.Lods) = ([new(3, 1, 1, 0, 2, false), new(3, 0, 1, 1, 0, false)], [new(10, 5), new(30, 3)]);
        Files[@"fx\m.q7pmesh"] = mesh.ToArray();
        // The paths inside name other folders, so the mesh is found only if it is looked up by its
        // bare name beside the shape.
        Files[Shape] = Files[SecondShape] = new Q7Shape
        {
            KeyRot = new(30, [Quaternion.Identity, Quaternion.Identity]),
            Parts = [new Q7SPart { MeshFile = @"c:\art\m.q7pmesh", Textures = ["elsewhere/t0000.dxt"] }],
        }.ToArray();
        foreach (var name in new[] { "t0000", "t0001", "bright0000" })
            Files[$@"fx\{name}.dxt"] = TextureFileWriter.Write(name, new byte[64], 4, 4, D3DFormat.A8R8G8B8, false);
        // Either slash will do in a name, and an unknown name gives null.
        FileIO.FileSource = name => Files.GetValueOrDefault(name.Replace('/', '\\'));
        (CQ7Base.s_lpD3DDev, CQ7Base.s_fSecPerFrm) = (new IDirect3DDevice9(), .125f);
        CQ7Base.s_CameraData.vEye.Set(0, 0, -5);
        CQ7Base.s_CameraData.Update();
        (CQ7FXView.s_View, CQ7AlphaPrimitiveManager.HostDraw) = (this, CQ7FXView.DrawAlphaPrimitive);
    }

    public Dictionary<string, byte[]> Files { get; } = [];

    public LogLines Log { get; } = new();

    /// <summary>The primitives of the last frame, with their corners in the world.</summary>
    public List<(bool Blended, Vector3[] Corners, D3DVertex[] Vertices)> Drawn { get; } = [];

    public static byte[] FileOf(params FxPartData[] parts)
    {
        var file = new FxbFile();
        foreach (var part in parts)
        {
            // Taken before the part is added, so slots run 0, 1, 2. The caller's own object is
            // changed, and its first texture name is lost.
            part.Slot = file.Parts.Count;
            part.NumTex = 1;
            part.TexFPS = 0;
            part.TexName = @"fx\t";
            file.Parts.Add(part);
        }
        return file.ToArray();
    }

    public static byte[] Saved(CQ7BaseFileAccess source)
    {
        var bytes = new MemoryStream();
        source.Save(new FileReader { Output = bytes });
        return bytes.ToArray();
    }

    public T? Load<T>(byte[] file) where T : CQ7BaseFileAccess, new()
    {
        Files[@"fx\file"] = file;
        return new T() is var loaded && loaded.LoadFromFile(@"fx\file") ? loaded : null;
    }

    public CQ7FXBundle Start(params FxPartData[] parts)
    {
        // A failed load gives null, and the call to Trigger then throws and fails the test.
        var effect = Load<CQ7FXBundle>(FileOf(parts))!;
        effect.Trigger(0, -1, -1, -1);
        return effect;
    }

    public void Run(CQ7FXBundle effect, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            // Emptied per frame, so after several frames the last one is left.
            Drawn.Clear();
            effect.Tick();
            effect.Render();
            // Blended primitives go to the view in this call, by way of HostDraw; without it they
            // would be missing from Drawn.
            CQ7Base.s_AlphaMgr.Render();
        }
    }

    public bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count)
    {
        var world = state.World;
        // The range makes new arrays, so the record outlives a reuse of the caller's buffer, and
        // vertices past count are dropped.
        Drawn.Add((state.AlphaBlend, Array.ConvertAll(vertices[..count], v => (new __Vector3(v.x, v.y, v.z) * world).Simd), vertices[..count]));
        return true;
    }

    /// <summary>
    /// No handle is given out, so the methods below that take one throw if they are called all the
    /// same.
    /// </summary>
    public int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target) => -1;

    public void SetPosition(int handle, __Vector3 pos, __Vector3 dir) => throw new NotSupportedException();

    public void Trigger(int handle) => throw new NotSupportedException();

    public void Stop(int handle, bool immediately) => throw new NotSupportedException();

    public void SetHdr(bool on) => throw new NotSupportedException();

    public void Dispose()
    {
        FileIO.FileSource = _source;
        Log.Dispose();
    }
}
