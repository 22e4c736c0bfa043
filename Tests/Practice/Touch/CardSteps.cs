namespace Velquor.Tests.Practice;

/// <summary>What a finger does with items: a tap shows an item's card, on which a button tells what can be done.</summary>
internal static class CardSteps
{
    extension(WholeClient client)
    {
        /// <summary>Taps an item, and on its card the button, which must say that.</summary>
        public void Choose(__IconItemSkill item, string action, string? picture = null)
        {
            client.Click(item.pUIIcon!);
            client.Wait(0.2f);
            if (picture != null)
                client.Picture(picture);
            Assert.Empty(UiHost.Instance!.NativeSet!.OpenWindows.Where(window => window.Id.Value is "re_inventory" or "re_transaction" or "re_warehouse").SelectMany(TouchFaults.Of));
            Assert.Equal(action, client.Shown("btn_kusan").Down<GuiText>()!.Text);
            client.Tap("btn_kusan");
            client.Step(2);
        }

        /// <summary>Answers the question for a count as a finger does.</summary>
        public void TapCount(int count)
        {
            var question = CQ7UIWndBase.s_pCountableItemEdit!;
            client.Until(() => question.m_bVisible);
            question.SetQuantity(-1);
            client.Type($"{count}");
            client.Click(question.Control("btn_ok"));
        }
    }

    extension(BagPlay play)
    {
        /// <summary>Gives the player some items, and opens the bag with a finger.</summary>
        public void OpenBagWith(params uint[] items)
        {
            play.Give(items);
            play.Client.Tap("btn_06");
            play.Client.Wait(0.5f);
        }
    }
}
