namespace Velquor.View;

// The window's nodes by their ids. What isn't there answers null, and writing to it does nothing.
public abstract partial class UiWindow
{
    private static readonly List<UiNodeMeta> s_found = [];

    private Dictionary<string, UiNodeMeta>? _byId;

    /// <summary>Looks the nodes up anew. Of several with one id the first counts, and the window itself is none of them.</summary>
    public void IndexNodes()
    {
        Entity.All(s_found, inactive: true);
        _byId = new Dictionary<string, UiNodeMeta>(s_found.Count, StringComparer.Ordinal);
        foreach (var meta in s_found)
        {
            if (meta.id.Length > 0 && meta.Entity != Entity)
                _byId.TryAdd(meta.id, meta);
        }
        s_found.Clear();
    }

    public UiNodeMeta? Meta(string? id) => _byId?.GetValueOrDefault(id ?? "");

    public bool Has(string? id) => Meta(id) != null;

    public Entity? Node(string? id) => Meta(id)?.Entity;

    /// <summary>The component of a node.</summary>
    public T? Get<T>(string? id) where T : class => Node(id)?.Get<T>();

    public GuiButton? Btn(string? id) => Get<GuiButton>(id);

    public GuiText? Txt(string? id) => Get<GuiText>(id);

    public GuiImage? Img(string? id) => Get<GuiImage>(id);

    public RectNode? Rt(string? id) => Node(id)?.Rect;

    public void OnClick(string? id, Action? action)
    {
        if (action != null)
            Btn(id)?.Clicked.Add(action);
    }

    public void SetText(string? id, string text)
    {
        if (Txt(id) is { } label)
            label.Text = text;
    }

    public void Show(string? id, bool on)
    {
        if (Node(id) is { } node)
            node.Active = on;
    }

    /// <summary>Shows another sprite; null shows none.</summary>
    public void SetSprite(string? id, Sprite? sprite)
    {
        if (Img(id) is not { } image || image.Sprite == sprite)
            return;
        image.Sprite = sprite;
        image.Enabled = sprite;
    }

    public void SetInteractable(string? id, bool on)
    {
        if (Btn(id) is { } button)
            button.Interactable = on;
    }
}
