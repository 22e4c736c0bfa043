using System.Numerics;

namespace Velquor.UI.Mobil;

// Where the buttons stand: over their characters, beside each other, and beside the HUD.
public sealed partial class MobilRefNpcAc
{
    private const float BelowFeet = 8, BelowOwnFeet = 40, AboveLoot = 1.1f;
    private const float EdgeRoom = 12, LowerRoom = 110, Gap = 8;
    private const float LeastShift = 0.25f, LongestStep = 40 * 40; // squared
    private const float SmallestObstacle = 4, LargestObstacle = 0.35f;
    private const int Sweeps = 3, Lifts = 4, StepsAside = 8;

    private static readonly List<GuiGraphic> s_graphics = [];

    // What takes touches in the HUD, as its window counts. In English: "obstacles".
    private readonly List<RectF> _engel = [];

    // What takes touches in the HUD's own window, which lies in front of the buttons.
    private readonly List<RectF> _keys = [];

    // The buttons that show, for the steps of one frame.
    private readonly List<WorldButton> _shown = [];

    // False when its character has gone or is not before the camera.
    private bool Place(WorldButton button, Camera camera)
    {
        var who = button.Id >= 0 ? CGameBase.s_pOPMgr?.NPCGetByID(button.Id, false) : (CPlayerBase?)CGameBase.s_pPlayer;
        return who is not null && Place(button, camera, who.Position(), 0, button.Id >= 0 ? BelowFeet : BelowOwnFeet);
    }

    // No button makes way for another one, or it would move when that one's box has been emptied.
    private void PlaceLoot(Camera camera)
    {
        foreach (var chest in _sandik)
        {
            if (chest.Id == WorldButton.Free)
                continue;
            var isSeen = CGameBase.s_pOPMgr?.CorpseGetByID(chest.Id) is { } corpse
                && Place(chest, camera, CPlayerOtherMgr.LootBoxPos(corpse), AboveLoot, 0) && FindRoom(chest);
            if (isSeen)
                Settle(chest);
            chest.Show(isSeen);
        }
    }

    private bool Place(WorldButton button, Camera camera, __Vector3 at, float above, float below)
    {
        var seen = camera.ToViewport(new Vector3(at.x, at.y + above, at.z));
        if (seen.Z <= 0 || !GuiMath.ScreenToLocal(_hudRt, new Vector2(seen.X * Graphics.Width, seen.Y * Graphics.Height), out var local))
            return false;
        button.At = Inside(button.Rect, new Vector2(MathF.Round(local.X), MathF.Round(local.Y - below)));
        return true;
    }

    // Keeps a button where a finger reaches it.
    private Vector2 Inside(RectNode rect, Vector2 at)
    {
        var (room, size, pivot) = (Room, rect.Rect.Size, rect.Pivot);
        float left = room.X + size.X * pivot.X + EdgeRoom, right = room.Max.X - size.X * (1 - pivot.X) - EdgeRoom;
        float lowest = room.Y + size.Y * pivot.Y + LowerRoom, highest = room.Max.Y - size.Y * (1 - pivot.Y) - EdgeRoom;
        return new Vector2(right > left ? Math.Clamp(at.X, left, right) : at.X, highest > lowest ? Math.Clamp(at.Y, lowest, highest) : at.Y);
    }

    // The safe part of the screen. The HUD's window is as wide as its drawing, and so wider than some screens.
    private RectF Room
    {
        get
        {
            if (_hud.Set is not { } set)
                return _hudRt.Rect;
            var (insets, hud, corner) = (MobilRefYerlesim.Inset(set), _hudRt.Pos, new Vector2(_hudRt.Rect.X, _hudRt.Rect.Max.Y));
            float left = corner.X + insets.X - hud.X, top = corner.Y - insets.Y - hud.Y;
            float width = set.DesignW - insets.X - insets.Z, height = set.DesignH - insets.Y - insets.W;
            return new RectF(left, top - height, width, height);
        }
    }

    private static void Settle(WorldButton button)
    {
        var jump = Vector2.DistanceSquared(button.Rect.Pos, button.At);
        if (jump <= LeastShift)
            return;
        // A finger on its way may mean the button that stood there.
        if (jump > LongestStep)
            GuiRenewal.Mark(button.Rect.Entity);
        button.Rect.Pos = button.At;
    }

    // In English: "collect the obstacles".
    private void EngelTopla()
    {
        _engel.Clear();
        CollectKeys();
        if (_hud.Set is not { } set)
            return;
        for (var i = 0; i < set.OpenWindows.Count; i++)
        {
            var window = set.OpenWindows[i];
            if (!window || window == _hud || !window.IsOpen || MobilRefHud.Instance?.IsHudPart(window) != true)
                continue;
            // It closes soon, and a finger on its way to the next box would find the button moved.
            if (window is PortBridgeWindow { Port: CUIDroppedItemDlg })
                continue;
            CollectTouched(window.Entity, _engel);
        }
        // It is no window, and would lose the thumb that walks to a button over it.
        if (TouchJoystick.Instance is { Alive: true, Obscured: false } joystick)
            _engel.Add(OnHud(joystick.BaseScreenRect.Min, joystick.BaseScreenRect.Max));
    }

