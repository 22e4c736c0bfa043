namespace Velquor.Core;

/// <summary>
/// The base of the feature panels, which talk to the server over <see cref="CMobil25"/>. A panel has a layout for each set of windows and
/// one class for both: whatever a layout lacks is passed over.
/// </summary>
/// <remarks>There is one of each panel, in a static field of its class. It is built when it is first needed. In English: "mobile window".</remarks>
public abstract partial class CUIMobil25 : COffline2622Window
{
    private const int MoveBar = 40;

    /// <summary>The window manager that the panel was built for.</summary>
    public CQ7UIBase? m_pMgr;

    /// <summary>Whether the panel has its layout for small screens.</summary>
    public bool Mobil { get; set; }

    /// <summary>Whether the player sees the panel. One that was taken away with all windows counts as visible by itself.</summary>
    public bool IsShown => m_bVisible && m_pParent != null;

    /// <summary>The layout of the desktop's windows.</summary>
    public abstract string PcId { get; }

    /// <summary>The layout for small screens.</summary>
    public abstract string MobilId { get; }

    /// <summary>The title, in the player's language.</summary>
    public abstract string Baslik { get; }

    /// <summary>The one panel of a class, which is built if need be; null, and the player is told, when it has no layout.</summary>
    public static T? Get<T>(ref T? panel) where T : CUIMobil25, new()
    {
        if (CGameProcedure.s_pUIMgr is not { } manager)
            return panel = null;
        if (panel?.m_pMgr == manager && panel.m_pParent != null)
            return panel;

        panel = null;
        var built = new T();
        if (!built.CreateForSet())
        {
            SystemMsg(Q7Lang.L("This window is not available yet: ", "Bu pencere henüz yok: ") + built.Baslik);
            Log.warn("[mobil] pencere prefab'ı yok: {} / {}", built.PcId, built.MobilId);
            return null;
        }
        built.m_pMgr = manager;
        panel = built;
        built.Try(built.OnLoaded, "kurulum");
        return panel;
    }

    /// <summary>Whether the set in use has a window of that id.</summary>
    public static bool PrefabVar(string? id) => !string.IsNullOrEmpty(id) && UiNative25.Rows?.HasWindow(UiSets.AddressFor(id)) != false;

    /// <summary>Loads the layout for small screens where those are in use and there is one, else that of the desktop.</summary>
    public bool CreateForSet() =>
        (Mobil = UiSets.Current == UiSet.Mobil && CreateFrom(MobilId)) || CreateFrom(PcId);

    /// <summary>The panel stands, hidden: the place to look up controls and to make row lists.</summary>
    public virtual void OnLoaded() => Yazilar();

    /// <summary>The panel shows: the place to ask the server.</summary>
    public virtual void OnOpen()
    {
    }

    /// <summary>A button, or another control that was given to <see cref="BindTap(CQ7UIBase?)"/>, was pressed; true when the panel handled it.</summary>
    public virtual bool OnSlot(string szID, CQ7UIBase pNode) => false;

    /// <summary>Writes the title and the captions: when the panel is built, and again in another language. In English: "texts".</summary>
    protected virtual void Yazilar()
    {
        Txt(this, "txt_baslik_pencere", Baslik);
        Label(this);
    }

    /// <summary>Shows what the panel knows; also called when the language changes. In English: "draw".</summary>
    protected virtual void Ciz()
    {
    }

    public override void Open()
    {
        base.Open();
        LookAtBag();
        Try(OnOpen, "açılış");
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("btn_kapat" or "btn_x"))
            return base.OnButton(id, sender) || OnSlot(id, sender);
        Close();
        return true;
    }

    public override bool OnStringClick(CQ7UIString text) => _taps.Contains(text) && OnSlot(text.m_szID, text);

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_onceki", "btn_sonraki");

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        if (m_pMgr == null)
            return;
        Yazilar();
        if (m_bVisible)
            Ciz();
    }

    /// <summary>It drew itself when the language changed, with the names of the old one.</summary>
    public override void RenewTableTexts() => ReapplyLanguage(Q7Lang.Current);

    private bool CreateFrom(string id) => PrefabVar(id) && Create($@"ui\{id}.uif", MoveBar);

    // A fault of one panel must not take the player's others with it.
    private void Try(Action step, string name)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn("[mobil] {} {}: {}", PcId, name, e.Message);
            Log.Fault(e);
        }
    }
}
