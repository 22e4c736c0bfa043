namespace Velquor.Core;

public static partial class COffline2622QuestView
{
    public static Action<int>? HostAccept, HostAbandon;

    public static Action<int, int>? HostComplete;
}
