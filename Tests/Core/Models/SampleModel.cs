using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Tests.Core;

/// <summary>The files of a small model, and a camera that looks at it: a root, a back with an arm (the upper body), and a leg.</summary>
internal sealed class SampleModel : Dictionary<string, byte[]>, IDisposable
{
    public const int Arm = 2, Leg = 3;

    /// <summary>The animations: a loop, a swing with a trail and two strikes, and a loop that waits for its blend.</summary>
    public const int Walk = 0, Swing = 1, Sway = 2;

    private readonly List<CQ7Chr> _models = [];

    public SampleModel()
    {
        var chr = new Q7ChrFile { JointFile = "a.q7joint", AnimFile = "a.q7anim", PartFiles = { "a.q7cpart" }, PlugFiles = { "a.q7cplug" } };
        chr.JointPartStarts[0] = Leg;
        chr.JointPartEnds[0] = Leg;
        chr.JointPartStarts[1] = 1;
        chr.JointPartEnds[1] = Arm;
        this["a.q7chr"] = chr.ToArray();
        this["a.q7joint"] = Skeleton();
        this["a.q7anim"] = Animations();
        this["a.q7cpart"] = new Q7CPartFile { SkinsFile = "a.q7cskins" }.ToArray();
        this["a.q7cskins"] = Skins(0);
        this["a.q7cplug"] = new CPlugFile { JointIndex = Arm, TraceStep = 5, TraceColor = 0x80F0783C, Trace0 = 0.5f, Trace1 = 1 }.ToArray();
        FileIO.FileSource = this.GetValueOrDefault;
        (CQ7Base.s_lpD3DDev, CQ7Base.s_fSecPerFrm) = (new IDirect3DDevice9(), 0.125f);
        CQ7Base.s_CameraData = new __CameraData { vEye = new(0, 1, -5), vAt = new(0, 1, 0), fFOV = 1, fAspect = 1, vp = new(0, 0, 100, 100) };
        CQ7Base.s_CameraData.Update();
    }

    /// <summary>One triangle on a joint that faces the camera, at every level.</summary>
    public static byte[] Skins(int joint)
    {
        Vector3[] corners = [new(-0.2f, 0.5f, 0), new(0, 1.5f, 0), new(0.2f, 0.5f, 0)];
        var file = new Q7CPartSkinsFile();
        Array.Fill(file.Skins, new Q7Skin
        {
            FaceCount = 1, Positions = corners, Normals = new Vector3[3], FaceVertexIndices = [0, 1, 2], UVs = [default], FaceUVIndices = [0, 0, 0],
            SkinVertices = [new(corners[0], [joint]), new(corners[1], [joint, 0], [0.5f, 0.5f]), new(corners[2], [joint])],
        });
        return file.ToArray();
    }

    /// <summary>A frame as the client runs it.</summary>
    public static void Frame(params CQ7Chr[] models)
    {
        CQ7Chr.s_iFrame25++;
        Array.ForEach(models, model => model.Tick());
        CQ7Chr.BeginJointBatch25();
        Array.ForEach(models, model => model.Render());
        CQ7Chr.EndJointBatch25();
    }

    public CQ7Chr Load()
    {
        _models.Add(new CQ7Chr());
        _models[^1].LoadFromFile("a.q7chr");
        return _models[^1];
    }

    /// <summary>Also has the managers forget the files.</summary>
    public void Dispose()
    {
        _models.ForEach(model => model.Dispose());
        _models.Clear();
        CQ7Base.s_AlphaMgr.Render();
        CQ7MngBekletme86.Bosalt();
    }

    // Tracks of every kind, and of two rates and lengths.
    private static byte[] Skeleton()
    {
        static Q7AnimKey Turn(Vector3 axis, float step, int keys = 41, float rate = 30) =>
            new(rate, [.. Enumerable.Range(0, keys).Select(key => Quaternion.CreateFromAxisAngle(axis, key * step))]);
        static Q7AnimKey Line(Vector3 from, Vector3 step) => new(30, [.. Enumerable.Range(0, 41).Select(key => from + step * key)]);

        var root = new Q7Joint { Name = "root", KeyPos = Line(default, new(0.01f, 0, 0)) };
        var back = new Q7Joint { Name = "back", Position = new(0, 1, 0), KeyRot = Turn(Vector3.UnitY, 0.3f, 21, 15) };
        root.Add(back);
        back.Add(new Q7Joint
        {
            Name = "arm", Position = new(0, 0.8f, 0), KeyRot = Turn(Vector3.UnitX, 0.2f), KeyOrient = Turn(Vector3.UnitZ, 0.01f),
        });
        root.Add(new Q7Joint { Name = "leg", KeyRot = Turn(Vector3.UnitX, 0.1f), KeyScale = Line(Vector3.One, new(0, 0.01f, 0)) });
        return new Q7JointFile(root).ToArray();
    }

    private static byte[] Animations() => new Q7AnimFile
    {
        Anims =
        {
            new() { FrameStart = 0, FrameEnd = 8, FramesPerSec = 20, TimeBlend = 0, Sound0 = 4 },
            new() { FrameStart = 10, FrameEnd = 24, FramesPerSec = 16, PlugTraceStart = 12, PlugTraceEnd = 22, Strike0 = 16, Strike1 = 18 },
            new() { FrameStart = 30, FrameEnd = 35, FramesPerSec = 24, TimeBlend = 0.125f, BlendFlags = 1 },
        },
    }.ToArray();
}
