/*
 * Ties the names of input actions to the codes that the game reads, so an action can move to
 * another key while the game still sees the usual one. InputAdapter.Rebuild walks the rows, finds
 * each action in its asset and turns the action's controls into slots with the row's code, or into
 * wheel controls; None rows are skipped. InputBindings comes from the other side: it has an
 * action's name, gets the row through IndexOf and reads whether the key may be chosen and whether
 * the action counts as a conflict. The player's changes live in the asset's bindings, not here.
 */
using System.Globalization;
using static Velquor.Core.CLocalInput;
using static Velquor.Core.DInput;

namespace Velquor.View;

/// <summary>Which of the game's keys each input action presses. Actions that the table lacks press none.</summary>
public static class InputPortMap
{
    /// <summary>
    /// Action names must differ by more than case: IndexOf stops at the first match, while Rebuild
    /// makes slots for every row. The code of a Dik row is an index into arrays of 256, so it must
    /// lie from 0 to 255. The code of a Vk row is a shift count in an int, so it must stay below
    /// 32: 4 gives the bit 1 &lt;&lt; 4 = 16. When the asset lacks a row's action, a Vk row leaves
    /// its button to raw input, a Wheel row leaves the whole wheel to it, and a Dik row adds no
    /// slot, so the raw key still counts.
    /// </summary>
    public static readonly InputPortEntry[] Entries =
    [
        new("Pointer/Primary", InputPortKind.Vk, VK_LBUTTON, true, true, "voz tık: yere yürü / hedef seç / arayüz (MOUSE_LB*)"),
        new("Pointer/Secondary", InputPortKind.Vk, VK_RBUTTON, true, true, "sağ tık: NPC / sandık / saldırı; sürükle = kamera döndür (MOUSE_RB*)"),
        new("Pointer/Middle", InputPortKind.Vk, VK_MBUTTON, false, true, "orta tuş (MOUSE_MB*; döndürme süresi sıfırlanır)"),
        new("Pointer/Position", InputPortKind.None, 0, false, true, "imleç konumu (HostGetCursorClientPos ham; dokunmatik için tanımlı)"),

        K("Move/Forward", DIK_W, "basılıyken CommandMove(MD_FORWARD), inişte başlat, çıkışta MD_STOP"),
        K("Move/Backward", DIK_S, "basılıyken CommandMove(MD_BACKWARD), çıkışta MD_STOP"),
        K("Move/RotateLeft", DIK_A, "basılıyken RotAdd(-60°/sn)"),
        K("Move/RotateRight", DIK_D, "basılıyken RotAdd(+60°/sn)"),
        F("Move/ForwardArrow", DIK_UP, "W ile aynı (DIK_UP) + arayüz listesi yukarı"),
        F("Move/BackwardArrow", DIK_DOWN, "S ile aynı (DIK_DOWN) + arayüz listesi aşağı"),
        F("Move/RotateLeftArrow", DIK_LEFT, "A ile aynı (DIK_LEFT)"),
        F("Move/RotateRightArrow", DIK_RIGHT, "D ile aynı (DIK_RIGHT)"),
        K("Move/AutoRun", DIK_E, "CommandToggleMoveContinous (KM_TOGGLE_MOVE_CONTINOUS)"),
        K("Move/ToggleRun", DIK_Y, "CommandToggleWalkRun (KM_TOGGLE_RUN; 25xx Y — co_keyb \"Toggle Walk/Run\"; T ikinci bağlama)"),
        K("Move/SitDown", DIK_C, "CommandSitDown (KM_TOGGLE_SITDOWN)"),

        K("Target/NearestEnemy", DIK_Z, "CommandTargetSelect_NearestEnemy (KM_TARGET_NEAREST_ENEMY)"),
        K("Target/NearestEnemyAlt", DIK_Q, "Z ile aynı (Q; GM: Shift+Q basılıyken turbo)"),
        K("Target/NearestParty", DIK_X, "CommandTargetSelect_NearestOurForce (KM_TARGET_NEAREST_PARTY)"),
        K("Target/NearestNpc", DIK_B, "CommandTargetSelect_NearestNPC (KM_TARGET_NEAREST_NPC)"),
        K("Target/ToggleAttack", DIK_R, "TryStartAttack / CommandEnableAttackContinous(false) (KM_TOGGLE_ATTACK)"),
        K("Target/Gather", DIK_SPACE, "ToggleMining25 (madencilik / balıkçılık)"),

        K("Hotkey/Slot1", DIK_1, "EffectTriggerByHotKey(0); Ctrl+ → komutan çubuğu"),
        K("Hotkey/Slot2", DIK_2, "EffectTriggerByHotKey(1)"),
        K("Hotkey/Slot3", DIK_3, "EffectTriggerByHotKey(2)"),
        K("Hotkey/Slot4", DIK_4, "EffectTriggerByHotKey(3)"),
        K("Hotkey/Slot5", DIK_5, "EffectTriggerByHotKey(4)"),
        K("Hotkey/Slot6", DIK_6, "EffectTriggerByHotKey(5)"),
        K("Hotkey/Slot7", DIK_7, "EffectTriggerByHotKey(6)"),
        K("Hotkey/Slot8", DIK_8, "EffectTriggerByHotKey(7)"),
        K("Hotkey/Slot9", DIK_9, "EffectTriggerByHotKey(8)"),
        K("Hotkey/Slot10", DIK_0, "EffectTriggerByHotKey(9)"),
        K("Hotkey/Page1", DIK_F1, "SetHotKeyPage(0); Alt+ → makro 1"),
        K("Hotkey/Page2", DIK_F2, "SetHotKeyPage(1)"),
        K("Hotkey/Page3", DIK_F3, "SetHotKeyPage(2)"),
        K("Hotkey/Page4", DIK_F4, "SetHotKeyPage(3)"),
        K("Hotkey/Page5", DIK_F5, "SetHotKeyPage(4)"),
        K("Hotkey/Page6", DIK_F6, "SetHotKeyPage(5)"),
        K("Hotkey/Page7", DIK_F7, "SetHotKeyPage(6)"),
        K("Hotkey/Page8", DIK_F8, "SetHotKeyPage(7)"),
        F("Hotkey/PagePrev", DIK_PRIOR, "m_pUIHotKeyDlg.PageUp (DIK_PRIOR; arayüz sayfa yukarı)"),
        F("Hotkey/PageNext", DIK_NEXT, "m_pUIHotKeyDlg.PageDown (DIK_NEXT; arayüz sayfa aşağı)"),

        K("Window/Inventory", DIK_I, "CommandToggleUIInventory (KM_TOGGLE_INVENTORY)"),
        K("Window/State", DIK_U, "CommandToggleUIState — karakter (KM_TOGGLE_STATE)"),
        K("Window/Skill", DIK_K, "CommandToggleUISkillTree (KM_TOGGLE_SKILL)"),
        K("Window/Minimap", DIK_N, "CommandToggleUIMiniMap — mini harita aç/kapa (KM_TOGGLE_MINIMAP, 25xx N)"),
        K("Window/WorldMap", DIK_M, "büyük harita aç/kapa (KM_TOGGLE_WORLDMAP25, 25xx M; re_map1024)"),
        K("Window/Help", DIK_F10, "Quenby Helper aç/kapa — görev listesi ve yardım (KM_TOGGLE_HELP, 25xx F10 = \"Call Yselda\")"),
        K("Window/Mail", DIK_L, "ToggleMailBox25 (UIMail25)"),
        K("Window/Pet", DIK_P, "evcil hayvan penceresi aç/kapa (KM_TOGGLE_PET25, 25xx P = \"Open/Close Familiar Info\")"),

        K("Camera/ChangeView", DIK_F9, "CommandCameraChange (KM_CAMERA_CHANGE)"),
        K("Camera/PitchUp", DIK_HOME, "3. şahıs: basılıyken CameraPitchAdd(+45°)"),
        K("Camera/PitchDown", DIK_END, "3. şahıs: basılıyken CameraPitchAdd(-45°)"),
        new("Camera/Zoom", InputPortKind.Wheel, 0, false, true, "CHaldrethMain.OnMouseWheel(±120) → yakınlaştır / uzaklaştır"),
        new("Camera/Look", InputPortKind.None, 0, false, true, "— (serbest bakış kamera düzeneğine aittir; dönüş bugün sağ tuşla sürükleyerek ve ekran kenarında yapılır)"),

        F("Chat/Open", DIK_RETURN, "sohbet aç (Part2c DIK_RETURN) + pencere onayı"),
        F("Chat/OpenNumpad", DIK_NUMPADENTER, "pencere onayı (DIK_NUMPADENTER)"),

        F("System/Menu", DIK_ESCAPE, "pencere kapat / çıkış menüsü (DIK_ESCAPE)"),
        K("System/Screenshot", DIK_SYSRQ, "ekran görüntüsü (K25M, DIK_SYSRQ)"),
        K("System/ScreenshotVsc", DIK_NUMPADMINUS, ".vsc ekran yakalama (DIK_NUMPADMINUS)"),
        K("System/ToggleNames", DIK_O, "oyuncu adlarını gizle / göster (KM_TOGGLE_USERID25, 25xx O = \"Show/Hide Character ID\")"),
        K("System/ScreenshotF12", DIK_F12, "ekran görüntüsü (KM_SCREENSHOT25, 25xx F12 = \"Take Screenshot\")"),
    ];

