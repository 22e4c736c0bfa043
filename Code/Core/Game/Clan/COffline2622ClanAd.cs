/*
 * Runs the clan recruitment board, from its buttons to the hooks and back. Opening or switching
 * goes through TurnTo, which draws the rows already known and calls a hook to ask for new ones.
 * The answers come in through the static Board and Applicants, which replace a list in s_pInstance
 * and redraw if that list is showing. Result only tells the player how an operation went. Hooks
 * may be null, and then a request does nothing.
 */
namespace Velquor.Core;

/// <summary>The recruitment board: chiefs advertise their clans and see who has applied. All its requests go through hooks.</summary>
public sealed partial class COffline2622ClanAd : COffline2622Window
{
    /// <summary>
    /// OnButton reads a single digit from the end of a row button's id, so this must not exceed 10.
    /// </summary>
    public const int ROWS = 8;

    private const int MoveBar = 50, LongestText = 200;
    /// <summary>
    /// The operation codes that Result compares with its first argument.
    /// </summary>
    private const byte Posted = 1, Deleted = 2, Applied = 3, Withdrawn = 4, Removed = 6;
    private const string RowButton = "btn_Ladder_";

    public static COffline2622ClanAd? s_pInstance;
    public static Action? HostBoard, HostDelete, HostWithdraw, HostApplicants;
    public static Action<string?>? HostPost, HostRemove;
    public static Action<ushort>? HostApply;

    public List<Ad> m_Ads = [];
    public List<Applicant> m_Applicants = [];

    /// <summary>The clan that the player has applied to, 0 for none.</summary>
    public ushort m_wApplied;

    public string m_szApplied = "";
    /// <summary>
    /// Counts from 0, while the page text counts from 1. It may lie out of range until Refresh
    /// clamps it.
    /// </summary>
    public int m_iPage;

    /// <summary>Whether the applicants show in place of the board.</summary>
    public bool m_bApplicants;

    /// <summary>
    /// Searches the board as last received, so it is null until an ad of the player's clan has come
    /// in.
    /// </summary>
    private Ad? OwnAd => m_Ads.Find(ad => ad.Clan == PlayerClanID());

