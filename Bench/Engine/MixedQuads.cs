using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>
/// Pictures that overlap, each with another texture than the one before, so that every one is a draw of its own. Needs a screen.
/// </summary>
internal sealed unsafe class MixedQuads() : Measurement("2,000 quads in mixed textures: times as long as a bare loop of OpenGL calls", limit: 2)
{
    private const int Quads = 2000, Textures = 8, Frames = 300;

    private readonly Ombra.Texture[] textures = new Ombra.Texture[Textures];
    private readonly uint[] names = new uint[Textures];

    public override double Run()
    {
        Loop.Init(new LoopOptions { Width = 1024, Height = 768 });
        var gl = GL.GetApi(AppWindow.GlFunction);
        Fill();
        Loop.Step(3);
        double ours = Shortest(Pipeline.DrawFrame, gl);
        Profiler.Start("standard");
        Loop.Step(2);
        Remark = $"{Profiler.Read("standard")} draws, {ours * 1e6 / Quads:0.00} µs each";

        Prepare(gl);
        double bare = Shortest(() => Bare(gl), gl);
        Loop.Quit();
        Loop.Step();
        return ours / bare;
    }

    private static double Shortest(Action draw, GL gl) => ShortestOf(Frames, () =>
    {
        draw();
        gl.Finish();
    });

    private static RectF Place(int i) => new(i % 100 * 8, i / 100 * 12, 12, 12);

    private void Fill()
    {
        var canvas = new Entity("canvas", rect: true).Add<GuiCanvas>();
        for (int i = 0; i < Textures; i++)
        {
            textures[i] = new Ombra.Texture(16, 16);
            textures[i].Set([.. Enumerable.Repeat((byte)(255 - i * 20), 16 * 16 * 4)]);
        }
        for (int i = 0; i < Quads; i++)
        {
            var picture = new Entity("picture", canvas.Entity, rect: true).Add<GuiPicture>();
            var rect = picture.Entity.Rect!;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.Pos, rect.Size) = (default, default, default, Place(i).Min, Place(i).Size);
            picture.Texture = textures[i % Textures];
        }
    }

    // The same vertices and pixels; all that does not change between two draws is set once.
    private void Prepare(GL gl)
    {
        uint program = gl.CreateProgram();
        Attach(ShaderType.VertexShader, """
            #version 330 core
            layout(location = 0) in vec2 place;
            layout(location = 1) in vec2 uv;
            out vec2 at;
            void main() { at = uv; gl_Position = vec4(place / vec2(512.0, 384.0) - 1.0, 0.0, 1.0); }
            """);
        Attach(ShaderType.FragmentShader, """
            #version 330 core
            uniform sampler2D picture;
            in vec2 at;
            out vec4 color;
            void main() { color = texture(picture, at); }
            """);
        gl.LinkProgram(program);
        gl.UseProgram(program);

        var vertices = new List<Vector4>();
        var indices = new List<int>();
        for (int i = 0; i < Quads; i++)
        {
            var (min, max) = (Place(i).Min, Place(i).Max);
            vertices.AddRange([new(min, 0, 0), new(min.X, max.Y, 0, 1), new(max, 1, 1), new(max.X, min.Y, 1, 0)]);
            indices.AddRange([4 * i, 4 * i + 1, 4 * i + 2, 4 * i, 4 * i + 2, 4 * i + 3]);
        }
        gl.BindVertexArray(gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BufferData<Vector4>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(vertices), BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(indices), BufferUsageARB.StaticDraw);
        for (uint i = 0; i < 2; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(i, 2, VertexAttribPointerType.Float, false, 16, (void*)(i * 8));
        }
        for (int i = 0; i < Textures; i++) names[i] = (uint)Ombra.Texture.Read(textures[i], null, false).Name;
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.Disable(EnableCap.ScissorTest);

        void Attach(ShaderType type, string text)
        {
            uint shader = gl.CreateShader(type);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }
    }

    private void Bare(GL gl)
    {
        gl.Clear(ClearBufferMask.ColorBufferBit);
        for (int i = 0; i < Quads; i++)
        {
            gl.BindTexture(TextureTarget.Texture2D, names[i % Textures]);
            gl.DrawElements(PrimitiveType.Triangles, 6, DrawElementsType.UnsignedInt, (void*)(i * 24));
        }
    }
}