    /// <summary>The place of an action, by its map and name in any case; -1 when it is not in the table.</summary>
    public static int IndexOf(string? action) => Array.FindIndex(Entries, entry => entry.Action.Equals(action, StringComparison.OrdinalIgnoreCase));

    /// <summary>What a row presses, for developers.</summary>
    public static string CodeName(InputPortEntry entry) => entry.Kind switch
    {
        InputPortKind.Dik => string.Create(CultureInfo.InvariantCulture, $"DIK 0x{entry.Code:X2}"),
        InputPortKind.Vk => string.Create(CultureInfo.InvariantCulture, $"VK 0x{entry.Code:X2}"),
        InputPortKind.Wheel => "tekerlek",
        _ => "—",
    };

    // A key that the player may change, and one that he may not
    private static InputPortEntry K(string action, int key, string portEvent) => new(action, InputPortKind.Dik, key, true, false, portEvent);

    /// <summary>
    /// Differs from K only in Fixed, which CanRebind reads: StartRebind then reports an error and
    /// returns null instead of waiting. Rebuild treats both alike, and FindConflicts counts both,
    /// since their kind is Dik. For example, the player gives Move/Forward the up arrow: Rebuild
    /// suppresses the raw DIK_W and makes a slot through which the arrow presses DIK_W. If
    /// Move/ForwardArrow is bound to that arrow too, it goes on pressing DIK_UP, so one key sets
    /// both codes, and the two actions are listed as a conflict.
    /// </summary>
    private static InputPortEntry F(string action, int key, string portEvent) => new(action, InputPortKind.Dik, key, true, true, portEvent);
}
