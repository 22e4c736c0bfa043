using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Makes a message box as high as its message, with the field and the buttons below it. In English: "mobile message: placement".</summary>
/// <remarks>Where the screen ends, the message scrolls under the finger, so that the buttons always show.</remarks>
public sealed partial class MobilMesajYerlesim : Component
{
    private const string Window = "re_messagebox", Message = "Text_Message";

    private const float Gap = 8;

    // What stays free above and below the highest box.
    private const float ScreenMargin = 24;

    // In English: "root", "message", "edit" and "text".
    private RectNode? _root, _msg, _ed;
    private GuiText? _t;

    // In English: "buttons".
    private readonly List<RectNode> _btn = [];

    // The grounds that are as high as the window, with their first heights. In English: "grounds".
    private readonly List<(RectNode Rect, float Height)> _zemin = [];

    // The design: places and heights of the message, the buttons and the window.
    private float _msgY0, _msgH0, _btnY0 = float.NaN, _btnH0, _rootH0;

    // For what the box is laid out: the message, its width and the size of its letters, whether the field shows, which buttons do, and the height that came out.
    private string? _son;
    private float _w, _size, _rootH;
    private bool _edSon;
    private int _buttons;

    private bool _init;

    /// <summary>Lays the box out now. In English: "work out".</summary>
    public void Hesapla()
    {
        Init();
        Remember();
        Diz();
    }

    protected override void OnLateUpdate()
    {
        Init();
        Baslik();
        if (!_root || !_msg || !_t || float.IsNaN(_btnY0))
            return;
        var isSame = _son == _t.Text && Num.Near(_size, _t.Size) && Num.Near(_w, _msg.Rect.Width);
        if (isSame && _edSon == HasEdit && _buttons == ShownButtons() && Math.Abs(_rootH - _root.Rect.Height) < 1)
            return;
        Remember();
        Diz();
    }

    [OnOpening(Window)]
    private static void Kur(UiWindow w)
    {
        COffline2622Prompt.HostArrange25 = Arrange;
        if (w.Entity.Get<MobilMesajYerlesim>() != null)
            return;
        w.Entity.Add<MobilMesajYerlesim>();
        w.Entity.Down<GuiInput>(inactive: true)?.Entity.GetOrAdd<MarkedByTouch>();
        // Now, for the fitter comes first in each frame.
        if (w.Node(Message) is { } message)
            MobilYaziSerbest.Kur(message);
    }

    // The prompt uses one box for all its questions.
    private static void Arrange(CQ7UIBase message)
    {
        PortBridge.ObjectOf(message)?.Up<MobilMesajYerlesim>()?.Hesapla();
    }

    private bool HasEdit => _ed is { Entity.Active: true };

    private void Init()
    {
        if (_init)
            return;
        _init = true;
        _root = Entity.Rect!;
        foreach (var child in Entity)
            Take(child, child.Rect!);
        InitTitle();
        if (!_msg || !_t)
            return;
        (_t.Wrap, _t.Overflow) = (true, TextOverflow.Overflow);
        _msgY0 = _msg.Pos.Y;
        _msgH0 = _msg.Rect.Height;
        _rootH0 = _root.Rect.Height;
        if (float.IsNaN(_btnY0) && _btn.Count > 0)
            _btnY0 = _btn[0].Pos.Y;
    }

    private void Take(Entity child, RectNode rect)
    {
        switch (child.Name)
        {
            case Message:
                (_msg, _t) = (rect, child.Down<GuiText>(inactive: true));
                break;
            case "Edit_Common":
                _ed = rect;
                break;
            case "Text_title":
                _baslik = rect;
                break;
            case "zemin:Text_title":
                _plaka = rect;
                break;
            case "Btn_Yes":
                (_btnY0, _btnH0) = (rect.Pos.Y, rect.Rect.Height);
                _btn.Add(rect);
                break;
            case "Btn_No" or "Btn_Ok" or "Btn_Cancel":
                _btn.Add(rect);
                break;
            default:
                // What is held at both ends grows by itself.
                if (rect.AnchorMin.Y.Equals(rect.AnchorMax.Y) && Math.Abs(rect.Rect.Height - _root!.Rect.Height) <= 2 && Math.Abs(rect.Pos.Y) <= 2)
                    _zemin.Add((rect, rect.Rect.Height));
                break;
        }
    }

