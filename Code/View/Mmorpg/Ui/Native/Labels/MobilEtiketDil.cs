namespace Velquor.View;

/// <summary>Keeps the labels of a window for small screens in the player's language. In English: "mobile label language".</summary>
/// <remarks>
/// Most labels have both languages in their layout, and <see cref="UiLocalizeOnce"/> writes them. What is left are labels that are
/// only known by their Turkish text, and texts that the game has written out of its code. Whatever a player wrote is never touched.
/// </remarks>
public sealed partial class MobilEtiketDil : Component
{
    // The windows whose texts are messages. In English: "not scanned".
    private static readonly HashSet<string> s_Taranmaz = ["re_chatting_box", "re_information_box", "re_whisper_open", "re_whisper", "mobil_pm"];

    private static readonly List<MobilEtiketDil> s_All = [];
    private static readonly List<GuiText> s_Gecici = []; // In English: "temporary".
    private static bool s_Hooked;

    // In English: "record".
    private readonly List<Kayit> _kayit = [];

    // The language in which the labels are; -1 before the first. In English: "language".
    private int _dil = -1;

    /// <summary>Takes the labels of a window over.</summary>
    public static void Attach(Entity? root)
    {
        if (!root || !Q7Lang.Mobil || root.Get<MobilEtiketDil>() != null)
            return;
        if (!s_Hooked)
            Q7Lang.Changed += TakeLanguage;
        s_Hooked = true;
        var labels = root.Add<MobilEtiketDil>();
        root.All(s_Gecici, inactive: true);
        foreach (var text in s_Gecici)
        {
            if (text.Text.Length > 0 && text.Entity.Get<GuiLocalized>() == null && s_En.Value.TryGetValue(Norm(text.Text), out var english))
                labels._kayit.Add(new Kayit(text, text.Text, english));
        }
        s_Gecici.Clear();
        if (root.ActiveInTree)
            labels.Uygula();
    }

    /// <summary>Writes the labels in the present language. In English: "apply".</summary>
    public void Uygula()
    {
        _dil = Q7Lang.Current;
        foreach (var label in _kayit)
        {
            // Whoever has written since, if only the same word, keeps it.
            if (!label.T || !ReferenceEquals(label.T.Text, label.Son))
                continue;
            var wording = MobilAdDuzelt.Duzelt(Q7Lang.IsTurkish ? label.Tr : label.En);
            if (wording != label.Son)
                Yaz(label.T, wording);
            label.Son = label.T.Text;
        }
        KodMetinleri();
    }

    /// <summary>Has the texts of the code follow the language that are on the window already. In English: "code texts".</summary>
    public void KodMetinleri()
    {
        if (Entity.Get<UiWindow>() is { } window && s_Taranmaz.Contains(window.Id.ToString()))
            return;
        if (PortBridge.Current?.PortOf(Entity) is { } port)
            Follow(port);
        Entity.All(s_Gecici, inactive: true);
        foreach (var text in s_Gecici)
        {
            if (text.Entity.Get<GuiLocalized>() is not { Enabled: true } && Wording(text.Text, inGameForm: false) is { } wording)
                text.Text = wording;
        }
        s_Gecici.Clear();
    }

    /// <summary>Writes a label, also on the game's side. In English: "write".</summary>
    public static void Yaz(GuiText text, string value)
    {
        if (PortBridge.Current?.PortOf(text.Entity) is CQ7UIString port)
            port.SetString(Q7Lang.ToGame(value));
        text.Text = value;
    }

    protected override void OnCreate() => s_All.Add(this);

    protected override void OnEnable()
    {
        if (_dil != Q7Lang.Current && (_dil >= 0 || _kayit.Count > 0))
            Uygula();
        _dil = Q7Lang.Current;
    }

    protected override void OnDestroy() => s_All.Remove(this);

    private static void TakeLanguage(int from, int to)
    {
        foreach (var labels in s_All.ToArray())
        {
            if (labels.Running)
                labels.Uygula();
        }
    }

    // The engine shows what the game's controls say.
    private static void Follow(CQ7UIBase control)
    {
        if (control is CQ7UIString text && Wording(text.m_szString, inGameForm: true) is { } wording)
            text.SetString(wording);
        foreach (var row in (control as CQ7UIList)?.m_ListString ?? [])
            Follow(row);
        foreach (var child in control.m_Children)
            Follow(child);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Hooked = false;
        s_All.Clear();
        s_Gecici.Clear();
    }

    /// <summary>A label of the layout.</summary>
    private sealed class Kayit(GuiText t, string tr, string en)
    {
        public readonly GuiText T = t;
        public readonly string Tr = tr, En = en;

        /// <summary>The object that was on the screen last. In English: "last".</summary>
        public string Son = tr;
    }
}
