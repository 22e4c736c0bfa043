/*
 * Runs the window with the tower's ranking and its stage buttons. Open2622 asks for the list,
 * RecvList fills m_Rows, m_iOpenStages and m_iEntrances from the answer, and Refresh writes them
 * into the window. A click on a stage stores m_iChapter and either sends the request at once or
 * first asks about a certificate; the answer to that question comes back through OnMsgBox. A timer
 * message hides the window by way of Hide.
 */
using static Velquor.Core.COffline2622Torvek;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The tower's best, the player's result, and the buttons of the stages, which ask to enter.</summary>
public sealed partial class COffline2622TorvekRank : COffline2622Window
{
    public const int BEHAVIOR_OFFLINE_TORVEK_CERTIFICATE = 112, BEHAVIOR_OFFLINE_TORVEK_TOWN = 113;

    internal const string StageButton = "Btn_Chapter";

    private const int Stages = 5, LastRanked = 100;
    private const uint CertificateText = 40078, NoEntranceText = 40079, UnrankedText = 40089, TownText = 42015;

    public static COffline2622TorvekRank? s_pInstance;

    /// <summary>The rows before the player's in the last list; -1 before the first.</summary>
    public static int RowsRead = -1;

    /// <summary>The five best, and the player's result.</summary>
    public readonly Row[] m_Rows = new Row[Own + 1];

    /// <summary>How many stages the character may choose, and how often it may still enter.</summary>
    public uint m_iOpenStages = 1, m_iEntrances;

    /// <summary>The stage that was chosen last, from 0 on.</summary>
    public int m_iChapter;

    /// <summary>
    /// Asking makes the window if there is none yet. False means that it could not be made, and
    /// callers then use the plainer windows.
    /// </summary>
    public static bool Available => Get() != null;

    public static uint Entrances => s_pInstance?.m_iEntrances ?? 0;

    public static COffline2622TorvekRank? Get()
    {
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        s_pInstance = Made<COffline2622TorvekRank>(null, @"ui\re_torvek_rank.uif", 40);
        OfflineUI.FitLabels(s_pInstance);
        return s_pInstance;
    }

    /// <summary>Asks for the list, whose answer opens the window.</summary>
    public static void Open2622()
    {
        if (Available)
            Send(SUB_LIST);
    }

    public static void Hide()
    {
        if (s_pInstance is { m_bVisible: true })
            s_pInstance.Close();
    }

    public static void SendEnter()
    {
        if (s_pInstance == null)
            return;
        // The bag is counted at the moment of sending, so a certificate that went away while the
        // question was open is sent as 0. One that is there is named even when entrances are left.
        var item = CountInBag(CERTIFICATE_OF_TORVEK) > 0 ? CERTIFICATE_OF_TORVEK : 0;
        Send([SUB_ENTER, .. BitConverter.GetBytes(item), (byte)(s_pInstance.m_iChapter + 1)]);
    }

    /// <summary>Takes the answers to the tower's two questions.</summary>
    public static void OnMsgBox(int behaviour, bool yes)
    {
        if (!yes)
            return;
        // The behaviour is the number given to MessageBoxPost with the question, and it tells
        // which of the two was answered.
        if (behaviour == BEHAVIOR_OFFLINE_TORVEK_CERTIFICATE)
            SendEnter();
        else if (behaviour == BEHAVIOR_OFFLINE_TORVEK_TOWN)
            Send(SUB_TOWN);
    }

    public static void AskTown() =>
        CGameProcedure.MessageBoxPost(COffline2622Torvek.Text(TownText, "Do you wish to return to town?"), "", MB_YESNO, BEHAVIOR_OFFLINE_TORVEK_TOWN);

    public void Refresh()
    {
        for (var i = 0; i < m_Rows.Length; i++)
        {
            var row = m_Rows[i];
            // Only the five ranked rows go blank without a name; the player's row shows its time
            // and room even when they are 0.
            var isEmpty = i < Own && row.Name.Length == 0;
            Text($"str_Board{i}0", row.Name);
            Text($"str_Board{i}1", isEmpty ? "" : Time(row.Time));
            Text($"str_Board{i}2", isEmpty ? "" : $"{row.Room}");
        }
        // Ranks 1 to 100 show as numbers. All others, such as 0 from an empty row or the marker
        // 255, show the text for unranked.
        Text("str_MyRank", m_Rows[Own].Rank is >= 1 and <= LastRanked and var rank ? $"{rank}" : COffline2622Torvek.Text(UnrankedText, "Offranked"));
        Text("str_EnterCount", $"{m_iEntrances}");
        for (var stage = 1; stage <= Stages; stage++)
            Enable(this, $"{StageButton}{stage}", stage <= m_iOpenStages);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!id.StartsWith(StageButton, StringComparison.OrdinalIgnoreCase))
            return base.OnButton(id, sender);
        // A stage that is out of range or not yet open ends here with true, so the click counts as
        // handled and nothing is sent.
        if (!int.TryParse(id.AsSpan(StageButton.Length), out var stage) || stage is < 1 or > Stages || stage > m_iOpenStages)
            return true;
        // Btn_Chapter3 stores 2, and SendEnter adds the 1 again. It must be stored before the
        // question is asked, because SendEnter reads it only when the answer comes.
        m_iChapter = stage - 1;
        if (m_iEntrances > 0)
            SendEnter();
        else if (CountInBag(CERTIFICATE_OF_TORVEK) == 0)
            CGameProcedure.MessageBoxPost(COffline2622Torvek.Text(NoEntranceText, "No entrance left."), "", MB_OK);
        else
            CGameProcedure.MessageBoxPost(COffline2622Torvek.Text(CertificateText, "Use a Certificate of Torvek?"), "", MB_YESNO, BEHAVIOR_OFFLINE_TORVEK_CERTIFICATE);
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetWindow()
    {
        WindowSetUp.Drop(ref s_pInstance);
        // The next character starts as if no list had come yet.
        RowsRead = -1;
    }
}
