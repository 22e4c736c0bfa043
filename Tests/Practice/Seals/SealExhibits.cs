/*
 * Brings the seal windows into states worth showing, one method for each exhibit, and returns the
 * window to whoever shows it. The attribute names the layout and can limit an exhibit to phones or
 * desktops; one layout may have several exhibits. Where a state would need an answer from the
 * server or a player's choice, the methods feed in a packet made by hand or switch the parts on
 * themselves.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.SealSteps;

namespace Velquor.Tests.Practice;

/// <summary>The windows that seal characters, items and experience.</summary>
internal static class SealExhibits
{
    [Exhibit("re_secret_number")]
    public static CQ7UIBase NewCode(WholeClient client)
    {
        COffline2622SealKey.AskNew(null);
        // One key press, so that the keypad is shown with an entry begun.
        Keypad.OnKeyPress(DInput.DIK_1);
        return Keypad;
    }

    [Exhibit("mobil_seal", IsForPhones = true)]
    public static CQ7UIBase PhoneKey(WholeClient client)
    {
        CUIMobilEsyaKilit25.Ac25(false);
        return CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilEsyaKilit25>().First();
    }

    [Exhibit("mobil_seal", IsForPhones = true)]
    public static CQ7UIBase PhoneItem(WholeClient client)
    {
        // Starts from the key page and goes on as a player would: the panel wants eight digits
        // before btn_tamam leads to the items.
        var panel = PhoneKey(client);
        COfflineUI.Find<CQ7UIEdit>(panel, "edt_sifre")!.SetString("12345678");
        panel.Push("btn_tamam");
        return panel;
    }

    [Exhibit("re_character_seal", IsForDesktops = true)]
    public static CQ7UIBase FirstPage(WholeClient client)
    {
        COffline2622CharSeal.OpenInn25();
        return SealWindow;
    }

    [Exhibit("re_character_seal", IsForDesktops = true)]
    public static CQ7UIBase Password(WholeClient client)
    {
        COffline2622CharSeal.OpenInn25();
        // Goes straight to the page and its password box, without waiting for a list of characters
        // or choosing one.
        SealWindow.ShowPage(COffline2622CharSeal.Page.Select);
        SealWindow.m_pInput!.SetVisible(true);
        return SealWindow;
    }

    [Exhibit("re_character_seal")]
    public static CQ7UIBase OverTheChannel(WholeClient client)
    {
        COffline2622CharacterSeal.RecvList(ChannelList("Tilda", "Osric"));
        return COffline2622CharacterSeal.s_pInstance!;
    }

    [Exhibit("re_character_seal_tooltip", Optional = ["btn_achievement"])]
    public static CQ7UIBase Preview(WholeClient client)
    {
        // The packet takes the same way in as an answer from the server, so the preview is filled
        // by the code that runs in play.
        COffline2622CharSeal.MsgRecv(Received(Sheet(CharacterSeals.Answer(CharacterSeals.Preview).U8(1), treeValues: 4)));
        return COffline2622CharPreview.s_pInstance!;
    }

    [Exhibit("re_character_seal_trans", Optional = ["group_fx"])]
    public static CQ7UIBase RingPick(WholeClient client)
    {
        COffline2622CharacterSealTrans.Open2622();
        return COffline2622CharacterSealTrans.s_pInstance!;
    }

    [Exhibit("re_item_seal", Optional = ["group_fx"])]
    public static CQ7UIBase ItemSeal(WholeClient client)
    {
        COffline2622ItemSeal.Open2622();
        return COffline2622ItemSeal.s_pInstance!;
    }

    [Exhibit("re_itemhermeticseal", Optional = ["group_fx"])]
    public static CQ7UIBase Binding(WholeClient client)
    {
        COffline2622HermeticSeal.Open2622();
        // No item has been picked, so the group is switched on by hand.
        COffline2622HermeticSeal.s_pInstance!.Show("grp_item_num", true);
        return COffline2622HermeticSeal.s_pInstance;
    }

    [Exhibit("re_seal_exp")]
    public static CQ7UIBase Experience(WholeClient client)
    {
        var window = CGameProcMain.LoadNpcWnd25<CUISealExp25>(@"UI\re_seal_exp.uif")!;
        window.Open25(0);
        window.F("Group_ExpSave")!.SetVisible(true);
        return window;
    }
}