    private void Remember()
    {
        _son = _t?.Text;
        _size = _t?.Size ?? 0;
        _edSon = HasEdit;
        _buttons = ShownButtons();
        _w = _msg?.Rect.Width ?? 0;
    }

    // One bit for each.
    private int ShownButtons()
    {
        var shown = 0;
        for (var i = 0; i < _btn.Count; i++)
            shown |= _btn[i].Entity.Active ? 1 << i : 0;
        return shown;
    }

    // In English: "arrange".
    private void Diz()
    {
        if (!_root || !_msg || !_t || float.IsNaN(_btnY0))
            return;
        var below = (HasEdit ? Gap + _ed!.Rect.Height : 0) + Math.Max(Gap, _msgY0 - _msgH0 - _btnY0);
        var higher = 0f;
        foreach (var button in _btn)
        {
            if (button.Entity.Active)
                higher = Math.Max(higher, button.Rect.Height - _btnH0);
        }

        // What the window has beside its message stays, so the message gets the rest of the screen.
        var around = _rootH0 + _btnY0 - _msgY0 + below + higher;
        var wanted = Math.Max(_msgH0, _t.Preferred(_t.Text, _msg.Rect.Width, float.PositiveInfinity).Y + 4);
        var height = Math.Max(_msgH0, Math.Min(wanted, Highest() - around));
        _msg.SetHeight(height);
        if (_t.Entity != _msg.Entity)
            _t.Entity.Rect!.SetHeight(height);
        _msg.Pos = _msg.Pos with { Y = _msgY0 };
        if (height < wanted)
            MobilMetinKaydir.Bagla(_t, null, null)?.OkGoster();
        else
            MobilMetinKaydir.Coz(_t);

        if (HasEdit)
            _ed!.Pos = _ed.Pos with { Y = _msgY0 - height - Gap };
        PlaceButtons(_msgY0 - height - below);
        var extra = Math.Max(0, around + height - _rootH0);
        foreach (var (ground, first) in _zemin)
            ground.SetHeight(first + extra);
        _root.SetHeight(_rootH0 + extra);
        _rootH = _rootH0 + extra;
        if (Entity.Get<UiWindow>() is not { } window)
            return;
        // It grows from its middle.
        if (window.Set)
            PlatformUi.For(window.Set.Set)?.OnWindowMoved(window);
        PortBridge.Current?.RequestSyncFromNative(window);
    }

    // How high the window may be, in its own units.
    private float Highest()
    {
        if (Entity.Get<UiWindow>() is not { Set: { } set } window)
            return float.PositiveInfinity;
        var inset = MobilRefYerlesim.Inset(set);
        var room = set.DesignH - inset.Y - inset.W - 2 * ScreenMargin;
        // Those of the desktop are only made as large as leaves a tenth free.
        if (!MobilRefYerlesim.IsRef(window))
            room = Math.Min(room, set.DesignH * 0.9f);
        return room / Math.Max(0.01f, Entity.LocalScale.Y);
    }

    // One answer stands in the middle, two stand beside each other.
    private void PlaceButtons(float y)
    {
        const float between = 24;
        var count = BitOperations.PopCount((uint)_buttons);
        var at = 0;
        foreach (var button in _btn)
        {
            if (!button.Entity.Active || count > 2)
            {
                button.Pos = button.Pos with { Y = y };
                continue;
            }
            var width = button.Rect.Width;
            var left = (_root!.Rect.Width - count * width - (count - 1) * between) / 2;
            button.Pos = new Vector2(MathF.Round(left + at++ * (width + between)), y);
        }
    }
}
