using System.Numerics;

namespace Velquor.UI.Mobil;

// Boxes that fold, and the strip that hides.
public sealed partial class MobilRefHud
{
    /// <summary>How far chat and information sink when the strip below them hides, in design pixels. In English: "units down from the strip".</summary>
    public const float SeritInisBirim = 90.53333f;

    private static readonly string[] s_aboveStrip = [ChatBox, InfoBox];

    // How far these two stand from their edge while the strip shows. In English: "base distance".
    private readonly Dictionary<string, float> _tabanUzaklik = new(StringComparer.Ordinal);

    // What each folded box had switched on.
    private readonly Dictionary<string, List<GuiGraphic>> _foldedOff = new(StringComparer.Ordinal);

    private bool _barHidden;

    private void HideBar(bool hidden)
    {
        if (Part(Strip) is { } strip)
            SetActive(strip.Entity, !hidden);
        foreach (var id in s_aboveStrip)
        {
            if (Part(id) is not { } box || box.Entity.Get<MobilRefAnchor>() is not { } anchor)
                continue;
            if (!_tabanUzaklik.TryGetValue(id, out var shown))
                _tabanUzaklik[id] = shown = anchor.uzaklik.Y;
            anchor.uzaklik = new Vector2(anchor.uzaklik.X, hidden ? Math.Max(shown - SeritInisBirim, 0) : shown);
            MobilRefYerlesim.Place(box, false);
        }
        ShowStripSign();
    }

    private void ShowStripSign()
    {
        if (HudNode("btn_serit")?.Down<GuiText>() is { } sign)
            sign.Text = _barHidden ? "▲" : "▼";
    }

    // The box stays where it is: only what it shows goes, but for the button that brings it back.
    private void Fold(string windowId, bool folded, string act)
    {
        if (Part(windowId) is not { } window)
            return;
        var button = ActionIn(window, act)?.Entity;
        if (folded)
        {
            var shown = _foldedOff[windowId] = [];
            window.Entity.All(shown, inactive: true);
            shown.RemoveAll(graphic => !graphic.Enabled || button is not null && (graphic.Entity == button || graphic.Entity.IsUnder(button)));
            shown.ForEach(static graphic => graphic.Enabled = false);
        }
        else if (_foldedOff.Remove(windowId, out var hidden))
        {
            foreach (var graphic in hidden)
            {
                if (graphic)
                    graphic.Enabled = true;
            }
        }
        if (button?.Down<GuiText>() is { Text: "◀" or "▶" } arrow)
            arrow.Text = folded ? "▶" : "◀";
    }

    private UiWindow? Part(string id) => _parts.GetValueOrDefault(id) is { Alive: true } part ? part : null;
}
