/*
 * Checks how CQ7AnimKey interpolates its keys by frame and how it reads a track from bytes. Track
 * builds the key tracks in memory and also serves the camera tests.
 */
namespace Velquor.Tests.Core;

public class CQ7AnimKeyTests
{
    [Theory]
    [InlineData(1.5f, 15f)]
    [InlineData(2f, 20f)]
    [InlineData(3f, 20f)]
    [InlineData(4f, null)]
    [InlineData(-1f, null)]
    [InlineData(float.NaN, null)]
    public void A_frame_lies_between_two_keys_and_the_last_key_lasts_one_more(float frame, float? x)
    {
        var track = Track(30, new(0, 0, 0), new(10, 0, 0), new(20, 0, 0));
        Assert.Equal(x.HasValue, track.DataGet(frame, out __Vector3 value));
        Assert.Equal(x ?? 0, value.x);
        Assert.False(track.DataGet(frame, out __Quaternion _));
    }

    [Fact]
    public void The_rate_stretches_the_keys_over_the_frames()
    {
        // At rate 15 a frame advances half a key, so frame 1 lies midway between 0 and 10.
        var track = Track(15, new(0, 0, 0), new(10, 0, 0));
        Assert.True(track.DataGet(1, out __Vector3 value));
        Assert.Equal((5f, 1f), (value.x, track.FrameCount));
    }

    [Fact]
    public void An_empty_track_takes_four_bytes_and_one_of_an_unknown_kind_has_no_keys()
    {
        using var reader = new FileReader();
        // The first four bytes are a count of zero and end that track. The second announces 9 keys
        // of kind 7, and its header runs to byte 16.
        reader.OpenMemory([0, 0, 0, 0, 9, 0, 0, 0, 7, 0, 0, 0, 0, 0, 0, 0], "track");
        var track = new CQ7AnimKey();
        Assert.True(track.Load(reader));
        Assert.Equal(4, reader.Position);
        Assert.True(track.Load(reader));
        Assert.Equal((16, 0), (reader.Position, track.m_nCount));
    }

    /// <summary>
    /// The last key is stored twice but counted once, so interpolation past it holds its value for
    /// one more frame. At least one key is required.
    /// </summary>
    internal static CQ7AnimKey Track(float rate, params __Vector3[] keys) =>
        new() { m_eType = CQ7AnimKey.KEY_VECTOR3, m_fSamplingRate = rate, m_nCount = keys.Length, m_pDatas = (__Vector3[])[.. keys, keys[^1]] };
}
