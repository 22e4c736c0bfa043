using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A text that the player types.</summary>
public partial class CQ7UIEdit : CQ7UIStatic
{
    private const double BlinkSeconds = 0.5;

    private string _text = "";
    private int _caret;
    private int _maximum;
    // The first character that shows of a text too long for its line.
    private int _first;
    private double _blinkStart;

    public CQ7UIEdit() => m_eType = UiNodeType.Edit;

    /// <summary>The most characters that the text may have, 0 for any number.</summary>
    public int MaxLength => _maximum;

    /// <summary>The field in which the typing goes on once this one is full.</summary>
    public CQ7UIEdit? ContinuesIn { get; set; }

    /// <summary>Whether a question waits for this text. A press beside the field then leaves the keyboard with it, or what is typed on would be commands.</summary>
    public bool IsAsked { get; private set; }

    private bool IsPassword => (m_dwStyle & UISTYLE_EDIT_PASSWORD) != 0;

    /// <summary>The field of a window that shows and has a question wait for its text; null for none.</summary>
    public static CQ7UIEdit? AskedIn(CQ7UIBase window)
    {
        if (!window.m_bVisible)
            return null;
        if (window is CQ7UIEdit { IsAsked: true } asked)
            return asked;
        foreach (var child in window.m_Children)
        {
            if (AskedIn(child) is { } field)
                return field;
        }
        return null;
    }

    /// <summary>What was typed, also into a field that shows "*" for each character.</summary>
    public override string GetString() => _text;

    /// <summary>Replaces the text; the caret goes to its end.</summary>
    public override void SetString(string? text)
    {
        _text = Cut(text ?? "");
        _caret = _text.Length;
        if (HaveFocus())
            s_input?.Set(_text, _caret);
        ShowText();
        GoOn();
    }

    /// <summary>Proposes a text: what is typed replaces it, at once where the field has the focus, else after a click into it.</summary>
    public void Preset(string text)
    {
        SetString(text);
        UiNative25.MarkText?.Invoke(this);
    }

    /// <summary>Sets the most characters that the text may have, 0 for any number, and cuts a longer one.</summary>
    public void SetMaxString(int maximum)
    {
        _maximum = Math.Max(0, maximum);
        if (Cut(_text).Length < _text.Length)
            SetString(_text);
    }

    /// <summary>Puts the caret behind that many characters.</summary>
    public void SetCaretPos(int place)
    {
        _caret = Math.Clamp(place, 0, _text.Length);
        if (HaveFocus())
            s_input?.Move(_caret);
        _blinkStart = Utilities.RealTime();
        ShowText();
    }

    public bool HaveFocus() => s_pFocusedEdit == this;

    /// <summary>Takes what is typed from now on.</summary>
    public void SetFocus()
    {
        if (!HaveFocus())
        {
            s_pFocusedEdit?.KillFocus();
            s_pFocusedEdit = this;
            ExpectReturn();
            s_input?.Set(_text, _text.Length);
            SetCaretPos(_text.Length);
        }
        UiNative25.Sink?.EditFocus(this, true);
    }

    /// <summary>Moves the caret to the field behind the one that has it, from the last and from elsewhere to the first.</summary>
    public static void FocusNext(params ReadOnlySpan<CQ7UIEdit?> edits)
    {
        var next = 0;
        for (var i = 0; i < edits.Length - 1; i++)
        {
            if (edits[i]?.HaveFocus() == true)
                next = i + 1;
        }
        edits[next]?.SetFocus();
    }

    /// <summary>Takes the keyboard for the answer to a question, and keeps it until the question is closed or the player types elsewhere.</summary>
    public void Ask()
    {
        IsAsked = true;
        SetFocus();
    }

    public void KillFocus()
    {
        if (!HaveFocus())
            return;
        s_pFocusedEdit = null;
        ShowText();
        UiNative25.Sink?.EditFocus(this, false);
    }

    public override void SetStyle(uint style)
    {
        base.SetStyle(style);
        ShowText();
    }

    public override void SetRegion(_RECT region)
    {
        base.SetRegion(region);
        ShowText();
    }

    public override void RelinkRefs()
    {
        base.RelinkRefs();
        // A copied edit, or one from a layout, has its text in the string that shows it.
        if (_text.Length == 0 && m_pBuffOutRef != null && !IsPassword)
            SetString(m_pBuffOutRef.m_szString);
    }

    /// <summary>A text of the layout shows in the present language; what was typed stays.</summary>
    public override void ReapplyLanguage(int oldLanguage)
    {
        var shown = m_pBuffOutRef?.m_szString;
        base.ReapplyLanguage(oldLanguage);
        if (m_pBuffOutRef is { } output && output.m_szString != shown)
            SetString(output.m_szString);
    }

    public override void Release()
    {
        base.Release();
        _text = "";
        _caret = 0;
        _maximum = 0;
        _first = 0;
    }

    /// <summary>A press inside takes the focus and puts the caret there.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        ShowTooltip(result);
        if (HasCapture)
        {
            if ((flags & UI_MOUSE_LBCLICKED) != 0)
                GiveCaptureBack();
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        if ((flags & UI_MOUSE_LBCLICK) == 0 || (result & UI_MOUSEPROC_INREGION) == 0 || !TakeCapture())
            return result;

        SetFocus();
        if (m_pBuffOutRef != null)
            SetCaretPos(_first + m_pBuffOutRef.PlaceAt(current));
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    public override void OnRender()
    {
        base.OnRender();
        if (!HaveFocus() || m_pBuffOutRef == null)
            return;
        if ((int)((Utilities.RealTime() - _blinkStart) / BlinkSeconds) % 2 != 0)
            return;
        var caret = m_pBuffOutRef.CaretAt(_caret - _first);
        UiDraw.Line(caret.left, caret.top, caret.left, caret.bottom, m_pBuffOutRef.m_Color);
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        (_text, _maximum) = (((CQ7UIEdit)source)._text, ((CQ7UIEdit)source)._maximum);
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is UifEdit edit)
            SetMaxString(edit.Maximum);
    }

    private void GoOn()
    {
        if (HaveFocus() && _maximum > 0 && _text.Length >= _maximum)
            ContinuesIn?.SetFocus();
    }

    private string Cut(string text)
    {
        if (_maximum == 0 || text.Length <= _maximum)
            return text;
        var length = char.IsSurrogatePair(text[_maximum - 1], text[_maximum]) ? _maximum - 1 : _maximum;
        return text[..length];
    }

    // Shows the part of the text that has the caret in it.
    private void ShowText()
    {
        if (m_pBuffOutRef is not { } output)
            return;
        var text = IsPassword ? new string('*', _text.Length) : _text;
        if ((output.m_dwStyle & UISTYLE_STRING_SINGLELINE) == 0)
        {
            _first = 0;
            output.SetString(text);
            output.ShowPlace(_caret);
            return;
        }
        var advances = output.AdvancesOf(text);
        var room = output.GetWidth();
        var caret = HaveFocus() ? _caret : 0;
        var end = caret;
        _first = Math.Min(_first, caret);
        var width = 0;
        for (var i = _first; i < caret; i++)
            width += advances[i];
        while (width > room && _first < caret)
            width -= advances[_first++];
        while (end < text.Length && width + advances[end] <= room)
            width += advances[end++];
        // When the end has come into sight there may be room again before what shows.
        while (end == text.Length && _first > 0 && width + advances[_first - 1] <= room)
            width += advances[--_first];
        output.SetString_NoWordWrap(text[_first..end]);
    }
}
