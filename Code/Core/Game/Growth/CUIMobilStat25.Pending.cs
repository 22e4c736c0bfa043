namespace Velquor.Core;

public sealed partial class CUIMobilStat25 : CQ7UIBase
{
    /// <summary>Whether it gives out skill points. In English: "skill mode".</summary>
    public static bool BeceriKipi25 => false;

    public static void Open25(int stat)
    {
    }

    public static void Kapat25()
    {
    }

    /// <summary>The character's window has opened. In English: "character opened".</summary>
    public static void KarakterAcildi25()
    {
    }

    /// <summary>The skill tree has opened. In English: "skills opened".</summary>
    public static void BeceriAcildi25()
    {
    }

    /// <summary>A window that this panel belongs to has closed. In English: "window closed".</summary>
    public static void PencereKapandi25(string id)
    {
    }
}
