/*
 * Shows the chosen one of paired buttons in light green and keeps short names on the two skill
 * tabs. FindButtons gathers once the images whose sprite name carries a state marker. In each
 * frame DressButtons reads the state from that name and lays a tinted copy of the normal picture
 * over a pressed button, made by NewOverlay when first needed. NameModes writes the tab names at
 * each set-up, and KeepModeNames restores them when a slot number turns up in them.
 */
using System.Buffers;

namespace Velquor.UI.Mobil;

// Of two buttons for one setting the chosen one shows in light green.
public sealed partial class MobilGenieYuva
{
    private const string Pressed = "__basili__", Normal = "__normal__";

    // In English: "light green".
    private static readonly Color s_AcikYesil = new(0.62f, 1, 0.62f);

    /// <summary>
    /// None of the tab words contains one of these characters, so a text that has one no longer
    /// holds the short name.
    /// </summary>
    private static readonly SearchValues<char> s_slotNumbers = SearchValues.Create("-19");

    // The normal picture of each pressed one, by its name; null for one that has none. In English: "normal skin".
    private static readonly Dictionary<string, Sprite?> s_NormalDeri = new(StringComparer.Ordinal);

    // In English: "button skins", "selected skins" and "mode texts".
    private readonly List<GuiImage> _dugmeDeri = [];
    private readonly Dictionary<GuiImage, GuiImage> _seciliDeri = [];
    private readonly List<GuiText> _kipYazi = [];

    private static string AttackWord => MobilPencereDuzen.Dil("Attack", "Saldırı");

    private static string RecoveryWord => MobilPencereDuzen.Dil("Recovery", "İyileşme");

    private void FindButtons()
    {
        _w.Entity.All(_dugmeDeri, inactive: true);
        _dugmeDeri.RemoveAll(static image => image.Sprite is not { Name: var name }
            || !name.Contains(Pressed, StringComparison.Ordinal) && !name.Contains(Normal, StringComparison.Ordinal));
    }

    private void DressButtons()
    {
        foreach (var image in _dugmeDeri)
        {
            if (!image || image.Sprite is not { Alive: true } sprite || !image.Entity.ActiveInTree)
                continue;
            var overlay = _seciliDeri.GetValueOrDefault(image);
            if (!sprite.Name.Contains(Pressed, StringComparison.Ordinal))
            {
                if (overlay && overlay.Entity.Active)
                    overlay.Entity.Active = false;
                if (image.Color != Color.White)
                    image.Color = Color.White;
                continue;
            }
            if (!overlay && (overlay = NewOverlay(image, sprite.Name)) == null)
                continue;
            if (!overlay.Entity.Active)
                overlay.Entity.Active = true;
            // Only made transparent: the sprite must stay, since the next frame reads the button's
            // state from its name.
            if (image.Color.A != 0)
                image.Color = Color.Clear;
        }
    }

    private GuiImage? NewOverlay(GuiImage image, string pressed)
    {
        // A null found earlier counts as an answer and is not searched for again, but a destroyed
        // sprite is.
        if (!s_NormalDeri.TryGetValue(pressed, out var normal) || normal is { Alive: false })
        {
            // For example x__basili__y becomes x__normal__y, which is then sought among the
            // sprites that the window's buttons show now.
            var wanted = pressed.Replace(Pressed, Normal, StringComparison.Ordinal);
            s_NormalDeri[pressed] = normal = _dugmeDeri.Find(other => other && other.Sprite?.Name == wanted)?.Sprite;
        }
        if (normal == null)
            return null;
        var overlay = Over(image.Entity, "mobil_secili_deri", 0).Add<GuiImage>();
        (overlay.Sprite, overlay.Mode, overlay.Color, overlay.Hits) = (normal, image.Mode, s_AcikYesil, false);
        return _seciliDeri[image] = overlay;
    }

    // The tabs of the two kinds of skills have short names.
    private void NameModes()
    {
        // Kur calls this again for a window already prepared; without clearing, the same texts
        // would be listed twice.
        _kipYazi.Clear();
        foreach (var (button, word) in ((string, string)[])[("btn_attack_style", AttackWord), ("btn_recovery_style", RecoveryWord)])
        {
            var texts = new List<GuiText>();
            MobilPencereDuzen.Bul(_w.Entity, button)?.All(texts, inactive: true);
            texts.ForEach(text => text.Text = word);
            _kipYazi.AddRange(texts);
        }
    }

    // The game may have written the numbers of their slots again.
    private void KeepModeNames()
    {
        foreach (var text in _kipYazi)
        {
            // The first letter tells the kind in both languages, S or A for attack. It can be read
            // without a check of the length, because a text with one of the characters is not
            // empty.
            if (text && text.Text.AsSpan().ContainsAny(s_slotNumbers))
                text.Text = text.Text[0] is 'S' or 'A' ? AttackWord : RecoveryWord;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetSkins() => s_NormalDeri.Clear();
}
