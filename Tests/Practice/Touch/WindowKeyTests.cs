using System.Text.RegularExpressions;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>What the keys of the touch HUD do in the game's core.</summary>
public sealed partial class WindowKeyTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone with { Language = "TR" }).Start();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GeneratedRegex("\"win:([^\"]+)\"")]
    private static partial Regex WindowAction { get; }

    public void Dispose() => _client.Dispose();

    // The menu leaves out the row of a key that nobody has registered, without a word.
    [Fact]
    public void Every_button_has_a_key_that_somebody_has_registered()
    {
        _client.EnterWorld();
        var buttons = Directory.EnumerateFiles(Path.Combine(ContentSources.Folder, "layouts"), "*.json", SearchOption.AllDirectories)
            .SelectMany(file => WindowAction.Matches(File.ReadAllText(file))).Select(found => found.Groups[1].Value).ToHashSet();
        Assert.Contains("gift", buttons);
        Assert.DoesNotContain(buttons.Concat(MobilRefKomut.TurAnahtarlari).Append("genie"), key => !PanelKeys.Knows(key));
    }

    [Theory]
    [InlineData("help")]
    [InlineData("guide")]
    public void A_key_opens_its_window_and_closes_it_again(string key)
    {
        _client.EnterWorld();
        CQ7UIBase window = key == "help" ? Main.m_pUIHelp : Main.m_pUILevelGuide;
        Assert.True(Main.MobilPencere25(key) && window.m_bVisible);
        Assert.True(Main.MobilPencere25(key) && !window.m_bVisible);
    }

    [Fact]
    public void The_clans_bank_opens_only_near_a_storage_keeper()
    {
        _client.EnterFullWorld();
        var keeper = CGameBase.s_pOPMgr!.m_NPCs.Values.First(npc => Q7Lang.Plain(npc.IDString()).Contains("Hancı"));
        Main.m_iNpcEventID25 = 0;
        StandFrom(keeper, 12);
        Assert.True(Main.MobilPencere25("cbank"));
        Assert.Equal(0, Main.m_iNpcEventID25);
        Assert.Contains("Klan bankası", _client.ChatLines.Concat(_client.InfoLines).Last());
        Assert.Equal(1, ((UiHost)UiHostLink.Current!).Toasts.Count); // the clan's window hides the line

        StandFrom(keeper, 11.9f);
        Main.MobilPencere25("cbank");
        Assert.Equal(keeper.IDNumber(), Main.m_iNpcEventID25);
        Assert.False(Main.MobilPencere25("no such key"));
    }

    [Fact]
    public void Loot_is_switched_in_groups_once_the_settings_are_known()
    {
        _client.EnterWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Assert.True(Main.MobilLootAcik25(1) && Main.MobilLootAyarla25(1, false));
        Assert.Equal((false, true), (Main.MobilLootAcik25(1), Main.MobilLootAcik25(2)));
        Assert.True(Main.MobilLootAyarla25(3, false));
        _client.Wait(1);
        Assert.Equal((byte[])[1, 1, 1, 1, 1, 1, 0, 0, 1, 0], Main.m_Loot25);
        Assert.False(COption25.On("PetOption/PetCountLoot") || Main.MobilLootAyarla25(5, true));

        _client.ReenterWorld();
        _client.Until(() => Main.m_bLootKnown25);
        Assert.False(Main.MobilLootAcik25(1) || Main.MobilLootAcik25(3));

        Main.m_bLootKnown25 = Main.m_bLootAsked25 = false;
        Assert.False(Main.MobilLootAyarla25(1, true));
        _client.Until(() => Main.m_bLootKnown25);
    }

    private static void StandFrom(CPlayerBase other, float distance) => CGameBase.s_pPlayer!.PositionSet(other.Position() + new __Vector3(distance, 0, 0), true);
}
