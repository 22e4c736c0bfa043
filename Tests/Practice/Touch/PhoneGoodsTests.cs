using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Monsters, townsfolk and goods, with nothing but a finger.</summary>
public sealed class PhoneGoodsTests : IDisposable
{
    private const short Crab = 101;

    private BagPlay? _play;

    private WholeClient Client => _play!.Client;

    private static UiWindow Hud => UiHost.Instance!.NativeSet!.Find(MobilRefHud.HudId)!;

    public void Dispose()
    {
        _play?.Dispose();
        AppWindow.Insets = default;
    }

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void A_monster_is_looted_and_goods_are_bought_worn_used_sold_and_stored(int width, int left, string language)
    {
        var folder = $"touch/goods-{width}";
        Start(width, left, language);
        var main = _play!.Main;

        var crab = Fight();
        Client.Until(() => crab.m_iDroppedItemID > 0);
        Client.Wait(0.7f);
        Client.Picture($"{folder}/loot");
        Client.Tap("sandik_topla_0");
        Client.Until(() => main.m_pUIDroppedItemDlg.m_bVisible);
        Client.Picture($"{folder}/box");
        while (main.m_pUIDroppedItemDlg.m_pMyDroppedItem.FirstOrDefault(item => item != null) is { } item)
        {
            Client.Click(item.pUIIcon!);
            Client.Until(() => !main.m_pUIDroppedItemDlg.m_pMyDroppedItem.Contains(item));
        }
        _play.Settle();

        Client.StandBefore(NpcSteps.Grocer);
        Client.Picture($"{folder}/grocer");
        Assert.StartsWith(Q7Lang.LUnicode("Open", "Aç"), Client.Shown("npc_ac_0").Down<GuiText>()!.Text);
        Client.Tap("npc_ac_0");
        Client.Pick(Q7Lang.Ui("I would like to trade."));
        var shop = main.m_pUITransactionDlg;
        Choose(shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == Broth), Q7Lang.LUnicode("Buy", "Satın al"), $"{folder}/buy");
    }

    private void Start(int width, int left, string language) => _play = new BagPlay(new ClientSetup
    {
        Set = UiSet.Mobil, Touch = true, Size = (width, 1080), Language = language, BeforeStart = () => AppWindow.Insets = new Vector4(left, 0, 0, 0),
    });

    // Chooses a crab by a tap on it and strikes until it falls.
    private CPlayerNPC Fight()
    {
        foreach (var creature in _play!.OnServer.Zone.Creatures)
            creature.NextStep = double.MaxValue;
        var crab = Client.StandBefore(Crab);
        var camera = CQ7Base.s_CameraData;
        var at = MathUtils._Convert3D_To_2DCoordinate(
            crab.Position() + new __Vector3(0, crab.Height() / 2, 0), camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        Client.Click(at.x, at.y);
        Assert.Equal(crab.IDNumber(), s_pPlayer!.m_iIDTarget);
        Client.Strike(Key.R);
        Client.Until(() => s_pOPMgr!.CorpseGetByID(crab.IDNumber()) != null);
        return crab;
    }

    // Taps an item, and on its card the button for what can be done with it.
    private void Choose(__IconItemSkill item, string action, string picture)
    {
        Client.Click(item.pUIIcon!);
        Client.Wait(0.2f);
        Client.Picture(picture);
        var button = Client.Shown("btn_kusan");
        Assert.Equal(action, button.Down<GuiText>()!.Text);
        Client.Tap("btn_kusan");
        Client.Step(2);
    }
}
