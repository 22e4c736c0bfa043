using System.Numerics;

namespace Velquor.UI.Mobil;

// Small buttons that close a window are enlarged. In English: "close".
public static partial class MobilPencereDuzen
{
    private const float KapatOlcek = 1.36f; // In English: "scale of close buttons".
    private const float LargestClose = 90, NarrowestClose = 8;

    private static readonly HashSet<string> s_closeNames = new(StringComparer.Ordinal)
    {
        "btn_close", "btn_exit", "btn_kapat", "mobil_kapat", "btn_x", "btn_closewindow", "btn_close_cos",
    };

    private static readonly List<Entity> s_Kapat = new(64);

    // In English: "enlarge close buttons".
    private static void KapatBuyut86(Entity? root)
    {
        if (!root)
            return;
        root.Tree(s_Kapat);
        foreach (var node in s_Kapat)
        {
            if (!s_closeNames.Contains(node.Name) || node.Rect is not { Rect: { Width: <= LargestClose and >= NarrowestClose, Height: <= LargestClose } } || node.Get<GuiSelectable>() is null)
                continue;
            node.LocalScale = new Vector3(KapatOlcek, KapatOlcek, 1);
        }
        s_Kapat.Clear();
    }
}
