using System.Text;

namespace Velquor.Core;

// The list of commands, broken into lines. The window shows a part of it.
public sealed partial class CUIGmHelp
{
    private const int WrapWidth = 480;
    private const uint White = 0xFFE0E0E0, Gold = 0xFFF0C040, Grey = 0xFFA0A0A0;

    private readonly List<(string Text, uint Color)> m_Content = [];
    private int m_iTopLine;
    private int m_iLang = -1;

    private int LastTop => Math.Max(0, m_Content.Count - LineCount);

    /// <summary>All lines, each with a line feed; "" before the window was first opened.</summary>
    public static string ContentText()
    {
        var text = new StringBuilder();
        foreach (var line in s_pInstance?.m_Content ?? [])
            text.Append(Q7Lang.Plain(line.Text)).Append('\n');
        return text.ToString();
    }

    /// <summary>Breaks a text between words. A word that is wider than a line has one to itself.</summary>
    public static List<string> Wrap(CQ7UIString? measure, string text, int maxWidth) => measure?.BreakBetweenWords(text, maxWidth) ?? [.. text.Split('\n')];

    /// <summary>Writes the list in the player's language, and shows it from the top.</summary>
    public void BuildContent()
    {
        m_iLang = Q7Lang.Current;
        var isGameMaster = CGameBase.s_pPlayer?.m_InfoBase.iAuthority == GameDef.AUTHORITY_MANAGER;
        m_pTitle?.SetString(isGameMaster ? Q7Lang.L(" GM Commands", " GM Komutları") : Q7Lang.L("Commands", "Komutlar"));
        m_pNote?.SetString(COfflineUI.Mobil25
            ? Q7Lang.L(
                "Send a command from the chat.   {x} = required, [x] = optional",
                "Komutu sohbetten gönder.   {x} = zorunlu, [x] = isteğe bağlı")
            : Q7Lang.L(
                "Type a command in the chat box and press Enter.   {x} = required, [x] = optional",
                "Komutu sohbet kutusuna yazıp Enter'a basın.   {x} = zorunlu, [x] = isteğe bağlı"));

        m_Content.Clear();
        foreach (var entry in isGameMaster ? GmCommandHelp.Entries : GmCommandHelp.ForPlayers)
        {
            var command = Typed(entry.Command);
            m_Content.Add((entry.Usage.Length > 0 ? $"{command}  {Parameters(entry.Usage)}" : command, Gold));
            var description = Q7Lang.L(entry.En, entry.Tr.Length > 0 ? entry.Tr : entry.En);
            foreach (var line in Wrap(m_Lines.FirstOrDefault(), description, WrapWidth))
                m_Content.Add(("    " + line, White));
        }
        if (m_Content.Count == 0)
            m_Content.Add((Q7Lang.L("(no commands)", "(komut yok)"), Grey));

        if (m_pScroll != null)
        {
            m_pScroll.SetRange(0, LastTop);
            m_pScroll.SetPageSize(LineCount);
            m_pScroll.m_iLineSize = 1;
        }
        SetTopLine(0);
    }

    /// <summary>Shows the content from a line on, or from the last one that fills the window.</summary>
    public void SetTopLine(int line)
    {
        m_iTopLine = Math.Clamp(line, 0, LastTop);
        for (var i = 0; i < m_Lines.Count; i++)
        {
            if (m_iTopLine + i >= m_Content.Count)
            {
                m_Lines[i].SetString("");
                continue;
            }
            var (text, color) = m_Content[m_iTopLine + i];
            m_Lines[i].SetString(text);
            m_Lines[i].SetColor(color);
        }
        if (m_pScroll != null && m_pScroll.GetCurrentPos() != m_iTopLine)
            m_pScroll.SetCurrentPos(m_iTopLine);
    }
}
