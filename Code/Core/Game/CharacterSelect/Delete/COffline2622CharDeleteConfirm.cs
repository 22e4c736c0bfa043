/*
 * Shows the chosen character with a warning and holds back btn_yes until the waiting time is over.
 * Start fills the window and notes the time, Tick moves the bar and enables the button once, and a
 * yes leads to the keypad through OpenCode.
 */
namespace Velquor.Core;

/// <summary>Asks whether a character is really to be deleted, and takes a yes only after some seconds.</summary>
public sealed class COffline2622CharDeleteConfirm : COffline2622Window
{
    private const int Full = 100;

    private float m_fStart;
    private bool m_bEnabled;
    private CQ7UIProgress? m_pTime;

    /// <summary>
    /// The share of the waiting time that has passed; it grows beyond 1, so Tick caps it for the
    /// bar.
    /// </summary>
    private float Waited => (TimeGet() - m_fStart) / COffline2622CharDelete.CONFIRM_WAIT;

    public void Start(int slot)
    {
        COffline2622CharDelete.FillRow(Find("grp_info"), slot);
        Show("grp_choice", true);
        Text("text_notice_0", Q7Lang.Ui("Are you sure you want to delete this character?"));
        Text("text_notice_1", Q7Lang.Ui("Deleted characters cannot be restored,"));
        Text("text_notice_2", Q7Lang.Ui("so please choose carefully."));
        m_pTime = Find<CQ7UIProgress>("prg_time");
        m_pTime?.SetRange(0, Full);
        m_pTime?.SetCurValue(0);
        m_fStart = TimeGet();
        Enable(this, "btn_yes", m_bEnabled = false);
        Open();
    }

    public override void Tick()
    {
        base.Tick();
        // Once the button is enabled the bar is full and nothing is left to update until the next
        // Start.
        if (!m_bVisible || m_bEnabled)
            return;
        var waited = Waited;
        m_pTime?.SetCurValue((int)(Math.Min(1, waited) * Full));
        if (waited >= 1)
            Enable(this, "btn_yes", m_bEnabled = true);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            // The time is checked here again, so an early press is swallowed whatever state the
            // button is in.
            case "btn_yes" when Waited < 1:
                return true;
            case "btn_yes":
                Close();
                COffline2622CharDelete.OpenCode();
                return true;
            case "btn_cancel":
                Close();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }
}
