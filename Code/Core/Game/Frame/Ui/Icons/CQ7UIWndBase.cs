using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The base of the windows whose icons are dragged. The icons tell what the pointer does; moving them is the window's own work.</summary>
public abstract class CQ7UIWndBase : CQ7UIBase
{
    private const uint FirstWeapon = 100000000;
    private const uint FirstArmour = 200000000;
    private const uint FirstOther = 300000000;

    private readonly Dictionary<(int Type, int Order), CQ7UIArea> _areas = [];
    private readonly Dictionary<int, CQ7UIString> _strings = [];
    private int _childrenVersion = -1;

    /// <summary>What is dragged. All icon windows share it.</summary>
    public static readonly __InfoSelectedIcon s_sSelectedIconInfo = new();

    /// <summary>The move that waits for the server.</summary>
    public static readonly __RecoveryJobInfo s_sRecoveryJobInfo = new();

    /// <summary>The skill that is carried.</summary>
    public static readonly __SkillSelectInfo s_sSkillSelectInfo = new();

    /// <summary>The one dialog that asks for a number of items.</summary>
    public static CCountableItemEditDlg? s_pCountableItemEdit;

    /// <summary>Which window it is: one of the UIWND_ constants.</summary>
    public byte m_eUIWnd = Q7UIWndBaseDef.UIWND_UNKNOWN;

    // An icon that is gone can neither be dropped nor put back.
    static CQ7UIWndBase() => Releasing25 += control =>
    {
        if (s_sSelectedIconInfo.pItemSelect?.pUIIcon?.IsBelow25(control) == true)
            s_sSelectedIconInfo.pItemSelect = null;
        if (s_sSkillSelectInfo.pSkillDoneInfo?.pUIIcon?.IsBelow25(control) == true)
            s_sSkillSelectInfo.pSkillDoneInfo = null;
    };

    /// <summary>Tells the window which one it is.</summary>
    public virtual void InitIconWnd(byte kind) => m_eUIWnd = kind;

    /// <summary>The slot of a type whose id is that number; null when there is none.</summary>
    public virtual CQ7UIArea? GetChildAreaByiOrder(int areaType, int order)
    {
        FindCells();
        return _areas.GetValueOrDefault((areaType, order));
    }

    /// <summary>The text whose id is that number, as the count of a slot; null when there is none.</summary>
    public virtual CQ7UIString? GetChildStringByiOrder(int order)
    {
        FindCells();
        return _strings.GetValueOrDefault(order);
    }

