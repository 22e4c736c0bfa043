/*
 * Talks to each NPC, picks the line for a service, and waits until the matching panel is shown.
 */
namespace Velquor.Tests.Practice;

public sealed class PanelTalkTests
{
    [Fact]
    public void Each_of_the_townsfolk_opens_the_panel_of_his_service()
    {
        using var play = new BagPlay();
        var client = play.Client;
        (short Npc, string Choice, Func<CUIMobil25?> Panel)[] services =
        [
            (AnvilSteps.Forgemaster, "Raise several things at once.", CUIFastUpgrade25.Get), (AnvilSteps.Forgemaster, "Raise my talisman.", CUITalisman25.Get),
            (CraftingPlay.Tinker, "Open a whole stack for me.", CUIBoxBatch25.Get), (ItemCreatorTests.Jeweller, "Make me something of these.", CUIItemCreator25.Get),
            (NpcSteps.ClassMaster, "Give me the last lesson.", CUISkillUnlock25.Get),
        ];
        // The panel is closed before the next round, so one left open cannot pass for the next.
        // The Forgemaster comes twice and is spoken to anew for each service. The getter is called
        // again at each check, and the choice is handed to Until along with the condition.
        foreach (var (npc, choice, panel) in services)
        {
            client.TalkTo(npc);
            client.Pick(choice);
            client.Until(() => panel()!.IsShown, choice);
            panel()!.Close();
            client.Step();
        }
    }
}
