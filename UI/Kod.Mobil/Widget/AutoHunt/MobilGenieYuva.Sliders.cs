/*
 * Turns the scroll bars named below into sliders with a rail, a fill and a taller touch area.
 * FindSliders runs once, switches off the engine's bar and hands id and track to the
 * MobilGenieIzDokun on the node. MoveFills runs in each frame and sizes the fills by the share
 * that the auto-hunt reports, so a fill follows the setting and not the finger itself.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// Sliders that follow the finger wherever it touches them.
public sealed partial class MobilGenieYuva
{
    private const float TouchHeight = 64;

    private static readonly string[] s_sliders = ["scr_att_range", "scr_autorecovery_rate", "scr_hp_recovery_rate", "scr_mp_recovery_rate"];
    private static readonly Color s_rail = new(0.55f, 0.5f, 0.42f), s_railEdge = new(0.66f, 0.53f, 0.3f);

    private readonly List<Kaydirici> _k = [];

    private void FindSliders()
    {
        foreach (var id in s_sliders)
        {
            if (MobilPencereDuzen.Bul(_w.Entity, id) is not { Rect: { } track } node)
                continue;
            // The engine's own bar waits for a thumb to be held.
            if (node.Get<GuiScrollBar>() is { } bar)
                bar.Enabled = false;
            var rail = node.GetOrAdd<GuiImage>();
            (rail.Color, rail.Hits) = (s_rail, true);
            if (node.Get<GuiOutline>() == null)
            {
                var edge = node.Add<GuiOutline>();
                (edge.Color, edge.Distance, edge.UseAlpha) = (s_railEdge, new Vector2(2, -2), false);
            }

            var fill = node.Child("i")?.Rect;
            if (fill)
            {
                // Fixed at the top left corner, so that a greater width in MoveFills grows to the
                // right only.
                fill.AnchorMin = fill.AnchorMax = fill.Pivot = new Vector2(0, 1);
                fill.Pos = Vector2.Zero;
            }
            var touch = Over(node, "gn_iz_dokun", 0);
            // Both anchors lie on the track's middle line, so the area is as wide as the track,
            // while its height is TouchHeight however slim the track is.
            touch.Rect!.AnchorMin = new Vector2(0, 0.5f);
            touch.Rect.AnchorMax = new Vector2(1, 0.5f);
            (touch.Rect.Pos, touch.Rect.Size) = (Vector2.Zero, new Vector2(0, TouchHeight));
            touch.Add<GuiImage>().Color = Color.Clear;

            var finger = node.GetOrAdd<MobilGenieIzDokun>();
            (finger.Kimlik, finger.Iz) = (id, track);
            _k.Add(new Kaydirici(id, track, fill));
        }
    }

    private void MoveFills()
    {
        foreach (var (id, track, fill) in _k)
        {
            if (!track || !fill || !track.Entity.ActiveInTree)
                continue;
            // A track 300 wide with a share of 0.25 gets a fill 75 wide.
            var size = new Vector2(MathF.Round(track.Rect.Width * COffline2622Genie.MobilKaydirOran25(id)), track.Rect.Height);
            if (fill.Size != size)
                fill.Size = size;
            // After rounding, less than 1 means 0: the picture is then switched off, and comes
            // back with the first whole unit.
            if (fill.Entity.Get<GuiImage>() is { } image && image.Enabled != size.X >= 1)
                image.Enabled = size.X >= 1;
        }
    }

    /// <param name="Id">The control's.</param>
    /// <param name="Iz">In English: "track".</param>
    /// <param name="Dolgu">In English: "fill".</param>
    private readonly record struct Kaydirici(string Id, RectNode Iz, RectNode? Dolgu);
}
