namespace Velquor.Core;

/// <summary>The base of panels that have one layout for both sets of windows. In English: "mobile only".</summary>
public abstract class CUIMobilYalniz25 : CUIMobil25
{
    private const int Hour = 60, Day = 24 * Hour;

    // When it draws itself again, 0 for never. In English: "moment of drawing".
    private float m_fCizAn;

    /// <summary>The main procedure, null outside of the world.</summary>
    protected static CGameProcMain? PM => CGameProcedure.s_pProcMain;

    public override string PcId => MobilId;

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && m_fCizAn > 0 && TimeGet() >= m_fCizAn)
            Ciz();
    }

    /// <summary>A time in whole minutes, in its two largest units. In English: "duration".</summary>
    public static string Sure(int dakika)
    {
        var minutes = Math.Max(0, dakika);
        var (large, small, text) = minutes switch
        {
            >= Day => (minutes / Day, minutes % Day / Hour, Q7Lang.L("{0} d {1} h", "{0} gün {1} sa")),
            >= Hour => (minutes / Hour, minutes % Hour, Q7Lang.L("{0} h {1} min", "{0} sa {1} dk")),
            _ => (minutes, 0, Q7Lang.L("{0} min", "{0} dk")),
        };
        return Q7Lang.Fill(text, large, small);
    }

    /// <summary>Has the panel draw itself again in so many seconds: <see cref="CUIMobil25.Ciz"/> calls it to go on. In English: "draw later".</summary>
    protected void SonraCiz(float sn) => m_fCizAn = TimeGet() + sn;
}
