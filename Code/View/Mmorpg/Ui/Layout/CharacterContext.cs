namespace Velquor.View;

/// <summary>The character as the engine's windows see it, and who wants to hear when something of it changes.</summary>
public sealed class CharacterContext
{
    private static CharacterContext? s_Current;

    private readonly Dictionary<string, List<Action>> _watchers = new(StringComparer.Ordinal);
    private readonly List<Action> _tmp = [];

    public static CharacterContext Current => s_Current ??= new CharacterContext();

    /// <summary>The windows of the character.</summary>
    public UiSetRoot? Set;

    public CPlayerMySelf? Player => CGameBase.s_pPlayer;

    public CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public CUIManager? PortUi => CGameProcedure.s_pUIMgr;

    /// <summary>Whether the character is in the world.</summary>
    public bool InGame => Main != null && CGameProcedure.s_pProcActive == Main;

    /// <summary>The character's name, empty without one.</summary>
    public string CharacterId => Player?.IDString() ?? "";

    public static void SetCurrent(CharacterContext? context) => s_Current = context;

    /// <summary>Calls back at each <see cref="Notify"/> of a topic. The result ends it.</summary>
    public Action Watch(string? topic, Action? onChanged)
    {
        if (string.IsNullOrEmpty(topic) || onChanged == null)
            return static () => { };
        if (!_watchers.TryGetValue(topic, out var watchers))
            _watchers[topic] = watchers = [];
        watchers.Add(onChanged);
        return () => watchers.Remove(onChanged);
    }

    /// <summary>Tells those who watch a topic.</summary>
    public void Notify(string topic)
    {
        if (!_watchers.TryGetValue(topic, out var watchers))
            return;
        // They may come and go meanwhile, and notify in turn.
        var from = _tmp.Count;
        _tmp.AddRange(watchers);
        var to = _tmp.Count;
        try
        {
            for (var i = from; i < to; i++)
                _tmp[i]();
        }
        finally
        {
            _tmp.RemoveRange(from, _tmp.Count - from);
        }
    }

    public int WatcherCount(string topic) => _watchers.GetValueOrDefault(topic)?.Count ?? 0;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Current = null;
}
