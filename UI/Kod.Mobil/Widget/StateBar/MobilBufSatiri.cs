using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lines up the player's lasting effects near the top of the screen, each framed and with its time left. In English: "mobile buff row".</summary>
/// <remarks>It runs behind the bridge, which puts the icons where the game has them.</remarks>
[Order(late: 35)]
public sealed partial class MobilBufSatiri : Component
{
    private const float Boy = 72, Ara = 8, SureBoy = 26; // In English: "size", "gap" and "height of the time".
    private const float IcPay = 7.92f; // In English: "inner margin".

    // Of the row's end from the right edge, and of its top.
    private const float HomeRight = 436, HomeTop = 12;

    // What the player's life and the menu's button take at the left: a longer row goes on in a second line.
    private const float LeftPieces = 650;

    private static readonly Vector2 s_topLeft = new(0, 1);

    private readonly HashSet<Entity> _used = [];

    private UiWindow? _w;
    private Vector2 _kayma; // In English: "shift".
    private bool _yuklendi; // In English: "loaded".

    // How much lower a row stands that is not moved, because it would lie on the target's frame.
    private float _lowered;

    private FontFace? _font;

    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilBufSatiri>() == null)
            w.Entity.Add<MobilBufSatiri>()._w = w;
    }

    /// <summary>The option that has the row's place for the player's character. In English: "key".</summary>
    public static string Anahtar() => $"BufSatiri_{CGameBase.s_pPlayer?.IDString() ?? ""}_Kayma";

    /// <summary>Moves the row, in design pixels, y down. In English: "shift".</summary>
    public void Kaydir(Vector2 by) => _kayma += by;

    /// <summary>Stores where the row is. Let go near its usual place, it goes back there. In English: "save".</summary>
    public void Kaydet()
    {
        if (Vector2.Distance(_kayma, Unmoved) < MobilHudSurukle.Yapis)
            _kayma = default;
        COption25.SetText(Anahtar(), _kayma == default ? "" : string.Create(CultureInfo.InvariantCulture, $"{_kayma.X:0},{_kayma.Y:0}"));
    }

    /// <summary>The player takes the row: from now on it stands where it is put.</summary>
    internal void Take()
    {
        if (_kayma == default)
            _kayma = Unmoved;
    }

    /// <summary>Puts the row back to its usual place.</summary>
    internal void PutBack()
    {
        _kayma = default;
        Kaydet();
    }

    private Vector2 Unmoved => new(0, _lowered);

    /// <summary>What the row's window stands in.</summary>
    internal RectNode? Layer => _w ? _w.Entity.Parent?.Rect : null;

    internal FontFace Font => _font ??= (_w ? _w.Entity.Down<GuiText>(inactive: true)?.Font : null) ?? FontFace.Default;

    protected override void OnLateUpdate()
    {
        if (!_w || _w.Set is not { } set || CGameProcedure.s_pProcMain?.m_pUIStateBarAndMiniMap is not { } bar || PortBridge.Current is not { } bridge)
            return;
        Yukle();
        AskForPuppet();
        var buffs = bar.MobilBufSayisi25();
        var puppet = CGameBase.s_pPlayer == null ? 0 : CUIMobilKukla25.KalanSure79;
        ShowPuppet(puppet >= 1);
        _used.Clear();
        if (buffs > 0 || puppet >= 1)
            LineUp(new Row(set, _w, buffs + (puppet >= 1 ? 1 : 0)), bar, buffs, bridge, puppet);
        CerceveTemizle(_used);
    }

    private void LineUp(Row row, CUIStateBar bar, int buffs, PortBridge bridge, float puppet)
    {
        Place(ref row);
        var slot = 0;
        for (var i = 0; i < buffs; i++)
        {
            if (bar.MobilBufSimge25(i) is not { } icon || !bridge.TryGetNode(icon, out var node) || node is not { Alive: true, Rect: { } rect })
                continue;
            var at = row.Yuva(slot++);
            if (Cerceve(node) is { } frame)
            {
                Koy(frame, at.X, at.Y, Boy / row.Scale);
                _used.Add(node);
            }
            Koy(rect, at.X + IcPay / row.Scale, at.Y - IcPay / row.Scale, (Boy - 2 * IcPay) / row.Scale);
            if (node.Get<GuiImage>() is { Hits: false } picture)
                picture.Hits = true;
            MobilBufSurukle.Kur(node, this).Simge = icon;
            var left = bar.MobilBufKalan25(i);
            Sure(node, left, row.Scale);
            Tarama(node, left, 0);
        }
        if (puppet >= 1)
            PlacePuppet(row.Yuva(slot), row.Scale, puppet);
    }

    // Keeps the row on the screen, and what is stored of it with it.
    private void Place(ref Row row)
    {
        var home = new Vector2(row.Screen.X - HomeRight - row.Covered, HomeTop);
        PlaceAt(ref row, home);
        _lowered = BelowTarget(row);
        if (_kayma == default)
        {
            row.Top += _lowered;
            return;
        }
        PlaceAt(ref row, home + _kayma);
        _kayma = new Vector2(row.Right, row.Top) - home;
    }

    private static void PlaceAt(ref Row row, Vector2 wanted)
    {
        row.Right = Math.Max(Math.Min(wanted.X, row.Screen.X), row.Length);
        row.Top = Math.Max(0, Math.Min(wanted.Y, row.Screen.Y - row.Height));
    }

    private float BelowTarget(in Row row)
    {
        if (MobilHedefCerceve.Shown is not { } frame)
            return 0;
        var box = frame.Covered();
        return row.Right - row.Length < box.Max.X + Ara && box.X < row.Right ? Math.Max(0, box.Max.Y + Ara - row.Top) : 0;
    }

    // In English: "load".
    private void Yukle()
    {
        if (_yuklendi || CGameBase.s_pPlayer?.IDString() is not { Length: > 0 })
            return;
        _yuklendi = true;
        if (COption25.GetText(Anahtar(), "").Split(',') is [var x, var y] && HudMemory.TryRead(x, out var right) && HudMemory.TryRead(y, out var down))
            _kayma = new Vector2(right, down);
    }

    // In English: "put".
    private static void Koy(RectNode node, float x, float y, float side)
    {
        if (node.AnchorMin != s_topLeft || node.AnchorMax != s_topLeft)
            node.AnchorMin = node.AnchorMax = s_topLeft;
        node.Pivot = s_topLeft;
        node.Pos = new Vector2(MathF.Round(x), MathF.Round(y));
        node.Size = new Vector2(MathF.Round(side));
    }

    /// <summary>Where the slots stand: from the right, in lines as long as the screen allows.</summary>
    private struct Row
    {
        private readonly Vector2 _window;
        private readonly int _perLine;

        public Row(UiSetRoot set, UiWindow w, int slots)
        {
            Screen = new Vector2(set.DesignW, set.DesignH);
            var insets = MobilRefYerlesim.Inset(set);
            Covered = insets.Z;
            Scale = w.Entity.LocalScale.X is > 0 and var own ? own : 1;
            _window = w.Rect.Pos;
            var room = Screen.X - HomeRight - Covered - insets.X - LeftPieces * MobilRefYerlesim.DarOlcek(Screen.X);
            _perLine = Math.Max(1, (int)((room + Ara) / (Boy + Ara)));
            Length = Math.Min(slots, _perLine) * (Boy + Ara) - Ara;
            Height = (slots + _perLine - 1) / _perLine * LineHeight - Ara;
        }

        public readonly Vector2 Screen;
        public readonly float Covered, Scale, Length, Height;
        public float Right, Top;

        private static float LineHeight => Boy + SureBoy + Ara;

        /// <summary>The place of a slot in the window. In English: "slot".</summary>
        public readonly Vector2 Yuva(int slot)
        {
            var (line, place) = Math.DivRem(slot, _perLine);
            float x = Right - Boy - place * (Boy + Ara), y = Top + line * LineHeight;
            return new Vector2(MathF.Round((x - _window.X) / Scale), MathF.Round(-(y + _window.Y) / Scale));
        }
    }
}
