using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

// What the touch HUD asks of the game.
public partial class CGameProcMain
{
    /// <summary>Whether windows for fingers are shown, and among them is one of this id. In English: "mobile set".</summary>
    public static bool MobilSet25(string? id) => COfflineUI.Mobil25 && CUIMobil25.PrefabVar(id);

    /// <summary>Does what a key of the HUD stands for; false for one that nobody knows. In English: "mobile window".</summary>
    public bool MobilPencere25(string? key) => PanelKeys.Run(key ?? "");

    /// <summary>Goes back to the town. In English: "mobile: town".</summary>
    public void MobilSehir25() => TaskbarButtons.RunCommandWord(CMD_TOWN);
}
