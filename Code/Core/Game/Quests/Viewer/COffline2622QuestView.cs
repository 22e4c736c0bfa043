/*
 * Runs the single window that presents a quest, exchange or daily quest and passes the player's
 * decision to the host. Show stores the data, brings back the remembered reward option and draws
 * through Refresh; OnButton then leads to Choose, Accept or AskToGiveUp. The result leaves through
 * AcceptAction or the static Host callbacks. Chosen options are kept by quest id outside the
 * window, so they outlast closing it and end with the character reset.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>Shows one quest, exchange or daily quest: what it is about, needs and gives.</summary>
public sealed partial class COffline2622QuestView : COffline2622Window, IBesideWindow
{
    /// <summary>The <see cref="Data.QuestId"/> of daily quests.</summary>
    public const int DailyQuest = -1;

    private const string Layout = @"ui\re_quest_viewer.uif";
    private const int MoveBar = 40, GapBeside = 4, NoChoice = -1;

    public static COffline2622QuestView? s_pInstance;
    public static Action<int>? HostAccept, HostAbandon;
    public static Action<int, int>? HostComplete;

    // The option that the player has chosen for each quest. He may do so when he accepts it, and is paid much later.
    private static readonly Dictionary<int, int> s_choices = [];

    private Data? m_pData;
    /// <summary>
    /// An index into the quest's options, or NoChoice when it has none. Show limits a remembered
    /// index to the last option: a stored 3 with two options becomes 1, and a quest without a
    /// stored choice starts at 0.
    /// </summary>
    private int m_iChoice = NoChoice;
    private CQ7UIString? m_pNote;
    private UiMessageRoom _room;

    public static void Show(Data? data)
    {
        if (data == null || (s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } view)
            return;
        (view.m_pData, view.m_iChoice) = (data, data.Options.Count > 0 ? Math.Min(s_choices.GetValueOrDefault(data.QuestId), data.Options.Count - 1) : NoChoice);
        // Filled before it opens, so that the previous quest does not show.
        view.Refresh();
        view.Open();
        var height = (int)s_CameraData.vp.Height;
        // Only the lower edge is tested. A window 500 high that ends at 800 on a screen of 720
        // moves up to 220; one taller than the screen starts at 0.
        if (view.m_rcRegion.bottom > height)
        {
            view.SetPos(view.m_rcRegion.left, Math.Max(0, height - view.GetHeight()));
            view.Movable();
        }
        // Comes after the move above, because KeepBeside compares with the viewer's final place.
        view.PlaceBeside();
    }

    /// <summary>Moves the windows that belong to it.</summary>
    public void PlaceBeside()
    {
        KeepBeside(COffline2622QuestMap.s_pInstance);
        KeepBeside(COffline2622Requital.s_pInstance);
    }

    /// <summary>Closes the viewer when it shows a quest or, below 1, anything.</summary>
    public static void Hide(int questId)
    {
        // The id of daily quests is below 1 too, so hiding one closes whatever is shown.
        if (MobilVeri25 is { } shown && (questId < 1 || questId == shown.QuestId))
            s_pInstance!.Close();
    }

    /// <summary>Moves a window sideways when it covers the viewer.</summary>
    public static void KeepBeside(CQ7UIBase? other)
    {
        if (s_pInstance is not { m_bVisible: true, m_rcRegion: var own } || other is not { m_bVisible: true, m_rcRegion: var its })
            return;
        // Edges that merely touch are no overlap: with own.right and its.left both at 300, the
        // other window stays.
        if (its.left >= own.right || its.top >= own.bottom || own.left >= its.right || own.top >= its.bottom)
            return;
        // The right side is tried first. For a viewer from 350 to 650 and a window 300 wide, a
        // screen of 1024 gives 654, while one of 900 gives 46 on the left.
        var fitsRight = own.right + GapBeside + other.GetWidth() <= s_CameraData.vp.Width;
        other.SetPos(fitsRight ? own.right + GapBeside : Math.Max(0, own.left - other.GetWidth() - GapBeside), its.top);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        ShowAll(false, "btn_hide", "premium", "btn_menu_0", "btn_menu_1", "btn_prev", "btn_next", "text_page");
        m_pNote = Str("txt_note");
        FixShortStrings(this);
        return true;
    }

    public override void Close()
    {
        // The icons go with each closing; the next Show fills the cells again through Refresh.
        DropCellIcons();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Presses on reward and need cells end here even when they choose nothing, so the base
        // class does not see them.
        if (id.StartsWith(RewardButton, StringComparison.Ordinal) || id.StartsWith(NeedButton, StringComparison.Ordinal))
        {
            if (sender.m_pParent?.m_szID.StartsWith(OptionRow, StringComparison.Ordinal) == true)
                Choose(NumberAfter(RewardButton, id));
            return true;
        }
        switch (id)
        {
            // Without data none of the guarded cases match, and the press goes to the base class.
            case "btn_npc" when m_pData != null:
                COffline2622QuestMap.ShowByQuest(m_pData.QuestId);
                KeepBeside(COffline2622QuestMap.s_pInstance);
                return true;
            case "btn_accept" when m_pData != null:
                Accept(m_pData);
                return true;
            case "btn_giveup" when m_pData != null:
                AskToGiveUp(m_pData);
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    private void Choose(int option)
    {
        // Without data the count is 0, which refuses any index.
        if (option < 0 || option >= (m_pData?.Options.Count ?? 0))
            return;
        m_iChoice = option;
        // Only ids above 0 are remembered. A daily quest's choice lasts until the next Show, which
        // starts it at 0 again.
        if (m_pData is { QuestId: > 0 and var quest })
            s_choices[quest] = option;
        Refresh();
    }

    private void Accept(Data data)
    {
        // The first match wins: the data's own action, then claiming, then accepting. Accepting
        // passes no option; that one waits in s_choices until the reward is claimed.
        if (data.AcceptAction != null)
            data.AcceptAction(m_iChoice);
        else if (data.CanClaim)
            HostComplete?.Invoke(data.QuestId, m_iChoice);
        else if (data.CanAccept)
            HostAccept?.Invoke(data.QuestId);
        Close();
    }

    private void AskToGiveUp(Data data)
    {
        // Copied so that the later answer names this quest, even if the viewer shows another by
        // then.
        var quest = data.QuestId;
        var question = Q7Lang.L("Give up the quest \"{0}\"?", "\"{0}\" görevinden vazgeçilsin mi?").Replace("{0}", data.Title);
        Close();
        COffline2622Prompt.Choose(Q7Lang.L("Give up", "Vazgeç"), question, () => HostAbandon?.Invoke(quest), null);
    }

    private void Refresh()
    {
        if (m_pData is not { } data)
            return;
        Text("txt_title", data.Title);
        // TakeBack comes before the text changes and Fit after the cells are filled. Steps that
        // change the contents belong between the two.
        _room.TakeBack(this, m_pNote);
        m_pNote?.SetString(data.State.Length > 0 ? $"[{Q7Lang.Ui(data.State)}]\n{data.Text}" : data.Text);
        FillCells(data);
        _room.Fit(this, m_pNote);
        ArrangeButtons(data);
        MobileRefresh(data);
    }

    private void ArrangeButtons(Data data)
    {
        var accept = Find("btn_accept");
        var giveUp = Find("btn_giveup");
        var close = Find("btn_close");
        // Both visibilities must be set before the place of the close button is chosen, which
        // depends on them.
        accept?.SetVisible(data.CanAccept || data.CanClaim);
        COfflineUI.SetButtonText(accept, Q7Lang.Ui(data.AcceptLabel ?? (data.CanClaim ? "Complete" : "Accept")));

        // The server knows no way to give up a daily quest.
        giveUp?.SetVisible(data is { InProgress: true, CanClaim: false, QuestId: not DailyQuest });
        if (accept == null || giveUp == null || close == null)
            return;
        var (first, second) = (accept.GetPos(), giveUp.GetPos());
        // Close takes the slot that is free: that of giving up beside a visible accept button,
        // that of accepting beside a visible give-up button. Alone it stands midway, so 100 and
        // 300 give 200.
        var place = accept.m_bVisible ? second : giveUp.m_bVisible ? first : new _POINT((first.x + second.x) / 2, first.y);
        close.SetPos(place.x, place.y);
        close.SetVisible(true);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        // Quest ids are the same for the next character, who would otherwise find this one's
        // options chosen.
        s_choices.Clear();
        HostAccept = null;
        HostComplete = null;
        HostAbandon = null;
        MobilGunlukIstek25 = false;
        s_iGunlukSec81 = -1;
        MobilGunlukDurum25 = "";
        MobilGunlukOdulHazir25 = false;
    }
}
