using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    // Most blocks lie at places that are multiples of this; no driver asks for more.
    internal const int ValueStep = 256;

    private const int Blocks = (int)GpuBlock.Lights + 1;

    private readonly uint valueBuffer;
    private readonly (int Offset, int Size)[] boundValues = new (int, int)[Blocks], wantedValues = new (int, int)[Blocks];
    private int valueRoom;
    private uint boundProgram;

    public int CreateProgram(string vertex, string fragment, ReadOnlySpan<string> textures)
    {
        var program = gl.CreateProgram();
        uint first = Compile(ShaderType.VertexShader, vertex), second = Compile(ShaderType.FragmentShader, fragment);
        gl.AttachShader(program, first);
        gl.AttachShader(program, second);
        gl.LinkProgram(program);
        gl.DetachShader(program, first); // else the driver keeps them, with all that it made of their text, as long as the program
        gl.DetachShader(program, second);
        gl.DeleteShader(first);
        gl.DeleteShader(second);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
        {
            var words = gl.GetProgramInfoLog(program);
            gl.DeleteProgram(program);
            throw new GpuException(words);
        }

        foreach (var block in Enum.GetValues<GpuBlock>())
        {
            var place = gl.GetUniformBlockIndex(program, block.ToString());
            if (place != uint.MaxValue)
                gl.UniformBlockBinding(program, place, (uint)block);
        }
        gl.UseProgram(program);
        boundProgram = program;
        for (var unit = 0; unit < textures.Length; unit++)
        {
            var place = gl.GetUniformLocation(program, textures[unit]);
            if (place >= 0)
                gl.Uniform1(place, unit);
        }
        return (int)program;
    }

    public void UploadValues(ReadOnlySpan<byte> all, int from)
    {
        gl.BindBuffer(BufferTargetARB.UniformBuffer, valueBuffer);
        // A draw binds the whole block of objects, however few it has.
        var needed = all.Length + ObjectValues.BlockSize;
        if (needed > valueRoom)
        {
            valueRoom = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(needed, 1 << 16));
            from = 0;
        }
        // New room instead of a wait for the draws that still read the old values.
        if (from == 0)
            gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)valueRoom, null, BufferUsageARB.StreamDraw);
        var fresh = all[from..];
        if (fresh.IsEmpty)
            return;
        const MapBufferAccessMask access = MapBufferAccessMask.WriteBit | MapBufferAccessMask.InvalidateRangeBit | MapBufferAccessMask.UnsynchronizedBit;
        var into = gl.MapBufferRange(BufferTargetARB.UniformBuffer, from, (nuint)fresh.Length, access);
        if (into == null)
            return;
        fresh.CopyTo(new Span<byte>(into, fresh.Length));
        gl.UnmapBuffer(BufferTargetARB.UniformBuffer);
    }

    // The buffer may not have room for them yet, so the next draw binds them.
    public void Bind(GpuBlock block, int offset, int size) => wantedValues[(int)block] = (offset, size);

    private void BindValues(GpuBlock block, int offset, int size)
    {
        ref var bound = ref boundValues[(int)block];
        if (size == 0 || bound == (offset, size))
            return;
        bound = (offset, size);
        gl.BindBufferRange(BufferTargetARB.UniformBuffer, (uint)block, valueBuffer, offset, (nuint)size);
    }

    private uint Compile(ShaderType type, string source)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        var words = gl.GetShaderInfoLog(shader);
        gl.DeleteShader(shader);
        throw new GpuException(words);
    }
}
