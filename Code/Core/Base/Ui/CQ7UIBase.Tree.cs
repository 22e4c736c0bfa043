namespace Velquor.Core;

/// <remarks>The tree: parents, children and how a control comes and goes.</remarks>
public partial class CQ7UIBase
{
    // Windows that answer to this one, also those that a later one has replaced as m_pChildUI.
    private List<CQ7UIBase>? _answering;

    /// <summary>Empties the control and puts it in front of the parent's children. The parent of windows is the window manager; null is allowed.</summary>
    public virtual void Init(CQ7UIBase? parent)
    {
        Release();
        parent?.AddChild(this);
    }

    /// <summary>Takes the control out of its parent, deletes its children and forgets everything else. It may be built again.</summary>
    public override void Release()
    {
        _life++;
        UiNative25.Sink?.Released(this);
        EndInputBelow();
        Releasing25?.Invoke(this);
        Unlink();
        m_pParent?.RemoveChild(this);
        ReleaseChildren();

        m_szID = "";
        SetUifToolTip("");
        m_crToolTip = 0xFFFFFFFF;
        m_rcRegion = default;
        m_rcMovable = default;
        m_dwStyle = 0;
        m_eState = 0;
        m_dwReserved = 0;
        m_fLeastTextSize25 = 0; // or the next layout's texts are read with the size that the player had for the last one's
        m_bVisible = true;
        m_bNativeInput25 = false;
        _isQuestion = false;
        IsNative25 = false;
        m_pSnd_OpenUI = null;
        m_pSnd_CloseUI = null;
        base.Release();
    }

    /// <summary>Releases the control for good.</summary>
    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    /// <summary>Puts a control in front of the children, also one that is a child already. A picture or a text stays behind the window's questions.</summary>
    public virtual void AddChild(CQ7UIBase child) => Add(child, front: true);

    /// <summary>Puts a control behind all other children; the focus stays where it is.</summary>
    public virtual void AddChildBack25(CQ7UIBase child) => Add(child, front: false);

    /// <summary>Takes a child out. It keeps the mouse if it holds it, since it may come back at once.</summary>
    public virtual void RemoveChild(CQ7UIBase child)
    {
        if (child.m_pParent != this)
            return;
        UiNative25.Sink?.ChildRemoved(this, child);
        Detach(child);
    }

    /// <summary>Moves the control in front of another parent's children.</summary>
    public void SetParent(CQ7UIBase? parent)
    {
        if (parent != null)
            parent.AddChild(this);
        else
            m_pParent?.RemoveChild(this);
    }

    public int GetChildrenCount() => m_Children.Count;

    /// <summary>The child at a place, 0 in front; null when there is none.</summary>
    public CQ7UIBase? GetChildByIndex(int index) => (uint)index < (uint)m_Children.Count ? m_Children[index] : null;

    /// <summary>Hears of every id that was looked for below a control and is not there; for checks of the layouts.</summary>
    internal static Action<CQ7UIBase, string>? LookupMissed;

    /// <summary>The first child with an id, whose case does not count; null for an empty or unknown one.</summary>
    public CQ7UIBase? GetChildByID(string? id) => GetChildByID<CQ7UIBase>(id);

    /// <summary>The first child that has both the id and the kind.</summary>
    public T? GetChildByID<T>(string? id) where T : CQ7UIBase
    {
        if (string.IsNullOrEmpty(id))
            return null;
        for (var i = 0; i < m_Children.Count; i++)
        {
            if (m_Children[i] is T child && child.HasId(id))
                return child;
        }
        LookupMissed?.Invoke(this, id);
        return null;
    }

    /// <summary>Walks down a path of ids, one child each step.</summary>
    public CQ7UIBase? GetChildByPath(params ReadOnlySpan<string> ids) => GetChildByPath<CQ7UIBase>(ids);

    /// <inheritdoc cref="GetChildByPath(ReadOnlySpan{string})"/>
    public T? GetChildByPath<T>(params ReadOnlySpan<string> ids) where T : CQ7UIBase
    {
        if (ids.IsEmpty)
            return null;
        var control = this;
        foreach (var id in ids[..^1])
            control = control?.GetChildByID(id);
        return control?.GetChildByID<T>(ids[^1]);
    }

    /// <summary>Opens this window for another one, which gets the answer with the number.</summary>
    public void ShowWindow(int id, CQ7UIBase parent)
    {
        if (m_pParentUI != parent)
            Unanswer();
        parent.m_pChildUI = this;
        if (m_pParentUI == null)
            (parent._answering ??= []).Add(this);
        m_pParentUI = parent;
        m_iChildID = id;
        if (m_pParent == null && _language != Q7Lang.Current)
            ReapplyLanguage(_language);
        SetVisible(true);
    }

    /// <summary>Whether a window around the control has asked something. Until that is answered only the question takes clicks, or it would mean something else by then.</summary>
    public bool IsBehindQuestion
    {
        get
        {
            for (var above = this; above != null; above = above.m_pParent)
            {
                if (above.m_pChildUI is { m_bVisible: true } question && !IsBelow25(question))
                    return true;
            }
            return false;
        }
    }

    /// <summary>Gets the answer of a window that was opened for this one: 1 OK or yes, 2 cancel.</summary>
    public virtual void CallBackProc(int id, int flag)
    {
    }

    /// <summary>Deletes all children.</summary>
    protected void ReleaseChildren()
    {
        while (m_Children.Count > 0)
        {
            var child = m_Children[0];
            child.Dispose();
            // An override that keeps itself alive must not hold up the rest.
            if (child.m_pParent == this)
                Detach(child);
        }
    }

    private void Add(CQ7UIBase child, bool front)
    {
        if (IsBelow25(child))
        {
            Log.error("A control cannot be put below itself: {} \"{}\"", child.GetType().Name, child.m_szID);
            return;
        }
        // The engine's side moves its object with the next call, so it is not told of a removal.
        child.m_pParent?.Detach(child);
        m_Children.Insert(front ? FrontFor(child) : m_Children.Count, child);
        child.m_pParent = this;
        if (IsNative25)
            child.SetNative();
        if (child.NeedsTick)
        {
            for (var above = this; above is { NeedsTick: false }; above = above.m_pParent)
                above.NeedsTick = true;
        }
        UiNative25.Sink?.ChildAdded(this, child);
    }

    // Icons come and go all the time, also while a question lies over them.
    private int FrontFor(CQ7UIBase child)
    {
        var place = 0;
        if (!HoldsWindows25 && child is CQ7UIImage or CQ7UIString)
        {
            while (place < m_Children.Count && m_Children[place]._isQuestion)
                place++;
        }
        return place;
    }

    // The engine makes objects for all that comes into a window which it shows.
    private void SetNative()
    {
        if (IsNative25)
            return;
        IsNative25 = true;
        foreach (var child in m_Children)
            child.SetNative();
    }

    private void Detach(CQ7UIBase child)
    {
        m_Children.RemoveAt(m_Children.IndexOf(child));
        child.m_pParent = null;
    }

    // Ends every link to windows that this one opened or that opened it.
    private void Unlink()
    {
        Unanswer();
        m_pChildUI = null;
        if (_answering == null)
            return;
        foreach (var window in _answering)
            window.m_pParentUI = null;
        _answering.Clear();
    }

    private void Unanswer()
    {
        if (m_pParentUI == null)
            return;
        if (m_pParentUI.m_pChildUI == this)
            m_pParentUI.m_pChildUI = null;
        m_pParentUI._answering?.Remove(this);
        m_pParentUI = null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetTreeStatics() => LookupMissed = null;
}
