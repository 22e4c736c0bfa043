/*
 * Turns an action's name, such as "Move/Forward", into the text shown in the rows and in the
 * conflict message. ActionName looks in the table first, then builds a text for numbered hotkey
 * slots and pages, and otherwise gives the name back unchanged. The language is chosen at each
 * call, so callers must ask again after it changes.
 */
namespace Velquor.View;

// What the player reads for the actions.
public sealed partial class KeyBindingPage
{
    private const string Slot = "Slot", Page = "Page";

    /// <summary>
    /// Keys are matched without regard to case. A key written twice would not throw here: the later
    /// entry would silently replace the earlier one.
    /// </summary>
    private static readonly Dictionary<string, (string En, string Tr)> s_Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Move/Forward"] = ("Forward", "İleri"),
        ["Move/Backward"] = ("Backward", "Geri"),
        ["Move/RotateLeft"] = ("Turn left", "Sola dön"),
        ["Move/RotateRight"] = ("Turn right", "Sağa dön"),
        ["Move/AutoRun"] = ("Auto run", "Otomatik koşu"),
        ["Move/ToggleRun"] = ("Walk / run", "Yürü / koş"),
        ["Move/SitDown"] = ("Sit / stand", "Otur / kalk"),
        ["Target/NearestEnemy"] = ("Nearest enemy", "En yakın düşman"),
        ["Target/NearestEnemyAlt"] = ("Nearest enemy (2)", "En yakın düşman (2)"),
        ["Target/NearestParty"] = ("Nearest party member", "En yakın parti üyesi"),
        ["Target/NearestNpc"] = ("Nearest NPC", "En yakın NPC"),
        ["Target/ToggleAttack"] = ("Attack on / off", "Saldırı aç / kapa"),
        ["Target/Gather"] = ("Mining / fishing", "Madencilik / balıkçılık"),
        ["Window/Inventory"] = ("Inventory", "Envanter"),
        ["Window/State"] = ("Character", "Karakter"),
        ["Window/Skill"] = ("Skills", "Beceriler"),
        ["Window/Minimap"] = ("Mini map", "Mini harita"),
        ["Window/WorldMap"] = ("World map", "Büyük harita"),
        ["Window/Pet"] = ("Pet", "Evcil hayvan"),
        ["System/ToggleNames"] = ("Show / hide player names", "Oyuncu adlarını göster / gizle"),
        ["System/ScreenshotF12"] = ("Screenshot (F12)", "Ekran görüntüsü (F12)"),
        ["Window/Help"] = ("Help", "Yardım"),
        ["Window/Mail"] = ("Mail", "Posta"),
        ["Camera/ChangeView"] = ("Camera view", "Kamera görünümü"),
        ["Camera/PitchUp"] = ("Camera up", "Kamera yukarı"),
        ["Camera/PitchDown"] = ("Camera down", "Kamera aşağı"),
        ["System/Screenshot"] = ("Screenshot", "Ekran görüntüsü"),
        ["System/ScreenshotVsc"] = ("Screen capture (.vuv)", "Ekran yakalama (.vuv)"),
        // These keep their keys, and are named when another action gets one of them.
        ["Move/ForwardArrow"] = ("Forward (arrow)", "İleri (ok)"),
        ["Move/BackwardArrow"] = ("Backward (arrow)", "Geri (ok)"),
        ["Move/RotateLeftArrow"] = ("Turn left (arrow)", "Sola dön (ok)"),
        ["Move/RotateRightArrow"] = ("Turn right (arrow)", "Sağa dön (ok)"),
        ["Hotkey/PagePrev"] = ("Previous hotkey page", "Önceki kısayol sayfası"),
        ["Hotkey/PageNext"] = ("Next hotkey page", "Sonraki kısayol sayfası"),
        ["Chat/Open"] = ("Chat", "Sohbet"),
        ["Chat/OpenNumpad"] = ("Confirm", "Onayla"),
        ["Pointer/Middle"] = ("Look back", "Geriye bak"),
    };

    /// <summary>What the player reads for an action.</summary>
    public static string ActionName(string action)
    {
        // The table must come before the prefixes below: "Hotkey/PagePrev" also starts with Page
        // after its slash, and would otherwise read "Hotkey page Prev".
        if (s_Names.TryGetValue(action, out var name))
            return VelquorSettingsPanel.T(name.En, name.Tr);
        // Without a slash IndexOf gives -1, so the cut starts at 0 and keeps the whole name.
        var own = action[(action.IndexOf('/') + 1)..];
        // "Hotkey/Slot3" is cut to "Slot3" and reads "Hotkey 3"; "Hotkey/Page2" reads "Hotkey page
        // 2". The group before the slash is not checked, and unlike the table these prefixes are
        // case-sensitive, so "hotkey/slot3" comes back as it is.
        return own.StartsWith(Slot, StringComparison.Ordinal) ? VelquorSettingsPanel.T("Hotkey ", "Kısayol ") + own[Slot.Length..]
            : own.StartsWith(Page, StringComparison.Ordinal) ? VelquorSettingsPanel.T("Hotkey page ", "Kısayol sayfası ") + own[Page.Length..]
            : action;
    }
}
