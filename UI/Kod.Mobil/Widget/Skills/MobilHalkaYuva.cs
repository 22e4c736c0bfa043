using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Keeps the slots on the ring of skills: as many as the player uses, dark while a skill cannot be paid for, and swept by a shade while it has to wait.</summary>
/// <remarks>In English: "mobile ring slot".</remarks>
public sealed partial class MobilHalkaYuva : Component
{
    private const string Column = "Hotkey_vertical", Plate = "button.slotR", Ground = "zemin:", RecastText = "mobil_cd_";
    private const int N = 10, Corner = 4, BesideCorner = 5, PlatedSlots = 8;
    private const float LeastSpacing = 100;

    // By slot: its area, its frame, and what else shows and hides with it. In English: "area", "ornament" and "addition".
    private readonly RectNode?[] _alan = new RectNode?[N], _sus = new RectNode?[N];
    private readonly List<RectNode>[] _ek = new List<RectNode>[N];

    private UiWindow? _w;
    private RectNode? _hv;
    private bool _hazir, _yuklendi; // In English: "ready" and "loaded".
    private int _son = -1; // In English: "last".

    private static CUIHotKeyDlg? Bar => CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg;

    /// <summary>Puts it on the window of the skill bar, unless it is there. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilHalkaYuva>() is null)
            w.Entity.Add<MobilHalkaYuva>()._w = w;
    }

    /// <summary>The middle of an object from the corner of what holds it, y up. In English: "middle".</summary>
    public static Vector2 Orta(RectNode rt) => rt.Pos + rt.Rect.Size * new Vector2(0.5f, -0.5f);

    protected override void OnLateUpdate()
    {
        if (!_w || !_hazir && !Hazirla(_w))
            return;
        if (!_yuklendi && CGameBase.s_pPlayer?.IDString() is { Length: > 0 })
        {
            _yuklendi = true;
            COffline2622HotkeyPreset.KullanilanYukle25();
        }
        if (Clock.Unscaled >= _kaynakSon)
        {
            _kaynakSon = Clock.Unscaled + SecondsBetweenChecks;
            KaynakKarart();
        }
        BeklemeDolgu();
        ShowUsed(CUIHotKeyDlg.s_iOffline2622UseSlots);
    }

    // In English: "prepare".
    private bool Hazirla(UiWindow window)
    {
        if (window.Entity.Child(Column)?.Rect is not { } column)
            return false;
        foreach (var node in column.Entity)
        {
            if (SlotOf(node.Name) is >= 0 and var slot && node.Get<UiSlot>() is not null)
                _alan[slot] = node.Rect;
        }
        if (_alan[Corner] is not { } corner || _alan[BesideCorner] is not { } beside)
            return false;
        (_hv, _hazir) = (column, true);
        FindAdditions(column.Entity);
        FindPlates(column.Entity);
        var spacing = Math.Max(LeastSpacing, Vector2.Distance(Orta(beside), Orta(corner)));
        for (var slot = PlatedSlots; slot < N; slot++)
        {
            if (_alan[slot] is { } area)
                PutBeside(area, slot, corner, spacing * (slot - PlatedSlots + 1));
        }
        return true;
    }

    private void FindAdditions(Entity column)
    {
        for (var slot = 0; slot < N; slot++)
            _ek[slot] = [];
        foreach (var node in column)
        {
            if (node.Get<UiSlot>() is null && SlotOf(WithoutMark(node.Name)) is >= 0 and var slot)
                _ek[slot].Add(node.Rect!);
        }
    }

    // Each slot has the plate that lies nearest.
    private void FindPlates(Entity column)
    {
        var plates = new List<RectNode>();
        foreach (var node in column)
        {
            if (node.Name == Plate)
                plates.Add(node.Rect!);
        }
        for (var slot = 0; slot < PlatedSlots; slot++)
        {
            if (_alan[slot] is { } area)
                _sus[slot] = plates.MinBy(plate => Vector2.DistanceSquared(Orta(plate), Orta(area)));
        }
    }

    // The last two slots look like the one at the ring's end, and go on from there to the left.
    private void PutBeside(RectNode area, int slot, RectNode corner, float left)
    {
        area.Entity.Get<MobilRefGizli>()?.Destroy();
        area.AnchorMin = corner.AnchorMin;
        area.AnchorMax = corner.AnchorMax;
        area.Pivot = corner.Pivot;
        area.Size = corner.Size;
        area.Entity.LocalScale = corner.Entity.LocalScale;
        area.Pos = corner.Pos - new Vector2(left, 0);
        if (corner.Entity.Get<GuiImage>() is { } model && area.Entity.Get<GuiImage>() is { } image)
            (image.Sprite, image.Mode, image.Color) = (model.Sprite, model.Mode, model.Color);
        if (corner.Entity.Get<GuiRectMask>() is not null && area.Entity.Get<GuiRectMask>() is null)
            area.Entity.Add<GuiRectMask>();
        ToFront(area);
        if (_sus[Corner] is { } plate)
        {
            var copy = plate.Entity.Clone(_hv!.Entity, Plate).Rect!;
            copy.Pos = plate.Pos - new Vector2(left, 0);
            // It lies over its slot or behind it, as the one that it was made from.
            if (plate.Entity.SiblingIndex < corner.Entity.SiblingIndex)
                copy.Entity.SiblingIndex = plate.Entity.SiblingIndex + 1;
            _sus[slot] = copy;
        }
        _ek[slot].ForEach(ToFront);

        static void ToFront(RectNode node) => node.Entity.SiblingIndex = node.Entity.Parent!.ChildCount - 1;
    }

    private void ShowUsed(int used)
    {
        if (used == _son)
            return;
        _son = used;
        for (var slot = 0; slot < N; slot++)
        {
            var isShown = slot < used;
            Show(_alan[slot], isShown);
            Show(_sus[slot], isShown);
            foreach (var addition in _ek[slot])
                Fade(addition.Entity, isShown);
        }
        PortBridge.Current?.RequestSyncFromNative(_w);
        Run(SimgeCo());
    }

    // The game's icons follow the slots, which have followed the objects by then. In English: "icon".
    private static IEnumerator SimgeCo()
    {
        yield return Wait.Frames(2);
        if (Bar is not { } bar)
            yield break;
        bar.MobilSimgeleriAlanlara25();
        bar.SetHotKeyPage(bar.m_iCurPage);
    }

    private static void Show(RectNode? node, bool on)
    {
        if (node is { Alive: true } && node.Entity.Active != on)
            node.Entity.Active = on;
    }

    // The game shows and hides these itself.
    private static void Fade(Entity node, bool on)
    {
        var group = node.Get<GuiGroup>();
        if (group is null && on)
            return;
        group ??= node.Add<GuiGroup>();
        (group.Alpha, group.BlocksHits) = (on ? 1 : 0, on);
    }

    private static int SlotOf(ReadOnlySpan<char> name) => name is [>= '0' and <= '9'] ? name[0] - '0' : -1;

    private static ReadOnlySpan<char> WithoutMark(string name) =>
        name.StartsWith(Ground, StringComparison.Ordinal) ? name.AsSpan(Ground.Length) : name.StartsWith(RecastText, StringComparison.Ordinal) ? name.AsSpan(RecastText.Length) : name;
}
