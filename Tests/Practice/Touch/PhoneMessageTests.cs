/*
 * Checks the message box, the notice and the text prompt at phone size, by their measures on the
 * screen and by the answers they give. Post opens a box whose callback adds to _answers, Box finds
 * the entity of the latest one, and Middle gives a node's centre for comparing places. The boxes
 * are answered in turn, and the order of the answers is checked at the end.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

/// <summary>Questions on a phone, answered by finger.</summary>
public sealed class PhoneMessageTests : IDisposable
{
    private const int Behaviour = 990_001;

    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();
    private readonly List<bool> _answers = [];

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_one_box_fits_messages_of_any_length()
    {
        Post(40, Q7UIDef.MB_YESNO);
        _client.Picture("touch/message-40");
        Assert.InRange(Box().Rect!.Rect.Height, 1000, 1164);
        var message = _client.Shown("Text_Message").Get<GuiText>()!;
        var (x, y) = (VirtualScreen.VirtualW / 2, VirtualScreen.VirtualH / 2);
        _client.Drag(x, y, x, y - 200);
        // Forty lines do not fit, so the drag of 200 has to scroll the text inside the box. More
        // than 100 is enough, as not the whole drag need count.
        Assert.True(message.Margins.Y < -100);
        _client.Click("Btn_Yes");

        Post(3, Q7UIDef.MB_YESNO);
        _client.Picture("touch/message-3");
        var (left, top) = WholeClient.Middle(_client.Shown("img_head"));
        _client.Drag(left, top, left - 300, top - 100);
        _client.Step(2);
        var moved = WholeClient.Middle(_client.Shown("img_head"));
        Assert.True(moved.X < left - 150 && moved.Y < top - 50);
        // Pulls the header's middle to the screen's left edge, which would push half the box
        // outside; it has to stop at 0 instead.
        _client.Drag(moved.X, moved.Y, 0, moved.Y);
        _client.Step(2);
        Assert.Equal(0, Box().Rect!.Pos.X);
        _client.Click("Btn_No");

        // It opens in the middle again, has grown from there, and shrinks to it.
        Post(1, Q7UIDef.MB_OK);
        Assert.Equal(372, Box().Rect!.Rect.Height);
        // The box must lie at the middle of 1920 by 1080. The button's height is compared with
        // itself, so only its 960 across is tested.
        Assert.Equal([new Vector2(960, 540), new Vector2(960, Middle(_client.Shown("Btn_Ok")).Y)], [Middle(Box()), Middle(_client.Shown("Btn_Ok"))]);
        _client.Click("Btn_Ok");
        Assert.Equal([true, false, true], _answers);
    }

    [Fact]
    public void A_long_notice_is_no_wider_than_the_screen()
    {
        AppWindow.Resize(1024, 768);
        _client.Wait(0.5f);
        UiHostLink.Current!.Toast("Stand at one of the seven monuments, without an enemy there, and it is your nation's. The map shows them.", 0xFFFFFF00);
        _client.Step(2);
        _client.Picture("touch/long-notice");
        var notices = UiHost.Instance!.Toasts.Entity;
        // The lower bound shows that the notice uses the width there is, the upper one that it
        // does not run over.
        Assert.InRange(notices.ChildAt(0).Rect!.Rect.Width, 1000, notices.Parent!.Rect!.Rect.Width);
    }

    [Fact]
    public void A_question_for_a_text_has_its_field_above_the_buttons()
    {
        var typed = "";
        COffline2622Prompt.Ask("Ferry office", "Who is to get the parcel?", "Pim", text => typed = text);
        _client.Wait(0.5f);
        _client.Picture("touch/prompt");
        // Y grows upwards here, so the greater value is the higher place.
        Assert.True(Middle(_client.Shown("Edit_Common")).Y > Middle(_client.Shown("Btn_Ok")).Y + 70);
        Assert.True(Middle(_client.Shown("Btn_Ok")).X < Middle(_client.Shown("Btn_Cancel")).X - 200);
        _client.Click("Btn_Ok");
        Assert.Equal("Pim", typed);
    }

    [Fact]
    public void A_message_lies_before_the_loading_screen()
    {
        _client.ChooseCharacter();
        // Names a terrain that does not exist, so loading breaks off with a message; it has to be
        // set before the zone is loaded.
        CGameBase.s_pTbl_Zones.Find(210)!.szTerrainFN = @"Zones\gone.gtd";
        _client.Until(() => _client.Message != null);
        _client.Wait(0.5f);
        _client.Picture("touch/message-loading");
        _client.Answer("Zone 21 is missing");
        _client.Until<CGameProcCharacterSelect>();
    }

    /// <summary>
    /// Rounded, so that small errors of the transform do not spoil a comparison with whole numbers.
    /// </summary>
    private static Vector2 Middle(Entity node)
    {
        var middle = Vector3.Transform(new Vector3(node.Rect!.Rect.Center, 0), node.ToWorld);
        return new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y));
    }

    /// <summary>
    /// The callback is registered before the box is posted under the same number. The wait lets the
    /// box finish opening before it is measured.
    /// </summary>
    private void Post(int lines, int style)
    {
        CUIMessageBox.s_Behaviors25[Behaviour] = (yes, _) => _answers.Add(yes);
        var text = string.Join('\n', Enumerable.Range(1, lines).Select(line => $"{line}. The ferry has left without you, Pim."));
        CGameProcedure.MessageBoxPost(text, "Ferry office", style, Behaviour);
        _client.Wait(0.5f);
    }

    private static Entity Box()
    {
        Assert.True(PortBridge.Current!.TryGetNode(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!, out var node));
        return node;
    }
}
