/*
 * Puts the shaders to the real OpenGL driver. One test asks for each combination of keywords and
 * lets Shader.WarmUp work through them; the other compares the size of each uniform block in a
 * linked program with the bytes that the engine brings for it.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using Shader = Ombra.Shader;

namespace Velquor.Tests.Engine.Drawing;

public class ShaderTests : DrawingTest
{
    [Fact]
    public void The_driver_takes_every_shader_with_every_keyword()
    {
        foreach (var shader in Shader.All)
        {
            // The number is a set of bits, one per keyword: three keywords give the values 0 to 7.
            for (uint keywords = 0; keywords < 1u << shader.Source.Keywords.Count; keywords++)
                shader.Expect(keywords);
        }
        var steps = 0;
        while (!Shader.WarmUp(4))
            steps++;
        // At least two unfinished calls show that the work is spread out, so that a caller can do
        // it over several frames.
        Assert.InRange(steps, 2, 100);
    }

    [Fact]
    public void A_draw_brings_all_the_values_that_its_program_reads()
    {
        var gl = GL.GetApi(AppWindow.GlFunction);
        foreach (var shader in Shader.All)
        {
            (GpuBlock Block, int Size)[] brought =
            [
                (GpuBlock.Material, shader.Source.Defaults.Length), (GpuBlock.Globals, ShaderCommon.Globals.Size), (GpuBlock.Objects, ObjectValues.BlockSize),
                (GpuBlock.Camera, Unsafe.SizeOf<CameraValues>()), (GpuBlock.Lights, Unsafe.SizeOf<LightValues>()),
            ];
            // Passes are numbered without gaps; the first number that has no program ends the
            // loop.
            for (var pass = 0; shader.Program(pass, 0) is { } program; pass++)
            {
                foreach (var (block, size) in brought)
                {
                    var place = gl.GetUniformBlockIndex((uint)program.Name, block.ToString());
                    // OpenGL returns this index when the program has no active block of that name,
                    // so there is nothing to compare.
                    if (place == uint.MaxValue)
                        continue;
                    gl.GetActiveUniformBlock((uint)program.Name, place, UniformBlockPName.DataSize, out var needed);
                    // More bytes than needed are fine, but a block larger than its data would read
                    // values that nobody has set.
                    Assert.True(size >= needed, $"{shader.Name}, pass {pass}: {block} has {size} bytes of {needed}.");
                }
            }
        }
    }
}
