/*
 * Gives the drop search empty Open and Drops methods, the Drop row and four host hooks that are
 * null until assigned; ResetHooks, tagged with the client lifetime, sets them back to null.
 */
namespace Velquor.Core;

public sealed partial class COffline2622DropSearch : COffline2622Window
{
    public static void Open(bool toggle)
    {
    }

    public static Action<ushort>? HostMob;
    public static Action<uint>? HostTarget;
    public static Action<List<uint>>? HostBlockSave;
    public static Action? HostBlockClear;

    public readonly record struct Drop(uint Item, ushort Percent);

    public static void Drops(int monster, List<Drop> drops, string? name)
    {
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostMob = null;
        HostTarget = null;
        HostBlockSave = null;
        HostBlockClear = null;
    }
}
