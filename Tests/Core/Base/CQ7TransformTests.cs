/*
 * Checks how a transform builds its matrix, plays its key tracks and copes with a damaged file.
 * The playing and damage tests write a transform to bytes through EngineFiles and load it back, so
 * they cover the file format as well as the behaviour. The matrix test needs no file.
 */
namespace Velquor.Tests.Core;

public class CQ7TransformTests
{
    [Fact]
    public void Points_are_scaled_then_turned_then_moved()
    {
        var transform = new CQ7Transform();
        transform.ScaleSet(2, 2, 2);
        transform.RotSet(new __Vector3(0, 1, 0), MathF.PI / 2);
        transform.PosSet(10, 0, 0);
        // (0, 0, 1) is scaled to (0, 0, 2), turned to (2, 0, 0) and moved to (12, 0, 0); moving
        // any earlier would give another point.
        var point = new __Vector3(0, 0, 1) * transform.m_Matrix;
        Assert.Equal((12, 0, 0), (MathF.Round(point.x, 4), MathF.Round(point.y, 4), MathF.Round(point.z, 4)));
    }

    [Fact]
    public void Playing_by_itself_goes_on_by_the_time_of_the_frame_and_starts_again_at_the_end()
    {
        using var files = new EngineFiles();
        var source = new CQ7Transform { m_szName = "kapı" };
        source.m_KeyPos.Duplicate(CQ7AnimKeyTests.Track(30, new(0, 0, 0), new(10, 0, 0), new(20, 0, 0)));
        source.m_KeyScale.Duplicate(CQ7AnimKeyTests.Track(15, new(1, 1, 1), new(3, 3, 3)));
        var transform = files.Reload(source);
        Assert.Equal(("some\\file.bin", 3f), (transform.m_szFileName, transform.m_fFrmWhole));

        var before = CQ7Base.s_fSecPerFrm;
        try
        {
            CQ7Base.s_fSecPerFrm = 0.5f;
            transform.Tick(1);
            transform.Tick(My3D.FRAME_SELFPLAY);
            // Playing by itself adds 0.5 to frame 1. Frame 1.5 lies halfway between positions 10
            // and 20, but at key 0.75 of the scale track, whose rate is half as high: 1 + 2 * 0.75
            // = 2.5.
            Assert.Equal((1.5f, 15f, 2.5f), (transform.m_fFrmCur, transform.m_Matrix.Pos().x, transform.m_vScale.x));
            // 2.5 + 0.5 reaches the whole length of 3, so the next step lands on frame 0.
            transform.Tick(2.5f);
            transform.Tick(My3D.FRAME_SELFPLAY);
            Assert.Equal((0f, 0f), (transform.m_fFrmCur, transform.m_vPos.x));
        }
        finally
        {
            CQ7Base.s_fSecPerFrm = before;
        }
    }

    [Fact]
    public void A_damaged_file_fails_with_one_line()
    {
        using var files = new EngineFiles();
        var source = new CQ7Transform { m_szName = "door" };
        source.m_KeyPos.Duplicate(CQ7AnimKeyTests.Track(30, new __Vector3[20]));
        source.m_KeyRot.m_eType = CQ7AnimKey.KEY_QUATERNION;
        source.m_KeyRot.m_nCount = 5;
        source.m_KeyRot.m_pDatas = new __Quaternion[6];
        files.Damage(source);
    }
}
