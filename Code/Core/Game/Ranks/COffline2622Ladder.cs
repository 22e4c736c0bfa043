/*
 * Shows the standing of the battle in the player's zone and asks for it anew every three seconds
 * while open. TickKeys and Toggle25 open and close it, Ask sends the question through HostRequest,
 * and the answer comes back to Fill. The type of battle ties these together: Toggle25 takes it
 * from the zone, Ask sends it, and Fill drops an answer of another type.
 */
namespace Velquor.Core;

/// <summary>How the border battle or the chaos battle stands. Alt opens and closes it in their zones, on phones a row of the menu.</summary>
public sealed class COffline2622Ladder : COffline2622Window
{
    public const int ROWS = 18, ZONE_BDW = 84, ZONE_CHAOS = 85;
    /// <summary>
    /// The first two are the kinds that the server's messages carry. The third marks a list without
    /// deaths, where FillRow writes "-".
    /// </summary>
    public const int BorderBattle = 2, ChaosBattle = 3, NoDeaths = -1;

    private const string Title = "Current Battle Status";
    private const float SecondsBetweenAsks = 3;
    private const uint OwnColor = 0xFFFFFF00, OtherColor = 0xFFFFFFFF;

    public static COffline2622Ladder? s_pInstance;
    public static Action<int>? HostRequest;

    /// <summary>The scores of the nations in the border battle.</summary>
    public static int s_iBdwDorvask25, s_iBdwVant25;

    public int m_iType;

    private float m_fNextAsk;
    private CQ7UIString? m_pTitle;

    public readonly record struct Row(string Name, int Nation, int Kills, int Deaths);

    /// <summary>
    /// Gives 0 outside the two battle zones, which callers take as "no battle".
    /// </summary>
    public static int TypeOfZone() => ZoneNumber.ToServer(PlayerZone()) switch
    {
        ZONE_BDW => BorderBattle,
        ZONE_CHAOS => ChaosBattle,
        _ => 0,
    };

    public static void TickKeys()
    {
        // Leaving the battle zone closes the window without any key.
        if (TypeOfZone() == 0)
        {
            if (s_pInstance is { m_bVisible: true })
                s_pInstance.Close();
        }
        else if (CGameProcedure.s_pLocalInput is { IsAltStruck: true } && !CGameProcedure.IsTyping)
        {
            Toggle25();
        }
    }

    /// <summary>Opens or closes the list of the battle in the player's zone.</summary>
    public static void Toggle25()
    {
        var type = TypeOfZone();
        if (type == 0)
        {
            SystemMsg(Q7Lang.L("There is no battle in this zone.", "Bu bölgede savaş yok."));
            return;
        }
        if (Get() is not { } window)
            return;
        // The rows of another battle must not show until the answer comes.
        if (window.m_iType != type)
            window.Clear();
        // Set before Ask, which sends it, and before the answer, which Fill compares with it.
        window.m_iType = type;
        window.Toggle();
        if (window.m_bVisible)
            window.Ask();
    }

    public static COffline2622Ladder? Get() => s_pInstance = Made(s_pInstance, @"ui\re_ladder_chaos.uif", 40);

    public static void Fill(int type, IReadOnlyList<Row> rows, long exp, long premium)
    {
        // An answer can arrive after the window was closed or turned to another battle; its rows
        // must not show then.
        if (s_pInstance is not { m_bVisible: true } window || window.m_iType != type)
            return;
        // FillRow only makes rows visible, so those of a longer earlier list have to be hidden
        // here.
        window.Clear();
        window.m_pTitle?.SetString(type == BorderBattle
            ? $"Dorvask {COffline2622Score.s_iBdwDorvask} : {COffline2622Score.s_iBdwVant} Vantiel"
            : Q7Lang.L(Title, "Güncel Savaş Durumu"));
        // Rows keep the order they come in, and their index gives the rank. Those beyond the 18th
        // are left out.
        for (var i = 0; i < Math.Min(ROWS, rows.Count); i++)
            window.FillRow(i, rows[i]);
        window.Text("txt_exp", Num(exp));
        window.Text("txt_exp_premium", Num(premium));
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The title is found by the text it has in the layout, so this must happen before Fill
        // writes another. If it is not found, Fill leaves the title alone.
        m_pTitle = COfflineUI.FindString(this, Title);
        Clear();
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && TimeGet() >= m_fNextAsk)
            Ask();
    }

    public void Ask()
    {
        // Counted from the question and not from the answer, so a lost answer only means asking
        // again three seconds later.
        m_fNextAsk = TimeGet() + SecondsBetweenAsks;
        HostRequest?.Invoke(m_iType);
    }

    public void Clear()
    {
        for (var i = 0; i < ROWS; i++)
            Show($"grp_user_{i}", false);
        Text("txt_exp", "0");
        Text("txt_exp_premium", "0");
    }

    private void FillRow(int index, Row row)
    {
        if (Find($"grp_user_{index}") is not { } group)
            return;
        // Any nation other than Dorvask is treated as Vantiel below.
        var (byNations, isDorvask) = (m_iType == BorderBattle, row.Nation == GameDef.NATION_DORVASK);
        var isOwn = IsOwnName(row.Name);
        // In the chaos battle a fighter's own kills and deaths decide, in the border battle the
        // scores of the nations. A tie counts as winning: 5 kills and 5 deaths show "_win".
        var wins = !byNations ? row.Kills >= row.Deaths : isDorvask ? s_iBdwDorvask25 >= s_iBdwVant25 : s_iBdwVant25 >= s_iBdwDorvask25;
        group.SetVisible(true);
        Text(group, "txt_rank", $"{index + 1}");
        Text(group, "txt_name", (!byNations ? "" : isDorvask ? "[Dorvask] " : "[Vantiel] ") + row.Name);
        Text(group, "txt_kill", $"{row.Kills}");
        Text(group, "txt_death", row.Deaths < 0 ? "-" : $"{row.Deaths}");
        Str(group, "txt_name")?.SetColor(isOwn ? OwnColor : OtherColor);
        Show(group, "img_myself_bg", isOwn);
        Show(group, "_win", wins);
        Show(group, "_lose", !wins);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "battle");

    [Reset(Lifetime.Character)]
    private static void ResetLadder()
    {
        s_pInstance?.Dispose();
        s_pInstance = null;
        // BattleStatus.Load sets a callback only where there is none, so clearing it lets the next
        // call set it again.
        HostRequest = null;
        s_iBdwDorvask25 = 0;
        s_iBdwVant25 = 0;
    }
}
