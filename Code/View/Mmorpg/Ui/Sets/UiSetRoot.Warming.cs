using System.Globalization;

namespace Velquor.View;

// The windows of small screens are loaded ahead, so that none has to be waited for when it opens.
public sealed partial class UiSetRoot
{
    private static readonly Dictionary<string, AssetHandle<Template>> s_Sicak = new(StringComparer.Ordinal);

    /// <summary>The sets whose windows were loaded ahead. In English: "warmed up".</summary>
    internal static readonly HashSet<UiSet> s_Isitilan = [];

    /// <summary>How many windows stand ready. In English: "warm and ready".</summary>
    public static int SicakHazir => s_Sicak.Values.Count(static load => load.Ok);

    /// <summary>How many are on their way. In English: "waiting to be warm".</summary>
    public static int SicakBekleyen => s_Sicak.Values.Count(static load => !load.Done);

    /// <summary>Starts to load all windows of a set, once in a run. They stay until the program ends. In English: "warm up".</summary>
    public static void Isit(UiSet set)
    {
        if (!s_Isitilan.Add(set))
            return;
        int count = 0, loading = 1; // one for this method, so that nothing ends before all have begun
        foreach (var address in Assets.Keys(UiSets.AddressFor(null, set)))
        {
            if (s_Sicak.ContainsKey(address) || !HasAddress(address))
                continue;
            var load = s_Sicak[address] = Assets.Load<Template>(address);
            count++;
            loading++;
            load.Completed(done =>
            {
                if (!done.Ok)
                    Log.warn("UiSetRoot ısıtma: {} yüklenemedi — {}", address, done.Error);
                TellEnd();
            });
        }
        EngineLog.Info($"UiSetRoot ısıtma: {set} {count} prefab asenkron yükleniyor");
        TellEnd();

        void TellEnd()
        {
            if (--loading == 0)
                EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"UiSetRoot ısıtma: {set} bitti, {Clock.Real:0.00} s"));
        }
    }

    /// <summary>
    /// Lets go of the trees of windows that the way into the game did not need, and the player may never open. Their pictures stay, which take
    /// longest to load.
    /// </summary>
    public static void ReleaseUnneeded()
    {
        foreach (var load in s_Sicak.Values)
        {
            if (load.Result is { } template && !IsEntry(template))
                template.Rest();
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetWarmingStatics()
    {
        s_Sicak.Clear();
        s_Isitilan.Clear();
    }
}
