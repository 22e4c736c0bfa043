using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

// Small windows that belong beside a large one.
public sealed partial class MobilRefHud
{
    private const string PetWindow = "re_pet_various_frame", Banner = "re_achieve_title", EventClock = "co_time", TargetFrame = "re_target_framebar";
    private const float PartyEnd = 544; // on screens that are not narrow, from the left
    private const float PointsGap = 4;
    private const float LeastCarriedSquared = 4, LeastStepSquared = 1e-10f;

    // It shows where it belongs from the start, and so is not seen while the windows are laid out. In English: "place the points".
    private IEnumerator PuanYerlestirCo()
    {
        var group = LastOpen("mobil_char") is { } points ? GroupOf(points) : null;
        try
        {
            if (group is not null)
                group.Alpha = 0;
            yield return Wait.Frames(2);
        }
        finally
        {
            if (group is { Alive: true })
                group.Alpha = 1;
        }
        var forSkills = CUIMobilStat25.BeceriKipi25;
        if (LastOpen("mobil_char") is { } panel && LastOpen(forSkills ? "re_skill" : "re_various_frame") is { } owner)
            PlaceBeside(panel, owner, onLeft: forSkills);
        HalkaKaydir();
    }

    private void PlaceBeside(UiWindow panel, UiWindow owner, bool onLeft)
    {
        var (size, around) = (panel.Rect.Rect.Size * ScaleOf(panel), owner.Rect.Rect.Size * ScaleOf(owner));
        var wanted = onLeft ? owner.Rect.Pos.X - PointsGap - size.X : owner.Rect.Pos.X + around.X + PointsGap;
        var inset = MobilRefYerlesim.Inset(_set).X;
        var x = wanted < inset ? inset : Math.Min(wanted, Math.Max(inset, _set.DesignW - inset - size.X));
        var top = Math.Max((around.Y - size.Y) / 2 - owner.Rect.Pos.Y, 0);
        var at = new Vector2(MathF.Round(x), -MathF.Round(top));
        if (panel.Rect.Pos == at)
            return;
        panel.Rect.Pos = at;
        MobilRefYerlesim.SyncPort(panel);
    }

    /// <summary>The room between the party and the pet's bar for the pet's window, which is used together with that; none for other windows.</summary>
    internal (float Left, float Width) BesidePetBar(UiWindow w)
    {
        if (w.Id.Value != PetWindow || LastOpen(s_petBoxes[0]) is not { } bar)
            return default;
        var left = MobilRefYerlesim.Inset(_set).X + PartyEnd + Ara;
        return (left, Varsayilan(bar).X - Ara - left);
    }

    /// <summary>Where a box of the HUD stands that belongs in the middle: beside the pet's, where those reach so far.</summary>
    internal Vector2 BesidePet(MobilRefAnchor anchor, Vector2 at, Vector2 size)
    {
        if (anchor.yatay != MobilRefYatay.Orta)
            return at;
        foreach (var id in s_petBoxes)
        {
            if (LastOpen(id) is { } pet && Varsayilan(pet) is var taken && Overlap(taken, RectF.From(at, size + new Vector2(Ara, 0))))
                return at with { X = taken.X - Ara - size.X };
        }
        return at;
    }

    /// <summary>Where the clock or the score of an event stands: while the banner of an achievement shows, below that and whatever else tells something there.</summary>
    internal Vector2 BesideBanner(UiWindow box, Vector2 at)
    {
        if (LastOpen(Banner) is null)
            return at;
        var size = SizeOf(box);
        for (var i = 0; i < _set.OpenWindows.Count; i++)
        {
            var other = _set.OpenWindows[i];
            if (other != box && IsAboveScores(other) && Kutu(other) is var taken && Overlap(taken, RectF.From(at, size)))
                (at.Y, i) = (taken.Max.Y + Ara, -1); // another one may lie there
        }
        return at;
    }

    private void PlaceMiddleBoxes()
    {
        for (var i = 0; i < _set.OpenWindows.Count; i++)
        {
            if (IsMiddleBox(_set.OpenWindows[i]))
                MobilRefYerlesim.Place(_set.OpenWindows[i], true);
        }
    }

    // The target's frame is larger than what it shows, and below that they stand anyway.
    private bool IsAboveScores(UiWindow window) => window.Id.Value != TargetFrame && (IsMiddleBox(window) || window is { IsOpen: true, Id.Value: EventClock });

    private bool IsMiddleBox(UiWindow window) =>
        window is { Alive: true, IsOpen: true } && IsHudPart(window) && window.Entity.Get<MobilRefAnchor>() is { yatay: MobilRefYatay.Orta };

    // Lets a finger carry a window, which then opens where it was left. In English: "carry".
    private static IEnumerator TasiCo(UiWindow w, bool horizontalOnly)
    {
        var at = w.Rect.Pos;
        while (w && w.IsOpen)
        {
            var drag = w.Entity.Get<UiWindowDrag>() ?? UiWindowDrag.Attach(w, null);
            (drag.YalnizYatay, drag.Enabled) = (horizontalOnly, true);
            if (Vector2.DistanceSquared(w.Rect.Pos, at) >= LeastStepSquared)
            {
                at = w.Rect.Pos;
                if (Vector2.DistanceSquared(at, MobilPlatformUi.MerkezKonum(w)) > LeastCarriedSquared)
                    MobilPlatformUi.KullaniciTasidi(w);
            }
            yield return null;
        }
    }
}
