/*
 * Sizes the target's window as MobilHedefCerceve asks, sets two buttons side by side with 13
 * between them, and attaches that component if it is missing.
 */
namespace Velquor.UI.Mobil;

// The target.
public static partial class MobilPencereDuzen
{
    /// <summary>In English: "target bar".</summary>
    [Arranges("re_target_framebar")]
    internal static void HedefCubugu(UiWindow w)
    {
        PencereBoyut(w, MobilHedefCerceve.PencereEn, MobilHedefCerceve.PencereBoy);
        KutuCocuklu(Bul(w.Entity, "btn_pm"), w.Entity, 71, 132, 230, 65);
        KutuCocuklu(Bul(w.Entity, "btn_ganimet"), w.Entity, 314, 132, 230, 65);
        w.Entity.GetOrAdd<MobilHedefCerceve>();
    }
}
