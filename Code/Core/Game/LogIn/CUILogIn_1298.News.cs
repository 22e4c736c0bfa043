using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The news: one to three notices, which stand in a group of their own for each number.
public sealed partial class CUILogIn_1298
{
    /// <summary>What stands between the title and the text of a notice, and behind the text.</summary>
    public const string NEWS_MESSAGE_START = "#\0\n", NEWS_MESSAGE_END = "\0\n#\0\n\0\n";

    private const int MostNotices = 3;

    // One for each number of notices, from one on.
    private readonly List<NoticeGroup> m_pGroup_Notice = [];

    /// <summary>The news are shown, or about to be.</summary>
    public bool m_bIsNewsVisible;

    /// <summary>Makes room for the news that were asked for.</summary>
    public void OpenNews()
    {
        if (m_bIsNewsVisible || m_pGroup_Notice.Any(news => news.Group == null))
            return;
        foreach (var news in m_pGroup_Notice)
            news.Group!.SetPosCenter();
        m_bIsNewsVisible = true;
    }

    /// <summary>Shows the notices of a text; without any, the game servers.</summary>
    public void AddNews(string text)
    {
        var notices = Notices(text).Take(MostNotices).ToArray();
        if (notices.Length == 0 || m_pGroup_Notice.ElementAtOrDefault(notices.Length - 1) is not { Group: { } group } news)
        {
            OpenServerList();
            return;
        }
        for (var i = 0; i < notices.Length; i++)
        {
            news.Notices[i].Title?.SetString(notices[i].Title);
            news.Notices[i].Text?.SetString(notices[i].Text);
        }
        group.SetVisible(true);
    }

    private static IEnumerable<(string Title, string Text)> Notices(string text)
    {
        for (var from = 0; ;)
        {
            var start = text.IndexOf(NEWS_MESSAGE_START, from, StringComparison.Ordinal);
            if (start < 0)
                yield break;
            var body = start + NEWS_MESSAGE_START.Length;
            var end = text.IndexOf(NEWS_MESSAGE_END, body, StringComparison.Ordinal);
            if (end < 0)
                yield break;
            yield return (text[from..start], text[body..end]);
            from = end + NEWS_MESSAGE_END.Length;
        }
    }

    private void LoadNotices()
    {
        m_pGroup_Notice.Clear();
        for (var count = 1; count <= MostNotices; count++)
        {
            Q7_VERIFY_UI_COMPONENT(out var group, GetChildByID(Numbered("Group_Notice_", count)));
            Find(group, "btn_ok", out CQ7UIButton? ok);
            var notices = new (CQ7UIString?, CQ7UIString?)[count];
            for (var i = 0; i < count; i++)
            {
                Find(group, Numbered("text_notice_name_0", i + 1), out CQ7UIString? title);
                Find(group, Numbered("text_notice_0", i + 1), out CQ7UIString? text);
                notices[i] = (title, text);
            }
            group?.SetVisible(false);
            m_pGroup_Notice.Add(new NoticeGroup(group, ok, notices));
        }
    }

    private bool IsNoticeButton(CQ7UIBase sender) => m_pGroup_Notice.Any(news => news.Ok == sender);

    private void HideNotices()
    {
        foreach (var news in m_pGroup_Notice)
            news.Group?.SetVisible(false);
        m_bIsNewsVisible = false;
    }

    private sealed record NoticeGroup(CQ7UIBase? Group, CQ7UIButton? Ok, (CQ7UIString? Title, CQ7UIString? Text)[] Notices);
}
