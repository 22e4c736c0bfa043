namespace Velquor.Core;

/// <summary>The base of every control and window. Regions are pixels of the virtual screen, y down, also those of children.</summary>
public partial class CQ7UIBase : CQ7BaseFileAccess
{
    private const int NativeFormatVersion = 1264;
    private const int NativeNodeVersion = 2;

    private static readonly Dictionary<Type, bool> s_ownTicks = [];

    /// <summary>Whether the control's class has a step of its own in <see cref="Tick"/>, besides passing it on.</summary>
    public readonly bool HasOwnTick25;

    // Raised by each Release, so that a control notices that the receiver of its own message has released it.
    private int _life;

    internal UiChildren.Store Kept = new();

    public UiNodeType m_eType = UiNodeType.Base;

    /// <summary>The name under which windows find the control; siblings may share one.</summary>
    public string m_szID = "";

    /// <summary>What the pointer shows while it rests on the control; "" for nothing.</summary>
    public string m_szToolTip = "";

    /// <summary>The tooltip's colour, 0xAARRGGBB.</summary>
    public uint m_crToolTip = 0xFFFFFFFF;

    public _RECT m_rcRegion;

    /// <summary>Where a press drags a window or picks up an icon; empty: nowhere.</summary>
    public _RECT m_rcMovable;

    /// <summary>Bits of the UISTYLE_ constants.</summary>
    public uint m_dwStyle;

    /// <summary>One of the UI_STATE_ constants.</summary>
    public byte m_eState;

    public bool m_bVisible = true;

    /// <summary>A number from the layout; parts of a control say with it which part they are.</summary>
    public int m_dwReserved;

    public int m_iNodeVersion25;

    /// <summary>The engine's widget has input of its own: while windows get the mouse, this control does not.</summary>
    public bool m_bNativeInput25;

    /// <summary>Played when the control is shown or hidden; null for silence.</summary>
    public UiSoundFile? m_pSnd_OpenUI, m_pSnd_CloseUI;

    /// <summary>The least size of texts in a window, in pixels; 0 for any. Set on the window itself.</summary>
    public float m_fLeastTextSize25;

    /// <summary>The children, front first: the front one is drawn last and asked first for the mouse.</summary>
    public UiChildren m_Children => new(this);

    public CQ7UIBase? m_pParent { get; private set; }

    /// <summary>The window that <see cref="ShowWindow"/> opened for this one.</summary>
    public CQ7UIBase? m_pChildUI { get; private set; }

    /// <summary>Who gets the keys while this window has the focus: the one it has opened, or else itself.</summary>
    public CQ7UIBase KeyTaker => m_pChildUI is { m_bVisible: true } opened ? opened : this;

    /// <summary>The window that gets this one's answer.</summary>
    public CQ7UIBase? m_pParentUI { get; private set; }

    /// <summary>The number that goes with the answer.</summary>
    public int m_iChildID { get; private set; }

    /// <summary>The edit that gets what is typed.</summary>
    public static CQ7UIEdit? s_pFocusedEdit { get; internal set; }

    /// <summary>The one tooltip, made by <see cref="EnableTooltip"/>.</summary>
    public static CQ7UITooltip? s_pTooltipCtrl { get; internal set; }

    /// <summary>What the player's text size multiplies texts by. In English: "mobile text factor".</summary>
    public static float s_fMobilYaziCarpan25 = 1;

    /// <summary>Told the engine's object of a copied control once the copy has its id or place. In English: "mobile: bind the copy".</summary>
    public static Action<object>? s_MobilKopyaBagla25;

    /// <summary>The engine's object of the button whose press <see cref="MobilButton25"/> reports. In English: "mobile: last button".</summary>
    public static object? s_MobilSonDugme25;

    /// <summary>Told each control that is released, while its children are still in place, so that nobody keeps pointing at them.</summary>
    public static event Action<CQ7UIBase>? Releasing25;

    public CQ7UIBase()
    {
        if (!s_ownTicks.TryGetValue(GetType(), out HasOwnTick25))
            s_ownTicks[GetType()] = HasOwnTick25 = GetType().GetMethod(nameof(Tick), Type.EmptyTypes)!.DeclaringType != typeof(CQ7UIBase);
        NeedsTick = HasOwnTick25;
    }

    /// <summary>Whether windows are the children, as the window manager's are.</summary>
    public virtual bool HoldsWindows25 => false;

    /// <summary>Whether the player sees an object of the engine in the control's place.</summary>
    public bool IsNative25 { get; private set; }

    /// <summary>Whether this is the control or lies somewhere below it.</summary>
    public bool IsBelow25(CQ7UIBase ancestor)
    {
        for (var control = this; control != null; control = control.m_pParent)
        {
            if (control == ancestor)
                return true;
        }
        return false;
    }

    /// <summary>Stores a looked-up control. When there is none the log tells, and loading goes on.</summary>
    public static void Q7_VERIFY_UI_COMPONENT<T>(out T? variable, T? control) where T : CQ7UIBase
    {
        variable = control;
        DebugUtils.__ASSERT(control != null, "NULL UI Component!!!");
    }

    /// <summary>Whether a control of this kind and id is the one asked for.</summary>
    internal bool HasId(string id) => m_szID.Equals(id, StringComparison.OrdinalIgnoreCase);

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_pFocusedEdit = null;
        s_pTooltipCtrl = null;
        s_fMobilYaziCarpan25 = 1;
        s_MobilKopyaBagla25 = null;
        s_MobilSonDugme25 = null;
    }
}
