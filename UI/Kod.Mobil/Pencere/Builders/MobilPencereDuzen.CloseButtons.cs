using System.Numerics;

namespace Velquor.UI.Mobil;

// Small buttons that close a window are enlarged.
public static partial class MobilPencereDuzen
{
    private const float KapatOlcek = 1.36f; // In English: "scale of close buttons".
    private const float LargestClose = 90, NarrowestClose = 8;

    private static readonly HashSet<string> s_closeNames = new(StringComparer.Ordinal)
    {
        "btn_close", "btn_exit", "btn_kapat", "mobil_kapat", "btn_x", "btn_closewindow", "btn_close_cos",
    };

    private static readonly List<Entity> s_Kapat = new(64);

    /// <summary>How much larger than designed a button shows: more than 1 for a small one that closes its window.</summary>
    public static float CloseScale(string name, float width, float height) =>
        s_closeNames.Contains(name) && width is <= LargestClose and >= NarrowestClose && height <= LargestClose ? KapatOlcek : 1;

    // In English: "enlarge close buttons".
    private static void KapatBuyut86(Entity? root)
    {
        if (!root)
            return;
        root.Tree(s_Kapat);
        foreach (var node in s_Kapat)
        {
            if (node.Rect is not { Rect: var rect } || CloseScale(node.Name, rect.Width, rect.Height) is 1 || node.Get<GuiSelectable>() is null)
                continue;
            node.LocalScale = new Vector3(KapatOlcek, KapatOlcek, 1);
        }
        s_Kapat.Clear();
    }
}
