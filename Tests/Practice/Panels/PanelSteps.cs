namespace Velquor.Tests.Practice;

/// <summary>Working in the panels in which one picks things of the bag, on both sets of windows.</summary>
internal static class PanelSteps
{
    extension(CQ7UIBase panel)
    {
        /// <summary>Fails for an icon that lies elsewhere than its cell, as after the phone has moved the cells.</summary>
        public void AssertIconsInCells()
        {
            const string icon = "_simge";
            var icons = Below(panel).OfType<CQ7UIImage>().Where(image => image.m_bVisible && image.m_szID.EndsWith(icon, StringComparison.Ordinal)).ToList();
            Assert.NotEmpty(icons);
            Assert.All(icons, image =>
            {
                var (shown, cell) = (image.m_rcRegion, image.m_pParent!.m_Children.First(other => other.m_szID == image.m_szID[..^icon.Length]).m_rcRegion);
                Assert.True(cell.left < shown.left && shown.right < cell.right && cell.top < shown.top && shown.bottom < cell.bottom, image.m_szID);
            });
        }
    }

    extension(BagPlay play)
    {
        /// <summary>Goes to an NPC and talks to it.</summary>
        public void Address(short npc)
        {
            play.Main.MsgSend_NPCEvent(play.Client.StandBefore(npc).IDNumber());
            play.Client.Until(() => play.World.NpcTalk.Partner(play.OnServer) != null);
            play.Client.Until(() => play.Main.m_pUIQuestMenu.m_bVisible);
            play.Main.m_pUIQuestMenu.SetVisible(false);
        }

        /// <summary>Opens a panel as players of a set do: by a word, or by a key of the touch HUD.</summary>
        public void OpenPanel(UiSet set, string word, string key)
        {
            if (set == UiSet.PC)
                play.Client.Say("/" + word);
            else
                play.Main.MobilPencere25(key);
            play.Client.Step(2);
        }

        /// <summary>Clicks an item in a panel's bag.</summary>
        public void Tap(CQ7UIBase panel, uint item) => play.Client.Click(panel.Control($"canta_{play.PositionOf(item)}"));

        /// <summary>Presses a button of a panel, and answers its question with yes.</summary>
        public void Agree(CQ7UIBase panel, string button)
        {
            play.Client.Click(panel.Control(button));
            play.Client.Click("Btn_Yes");
        }
    }

    private static IEnumerable<CQ7UIBase> Below(CQ7UIBase control) => control.m_Children.SelectMany(child => Below(child).Prepend(child));
}