    private void CollectKeys()
    {
        _keys.Clear();
        var hud = _hud.Entity;
        for (var i = 0; i < hud.ChildCount; i++)
        {
            if (hud.ChildAt(i) is { Active: true } part && part != _layer)
                CollectTouched(part, _keys);
        }
    }

    private void CollectTouched(Entity part, List<RectF> boxes)
    {
        var largest = LargestObstacle * _hudRt.Rect.Width * _hudRt.Rect.Height;
        part.All(s_graphics);
        foreach (var graphic in s_graphics)
        {
            if (!graphic.Hits || !graphic.Running || graphic.Entity.Rect is not { } rect)
                continue;
            var box = OnHud(rect);
            if (box.Width >= SmallestObstacle && box.Height >= SmallestObstacle && box.Width * box.Height <= largest)
                boxes.Add(box);
        }
        s_graphics.Clear();
    }

    private RectF OnHud(RectNode rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.Corners(corners);
        return OnHud(new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
    }

    // From two corners on the screen.
    private RectF OnHud(Vector2 first, Vector2 second)
    {
        GuiMath.ScreenToLocal(_hudRt, first, out var from);
        GuiMath.ScreenToLocal(_hudRt, second, out var to);
        var lower = Vector2.Min(from, to);
        return RectF.From(lower, Vector2.Max(from, to) - lower);
    }

    // Later buttons go on top of earlier ones.
    private void PartButtons()
    {
        for (var sweep = 0; sweep < Sweeps; sweep++)
        {
            for (var i = 0; i < _shown.Count; i++)
            {
                var first = _shown[i];
                for (var j = i + 1; j < _shown.Count; j++)
                {
                    var second = _shown[j];
                    Vector2 size = first.Rect.Size, away = Vector2.Abs(first.At - second.At);
                    if (away.X < Math.Max(size.X, second.Rect.Size.X) + Gap && away.Y < size.Y + Gap)
                        second.At = second.At with { Y = first.At.Y + size.Y + Gap };
                }
            }
        }
    }

    // Moves the buttons off what they would cover of the HUD, and off those moved before. In English: "avoid the HUD".
    private void HudKacin()
    {
        var hud = _engel.Count;
        foreach (var button in _shown)
        {
            button.IsBlocked = !FindRoom(button);
            Settle(button);
            if (!button.IsBlocked)
                _engel.Add(button.Box);
        }
        _engel.RemoveRange(hud, _engel.Count - hud);
        _shown.Clear();
    }

    // Moves a button off the HUD, upwards or towards the middle, as little as it can; false when there is no room.
    private bool FindRoom(WorldButton button)
    {
        var (place, room) = (button.At, Room);
        var (nearest, way) = (place, float.PositiveInfinity);
        for (var step = 0; step <= StepsAside && way > 0; step++)
        {
            button.At = place with { X = MathF.Round(float.Lerp(place.X, room.Center.X, (float)step / StepsAside)) };
            if (FindRoomAbove(button, room.Max.Y - EdgeRoom) && Vector2.Distance(place, button.At) is var other && other < way)
                (nearest, way) = (button.At, other);
        }
        button.At = nearest;
        return way < float.PositiveInfinity;
    }

    // False when there is none.
    private bool FindRoomAbove(WorldButton button, float highest)
    {
        for (var i = 0; i < Lifts; i++)
        {
            if (!LiftOverHud(button, highest))
                return false;
            if (!MoveBesideKeys(button))
                return true;
        }
        return false;
    }

    // Moves a button towards the middle when it would lie behind keys of the HUD's own window; false when it need not.
    private bool MoveBesideKeys(WorldButton button)
    {
        var (box, middle, shift) = (button.Box, Room.Center.X, 0f);
        foreach (var key in _keys)
        {
            if (!Overlap(box, key))
                continue;
            var away = key.Center.X > middle ? key.X - Gap - box.Max.X : key.Max.X + Gap - box.X;
            if (Math.Abs(away) > Math.Abs(shift))
                shift = away;
        }
        button.At += new Vector2(shift, 0);
        return shift != 0;
    }

    // False when there is no room.
    private bool LiftOverHud(WorldButton button, float highest)
    {
        for (var i = 0; i < Lifts; i++)
        {
            var box = button.Box;
            var lift = 0f;
            foreach (var obstacle in _engel)
            {
                if (Overlap(box, obstacle))
                    lift = Math.Max(lift, obstacle.Max.Y + Gap - box.Y);
            }
            if (lift <= 0)
                return true;
            if (box.Max.Y + lift > highest)
                return false;
            button.At += new Vector2(0, lift);
        }
        return false;
    }

    private static bool Overlap(RectF a, RectF b) => a.X < b.Max.X && b.X < a.Max.X && a.Y < b.Max.Y && b.Y < a.Max.Y;
}
