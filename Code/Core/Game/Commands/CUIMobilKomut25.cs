namespace Velquor.Core;

/// <summary>The phone's menu of what has no place in the HUD. What most of its buttons open is said by the layout.</summary>
/// <remarks>In English: "mobile commands".</remarks>
public sealed class CUIMobilKomut25 : CUIMobilYalniz25
{
    private const string Button = "btn_", PartySearch = "btn_parti_ara", Stalls = "btn_kukla_pazari", Forum = "btn_forum", Chat = "btn_discord";

    private static CUIMobilKomut25? s_p;

    // Below the search for a party. In English of the first two: "settings" and "support".
    private static readonly string[] s_below = ["btn_ayarlar", "btn_destek", Forum, Chat];

    public override string MobilId => "mobil_cmd";

    public override string Baslik => Q7Lang.L("Commands", "Komutlar");

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        if (!Mobil)
            return;
        // The layout paints the sign itself.
        CMobilYerli25.Gorunmez(Find("btn_kapat"));
        var row = CMobilYerli25.Aralik(Find(PartySearch), Find(Stalls));
        // It leaves a row free, too, where the stalls stand above the search.
        foreach (var id in row > 1 ? s_below : [])
            CMobilYerli25.Asagi(Find(id), -row);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID == Chat || !szID.StartsWith(Button, StringComparison.Ordinal))
            return false;
        if (szID == Forum)
            GameSite.Open(GameSite.News);
        Close();
        return true;
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "cmd");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