    public static void Open(bool bToggle)
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_clan_advertisement.uif", MoveBar)) is not { } window || window.ClosedAsToggle(bToggle))
            return;
        window.Open();
        // The page is kept only if the board was showing; a page number of the applicants' list
        // would mean nothing there. The argument is worked out before TurnTo changes the mode.
        window.TurnTo(applicants: false, window.m_bApplicants ? 0 : window.m_iPage);
    }

    public static void Board(List<Ad> ads, ushort applied, string? appliedName)
    {
        // Without a window that has a parent the answer is dropped; opening the window asks again.
        if (s_pInstance is not { m_pParent: not null } window)
            return;
        // The list is kept, not copied, so a caller that changes it later changes what the next
        // Refresh draws.
        window.m_Ads = ads;
        window.m_wApplied = applied;
        window.m_szApplied = appliedName ?? "";
        // While the applicants show, the new ads are only stored. TurnTo draws them when the
        // player goes back to the board.
        if (!window.m_bApplicants)
            window.Refresh();
    }

    public static void Applicants(List<Applicant> applicants)
    {
        if (s_pInstance is not { m_pParent: not null } window)
            return;
        window.m_Applicants = applicants;
        // The mirror of Board: new applicants are drawn at once only while their list is showing.
        if (window.m_bApplicants)
            window.Refresh();
    }

    /// <summary>
    /// Needs no open window, as the line goes out as a system message. A code without a line here,
    /// such as 5, stays silent.
    /// </summary>
    public static void Result(byte operation, bool ok)
    {
        var line = (operation, ok) switch
        {
            (Posted, true) => Q7Lang.L("Recruitment announcement posted (7 days).", "İlan verildi (7 gün)."),
            (Posted, false) =>
                Q7Lang.L("Only the clan leader can post (max 200 characters).", "İlanı yalnız klan lideri verir (en çok 200 karakter)."),
            (Deleted, true) => Q7Lang.L("Announcement deleted.", "İlan silindi."),
            (Deleted, false) => Q7Lang.L("Only the clan leader can delete.", "İlanı yalnız klan lideri siler."),
            (Applied, true) => Q7Lang.L("Applied (3 days). The clan leader was notified.", "Başvuruldu (3 gün). Klan liderine haber verildi."),
            (Applied, false) =>
                Q7Lang.L("Cannot apply: you are in a clan or the announcement is gone.", "Başvurulamadı: klandasın ya da ilan kalkmış."),
            (Withdrawn, true) => Q7Lang.L("Application withdrawn.", "Başvuru çekildi."),
            (Withdrawn, false) => Q7Lang.L("Could not withdraw.", "Çekilemedi."),
            (Removed, true) => Q7Lang.L("Applicant removed.", "Başvuran silindi."),
            (Removed, false) => Q7Lang.L("Could not remove.", "Silinemedi."),
            _ => null,
        };
        if (line != null)
            SystemMsg(line);
    }

    /// <summary>
    /// The base class gets the wheel first, and the pages turn only if it did not take it.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_page_down", "btn_page_up");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id.StartsWith(RowButton, StringComparison.OrdinalIgnoreCase) && char.IsAsciiDigit(id[^1]))
        {
            // The index counts through the whole list: on page 1, btn_Ladder_3 gives 8 + '3' - '0'
            // = 11.
            TakeRow(m_iPage * ROWS + id[^1] - '0');
            sender.TakeNewMeaning(); // a second click would apply again before the answer comes
            return true;
        }
        switch (id.ToLowerInvariant())
        {
            case "btn_refresh": AskForRows(); break;
            case "btn_join_list": TurnTo(applicants: true, 0); break;
            case "btn_wishclanbbs": TurnTo(applicants: false, 0); break;
            case "btn_page_up" or "btn_page_down":
                // Up leads to the higher page number. The step needs no check here, because
                // Refresh clamps the page.
                m_iPage += sender.HasId("btn_page_up") ? 1 : -1;
                Refresh();
                break;
            case "btn_advertisement": Advertise(); break;
            case "btn_text_del": AskToDelete(); break;
            case "btn_join_cancle":
                // m_wApplied stays as it is until Board brings a new value, so the application
                // still shows meanwhile.
                HostWithdraw?.Invoke();
                sender.TakeNewMeaning();
                break;
            case "btn_clan_infrom": SystemMsg(OwnClanLine()); break;
            default: return base.OnButton(id, sender);
        }
        return true;
    }

    private void TurnTo(bool applicants, int page)
    {
        (m_bApplicants, m_iPage) = (applicants, page);
        // The rows already held are drawn first, so the window does not wait for the answer, which
        // redraws it.
        Refresh();
        AskForRows();
    }

    private void AskForRows() => (m_bApplicants ? HostApplicants : HostBoard)?.Invoke();

    /// <summary>
    /// Takes an index into the list that is showing. An index past its end, as from an empty slot,
    /// does nothing.
    /// </summary>
    private void TakeRow(int index)
    {
        if (m_bApplicants)
        {
            if (m_Applicants.ElementAtOrDefault(index) is { } applicant)
                AskToRemove(applicant.Name);
            return;
        }
        if (m_Ads.ElementAtOrDefault(index) is not { } ad)
            return;
        // The order decides which message appears: members of the advertising clan are told it is
        // their own, members of other clans that they already have one. Only a player without a
        // clan gets as far as the test for an earlier application, and then to the hook.
        if (ad.Clan == PlayerClanID())
            SystemMsg(Q7Lang.L("This is your clan's announcement.", "Bu senin klanının ilanı."));
        else if (PlayerClanID() > 0)
            SystemMsg(Q7Lang.L("You are already in a clan.", "Zaten bir klandasın."));
        else if (ad.Clan == m_wApplied)
            SystemMsg(Q7Lang.L("You have already applied to ", "Zaten başvurdun: ") + ad.Name);
        else
            HostApply?.Invoke(ad.Clan);
    }

    /// <summary>
    /// The name is held by the question, so a list that arrives meanwhile does not change who is
    /// removed.
    /// </summary>
    private static void AskToRemove(string name) => COffline2622Prompt.Choose(
        Q7Lang.L("Clan Recruitment", "Klan Üye Arama"),
        Q7Lang.Fill(Q7Lang.L("Remove {0} from the list of applicants?", "{0} başvuranlar listesinden silinsin mi?"), name), () => HostRemove?.Invoke(name), null);

    // Others may have applied since the board was read, so it names no number.
    private static void AskToDelete() => COffline2622Prompt.Choose(
        Q7Lang.L("Clan Recruitment", "Klan Üye Arama"),
        Q7Lang.L("Delete the announcement? All applications are deleted with it.", "İlan silinsin mi? Başvurular da silinir."),
        () => HostDelete?.Invoke(), null);

    private void Advertise()
    {
        // Without a clan there is no name to put into the question, so this ends before the
        // prompt.
        if (PlayerClanID() < 1)
        {
            SystemMsg(Q7Lang.L("Only a clan leader can post a recruitment announcement.", "İlanı yalnız klan lideri verebilir."));
            return;
        }
        var question = Q7Lang.L("Enter the recruitment text of ", "İlan metni: ") + PlayerClan() + ":";
        // The prompt starts with the clan's present ad, or empty if there is none, so an old text
        // can be edited.
        COffline2622Prompt.Ask(Q7Lang.L("Clan Recruitment", "Klan Üye Arama"), question, Q7Lang.WireToGame(OwnAd?.Text ?? ""), answer =>
        {
            // An answer of blanks sends nothing. A longer text is cut: 230 characters become the
            // first 200, while 12 stay 12, since Min keeps the range inside the text.
            if (answer.Trim() is { Length: > 0 } text)
                HostPost?.Invoke(text[..Math.Min(text.Length, LongestText)]);
        });
    }

    /// <summary>
    /// Tells of three cases in turn: no clan, a clan with an ad on the board as last received, and
    /// a clan without one.
    /// </summary>
    private string OwnClanLine() =>
        PlayerClan() is not { Length: > 0 } clan ? Q7Lang.L("You are not in a clan.", "Bir klanda değilsin.")
        : OwnAd is { } ad ? $"{clan}: {Q7Lang.WireToGame(ad.Text)} ({ad.Applicants}{Q7Lang.L(" applicant(s))", " başvuru)")}"
        : clan + Q7Lang.L(": no recruitment announcement.", ": ilan yok.");

    /// <summary>
    /// The window belongs to the Character lifetime and the hooks below to the Client one, so the
    /// two are reset separately.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetWindow() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostBoard = HostDelete = HostWithdraw = HostApplicants = null;
        HostPost = HostRemove = null;
        HostApply = null;
    }

    /// <param name="Left">Seconds until it runs out.</param>
    public sealed record Ad(ushort Clan, string Name, string Text, uint Left, int Applicants);

    /// <param name="Left">Seconds until the application runs out.</param>
    public sealed record Applicant(string Name, int Level, int Class, uint Left);
}
