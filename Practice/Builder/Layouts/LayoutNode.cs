namespace Velquor.Practice.Builder;

/// <summary>A node of a window, complete with the children that its kind brings along.</summary>
internal sealed class LayoutNode(LayoutKeys keys)
{
    private List<LayoutNode> _kids = [];

    /// <summary>What the source says, for messages and for the keys of the engine's side alone.</summary>
    public LayoutKeys Keys { get; } = keys;

    /// <summary>Null for a node that stands for no control.</summary>
    public UiNodeType? Type { get; init; } = UiNodeType.Base;

    public string Id { get; init; } = "";

    /// <summary>The name of the engine's object.</summary>
    public string Name { get; init; } = "";

    /// <summary>The desktop's design has the same control.</summary>
    public bool IsMirror { get; init; }

    /// <summary>Counted from the window's corner, y down.</summary>
    public RectI Box { get; set; }

    public bool Hidden { get; init; }
    public string ToolTip { get; init; } = "";
    public uint ToolTipColor { get; init; } = 0xFFFFFFFF;
    public uint Style { get; set; }
    public int Reserved { get; init; }

    /// <summary>The height of the strip at the top that a press drags the window by.</summary>
    public int Strip { get; init; }

    /// <summary>Of a window: opening and closing; of a button: pointer over it and click.</summary>
    public (string First, string Second) Sounds { get; init; } = ("", "");

    /// <summary>What is written; of a list its rows have the font.</summary>
    public LayoutText? Text { get; init; }

    public LayoutPicture? Picture { get; init; }

    /// <summary>What the picture is multiplied with, 0xAARRGGBB.</summary>
    public uint Tint { get; init; } = 0xFFFFFFFF;

    /// <summary>0 for a picture that stands still.</summary>
    public float FramesPerSecond { get; init; }

    public int MostCharacters { get; init; }
    public int AreaType { get; init; }
    public UifRange? Range { get; init; }

    /// <summary>In painting order: what comes later lies in front.</summary>
    public IReadOnlyList<LayoutNode> Kids => _kids;

    public LayoutNode? Parent { get; private set; }

    /// <summary>Its parent brings it along; the source has no node for it.</summary>
    public bool IsPart => ReferenceEquals(Keys, Parent?.Keys);

    /// <summary>Its own picture and those of all below it.</summary>
    public IEnumerable<LayoutPicture?> Pictures => _kids.SelectMany(kid => kid.Pictures).Append(Picture);

    public void Add(LayoutNode kid)
    {
        kid.Parent = this;
        _kids.Add(kid);
    }

    /// <summary>The same once more, with all below it.</summary>
    public LayoutNode Copy()
    {
        var copy = (LayoutNode)MemberwiseClone();
        copy._kids = [];
        foreach (var kid in _kids)
            copy.Add(kid.Copy());
        return copy;
    }

    /// <summary>Moves it sideways, with all below it.</summary>
    public void Move(int right)
    {
        Box = Box with { X = Box.X + right };
        foreach (var kid in _kids)
            kid.Move(right);
    }

    /// <summary>The first child of a kind, or the one with a certain reserved number.</summary>
    public LayoutNode? Kid(UiNodeType type, int? reserved = null) => _kids.Find(kid => kid.Type == type && (reserved == null || kid.Reserved == reserved));
}

/// <summary>A text with its look.</summary>
/// <param name="English">The text, by which the others are found.</param>
/// <param name="Font">Its face, height, flags and colour.</param>
internal sealed record LayoutText(string English, UifFont Font);

/// <summary>A picture under the names that both sides have for it.</summary>
/// <param name="Texture">The game's texture.</param>
/// <param name="Sprite">The engine's sprite.</param>
/// <param name="Uv">The part of the texture, in fractions.</param>
/// <param name="Sliced">Its edges keep their width when it is stretched.</param>
internal sealed record LayoutPicture(string Texture, string Sprite, __FLOAT_RECT Uv, bool Sliced);
