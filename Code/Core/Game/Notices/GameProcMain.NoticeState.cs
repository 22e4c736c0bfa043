namespace Velquor.Core;

// The notices of the server.
public partial class CGameProcMain
{
    /// <summary>When the first one came (duyuru ilk: first notice); -1 before.</summary>
    public float m_fDuyuruIlk81;

    private void ForgetNotices()
    {
        m_fDuyuruIlk81 = -1;
    }
}
