using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Lists that are longer than their windows, by finger.</summary>
public sealed class PhoneListTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Timed_items_are_scrolled_to_the_last()
    {
        _client.EnterWorld();
        var items = _client.OnServer.Character.Items;
        for (var slot = 6; slot < 12; slot++)
            items[ItemSlot.Bag + slot] = TimedItems.ForHours(new Item(BagPlay.ReedRing, 1, 1), 10 * slot);
        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        _client.UntilCharactersStand();
        _client.StartSelected();
        _client.UntilInWorld();
        _client.Until(() => COffline2622ItemList.s_pInstance != null);
        _client.Wait(1);
        _client.Picture("touch/timed");
        var (x, y) = WholeClient.Middle(_client.Shown("ItemInfo_1"));
        for (var swipe = 0; swipe < 3; swipe++)
            _client.Drag(x, y, x, y - 400);
        Assert.Equal("Inventory 12", COffline2622ItemList.s_pInstance!.Str("str_pos_2")!.m_szString);
        _client.Picture("touch/timed-end");
        for (var swipe = 0; swipe < 3; swipe++)
            _client.Drag(x, y, x, y + 400);
        Assert.Equal("Inventory 7", COffline2622ItemList.s_pInstance.Str("str_pos_0")!.m_szString);
    }

    [Fact]
    public void The_chat_commands_are_scrolled_to_the_last()
    {
        _client.EnterWorld();
        CUIGmHelp.Toggle();
        _client.Wait(1);
        _client.Picture("touch/commands");
        var (x, y) = WholeClient.Middle(_client.Shown("kod_cuigmhelp"));
        for (var swipe = 0; swipe < 20; swipe++)
            _client.Drag(x, y + 150, x, y - 200);
        _client.Wait(0.5f);
        _client.Picture("touch/commands-end");
        var last = Q7Lang.Plain(CUIGmHelp.ContentText()).TrimEnd().Split('\n')[^1];
        Assert.Contains(CUIQuenbyHelper25.StringsOf(CUIGmHelp.s_pInstance!), line => line.m_bVisible && Q7Lang.Plain(line.m_szString) == last);
    }
}
