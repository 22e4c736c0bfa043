using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Working at the anvil, as a player does it.</summary>
internal static class AnvilSteps
{
    public const short Forgemaster = 12020;
    public const uint Tempered = BagPlay.Sword + 1, Oil = 389201000;
    public const string ForUpgrades = "I want to use the anvil.", ForCombining = "Make one thing of several.";
    public const string ForDividing = "Break something up for me.";

    extension(BagPlay play)
    {
        public string SealCode => play.World.Realm.Info.SealCode;

        public string LastLine => WholeClient.LastInfoLine;

        public int CountOf(uint number) => Bags.CountOf(play.OnServer.Character, number);

        public int PositionOf(uint number) => Array.FindIndex(play.Inventory.Bag, item => item?.GetItemID() == number);

        /// <summary>Asks the forgemaster for a service, and waits for its window.</summary>
        public T AskFor<T>(string choice, T window, string? anvil = null) where T : CQ7UIBase
        {
            play.Client.TalkTo(Forgemaster);
            play.Client.Pick(choice);
            if (anvil != null)
            {
                play.Client.Until(() => play.Main.m_pUIUpgradeSelect.m_bVisible);
                play.Client.Click(anvil);
            }
            play.Client.Until(() => window.m_bVisible);
            return window;
        }

        /// <summary>Right-clicks items that still lie in the window's bag.</summary>
        public void Place(CUIItemUpgrade window, params uint[] numbers)
        {
            foreach (var number in numbers)
            {
                var position = Enumerable.Range(0, Bags.Slots).First(at => window.m_pMyUpgradeInv[at] is { pUIIcon: { m_bVisible: true } icon } copy
                    && copy.GetItemID() == number && icon.m_rcRegion == window.m_pAreaInv[at]!.m_rcRegion);
                play.Client.Click(window.m_pAreaInv[position]!, WholeClient.RightButton);
            }
        }

        /// <summary>Clicks the window's OK, and that of its question if it has one.</summary>
        public void Confirm(CUIItemUpgrade window)
        {
            play.Client.Click(window.GetChildByID("btn_ok")!);
            if (window.m_pChildUI is { m_bVisible: true } question)
                play.Client.Click(question.GetChildByID("btn_ok")!);
        }

        /// <summary>Waits for the answer and its animation, and until both sides have the same.</summary>
        public void Finish(CUIItemUpgrade window)
        {
            play.Client.Until(() => !window.m_bUpgradeInProgress);
            play.Settle();
        }
    }
}
