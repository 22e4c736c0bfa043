namespace Velquor.Core;

// All conversations: how a whisper finds its window, who is blocked, and where the windows stand. Names may have any form.
public sealed partial class COffline2622Whisper
{
    public const int MAX_WINDOWS25 = 8;

    private const int MoveBar = 28;
    private const int GAP = 8, Top = 90, BetweenBars = 2, StepLeft = 24, StepDown = 28;

    /// <summary>Oldest first.</summary>
    public static readonly List<COffline2622Whisper> s_Windows = [];

    /// <summary>The chat has the layout that whisper windows belong to.</summary>
    public static bool Enabled;

    private static readonly HashSet<string> s_Blocked = new(Q7Lang.Names);

    /// <summary>A whisper has come.</summary>
    public static void Incoming(string? name, string text)
    {
        if (Enabled && !string.IsNullOrEmpty(name) && !IsBlocked(name) && MayShow(name) && !IsOwnName(name))
            Record(name, incoming: true, text);
    }

    /// <summary>The caller has sent a whisper.</summary>
    public static void Outgoing(string? name, string? text)
    {
        if (!Enabled || string.IsNullOrEmpty(name) || string.IsNullOrEmpty(text))
            return;
        if (MayShow(name) || IsBlocked(name)) // only the window can lift the block of one who is far away
            Record(name, incoming: false, text);
        WarnIfBlocked(name);
    }

    /// <summary>Writes a partner's name over his window as the server has it: it may have been typed otherwise.</summary>
    public static void CorrectName(string name)
    {
        if (Get(name, create: false) is not { } window || window.m_szPartner == InGame(name))
            return;
        window.ShowPartner(name);
        window.m_pBar?.Text("exit_id", window.m_szPartner);
    }

    /// <summary>The server has told that a partner didn't hear what was whispered to him: his window and the history say so.</summary>
    public static void MarkUnheard(string name, string text)
    {
        var marked = text + Q7Lang.ToGame(Q7Lang.L(" (not heard)", " (duyulmadı)"));
        CPmGecmis25.Replace(name, text, marked);
        if (Get(name, create: false) is not { } window || window.m_Lines.LastIndexOf(window.Line(incoming: false, text)) is not (>= 0 and var place))
            return;
        window.m_Lines[place] = window.Line(incoming: false, marked);
        window.ShowLines();
    }

    /// <summary>Shows a partner's window, ready for typing.</summary>
    public static void OpenFor(string? name)
    {
        if (Get(name, create: true) is not { } window)
            return;
        window.Unfold();
        window.Open();
        window.m_pEdit?.SetFocus();
    }

    /// <summary>A partner's window. A new one is hidden, has the end of the history, and may take the place of the oldest in which nobody writes.</summary>
    public static COffline2622Whisper? Get(string? name, bool create)
    {
        // The window manager may have released some.
        s_Windows.RemoveAll(other => other.m_pParent == null);
        var window = s_Windows.Find(other => Q7Lang.SameText(other.m_szPartner, name));
        if (window != null || !create || (window = Made(window, @"ui\re_whisper_open.uif", MoveBar)) == null)
            return window;
        while (s_Windows.Count >= MAX_WINDOWS25)
            s_Windows.MinBy(static other => other.Worth)!.Drop();
        s_Windows.Add(window);
        window.ShowPartner(name);
        window.m_Lines.AddRange(CPmGecmis25.Satirlar(name, LINES).Select(line => window.Line(line.Gelen, line.Metin)));
        window.ShowLines();
        Arrange();
        return window;
    }

    public static bool IsOpen(string? name) => Get(name, create: false) != null;

    public static bool IsBlocked(string? name) => s_Blocked.Contains(Q7Lang.Plain(name)) || CPmGecmis25.Engelli(name);

    public static void BlockName(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return;
        s_Blocked.Add(Q7Lang.Plain(name));
        CPmGecmis25.Engelle(name, block: true);
        SystemMsg(name + Q7Lang.L(" is blocked. To lift that, whisper to that player.", " engellendi. Engeli kaldırmak için ona fısılda."));
        Get(name, create: false)?.Close();
    }

    public static void Unblock(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return;
        s_Blocked.Remove(Q7Lang.Plain(name));
        CPmGecmis25.Engelle(name, block: false);
        SystemMsg(name + Q7Lang.L(" is unblocked.", " engeli kaldırıldı."));
    }

    /// <summary>Stacks the bars at the right edge, and below them the windows, each a little further left. Those that the player has dragged away stay there.</summary>
    public static void Arrange()
    {
        var (fromEdge, y) = (GAP, Top);
        foreach (var bar in s_Windows.Where(window => window.m_bFolded).Select(window => window.m_pBar!))
        {
            bar.Place.Put(bar, fromEdge, y);
            y += bar.GetHeight() + BetweenBars;
        }
        foreach (var window in s_Windows.Where(window => !window.m_bFolded))
        {
            window._place.Put(window, fromEdge, y);
            window.Movable();
            (fromEdge, y) = (fromEdge + StepLeft, y + StepDown);
        }
    }

    /// <summary>Ends all conversations with the character's session.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        while (s_Windows.Count > 0)
            s_Windows[0].Drop();
        s_Blocked.Clear();
    }

    // Who whispers to him would wait for an answer in vain.
    private static void WarnIfBlocked(string name)
    {
        if (IsBlocked(name))
            SystemMsg(Q7Lang.Fill(Q7Lang.L("{0} is blocked: you see no answer. The block button in the whisper window lifts that.",
                "{0} engellendi: yanıtını göremezsin. Fısıltı penceresindeki \"Engelle\" düğmesi engeli kaldırır."), name));
    }

    private void ShowPartner(string? name)
    {
        m_szPartner = InGame(name);
        Text("exit_id", m_szPartner);
    }

    private static string InGame(string? text) => Q7Lang.ToGame(Q7Lang.Plain(text));

    // Who wants no windows for whispers still reads both sides in one that he has opened himself.
    private static bool MayShow(string name) =>
        !COption25.RejectWhisper25() || Get(name, create: false) is { } window && (window.m_bVisible || window.m_bFolded);

    // The window comes first, so that the history which a new one loads ends before this line.
    private static void Record(string name, bool incoming, string text)
    {
        var window = Get(name, create: true);
        CPmGecmis25.Ekle(name, incoming, text);
        window?.AddLine(window.Line(incoming, text), isNews: incoming);
        if (window is { m_bVisible: false, m_bFolded: false })
            window.OpenUnasked();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => Enabled = false;
}
