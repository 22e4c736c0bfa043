namespace Velquor.Core;

/// <summary>Where fingers spend free points: on the stats or on the trees of skills. The player collects points, and sends them together.</summary>
/// <remarks>In English: "mobile stats".</remarks>
public sealed partial class CUIMobilStat25 : CUIMobilYalniz25
{
    private const int Rows = 5, MasterRow = 3, FirstTree = 5;
    private const float CheckEvery = 0.5f;
    private const string Undo = "btn_geri_al", Confirm = "btn_onayla";

    private static CUIMobilStat25? s_p;

    // In English: "button". In the order of the rows.
    private static readonly string[] s_Dugme = ["btn_str", "btn_hp", "btn_dex", "btn_mp", "btn_int"];

    /// <summary>As the server numbers the stats. In English: "kind".</summary>
    private static readonly byte[] s_Tur = [1, 2, 3, 5, 4];

    // In English: "name".
    private static readonly string[] s_Ad = ["STR", "HP", "DEX", "MP", "INT"];

    // Points that are not sent yet. In English: "waiting".
    private readonly int[] m_Bekleyen = new int[Rows];

    // Whether skills get the points. In English: "skill".
    private bool m_bBeceri;

    // When the rows are looked at again. In English: "moment of drawing".
    private float m_fCizAn;

    /// <summary>Arranges the engine's objects of the panel for the rows that show; true for those of skills.</summary>
    public static Action<CUIMobilStat25, bool>? HostArrange25;

    public override string MobilId => "mobil_char";

    public override string Baslik => m_bBeceri
        ? Q7Lang.L("Distribute skill points", "Yetenek Dağıt")
        : Q7Lang.L("Distribute stats", "Stat Dağıt");

    /// <summary>Whether the panel stands open for skills. In English: "skill mode".</summary>
    public static bool BeceriKipi25 => s_p is { IsShown: true, m_bBeceri: true };

    // In English: "free".
    private int Serbest => m_bBeceri ? BeceriSerbest : StatSerbest;

    // In English: "sum".
    private int Toplam => m_Bekleyen.Sum();

    // In English: "what is left".
    private int Kalan => Math.Max(0, Serbest - Toplam);

    /// <summary>Opens the panel for the stats, when there are points to spend, and collects the first one.</summary>
    /// <param name="iStat">The row that was pressed.</param>
    public static void Open25(int iStat)
    {
        if (StatSerbest >= 1)
            OpenWith(iStat, forSkills: false);
    }

    /// <summary>The same for a tree of skills. In English: "open for skills".</summary>
    public static void BeceriAc25(int tree)
    {
        if (CGameBase.s_pPlayer is not { } me)
            return;
        if (CUISkillTreeDlg.MobilKademe25(me.m_InfoBase.eClass) == CUISkillTreeDlg.TierBeginner)
        {
            COffline2622Window.SystemMsg(Q7Lang.L("Skill points can be distributed after the first job change.",
                "Yetenek puanları 1. iş değişiminden sonra dağıtılabilir."));
        }
        else if (BeceriSerbest >= 1)
        {
            OpenWith(tree, forSkills: true);
        }
        else
        {
            CGameProcedure.s_pProcMain?.MsgOutput(fmt.format_text_resource(CUISkillTreeDlg.TextNoPoints), LineColor.Loss);
        }
    }

    public static void Toggle25()
    {
        if (s_p is { IsShown: true, m_bBeceri: false } open)
            open.Close();
        else
            Get(ref s_p)?.Kip(false);
    }

    /// <summary>Closes the panel, and nothing that was collected is sent. In English: "close".</summary>
    public static void Kapat25()
    {
        if (s_p is not { IsShown: true } panel)
            return;
        Array.Clear(panel.m_Bekleyen);
        panel.Close();
    }

    /// <summary>The character's window has opened. In English: "character opened".</summary>
    public static void KarakterAcildi25()
    {
        if (BeceriKipi25)
            s_p!.Close();
    }

    /// <summary>The skill tree has opened, beside which the panel may stay. In English: "skills opened".</summary>
    public static void BeceriAcildi25()
    {
    }

    /// <summary>A window that the panel may belong to has closed. In English: "window closed".</summary>
    public static void PencereKapandi25(string szId)
    {
        if (s_p is { IsShown: true } panel && szId == "re_skill" == panel.m_bBeceri)
            panel.Close();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || TimeGet() < m_fCizAn)
            return;
        if (m_bBeceri && Agac is not { m_bVisible: true })
        {
            Close();
            return;
        }
        TakeBackExcess();
        Ciz();
    }

    public override void OnOpen()
    {
        Array.Clear(m_Bekleyen);
        Txt(this, "txt_baslik_pencere", Baslik);
        MobilDuzen25();
        Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (Array.IndexOf(s_Dugme, szID) is >= 0 and var row)
        {
            Ekle(row);
            return true;
        }
        switch (szID)
        {
            case Undo:
                Array.Clear(m_Bekleyen);
                Ciz();
                return true;
            case Confirm:
                Send();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Opens the panel for skills or for stats, or turns it to them. In English: "mode".</summary>
    public void Kip(bool bBeceri)
    {
        if (IsShown && m_bBeceri == bBeceri)
            return;
        m_bBeceri = bBeceri;
        if (IsShown)
            OnOpen();
        else
            Open();
    }

    /// <summary>Collects one more point for a row. In English: "add".</summary>
    public void Ekle(int i)
    {
        if (Kalan == 0)
            return;
        if (m_bBeceri)
        {
            if (!BeceriSatirAcik(i) || Agac == null)
                return;
            if (SimdikiDeger83(i) + m_Bekleyen[i] >= CGameBase.s_pPlayer!.m_InfoBase.iLevel)
            {
                SystemMsg(Q7Lang.L("A skill tree cannot go above your level.", "Bir ağacın puanı seviyeni geçemez."));
                return;
            }
        }
        else if (!CUIState.MayRaise(i, m_Bekleyen[i]))
        {
            return;
        }
        m_Bekleyen[i]++;
        Ciz();
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        MobilDuzen25();
    }

    /// <summary>Fits the panel to the rows that show. In English: "mobile arrangement".</summary>
    public void MobilDuzen25()
    {
        if (Mobil)
            HostArrange25?.Invoke(this, m_bBeceri);
    }

    private static void OpenWith(int row, bool forSkills)
    {
        if (Get(ref s_p) is not { } panel)
            return;
        panel.Kip(forSkills);
        panel.Ekle(row);
    }

    // What was spent elsewhere meanwhile is missing here, from the last row on.
    private void TakeBackExcess()
    {
        var excess = Toplam - Serbest;
        for (var row = Rows - 1; row >= 0 && excess > 0; row--)
        {
            var back = Math.Min(excess, m_Bekleyen[row]);
            m_Bekleyen[row] -= back;
            excess -= back;
        }
    }

    // One request for each point.
    private void Send()
    {
        if (Toplam == 0)
            return;
        Action<int>? spend = m_bBeceri
            ? Agac is { } tree ? row => tree.PointPushUpButton(FirstTree + row) : null
            : PM?.StatePage is { } page ? row => page.MsgSendAblityPointChange(s_Tur[row], 1) : null;
        if (spend == null)
            return;
        for (var row = 0; row < Rows; row++)
        {
            for (; m_Bekleyen[row] > 0; m_Bekleyen[row]--)
                spend(row);
        }
        Close();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "stat");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostArrange25 = null;
}
