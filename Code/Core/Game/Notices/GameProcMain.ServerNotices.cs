using System.Globalization;

namespace Velquor.Core;

// The server's notices (duyuru): the lines of the notice window, and the bonus events among them.
public partial class CGameProcMain
{
    private const byte PlainNotices = 1, TitledNotices = 2, TopNotice = 4, OperatorList = 5;
    private const int DropBonus = 1, ExperienceBonus = 2, NationalPointBonus = 3;
    private const int NoticeWindowTop = 10;
    private const float NoticesOpenFor = 12;

    public readonly List<string> m_Notices25 = [];

    // The plain ones as they came, in both languages
    private readonly List<string> _sentNotices = [];

    public readonly List<(string Title, string Text)> m_TopTitles25 = [];

    /// <summary>The names of the operators.</summary>
    public readonly List<string> m_GmList25 = [];

    /// <summary>When the first notice of this zone came (duyuru ilk); -1 before.</summary>
    public float m_fDuyuruIlk81 = -1;

    [GameMessage(Packets.WIZ_NOTICE)]
    public void MsgRecv_Notice(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case (PlainNotices or TitledNotices) and var kind:
                TakeNotices(pkt, kind == TitledNotices);
                RefreshNoticeWindow();
                break;
            case TopNotice:
                TakeTopNotice(pkt);
                RefreshNoticeWindow();
                break;
            case OperatorList:
                m_GmList25.Clear();
                m_GmList25.AddRange(pkt.ReadRows(pkt.read_ushort(), 1, ReadText16));
                break;
            case var unknown:
                Log.warn("WIZ_NOTICE: bilinmeyen tur {}", unknown);
                break;
        }
    }

    /// <summary>A line may begin with its language (dil), as "TR:" or "EN:". Gives the text to show; null for the other language's.</summary>
    public static string? DuyuruDili25(string s)
    {
        var line = s.AsSpan().TrimStart();
        var isTurkish = line.StartsWith("TR", StringComparison.OrdinalIgnoreCase);
        if (!(isTurkish || line.StartsWith("EN", StringComparison.OrdinalIgnoreCase)) || line[2..].TrimStart(' ') is not [':', .. var text])
            return Q7Lang.WireToGame(s);
        return isTurkish == Q7Lang.IsTurkish ? Q7Lang.WireToGame(text.Trim().ToString()) : null;
    }

    /// <summary>Shows the notices of the language that the player has chosen now.</summary>
    public void RenewNotices()
    {
        if (_sentNotices.Count == 0)
            return;
        ChooseNotices();
        RefreshNoticeWindow();
    }

    /// <summary>Lets notices open their window again, as after each entry (giriş sıfırla: reset at entry).</summary>
    public void DuyuruGirisSifirla81() => (m_fDuyuruIlk81, m_pUINotice.m_bKapatildi81) = (-1, false);

    // The number that stands behind a mark, after blanks. None, or one that is too large, is 0.
    private static int NumberBehind(string text, int mark, int markLength)
    {
        var rest = mark < 0 ? [] : text.AsSpan(mark + markLength).TrimStart(' ');
        var digits = rest.IndexOfAnyExceptInRange('0', '9') is >= 0 and var end ? rest[..end] : rest;
        return int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    private static int BonusKindOf(string title) =>
        title.Contains("Exp", StringComparison.OrdinalIgnoreCase) ? ExperienceBonus
        : title.Contains("Drop", StringComparison.OrdinalIgnoreCase) ? DropBonus
        : title.StartsWith("Cont", StringComparison.OrdinalIgnoreCase) || title.StartsWith("NP", StringComparison.OrdinalIgnoreCase) ? NationalPointBonus
        : 0;

    private void TakeNotices(Packet pkt, bool areTitled)
    {
        m_Notices25.Clear();
        _sentNotices.Clear();
        for (int left = pkt.read_byte(); left > 0 && pkt.BytesLeft > 0; left--)
        {
            if (areTitled)
                m_Notices25.AddRange(CUINotice.TitleLine(ReadWireText16(pkt)), ReadWireText16(pkt));
            else
                _sentNotices.Add(pkt.readString(pkt.read_byte()));
        }
        if (!areTitled)
            ChooseNotices();
    }

    private void ChooseNotices()
    {
        m_Notices25.Clear();
        m_Notices25.AddRange(_sentNotices.Select(DuyuruDili25).OfType<string>());
    }

    private void TakeTopNotice(Packet pkt)
    {
        const string TimeMark = "remaining time";
        var (isSet, title) = (pkt.read_byte() == 1, ReadWireText16(pkt));
        var text = isSet ? ReadWireText16(pkt) : "";
        m_TopTitles25.RemoveAll(notice => notice.Title == title);
        if (isSet)
            m_TopTitles25.Add((title, text));

        var kind = BonusKindOf(title.Trim());
        if (kind == 0)
            return;
        var minutes = NumberBehind(text, text.LastIndexOf(TimeMark, StringComparison.OrdinalIgnoreCase), TimeMark.Length);
        if (isSet)
            COffline2622InfoColumn.SetFlash(kind, NumberBehind(title, title.IndexOf('+'), 1), minutes);
        else
            COffline2622InfoColumn.SetFlash(0, 0, 0);
    }

    // Notices open the window only soon after the entry: later ones must not cover a fight.
    private void RefreshNoticeWindow()
    {
        var window = m_pUINotice;
        window.RemoveNotice();
        window.m_Texts.AddRange(m_Notices25);
        foreach (var (title, text) in m_TopTitles25)
            window.m_Texts.AddRange(CUINotice.TitleLine(title), text);
        if (window.m_Texts.Count == 0)
        {
            window.SetVisible(false);
            return;
        }
        window.GenerateText();
        window.AtRightEdge(NoticeWindowTop);
        var now = (float)Utilities.UnscaledTime();
        if (m_fDuyuruIlk81 < 0)
            m_fDuyuruIlk81 = now;
        if (window.m_bVisible || now - m_fDuyuruIlk81 > NoticesOpenFor || window.m_bKapatildi81)
            return;
        window.SetVisible(true);
        window.AskUnasked(); // a Return that was on its way is for the chat
    }
}
