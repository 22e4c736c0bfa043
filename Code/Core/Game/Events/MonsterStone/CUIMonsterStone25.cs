using System.Globalization;

namespace Velquor.Core;

/// <summary>On small screens, the time that is left in the dungeon of a monster stone.</summary>
public sealed class CUIMonsterStone25 : CUIMobilYalniz25
{
    private const string Layout = "mobil_ms";
    private const int NotDrawn = -1, Minute = 60;

    private static CUIMonsterStone25? s_p;

    private float m_fBitis; // In English: "end".
    private int m_iSonSn = NotDrawn; // The seconds that show. In English: "last seconds".

    public override bool CloseOnWorkHide25 => false;

    public override string MobilId => Layout;

    public override string Baslik => "Monster Stone";

    /// <summary>The server has told how long the dungeon stays open; 0 when it closes.</summary>
    public static void OnTimer25(int seconds)
    {
        if (!CGameProcMain.MobilSet25(Layout))
            return;
        if (MsBolgesi(PlayerZone()) && seconds > 0)
            Get(ref s_p)?.Start(seconds);
        else if (s_p is { m_bVisible: true } open)
            open.Close();
    }

    /// <summary>Whether a zone is a monster stone's dungeon. In English: "monster stone zone".</summary>
    public static bool MsBolgesi(int zone) => zone is >= 81 and <= 83 or >= 810 and <= 839;

    /// <summary>The seconds that are left, of which a part counts whole. In English: "remaining seconds".</summary>
    public int KalanSn() => Math.Max(0, (int)MathF.Ceiling(m_fBitis - TimeGet()));

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (!MsBolgesi(PlayerZone()) || KalanSn() < 1)
        {
            Close();
            return;
        }
        Ciz();
        PortSayaciGizle();
    }

    /// <summary>A touch of it does nothing.</summary>
    public override bool OnSlot(string szID, CQ7UIBase pNode) => true;

    protected override void Yazilar()
    {
        base.Yazilar();
        Txt(this, "txt_baslik", Q7Lang.L("Monster Stone", "Canavar Taşı"));
    }

    protected override void Ciz()
    {
        var left = KalanSn();
        if (left == m_iSonSn)
            return;
        m_iSonSn = left;
        Txt(this, "txt_sure", string.Create(CultureInfo.InvariantCulture, $"{left / Minute:00} : {left % Minute:00}"));
    }

    private void Start(int seconds)
    {
        m_iSonSn = NotDrawn;
        m_fBitis = TimeGet() + seconds;
        Ciz();
        if (!m_bVisible)
            Open();
        PortSayaciGizle();
    }

    /// <summary>Hides the general timer, which would show the same. In English: "hide the ported counter".</summary>
    private static void PortSayaciGizle()
    {
        if (PM?.m_pUITimer25 is { m_bVisible: true } timer)
            timer.SetVisible(false);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
