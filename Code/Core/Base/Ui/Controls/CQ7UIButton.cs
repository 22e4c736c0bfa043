using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A button. Code sets the state in which it rests; the pointer only changes its look for a while.</summary>
/// <remarks>Its pictures are image children, which tell by their reserved number for which look they are: 0 normal, 1 down, 2 under the pointer, 3 disabled.</remarks>
public class CQ7UIButton : CQ7UIBase
{
    private const int NormalLook = 0;
    private const int DownLook = 1;
    private const int OnLook = 2;
    private const int DisabledLook = 3;

    private byte _resting = UI_STATE_BUTTON_NORMAL;
    private UiSoundFile? _overSound, _clickSound;

    public CQ7UIButton()
    {
        m_eType = UiNodeType.Button;
        m_eState = UI_STATE_BUTTON_NORMAL;
    }

    /// <summary>Whether the button rests checked or marked, whatever the pointer does to its look.</summary>
    public bool CheckOn25 => _resting is UI_STATE_BUTTON_DOWN or UI_STATE_BUTTON_DOWN_2CHECKDOWN or UI_STATE_BUTTON_DOWN_2CHECKUP;

    /// <summary>Sets the state in which the button rests; the present one again changes nothing.</summary>
    public override void SetState(byte state)
    {
        if (state is not (UI_STATE_BUTTON_DOWN or UI_STATE_BUTTON_DOWN_2CHECKDOWN or UI_STATE_BUTTON_DOWN_2CHECKUP or UI_STATE_BUTTON_DISABLE))
            state = UI_STATE_BUTTON_NORMAL;
        if (state == _resting)
            return;
        _resting = state;
        if (state == UI_STATE_BUTTON_DISABLE && HasCapture)
            EndCapture25();
        Look(state);
    }

    /// <summary>The picture of a look, 0 to 3; null without one.</summary>
    public CQ7UIImage? OfflineStateImage(int look)
    {
        foreach (var child in m_Children)
        {
            if (child is CQ7UIImage { m_eType: UiNodeType.Image } image && image.m_dwReserved == look)
                return image;
        }
        return null;
    }

    /// <summary>Takes another button's place, style, state and sounds, and the pictures and texts of its children that this one has too.</summary>
    public void Assign(CQ7UIButton other)
    {
        SetRegion(other.m_rcRegion);
        SetStyle(other.m_dwStyle);
        SetState(other._resting);
        (_overSound, _clickSound) = (other._overSound, other._clickSound);
        for (var look = NormalLook; look <= DisabledLook; look++)
        {
            if (other.OfflineStateImage(look) is { } picture)
                OfflineStateImage(look)?.Assign(picture);
        }
        foreach (var child in other.m_Children)
        {
            if (child is CQ7UIString text)
                GetChildByID<CQ7UIString>(text.m_szID)?.Assign(text);
        }
    }

    public override void SetSounds(string first, string second) => (_overSound, _clickSound) = (UiSoundFile.Of(first), UiSoundFile.Of(second));

    public override void Release()
    {
        base.Release();
        _resting = UI_STATE_BUTTON_NORMAL;
        m_eState = UI_STATE_BUTTON_NORMAL;
        (_overSound, _clickSound) = (null, null);
    }

    public override void OnRender()
    {
        var look = m_eState switch
        {
            UI_STATE_BUTTON_DISABLE => DisabledLook,
            UI_STATE_BUTTON_DOWN or UI_STATE_BUTTON_DOWN_2CHECKDOWN or UI_STATE_BUTTON_DOWN_2CHECKUP => DownLook,
            UI_STATE_BUTTON_ON => OnLook,
            _ => NormalLook,
        };
        if (look != NormalLook && OfflineStateImage(look) == null)
            look = NormalLook;
        foreach (var child in m_Children.BackToFront)
        {
            var isLook = child is { m_eType: UiNodeType.Image, m_dwReserved: >= NormalLook and <= DisabledLook };
            if (child.m_bVisible && (!isLook || child.m_dwReserved == look))
                child.Render();
        }
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        var inside = (result & UI_MOUSEPROC_INREGION) != 0;
        ShowTooltip(result);
        if (_resting == UI_STATE_BUTTON_DISABLE)
            return result;

        if (inside)
            KeepPointer();
        if (HasCapture)
        {
            if ((flags & UI_MOUSE_LBCLICKED) == 0)
            {
                Look(inside ? UI_STATE_BUTTON_DOWN : _resting);
            }
            else
            {
                GiveCaptureBack();
                Look(_resting);
                if (inside)
                    Click();
            }
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        if (inside && (flags & UI_MOUSE_LBCLICK) != 0 && TakeCapture())
        {
            Look(UI_STATE_BUTTON_DOWN);
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        Hover(inside);
        return result;
    }

    protected override void OnCaptureLost() => Look(_resting);

    protected override void OnPointerGone()
    {
        if (m_eState == UI_STATE_BUTTON_ON)
            Look(_resting);
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var button = (CQ7UIButton)source;
        m_eState = _resting = button._resting;
        (_overSound, _clickSound) = (button._overSound, button._clickSound);
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is UifButton button)
            SetSounds(button.OverSound, button.ClickSound);
    }

    private void Hover(bool inside)
    {
        if (inside && m_eState == UI_STATE_BUTTON_NORMAL)
        {
            Look(UI_STATE_BUTTON_ON);
            _overSound?.Play();
        }
        else if (!inside)
        {
            OnPointerGone();
        }
    }

    // The receiver may release the button, or set its state: nothing is written afterwards.
    private void Click()
    {
        if ((m_dwStyle & UISTYLE_BTN_CHECK) != 0)
            SetState(CheckOn25 ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN);
        _clickSound?.Play();
        NotifyParent25(UIMSG_BUTTON_CLICK);
    }

    private void Look(byte state)
    {
        if (state != m_eState)
            base.SetState(state);
    }
}
