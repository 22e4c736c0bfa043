using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Controls by their id, as the panels name what they do to them.
public abstract partial class CUIMobil25
{
    private const string DateFormat = "dd.MM HH:mm";

    private readonly HashSet<CQ7UIBase> _taps = [];

    /// <summary>Sets a text below a control, or below the panel. In English: "text".</summary>
    public void Txt(CQ7UIBase? root, string szID, string? sz) => Text(root ?? this, szID, sz ?? "");

    /// <summary>Shows or hides a control. In English: "visible".</summary>
    public void Vis(string szID, bool b) => Show(szID, b);

    /// <summary>Enables or disables a button. In English: "active".</summary>
    public void Etkin(string szID, bool b) => Enable(this, szID, b);

    /// <summary>Gives a text several lines, from the top left on. In English: "many lines".</summary>
    public void CokSatir(string szID)
    {
        var text = Str(szID);
        text?.SetStyle(UI_STR_TYPE_LINE, UISTYLE_STRING_MULTILINE);
        text?.SetStyle(UI_STR_TYPE_HALIGN, UISTYLE_STRING_ALIGNLEFT);
        text?.SetStyle(UI_STR_TYPE_VALIGN, UISTYLE_STRING_ALIGNTOP);
    }

    /// <summary>Sets what is written on a button. In English: "button text".</summary>
    public void DugmeYazi(string szID, string sz) => COfflineUI.SetButtonText(Find<CQ7UIButton>(szID), sz);

    /// <summary>Shows a result of the server in a box under the panel's title; nothing for a success without a text.</summary>
    public void Box(int rc, string? szOzel = null) => CMobil25.Box(rc, Baslik, szOzel);

    /// <summary>Shows which page it is, from 0, and whether there are others on either side.</summary>
    public void Sayfa(int iPage, int iPages)
    {
        Txt(this, "txt_sayfa", iPages < 1 ? "" : string.Create(CultureInfo.InvariantCulture, $"{iPage + 1} / {iPages}"));
        Etkin("btn_onceki", iPage > 0);
        Etkin("btn_sonraki", iPage + 1 < iPages);
    }

    /// <summary>Shows a tab as the selected one of its row. In English: "tab selected".</summary>
    public void SekmeSecili(string szID) => UiNative25.Rows?.SelectTab(this, szID);

    /// <summary>Shows a tab alone as selected or not. In English: "selected skin".</summary>
    public void SeciliDeri(string szID, bool on) => UiNative25.Rows?.ShowTab(this, szID, on);

    /// <summary>Has a tap on a control that is no button reach <see cref="OnSlot"/>, as long as the panel shows.</summary>
    public void BindTap(CQ7UIBase? node)
    {
        if (node is null or CQ7UIButton)
            return;
        _taps.Add(node);
        UiNative25.Rows?.BindTap(node, () =>
        {
            if (m_bVisible)
                OnSlot(node.m_szID, node);
        });
    }

    /// <inheritdoc cref="BindTap(CQ7UIBase?)"/>
    public void BindTap(string szID) => BindTap(Find(szID));

    /// <summary>Buttons, areas and texts tell of a click themselves; a press of any other control that was bound is found here.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var result = base.MouseProc(flags, current, previous);
        if ((flags & UI_MOUSE_LBCLICK) == 0 || (result & UI_MOUSEPROC_DONESOMETHING) != 0 || TapAt(current) is not { } tapped)
            return result;
        OnSlot(tapped.m_szID, tapped);
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    /// <summary>Day and time in the device's time zone, from seconds since 1970. In English: "short date".</summary>
    public static string KisaTarih(uint unix) =>
        unix == 0 ? "-" : DateTimeOffset.FromUnixTimeSeconds(unix).ToLocalTime().ToString(DateFormat, CultureInfo.InvariantCulture);

    /// <summary>The number behind the beginning of an id, -1 for any other id.</summary>
    public static int Index(string? szID, string szPrefix) => ControlNumbers.NumberAfter(szPrefix, szID);

    // The innermost bound control at a point; null when it is a text.
    private CQ7UIBase? TapAt(_POINT point)
    {
        CQ7UIBase? found = null;
        foreach (var tap in _taps)
        {
            if (tap.IsIn(point.x, point.y) && Shows(tap) && (found == null || tap.IsBelow25(found)))
                found = tap;
        }
        return found is CQ7UIString ? null : found;
    }

    private bool Shows(CQ7UIBase? control) => control is { m_bVisible: true } && (control == this || Shows(control.m_pParent));
}
