/*
 * Holds the data of a quest view, with lines for needs, rewards and options, and static hooks
 * through which a host can handle accepting, abandoning and completing. Show does nothing with its
 * data.
 */
namespace Velquor.Core;

public sealed partial class COffline2622QuestView : COffline2622Window
{
    /// <summary>
    /// Null until a host sets them, and again after ResetHooks, so test before calling.
    /// </summary>
    public static Action<int>? HostAccept, HostAbandon;

    public static Action<int, int>? HostComplete;

    public static COffline2622QuestView? s_pInstance;

    public static void Show(Data data)
    {
    }

    public sealed class Line
    {
        public uint ItemId;
        public string First = "", Second = "", Count = "";
    }

    public sealed class Data
    {
        public readonly List<Line> Needs = [], Rewards = [], Options = [];
        public int QuestId;
        public string Title = "", Text = "";
        public bool CanAccept;
        public Action<int>? AcceptAction;
        public string? AcceptLabel;
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostAccept = null;
        HostAbandon = null;
        HostComplete = null;
    }
}
