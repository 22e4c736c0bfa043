using static Velquor.Core.LineColor;

namespace Velquor.Core;

/// <summary>The party board on a phone. Its announcements and messages are those of <see cref="CUIPartyBBS"/>, which stays hidden.</summary>
/// <remarks>In English: "mobile announcements".</remarks>
public sealed partial class CUIMobilIlan25 : CUIMobilYalniz25
{
    private const int Kinds = 3, SeatsOfAParty = 8;
    private const float LongestWait = 5, WhisperChoiceHolds = 0.5f;
    private const string AutoJoinKey = "vq_pano_otokatil";
    private const string KindChoice = "sel_tur", ZoneChoice = "sel_bolge", LevelChoice = "sel_seviye", AutoJoin = "btn_otokatil";

    private static CUIMobilIlan25? s_p;

    // Who was chosen to be whispered to, and when. In English: "target of the whisper".
    private static string? PmHedef;
    private static float s_fPmAn;

    // Made from the choice of levels when the layout lacks them. In English: "quick".
    private static readonly string[] s_Hizli = [ZoneChoice, AutoJoin];

    // How far levels may be from the player's; 0 for any. In English: "level range".
    private static readonly int[] s_SvAralik = [0, 5, 10];

    /// <summary>Read and write a number that the device keeps under a name.</summary>
    public static Func<string, int>? HostRead;
    public static Action<string, int>? HostWrite;

    // Whether a page was asked for, and until when it is waited for. In English: "wait" and "last wait".
    private bool m_bBekle;
    private float m_fBekleSon;

    // The data that shows. In English: "signature".
    private string m_szImza = "";

    // The filters: 1 for players, 2 for parties; the player's zone alone; the place in s_SvAralik. In English: "kind", "zone" and "level".
    private int m_iTur;
    private bool m_bBolge;
    private int m_iSvSuz;

    public override string MobilId => "mobil_seek";

    public override string Baslik => Q7Lang.L("Party board", "Parti İlanları");

    /// <summary>Whether this panel stands in for the board's window. In English: "mobile board".</summary>
    public static bool MobilPano25 => UiSets.Current == UiSet.Mobil && PrefabVar("mobil_seek");

    /// <summary>Whether invitations are accepted by themselves while the player's announcement stands; kept on the device. In English: "auto join".</summary>
    public static bool OtoKatil25
    {
        get => HostRead?.Invoke(AutoJoinKey) is > 0 or < 0;
        set => HostWrite?.Invoke(AutoJoinKey, value ? 1 : 0);
    }

    // In English: "board".
    private static CUIPartyBBS? Pano => PM?.m_pUIPartyBBS is { m_b25: true } board ? board : null;

    // In English: "in a party".
    private static bool Partide79 => PM?.m_pUIPartyOrForce.MemberCount() > 1;

    private static int OwnLevel => CGameBase.s_pPlayer?.m_InfoBase.iLevel ?? 0;

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>The player that was chosen a moment ago to be whispered to, told once. In English: "take the whisper's target".</summary>
    public static string? PmHedefAl()
    {
        var chosen = TimeGet() - s_fPmAn < WhisperChoiceHolds ? PmHedef : null;
        PmHedef = null;
        return chosen;
    }

    /// <summary>A page of the board has come. In English: "the board has come".</summary>
    public static void PanoGeldi25()
    {
        if (s_p is { IsShown: true } panel && Pano is { } board)
            panel.TakePage(board);
    }

    /// <summary>Asks for the page that shows once more. In English: "refresh".</summary>
    public static void Yenile79()
    {
        if (s_p is not { IsShown: true } panel || Pano is not { } board)
            return;
        panel.SendFilter();
        panel.Iste(board.MobilSayfa25);
        Tell(Q7Lang.L("Party board refreshed.", "Parti ilanları yenilendi."), Yellow);
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        LoadRows();
        MakeQuickChoices();
    }

    public override void OnOpen()
    {
        m_iAlt = 0;
        AskAnew();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (Pano is not { } board)
        {
            m_bBekle = false;
            return;
        }
        HideWindowOf(board);
        if (!m_bBekle)
            return;
        if (board.MobilImza25() != m_szImza)
            TakePage(board);
        else if (TimeGet() > m_fBekleSon)
            m_bBekle = false;
    }

    private static void Tell(string line, uint color) => PM?.Reply(line, color);

    private static void HideWindowOf(CUIPartyBBS board)
    {
        if (board.m_bVisible)
            board.SetVisible(false);
    }

    private void TakePage(CUIPartyBBS board)
    {
        m_szImza = board.MobilImza25();
        m_bBekle = false;
        m_iAlt = 0;
        m_Rows?.Basa();
        Ciz();
    }

    private void AskAnew()
    {
        SendFilter();
        Iste(0);
        Ciz();
    }

    private void SendFilter()
    {
        const byte players = 2, parties = 3;
        var zone = m_bBolge ? ZoneNumber.ToServer(CGameBase.s_pPlayer?.m_InfoExt.iZoneCur ?? 0) : 0;
        Pano?.MobilSuzgec25(m_iTur switch { 1 => players, 2 => parties, _ => 0 }, (byte)zone);
    }

    // In English: "ask".
    private void Iste(int page)
    {
        if (Pano is not { } board)
        {
            Txt(this, "txt_sayfa", "");
            return;
        }
        HideWindowOf(board);
        m_bBekle = true;
        m_fBekleSon = TimeGet() + LongestWait;
        board.MobilIste25(page);
    }

    private void MakeQuickChoices()
    {
        const int leastGap = 8;
        if (Find(LevelChoice) is not { } model)
            return;
        var (at, height) = (model.m_rcRegion, model.GetHeight());
        foreach (var (place, id) in s_Hizli.Index())
        {
            if (Find(id) != null || COfflineUI.CloneAt(model, model.m_pParent, at.left, at.top + (height + Math.Max(leastGap, height / 3)) * (place + 1)) is not { } copy)
                continue;
            copy.m_szID = id;
            UiNative25.CloneRenamed?.Invoke(copy);
        }
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "seek");

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        PmHedef = null;
        s_fPmAn = 0;
        s_asked = default;
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostRead = null;
        HostWrite = null;
    }
}
