/*
 * Stores each switch as a number in the text options, under a key holding the character's ID, and
 * brings the buttons and the static set of active views into line with it. BindViewButtons has to
 * run before SyncCosViewOff25, which goes through the bound buttons only. A click on a view switch
 * stores the new value first and then refreshes buttons, character and server from what is stored.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The switches that each character keeps: the lock of the destroy cell, and what of its costume is hidden.
public sealed partial class CUIInventory
{
    private const string TrashLock = "TrashLock", RankerFx = "RankerFx";
    private const string HelmetView = "btn_helmetview", CostumeView = "btn_CosPreView", WingChoice = "btn_WingPreView_";

    /// <summary>
    /// Each name is both the control's id and its option key. "btn_WingPreView" lacks the final
    /// underscore, so it is a plain switch and not one of the wing choices.
    /// </summary>
    private static readonly string[] s_panelViews =
        [CostumeView, "btn_FairyView", "btn_emblePreView", "btn_WingPreView", WingChoice + "0", WingChoice + "1", WingChoice + "2", "btn_talisman"];

    /// <summary>Nothing can be destroyed.</summary>
    public bool m_bTrashLock;

    private readonly Dictionary<string, CQ7UIBase> m_ViewButtons = [];

    /// <summary>
    /// For an ID string X this gives "Inv_X_TrashLock"; without a player the middle stays empty.
    /// </summary>
    public static string OptKey(string key) => $"Inv_{Me?.IDString()}_{key}";

    /// <summary>
    /// Missing text, or text that is no integer, gives the fallback.
    /// </summary>
    public static int GetOption(string key, int otherwise) =>
        int.TryParse(COption25.GetText(OptKey(key), ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static void SetOption(string key, int value) => COption25.SetText(OptKey(key), value.ToString(CultureInfo.InvariantCulture));

    public static void SetToggleState(CQ7UIBase? control, bool on) =>
        (control as CQ7UIButton)?.SetState(on ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    public static bool IsToggleOn(CQ7UIBase? control) => control is CQ7UIButton { m_eState: UI_STATE_BUTTON_DOWN };

    public void ApplyTrashLock()
    {
        m_pLockImg?.SetVisible(m_bTrashLock);
        SetToggleState(m_pBtnTrashLock, m_bTrashLock);
    }

    /// <summary>Shows the view switches as they are stored, and tells the characters which are on.</summary>
    public void SyncCosViewOff25()
    {
        // The set is static, so views switched on earlier would linger without this.
        CPlayerBase.s_OfflineCosViewOff.Clear();
        foreach (var (id, button) in m_ViewButtons)
        {
            SetToggleState(button, IsOn(id));
            if (IsOn(id))
                CPlayerBase.s_OfflineCosViewOff.Add(id);
        }
    }

    /// <summary>What the character hides, as the server keeps it: the player may have chosen it on another device.</summary>
    public void TakeHiding(bool helmet, bool costume)
    {
        // Stored before the sync, which reads the options back. Nothing is sent to the server from
        // here, unlike after a click.
        if ((IsOn(HelmetView), IsOn(CostumeView)) == (helmet, costume))
            return;
        SetOption(HelmetView, helmet ? 1 : 0);
        SetOption(CostumeView, costume ? 1 : 0);
        SyncCosViewOff25();
    }

    /// <summary>
    /// Until something is stored, the ranker effect and wing choice 0 count as on and the others as
    /// off.
    /// </summary>
    private static bool IsOn(string key) => GetOption(key, key is RankerFx or WingChoice + "0" ? 1 : 0) != 0;

    private static bool FlipOption(string key)
    {
        var on = !IsOn(key);
        SetOption(key, on ? 1 : 0);
        return on;
    }

    private void BindViewButtons()
    {
        m_ViewButtons.Clear();
        foreach (var id in s_panelViews.Append(HelmetView))
        {
            if (Optional(id == HelmetView ? this : m_pCosBase!, id) is { } button)
                m_ViewButtons[id] = button;
        }
    }

    private void ReadOptions()
    {
        if (!m_bOffline2622Ready)
            return;
        // On mobile the lock stays off whatever is stored, as its button is hidden and could not
        // release it. The stored value is left alone.
        m_bTrashLock = IsOn(TrashLock) && !COfflineUI.Mobil25;
        m_pBtnTrashLock?.SetVisible(!COfflineUI.Mobil25);
        ApplyTrashLock();
        SyncCosViewOff25();
        SetToggleState(m_pBtnRankerFx, IsOn(RankerFx));
    }

    private bool ToggleView(CQ7UIBase sender)
    {
        // With no match the default entry has a null key, so a sender that is no view switch gives
        // false.
        if (m_ViewButtons.FirstOrDefault(entry => entry.Value == sender).Key is not { } id)
            return false;
        if (IsWingChoice(id))
        {
            // Wing choices exclude each other: a click on 1 stores 0, 1, 0, and a second click on
            // it leaves it on.
            foreach (var choice in m_ViewButtons.Keys.Where(IsWingChoice))
                SetOption(choice, choice == id ? 1 : 0);
        }
        else
        {
            FlipOption(id);
        }
        SyncCosViewOff25();
        Me?.OfflineCospreApply();
        if (id is HelmetView or CostumeView)
            Main?.MsgSend_Helmet25(IsOn(HelmetView), IsOn(CostumeView));
        return true;

        static bool IsWingChoice(string id) => id.StartsWith(WingChoice, StringComparison.Ordinal);
    }
}
