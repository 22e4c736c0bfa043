/*
 * Checks that CQ7AlphaPrimitiveManager draws queued primitives from far to near, each under its
 * own device states, and that its queue is limited. A test fills slots obtained from Add, then
 * Render sorts them and passes each to the static HostDraw delegate, where the test records what
 * arrives. The device is shared through CQ7Base, so States reads the same one that Render changes.
 */
namespace Velquor.Tests.Core;

public class CQ7AlphaPrimitiveManagerTests
{
    private readonly IDirect3DDevice9 _device = new();
    private readonly CQ7AlphaPrimitiveManager _manager = new();

    public CQ7AlphaPrimitiveManagerTests() => CQ7Base.s_lpD3DDev = _device;

    [Fact]
    public void The_farthest_is_drawn_first_and_equals_in_their_order()
    {
        var drawn = new List<int>();
        CQ7AlphaPrimitiveManager.HostDraw = (_, primitive) => drawn.Add(primitive.nVertexStart);
        // Two pairs compare equal, 5 with 5 and 0 with -0, and must keep the order in which they
        // were added.
        float[] distances = [5, -2, 0, 300, 5, -0f, -7];
        for (var i = 0; i < distances.Length; i++)
        {
            var primitive = _manager.Add()!;
            primitive.fCameraDistance = distances[i];
            primitive.nVertexStart = i;
        }
        _manager.Render();
        Assert.Equal([3, 0, 4, 2, 5, 1, 6], drawn);

        // Render has emptied the queue, so a second call draws nothing more.
        _manager.Render();
        Assert.Equal(7, drawn.Count);
        Assert.Equal(0, _manager.Add()!.nVertexStart);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_is_drawn_with_its_own_states_and_the_device_gets_its_states_back(bool coalesce)
    {
        CQ7AlphaPrimitiveManager.s_bCoalesce25 = coalesce;
        // Fog is switched on first, so that the primitive that refuses it stands out and the
        // return to the old state can be seen.
        _device.SetRenderState(D3D9.D3DRS_FOGENABLE, true);
        var texture = new IDirect3DTexture9(4, 4, 1, D3D9.D3DFMT_A8R8G8B8);
        // Falling distances make the drawing order equal to the order of adding. The two in the
        // middle share flags and texture, yet with either setting of s_bCoalesce25 they must
        // arrive as two draws.
        Add(4, 0, null);
        Add(3, My3D.RF_DOUBLESIDED | My3D.RF_NOTZWRITE, texture);
        Add(2, My3D.RF_DOUBLESIDED | My3D.RF_NOTZWRITE, texture);
        Add(1, My3D.RF_NOTUSEFOG | My3D.RF_NOTUSELIGHT | My3D.RF_NOTZBUFFER, null);

        var drawn = new List<string>();
        // The states are read inside the draw call because Render has put them back by the time it
        // returns.
        CQ7AlphaPrimitiveManager.HostDraw = (_, _) => drawn.Add(States());
        var before = States();
        _manager.Render();

        // depth test, depth write, cull, blend, source, fog, light, colour operation, texture
        Assert.Equal(["1 1 3 1 5 1 1 2 False", "1 0 1 1 5 1 1 4 True", "1 0 1 1 5 1 1 4 True", "0 1 3 1 5 0 0 2 False"], drawn);
        Assert.Equal(before, States());

        void Add(float distance, int flags, IDirect3DTexture9? picture)
        {
            var primitive = _manager.Add()!;
            primitive.fCameraDistance = distance;
            primitive.nRenderFlags = flags;
            primitive.dwBlendSrc = D3D9.D3DBLEND_SRCALPHA;
            primitive.lpTex = picture;
        }
    }

    [Fact]
    public void The_8193rd_finds_no_slot_which_is_told_once()
    {
        using var log = new LogLines();
        for (var i = 0; i < 8192; i++)
            Assert.NotNull(_manager.Add());
        Assert.Null(_manager.Add());
        Assert.Null(_manager.Add());
        // Both refused calls are counted, but the log gets a single line.
        Assert.Equal(2, _manager.Dropped);
        Assert.Single(log);
        _manager.Render();
        Assert.NotNull(_manager.Add());
    }

    private string States()
    {
        // The order here fixes the columns of the expected strings, with colour operation and
        // texture presence appended.
        int[] states = [7, 14, 22, 27, 19, 28, 137];
        _device.GetTextureStageState(0, D3D9.D3DTSS_COLOROP, out var operation);
        return string.Join(' ', states.Select(state =>
        {
            _device.GetRenderState(state, out int value);
            return value;
        })) + $" {operation} {_device.GetTexture(0) != null}";
    }
}
