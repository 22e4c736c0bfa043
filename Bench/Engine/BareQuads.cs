/*
 * Draws textured quads with one texture bind and one draw call each. The constructor compiles the
 * program, puts all quads into one vertex and one index buffer and looks up the texture names;
 * Draw then only clears, binds and draws. Draw relies on the program, the vertex array and the
 * texture unit that the constructor left bound, so nothing may change them in between.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>
/// The least that OpenGL needs to draw pictures one after the other: all that does not change between two of them is set once.
/// </summary>
internal sealed unsafe class BareQuads
{
    private readonly GL _gl;
    private readonly int _quads;
    private readonly uint[] _names;

    /// <param name="gl">The calls of the engine's window, of 1024 x 768 pixels; the engine draws nothing more after this.</param>
    /// <param name="places">Where the pictures stand, from the bottom left.</param>
    /// <param name="textures">What they show, in turn.</param>
    public BareQuads(GL gl, IEnumerable<RectF> places, Ombra.Texture[] textures)
    {
        _gl = gl;
        var program = gl.CreateProgram();
        // Pixels become clip coordinates: x 0 gives -1, 512 gives 0 and 1024 gives 1, so a window
        // of another size would need other divisors.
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
        foreach (var place in places)
        {
            var (min, max) = (place.Min, place.Max);
            var first = vertices.Count;
            // Bottom left, top left, top right, bottom right; the first two numbers are the place,
            // the last two the texture coordinates.
            vertices.AddRange([new(min, 0, 0), new(min.X, max.Y, 0, 1), new(max, 1, 1), new(max.X, min.Y, 1, 0)]);
            // Two triangles that share the diagonal. The second quad starts at vertex 4 and gets
            // 4, 5, 6, 4, 6, 7.
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        _quads = vertices.Count / 4;
        gl.BindVertexArray(gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BufferData<Vector4>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(vertices), BufferUsageARB.StaticDraw);
        // The vertex array records this binding, so it has to be bound already.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(indices), BufferUsageARB.StaticDraw);
        for (uint i = 0; i < 2; i++)
        {
            gl.EnableVertexAttribArray(i);
            // A vertex takes 16 bytes: the place at byte 0, the texture coordinates at byte 8.
            gl.VertexAttribPointer(i, 2, VertexAttribPointerType.Float, false, 16, (void*)(i * 8));
        }
        _names = [.. textures.Select(texture => (uint)Ombra.Texture.Read(texture, null, false).Name)];
        gl.ActiveTexture(TextureUnit.Texture0);
        // A scissor rectangle still in force would cut both the clear and the pictures.
        gl.Disable(EnableCap.ScissorTest);

        void Attach(ShaderType type, string text)
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            gl.AttachShader(program, shader);
        }
    }

    public void Draw()
    {
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        for (var i = 0; i < _quads; i++)
        {
            _gl.BindTexture(TextureTarget.Texture2D, _names[i % _names.Length]);
            // Six indices of 4 bytes make 24 for each quad, so quad 2 starts at byte 48.
            _gl.DrawElements(PrimitiveType.Triangles, 6, DrawElementsType.UnsignedInt, (void*)(i * 24));
        }
    }
}