    /// <summary>Takes the highlight off all icons.</summary>
    public virtual void AllHighLightIconFree()
    {
        if (COfflineUI.Mobil25 && CUIManager.IsActingLate)
            return; // the card of what a finger has chosen since hangs on the highlight
        foreach (var child in m_Children)
        {
            if (child is CQ7UIIcon && (child.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
                child.SetStyle(child.m_dwStyle & ~UISTYLE_ICON_HIGHLIGHT);
        }
    }

    public virtual void PlayGoldSound() => new UiSoundFile(@"Snd\item_gold.wav").Play();

    public virtual void PlayRepairSound() => new UiSoundFile(@"Snd\item_repair.wav").Play();

    /// <summary>Plays how an item of this kind sounds in the bag.</summary>
    public virtual void PlayItemSound(__TABLE_ITEM_BASIC? item)
    {
        if (item == null)
            return;
        // The numbers alone do not tell: there are swords among those of the armour.
        var file = item switch
        {
            _ when CGameBase.IsItemClassWeapon(item.byClass) => @"Snd\item_weapon.wav",
            { byAttachPoint: GameDef.ITEM_POS_LEFTHAND or (>= GameDef.ITEM_POS_UPPER and <= GameDef.ITEM_POS_SHOES) } => @"Snd\item_armour.wav",
            { dwID: >= FirstWeapon and < FirstArmour } => @"Snd\item_weapon.wav",
            { dwID: >= FirstArmour and < FirstOther } => @"Snd\item_armour.wav",
            _ => @"Snd\item_other.wav",
        };
        new UiSoundFile(file).Play();
    }

    /// <summary>Gives every item of the window its icon.</summary>
    public abstract void InitIconUpdate();

    /// <summary>The record that an icon of the window shows.</summary>
    public abstract __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon);

    /// <summary>Puts a picked-up icon back.</summary>
    public virtual void IconRestore()
    {
    }

    /// <summary>Whether the window would take an icon of another one.</summary>
    public virtual bool CheckIconDropFromOtherWnd(__IconItemSkill? item) => false;

    /// <summary>An icon was dropped on the window; true when it took it.</summary>
    public virtual bool ReceiveIconDrop(__IconItemSkill? item, _POINT point) => false;

    /// <summary>Nobody took the icon that was dragged out of this window.</summary>
    public virtual void CancelIconDrop(__IconItemSkill? item)
    {
    }

    /// <summary>Another window took the icon that was dragged out of this one.</summary>
    public virtual void AcceptIconDrop(__IconItemSkill? item)
    {
    }

    /// <summary>Where a dragged icon lies: as large as a cell, around the pointer. Empty without the cell.</summary>
    protected static _RECT AroundPointer(CQ7UIBase? cell)
    {
        if (cell == null)
            return default;
        var pointer = CUIManager.MousePoint;
        var halfWidth = cell.GetWidth() / 2;
        var halfHeight = cell.GetHeight() / 2;
        return new _RECT(pointer.x - halfWidth, pointer.y - halfHeight, pointer.x + halfWidth, pointer.y + halfHeight);
    }

    /// <summary>Begins to drag an icon, which lies in front of the others from then on.</summary>
    /// <param name="item">What the icon shows.</param>
    /// <param name="from">The slot that it lies in.</param>
    /// <param name="cell">The cell whose size it has while it is dragged.</param>
    protected void BeginDrag(__IconItemSkill item, __UIWndIconInfo from, CQ7UIBase? cell)
    {
        (s_sSelectedIconInfo.UIWndSelect, s_sSelectedIconInfo.pItemSelect) = (from, item);
        AddChild(item.pUIIcon!);
        item.PlaceIcon(AroundPointer(cell));
        PlayItemSound(item.pItemBasic);
    }

    /// <summary>Has a dragged icon follow the pointer, and drops it once the button is up. Nothing else that an icon tells means anything here.</summary>
    protected bool GoOnDragging(__IconItemSkill? item, CQ7UIBase icon, uint message, CQ7UIBase? cell)
    {
        if (item != null && item.pUIIcon == icon)
        {
            if (message == UIMSG_ICON_DOWN)
                item.PlaceIcon(AroundPointer(cell));
            else if (message == UIMSG_ICON_UP)
                DropIcon(item);
        }
        return true;
    }

    /// <summary>The button that dragged an icon was released: the icon lies on its cell again, and whatever is under the pointer may take it.</summary>
    protected void DropIcon(__IconItemSkill item)
    {
        IconRestore();
        CGameProcedure.s_pUIMgr?.BroadcastIconDropMsg(item);
        PlayItemSound(item.pItemBasic);
    }

    /// <summary>Ends a drag without a drop.</summary>
    protected void AbortDrag()
    {
        if (m_eState == UI_STATE_ICON_MOVING)
            EndCapture25();
        IconRestore();
        Rest();
    }

    /// <summary>Nothing is dragged any more.</summary>
    protected void Rest()
    {
        AllHighLightIconFree();
        SetState(UI_STATE_COMMON_NONE);
    }

    private void FindCells()
    {
        if (_childrenVersion == Kept.Version)
            return;
        _childrenVersion = Kept.Version;
        _areas.Clear();
        _strings.Clear();
        foreach (var child in m_Children)
        {
            if (!int.TryParse(child.m_szID, NumberStyles.None, CultureInfo.InvariantCulture, out var order))
                continue;
            if (child is CQ7UIArea area)
                _areas.TryAdd((area.m_eAreaType, order), area);
            else if (child is CQ7UIString text)
                _strings.TryAdd(order, text);
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        (s_sSelectedIconInfo.UIWndSelect, s_sSelectedIconInfo.pItemSelect) = (default, null);
        (s_sRecoveryJobInfo.pItemSource, s_sRecoveryJobInfo.pItemTarget) = (null, null);
        s_sSkillSelectInfo.pSkillDoneInfo = null;
        s_pCountableItemEdit?.Dispose();
        s_pCountableItemEdit = null;
    }
}
