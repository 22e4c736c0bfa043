namespace Velquor.Core;

/// <remarks>Building the tree: from a layout file, or from the engine's copy of the window.</remarks>
public partial class CQ7UIBase
{
    private static readonly HashSet<string> s_missingLayouts = new(StringComparer.Ordinal);

    // The layout's own wording of the tooltip, by which the other language's is found.
    private string _toolTipUif = "";

    // Of the layout's texts. Nobody tells a window that belongs to none when another is chosen.
    private int _language;

    // A group that the layout hides, or a box with a layout of its own; without slots, which pages have.
    private bool _isQuestion;

    /// <summary>
    /// Builds the window from the engine's copy of it or, without one, from its layout file. False when neither can be used;
    /// the log tells why, but for a window that has no layout at all.
    /// </summary>
    public override bool LoadFromFile(string? name)
    {
        FileNameSet(name);
        if (m_szFileName.Length == 0)
            return false;
        if (LoadNative(name!))
            return true;

        var path = s_szPath + m_szFileName;
        using var reader = new FileReader();
        if (!reader.OpenExisting(path))
        {
            if (s_missingLayouts.Add(path))
                Log.warn("There is no layout {}", path);
            return false;
        }
        try
        {
            return Load(reader);
        }
        catch (Exception e)
        {
            Log.error("{} could not use its layout {}: {}", GetType().Name, path, e);
            ReleaseChildren();
            return false;
        }
    }

    /// <summary>
    /// Builds the controls: from a layout or, for null, from the engine's copy of the window. Windows override this, call it
    /// first and pick up their controls when it is true.
    /// </summary>
    public override bool Load(FileReader? reader)
    {
        _language = Q7Lang.Current;
        if (reader == null)
            return UiNative25.Sink?.BuildTree(this) ?? false;
        try
        {
            var root = UifReader.Read(reader.Memory());
            ReleaseChildren();
            // All rectangles but the window's own count from its corner; a window loads shown, as the engine's copy does.
            var region = root.Region;
            SetNode(root with { Region = Offset(region, -region.left, -region.top), Visible = true }, new _POINT(region.left, region.top));
            LinkTree(this);
            return true;
        }
        catch (Q7RuntimeError e)
        {
            Log.warn("The layout {} is damaged: {}", reader.Path, e.Message);
            return false;
        }
    }

    /// <summary>Takes what a node of the engine's copy says, as the layout file would.</summary>
    public virtual void InitFromNative25(string? id, string? tooltip, _RECT region, uint style, int reserved, bool visible)
    {
        m_szID = id ?? "";
        SetUifToolTip(tooltip ?? "");
        m_rcRegion = region;
        m_rcMovable = default;
        m_dwStyle = style;
        m_dwReserved = reserved;
        m_bVisible = visible;
        m_iFileFormatVersion = NativeFormatVersion;
        m_iNodeVersion25 = NativeNodeVersion;
        IsNative25 = true;
    }

    /// <summary>Takes sound files: of a window for opening and closing, of a button for the pointer over it and for a click.</summary>
    public virtual void SetSounds(string first, string second) => (m_pSnd_OpenUI, m_pSnd_CloseUI) = (UiSoundFile.Of(first), UiSoundFile.Of(second));

    /// <summary>Whether the window shows nothing beside its visible parts, and leaves the mouse there to what lies behind it.</summary>
    public virtual bool HasGaps25 => false;

    /// <summary>Called when the control and all below it are built: picks up the children that the class needs.</summary>
    public virtual void LinkChildren25()
    {
    }

    /// <summary>Ends the building of a control, after that of all below it.</summary>
    public void Link()
    {
        _isQuestion = (m_szFileName.Length > 0 || !m_bVisible && m_eType == UiNodeType.Base && m_Children.Count > 0) && !HasSlots(this);
        LinkChildren25();
    }

    /// <summary>Makes the one tooltip from its layout; without the layout there are no tooltips.</summary>
    public static void EnableTooltip(string? layout)
    {
        s_pTooltipCtrl?.Dispose();
        var tooltip = new CQ7UITooltip();
        s_pTooltipCtrl = tooltip.LoadFromFile(layout) ? tooltip : null;
    }

    /// <summary>Takes what only this kind of control has in a layout.</summary>
    protected virtual void SetPayload(UifPayload payload)
    {
    }

    /// <summary>Takes everything of another control but its parent and children. The control has neither parent nor children yet.</summary>
    internal virtual void CopyFrom(CQ7UIBase source)
    {
        m_eType = source.m_eType;
        m_szID = source.m_szID;
        m_szToolTip = source.m_szToolTip;
        _toolTipUif = source._toolTipUif;
        m_crToolTip = source.m_crToolTip;
        m_rcRegion = source.m_rcRegion;
        m_rcMovable = source.m_rcMovable;
        m_dwStyle = source.m_dwStyle;
        m_eState = source.m_eState;
        m_dwReserved = source.m_dwReserved;
        m_bVisible = source.m_bVisible;
        m_pSnd_OpenUI = source.m_pSnd_OpenUI;
        m_pSnd_CloseUI = source.m_pSnd_CloseUI;
    }

    private bool LoadNative(string file)
    {
        if (UiNative25.Sink is not { } sink)
            return false;
        try
        {
            if (!sink.PrepareWindow(this, file))
                return false;
            if (Load(null))
                return true;
        }
        catch (Exception e)
        {
            Log.error("{} could not use the engine's copy of {}: {}", GetType().Name, file, e);
        }
        // What was built so far must not stand beside the controls of the file.
        ReleaseChildren();
        IsNative25 = false;
        return false;
    }

    private void SetNode(UifNode node, _POINT corner)
    {
        m_szID = node.Id;
        SetUifToolTip(node.ToolTip);
        m_crToolTip = node.ToolTipColor;
        m_rcRegion = Offset(node.Region, corner.x, corner.y);
        m_rcMovable = node.Movable == default ? default : Offset(node.Movable, corner.x, corner.y);
        m_dwStyle = node.Style;
        m_dwReserved = node.Reserved;
        m_bVisible = node.Visible;
        m_pSnd_OpenUI = UiSoundFile.Of(node.OpenSound);
        m_pSnd_CloseUI = UiSoundFile.Of(node.CloseSound);
        m_iFileFormatVersion = NativeFormatVersion;
        m_iNodeVersion25 = NativeNodeVersion;
        if (node.Payload != null)
            SetPayload(node.Payload);

        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            var child = node.Children[i];
            if (UiControls.Create(child.Type) is not { } control)
                continue;
            control.SetNode(child, corner);
            AddChild(control);
        }
    }

    private static void LinkTree(CQ7UIBase control)
    {
        foreach (var child in control.m_Children)
            LinkTree(child);
        control.Link();
    }

    private static bool HasSlots(CQ7UIBase control)
    {
        foreach (var child in control.m_Children)
        {
            // Slots are numbered; other areas are grounds and frames.
            if (child is CQ7UIArea { m_szID: [.., >= '0' and <= '9'] } || HasSlots(child))
                return true;
        }
        return false;
    }

    private void SetUifToolTip(string text)
    {
        _toolTipUif = Q7Lang.ToGame(text);
        m_szToolTip = Q7Lang.Ui(_toolTipUif);
    }

    [Reset(Lifetime.Host)]
    private static void ResetLoadStatics() => s_missingLayouts.Clear();
}
