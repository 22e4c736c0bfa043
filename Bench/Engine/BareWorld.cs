/*
 * Draws the skins and parts of a SampleWorld with plain OpenGL calls. The constructor flattens the
 * world into a list of draws, each with a vertex array, a texture and either a skeleton's number
 * or a model matrix, and links one program for all of them. Draw uploads the bones once, then
 * walks the list and changes only what the next draw needs. It relies on the program and texture
 * unit that the constructor left active.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Velquor.Bench.Engine;

/// <summary>
/// The least that OpenGL needs to draw a <see cref="SampleWorld"/>: one textured, sunlit draw for each part, with matrices that are
/// known beforehand. Nothing is culled or sorted. The engine draws nothing more after this.
/// </summary>
internal sealed unsafe class BareWorld
{
    /// <summary>
    /// A bone takes three rows of four floats, 48 bytes, and the shader's block holds 64 of them,
    /// so a skeleton fills 3072 bytes. The 11 floats are place 3, normal 3, uv 2 and moved 3.
    /// </summary>
    private const int BoneBytes = 48 * 64, FloatsOfVertex = 11;

    /// <summary>
    /// moved holds two bone numbers and the share of the second. Each column of the mat3x4 is one
    /// row of the transform, so the vector stands on the left of the product. A normal gets 0 as
    /// its fourth number, which leaves out the translation.
    /// </summary>
    private const string VertexStage = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec2 uv;
        layout(location = 3) in vec3 moved;
        layout(std140) uniform Bones { mat3x4 bones[64]; };
        uniform mat4 camera, model;
        out vec2 at;
        out vec3 light;
        void main()
        {
        #ifdef SKINNED
            mat3x4 m = bones[int(moved.x)] * (1.0 - moved.z) + bones[int(moved.y)] * moved.z;
        #else
            mat3x4 m = mat3x4(transpose(model));
        #endif
            at = uv;
            light = vec3(0.5) + vec3(0.7, 0.6, 0.3) * max(dot(vec4(normal, 0.0) * m, vec3(-0.66, 0.64, -0.38)), 0.0);
            gl_Position = camera * vec4(vec4(place, 1.0) * m, 1.0);
        }
        """;

    private const string FragmentStage = """
        uniform sampler2D picture;
        in vec2 at;
        in vec3 light;
        out vec4 color;
        void main() { color = vec4(texture(picture, at).rgb * light, 1.0); }
        """;

    private readonly GL _gl;
    private readonly Dictionary<Mesh, uint> _arrays = [];
    private readonly List<(uint Array, uint Texture, int Skeleton, Matrix4x4 Model)> _draws = [];
    private readonly Vector4[] _bones;
    private readonly uint _boneBuffer;
    private readonly int _model;

    public BareWorld(GL gl, SampleWorld world)
    {
        _gl = gl;
        // Skins with the same bones share one block in the buffer.
        var skeletons = world.Skins.Select(skin => skin.Bones).Distinct().ToList();
        _bones = new Vector4[skeletons.Count * BoneBytes / 16];
        // Transposing moves the translation from the fourth row into the W of the first three, so
        // the fourth can be dropped. With 192 vectors to a skeleton, bone 2 of skeleton 1 starts
        // at 198. More than 64 bones would run over the end of the block.
        foreach (var (number, skeleton) in skeletons.Index())
            foreach (var (bone, matrix) in skeleton.Select(bone => Matrix4x4.Transpose(bone.ToWorld)).Index())
                new[] { matrix.X, matrix.Y, matrix.Z }.CopyTo(_bones, number * BoneBytes / 16 + 3 * bone);
        foreach (var skin in world.Skins)
            _draws.Add((ArrayOf(skin.Mesh!), TextureOf(skin), skeletons.IndexOf(skin.Bones), default));
        // -1 marks a draw that takes its own matrix instead of bones.
        foreach (var part in world.Parts)
            _draws.Add((ArrayOf(part.Mesh!), TextureOf(part), -1, part.Entity.ToWorld));

        // One skin is enough to make the whole program take its matrices from bones, and the model
        // matrix then has no effect. A world must therefore hold either skins or parts.
        var program = Link(skeletons.Count > 0 ? "#define SKINNED\n" : "");
        var camera = world.Camera.ViewMatrix * world.Camera.Projection;
        // Sent without transposing: the rows of Matrix4x4 arrive as OpenGL's columns, which fits
        // the shader's order of camera times vector.
        gl.UniformMatrix4(gl.GetUniformLocation(program, "camera"), 1, false, (float*)&camera);
        (_model, _boneBuffer) = (gl.GetUniformLocation(program, "model"), gl.GenBuffer());
        gl.ActiveTexture(TextureUnit.Texture0);
    }

    public void Draw()
    {
        _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _boneBuffer);
        _gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, _bones, BufferUsageARB.StreamDraw);
        // Starting at -1 binds the first skeleton anew in each frame; after that, draws in a row
        // with the same skeleton share one binding.
        var bound = -1;
        foreach (var (array, texture, skeleton, model) in _draws)
        {
            if (skeleton < 0)
                _gl.UniformMatrix4(_model, 1, false, (float*)&model);
            else if (skeleton != bound)
                _gl.BindBufferRange(BufferTargetARB.UniformBuffer, 0, _boneBuffer, (bound = skeleton) * BoneBytes, BoneBytes);
            _gl.BindVertexArray(array);
            _gl.BindTexture(TextureTarget.Texture2D, texture);
            _gl.DrawElements(PrimitiveType.Triangles, (uint)SampleWorld.Indices.Length, DrawElementsType.UnsignedShort, null);
        }
    }

    private static uint TextureOf(Renderer renderer) => (uint)Ombra.Texture.Read(renderer.Shared!.Main, null, false).Name;

    private uint Link(string defines)
    {
        var program = _gl.CreateProgram();
        foreach (var (type, text) in new[] { (ShaderType.VertexShader, VertexStage), (ShaderType.FragmentShader, FragmentStage) })
        {
            var shader = _gl.CreateShader(type);
            // The version has to be the first line of the source, and the define must precede the
            // #ifdef that asks for it.
            _gl.ShaderSource(shader, "#version 330 core\n" + defines + text);
            _gl.CompileShader(shader);
            _gl.AttachShader(program, shader);
        }
        _gl.LinkProgram(program);
        // A shader that did not compile also ends here, as the program cannot link with it.
        if (_gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException(_gl.GetProgramInfoLog(program));
        _gl.UseProgram(program);
        return program;
    }

    /// <summary>
    /// Makes one vertex array for each mesh and keeps it, so parts that share a mesh share its
    /// buffers.
    /// </summary>
    private uint ArrayOf(Mesh mesh)
    {
        if (_arrays.TryGetValue(mesh, out var array))
            return array;
        var floats = new List<float>();
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            var place = mesh.Vertices[i];
            var normal = mesh.VertexNormals[i];
            var uv = mesh.Uv(0)[i];
            // The mesh's name must be a whole number, or the parse throws.
            var (first, second, share) = SampleWorld.BonesOf(int.Parse(mesh.Name, CultureInfo.InvariantCulture), i);
            floats.AddRange([place.X, place.Y, place.Z, normal.X, normal.Y, normal.Z, uv.X, uv.Y, first, second, share]);
        }
        _gl.BindVertexArray(array = _gl.GenVertexArray());
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _gl.GenBuffer());
        _gl.BufferData<float>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(floats), BufferUsageARB.StaticDraw);
        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _gl.GenBuffer());
        // Narrowed to 16 bits to match the UnsignedShort in Draw, so indices must stay below
        // 65,536.
        _gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, Array.ConvertAll(SampleWorld.Indices, i => (ushort)i), BufferUsageARB.StaticDraw);
        // Size and offset in floats for attributes 0 to 3; times 4 they are bytes, with 44 from
        // one vertex to the next.
        foreach (var (number, (size, offset)) in new[] { (3, 0), (3, 3), (2, 6), (3, 8) }.Index())
        {
            _gl.EnableVertexAttribArray((uint)number);
            _gl.VertexAttribPointer((uint)number, size, VertexAttribPointerType.Float, false, FloatsOfVertex * 4, (void*)(offset * 4));
        }
        return _arrays[mesh] = array;
    }
}
