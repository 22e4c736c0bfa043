/*
 * Lets the player place rebirth points on five rows and sends what was added to each. Open25 sets
 * the starting values and the number of points, the arrow buttons change m_Add through MovePoint,
 * and Show rewrites the texts after each change. Rows, m_Base and m_Add share one index, so the
 * order of Rows is also the order in which the additions go out.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Spreads the two points of a new rebirth over the five stats, or all points of the earlier ones anew.</summary>
public sealed class CUIRebirth25 : CUIClanSub25
{
    private const int PointsOfARebirth = 2;

    /// <summary>What the ids of each stat's row are made of.</summary>
    public static readonly string[] Rows = ["str", "sta", "dex", "int", "map"];

    /// <summary>What each row held before, and what it has got here.</summary>
    public readonly int[] m_Base = new int[Rows.Length], m_Add = new int[Rows.Length];

    public bool m_bReset;
    public int m_iPoints;

    /// <summary>
    /// Derived at each call from m_Add, so it needs no update of its own when a point moves.
    /// </summary>
    public int Left => m_iPoints - m_Add.Sum();

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The ids of these texts follow more than one pattern, so five are built from Rows and
        // five are listed. One that is not found is skipped.
        foreach (var id in Rows.Select(row => $"text_{row}02").Concat(["map02", "int02", "sta02", "dex_02", "str_02"]))
            F(id)?.SetVisible(false);
        return true;
    }

    public void Open25(bool reset)
    {
        var own = CGameBase.s_pPlayer!.m_InfoExt;
        m_bReset = reset;
        // A reset starts each row at 0, since all earlier points are placed anew; otherwise the
        // rows start from what the player already has.
        for (var row = 0; row < Rows.Length; row++)
            (m_Base[row], m_Add[row]) = (reset ? 0 : own.byRebStatBuff[row], 0);
        // At rebirth level 3 a reset gives 2 * 3 = 6 points to place, while a new rebirth gives 2
        // * 1 = 2.
        m_iPoints = PointsOfARebirth * (reset ? own.iRebirthLevel : 1);
        Set("string_MainTitle", reset
            ? Q7Lang.L("Rebirth Point Reset", "Rebirth Puanı Sıfırlama")
            : Q7Lang.L("Rebirth Point Distribution", "Rebirth Puanı Dağıtımı"));
        Show();
        Open25();
    }

    public void Show()
    {
        for (var row = 0; row < Rows.Length; row++)
            Set($"text_{Rows[row]}01", (m_Base[row] + m_Add[row]).ToString(CultureInfo.InvariantCulture));
        Set("text_bonus", Left.ToString(CultureInfo.InvariantCulture));
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        if (sender.HasId("btn_ok"))
            Confirm();
        else if (sender.HasId("btn_cancel"))
            SetVisible(false);
        else
            return MovePoint(sender) || base.ReceiveMessage(sender, message);
        return true;
    }

    private bool MovePoint(CQ7UIBase button)
    {
        for (var row = 0; row < Rows.Length; row++)
        {
            // With no point left the click adds 0 but still counts as handled, so Left cannot fall
            // below 0 here. The other arrow stops at 0, so only points added in this window can be
            // taken back.
            if (button.HasId($"btn_{Rows[row]}_right"))
                m_Add[row] += Left > 0 ? 1 : 0;
            else if (button.HasId($"btn_{Rows[row]}_left"))
                m_Add[row] = Math.Max(0, m_Add[row] - 1);
            else
                continue;
            Show();
            return true;
        }
        return false;
    }

    private void Confirm()
    {
        var main = CGameProcedure.s_pProcMain;
        // The window stays open until each point is placed.
        if (Left != 0)
        {
            main?.MsgOutput(Q7Lang.L("Distribute all bonus points first.", "Önce tüm bonus puanları dağıtın."), LineColor.Loss);
            return;
        }
        main?.MsgSend_Rebirth25(m_bReset, m_Add);
        SetVisible(false);
    }
}
