/*
 * Pins down how the device treats indices outside its tables, how a vertex buffer hands out typed
 * arrays, and how vertices and colours convert to the form that hosts draw. Bad input is expected
 * to show in return values, nulls and defaults, not in exceptions. Each test makes its own device
 * or values, so their order does not matter.
 */
namespace Velquor.Tests.Core;

public class IDirect3DDevice9Tests
{
    [Fact]
    public void What_lies_outside_its_tables_is_left_out()
    {
        var device = new IDirect3DDevice9();
        // These calls return 0 although their index is out of range; the getters below show that
        // nothing was stored: light 8 stays off and state 9999 reads 0, not 5.
        Assert.Equal(0, device.SetRenderState(-1, 5) + device.SetRenderState(9999, 5) + device.SetTexture(99, null)
            + device.LightEnable(8, true) + device.SetLight(-1, default) + device.SetTextureStageState(8, 0, 1));
        device.GetLightEnable(8, out var on);
        device.GetRenderState(9999, out int state);
        device.GetTransform(D3D9.D3DTS_WORLD, out var world);
        Assert.Equal((false, 0, 1f), (on, state, world[2, 2]));
    }

    [Fact]
    public void A_vertex_buffer_holds_the_vertices_of_its_format_and_size()
    {
        var device = new IDirect3DDevice9();
        Assert.True(device.CreateVertexBuffer(0, 0, 0x42, 1, out _) < 0);
        Assert.Equal(0, device.CreateVertexBuffer(2 * 16, 0, 0x42, 1, out var buffer));
        // The buffer has room for two 16-byte vertices of one format, so another vertex type or a
        // count of three gets null, not a shorter array.
        Assert.Null(buffer.Lock<__VertexT1>(1));
        Assert.Null(buffer.Lock<__VertexXyzColor>(3));
        var vertices = buffer.Lock<__VertexXyzColor>(2);
        Assert.Equal(2, vertices!.Length);
        buffer.Unlock();
        // Unlock keeps the array: the next Lock returns the same object, until Release drops it.
        Assert.Same(vertices, buffer.Lock<__VertexXyzColor>(2));
        buffer!.Release();
        Assert.Null(buffer.Vertices);
    }

    [Fact]
    public void Vertices_turn_into_the_one_that_hosts_draw()
    {
        __VertexTransformed onScreen = default;
        onScreen.Set(1, 2, 3, 4, 0x80FF0000, 0.5f, 0.25f);
        onScreen.ToD3D(out var vertex);
        Assert.Equal((1f, 4f, 0x80FF0000, 0.25f, true, true), (vertex.x, vertex.rhw, vertex.color, vertex.v, vertex.transformed, vertex.hasColor));

        __VertexT2 inWorld = default;
        inWorld.Set(1, 2, 3, 0, 1, 0, 0.1f, 0.2f, 0.3f, 0.4f);
        inWorld.ToD3D(out vertex);
        // A vertex without a colour of its own comes out white, with hasColor false.
        Assert.Equal((3f, 0xFFFFFFFF, 0.2f, 0.3f, false, false), (vertex.z, vertex.color, vertex.v, vertex.u2, vertex.transformed, vertex.hasColor));
    }

    [Fact]
    public void Colours_are_packed_with_alpha_first()
    {
        // Alpha is 80, red FF, green 40 and blue 00. Components above 1, as in the last check, are
        // cut to 1 before packing.
        var color = new __ColorValue(0x80FF4000);
        Assert.Equal((1f, 0f), (color.r, color.b));
        Assert.Equal(0x80FF4000, color.ToD3DCOLOR());
        Assert.Equal(0xFFFFFFFF, new __ColorValue(2, 2, 2, 2).ToD3DCOLOR());
    }
}
