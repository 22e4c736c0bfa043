/*
 * Lets the random item test use the service panels. The actions supply items, work a panel with
 * choices drawn from shuffle.Dice, and wait for the outcome; the request methods build the answer
 * of a server that refuses; Rest closes everything and notes in shuffle.Fates what was seen to
 * happen. Prepare, Pick and Agree are the steps that the actions share. The draws come from one
 * sequence, so adding or moving one changes all that follow it. The actions also replace
 * World.Forge.Wins, which stays as set until something sets it again.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the panels of the townsfolk's services add to the <see cref="ItemShuffle"/>.</summary>
internal static class PanelShuffle
{
    /// <summary>How the lines of what must have happened begin. Those that were seen are among the fates.</summary>
    public static readonly string[] Deeds =
        ["Talisman: Success", "Talisman: Failed", "Batch open: ", "Item Creator: Created", "Fair-day Hat converted to ", "Level 70 skills unlocked."];

    /// <summary>Among the fates, once a run of the fast upgrade has done something.</summary>
    public const string FastRun = "fast upgrade";

    /// <summary>
    /// Byte 2 of a request names the service and byte 3 the action. Only action 2, which does the
    /// work, gets a refusal; for others, such as asking for the rules, the result is null. The
    /// talisman and the costume exchange share this method because they too work by action 2 and
    /// answer with the result first.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_HIZLI)]
    public static PacketWriter? Refuse(byte[] request) => request[3] == 2 ? Extension.OfMobile(request[2], 2).U8(MobileResult.Busy) : null;

    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_TILSIM)]
    public static PacketWriter? RefuseTalisman(byte[] request) => Refuse(request);

    /// <summary>
    /// Here the work begins with action 1, and the refusal keeps the full layout of
    /// PanelAnswers.BatchBegins, with zeros after the result.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_KUTU)]
    public static PacketWriter? RefuseBatch(byte[] request) =>
        request[3] == 1 ? Extension.OfMobile(request[2], 1).U8(MobileResult.Busy).U8(0).U16(0) : null;

    /// <summary>
    /// Creating is action 3. Action 2 is another request of this service and gets null.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_CREATOR)]
    public static PacketWriter? RefuseCreation(byte[] request) =>
        request[3] == 3 ? Extension.OfMobile(request[2], 3).U8(MobileResult.Busy) : null;

    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CUICrossExchange25.SYS)]
    public static PacketWriter? RefuseExchange(byte[] request) => Refuse(request);

    /// <summary>
    /// The U16 after the result stands where PanelAnswers.LessonTaken has its lesson, so the
    /// refusal is as long as a success.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CUISkillUnlock25.SYS)]
    public static PacketWriter? RefuseLesson(byte[] request) => request[3] == 2 ? Extension.OfMobile(request[2], 2).U8(MobileResult.Busy).U16(0) : null;

    /// <summary>
    /// Needs the panels to exist, open or not. The deeds are read from the start of the client's
    /// info lines; setting 1 instead of counting lets this run again over the same lines.
    /// </summary>
    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        CUIFastUpgrade25.Get()!.Close();
        CUITalisman25.Get()!.Close();
        CUIBoxBatch25.Get()!.Close();
        CUIItemCreator25.Get()!.Close();
        CUICrossExchange25.Get()!.Close();
        CUISkillUnlock25.Get()!.Close();
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        foreach (var deed in Deeds.Where(deed => shuffle.Client.InfoLines.Any(line => line.StartsWith(deed, StringComparison.Ordinal))))
            shuffle.Fates[deed] = 1;
    }

    [ShuffleAction(3)]
    public static void UpgradeFast(ItemShuffle shuffle)
    {
        uint[] items = [BagPlay.Sword, BagPlay.Helmet, BagPlay.Axe + 2];
        Prepare(shuffle, AnvilSteps.Forgemaster, items);
        // Next(100) gives 0 to 99, so a chance of 90 wins for 0 to 89, a chance of 0 never wins
        // and one of 100 always does.
        shuffle.Play.World.Forge.Wins = percent => shuffle.Dice.Next(100) < percent;
        CUIFastUpgrade25.Open25();
        Pick(shuffle, CUIFastUpgrade25.Get()!, items);
        Agree(shuffle, CUIFastUpgrade25.Get()!, "btn_yukselt");
        // A fast upgrade is noted here and not among Deeds, because its sign is the panel's own
        // text, which the info lines need not hold.
        if (CUIFastUpgrade25.Get()!.TextOf("txt_bilgi").StartsWith("Spent", StringComparison.Ordinal))
            shuffle.Fates[FastRun] = 1;
    }

    [ShuffleAction(3)]
    public static void RaiseTalisman(ItemShuffle shuffle)
    {
        var talisman = TalismanTests.Talisman + (uint)shuffle.Dice.Next(8);
        Prepare(shuffle, AnvilSteps.Forgemaster, talisman, TalismanTests.Resin);
        // Drawn once and used whatever the percentage, so even high grades succeed half the time
        // and both talisman deeds can turn up.
        var isLucky = shuffle.Dice.Next(2) == 0;
        shuffle.Play.World.Forge.Wins = _ => isLucky;
        CUITalisman25.Open25();
        // In one case of three the worn talisman is chosen; otherwise the one from the bag
        // together with its Resin.
        if (shuffle.Dice.Next(3) == 0)
            CUITalisman25.Get()!.Push("btn_kusanili");
        else
            Pick(shuffle, CUITalisman25.Get()!, talisman, TalismanTests.Resin);
        Agree(shuffle, CUITalisman25.Get()!, "btn_yukselt");
    }

    [ShuffleAction(3)]
    public static void OpenStack(ItemShuffle shuffle)
    {
        var box = shuffle.Pick(CraftingPlay.Gem, CraftingPlay.Casket, CraftingPlay.Parcel);
        Prepare(shuffle, CraftingPlay.Tinker, box);
        shuffle.Play.World.Bags.Give(shuffle.Play.OnServer, box, 4);
        CUIBoxBatch25.Open25();
        var panel = CUIBoxBatch25.Get()!;
        Pick(shuffle, panel, box);
        panel.Push("btn_baslat"); // into the bag: a closed warehouse learns of what came by its next opening
        AnvilShuffle.Disturb(shuffle);
        // Agree is not used here, because it would wait for the outcome at once. Stopping, in one
        // case of three, and closing after 0 to 11 steps are meant to fall while boxes may still
        // be opening.
        if (shuffle.Dice.Next(3) == 0)
            panel.Push("btn_durdur");
        shuffle.Client.Step(shuffle.Dice.Next(12));
        panel.Close();
        shuffle.Await();
    }

    [ShuffleAction(3)]
    public static void Create(ItemShuffle shuffle)
    {
        Prepare(shuffle, ItemCreatorTests.Jeweller, BagPlay.Broth, BagPlay.Broth, BagPlay.Claw);
        CUIItemCreator25.Open25();
        // Broth is supplied twice but named once, since PositionOf looks up one place for an item.
        Pick(shuffle, CUIItemCreator25.Get()!, BagPlay.Broth, BagPlay.Claw);
        shuffle.Client.Step(shuffle.Dice.Next(20));
        Agree(shuffle, CUIItemCreator25.Get()!, "btn_birlestir");
    }

    [ShuffleAction(3)]
    public static void ExchangeCostume(ItemShuffle shuffle)
    {
        AnvilShuffle.Supply(shuffle, BagPlay.Hat);
        shuffle.Play.World.Store.Of(shuffle.Play.OnServer).Add(tl: false, 500);
        shuffle.Play.World.Forge.Wins = percent => shuffle.Dice.Next(100) < percent;
        CUICrossExchange25.Open25();
        // Gives the list of costumes time to arrive; before that the slot pushed next would have
        // nothing in it. No NPC is addressed for this panel.
        shuffle.Client.Step(25);
        CUICrossExchange25.Get()!.Push("yuva_0");
        Agree(shuffle, CUICrossExchange25.Get()!, "btn_donustur");
    }

    // A warrior has this lesson once in his life; here he gets to it again and again.
    [ShuffleAction(2)]
    public static void TakeLesson(ItemShuffle shuffle)
    {
        const byte level = 70;
        var character = shuffle.Play.OnServer.Character;
        // Kept so that the shuffle goes on with the same character. They are put back only after
        // Agree has waited, so that the request is judged with the borrowed class and level.
        var (beginner, before) = (character.Class, character.Level);
        (character.Class, character.Level) = ((ushort)Classes.Next(beginner), level);
        // Must follow the change of class and level, because the lesson is looked up from the
        // character as it then is. Without the removal he could learn it only once.
        character.Quests.Remove((ushort)SkillPoints.LastLessonOf(character));
        Prepare(shuffle, NpcSteps.ClassMaster, SkillUnlockTests.EelSkin, SkillUnlockTests.EelSkin, SkillUnlockTests.EelSkin);
        CUISkillUnlock25.Open25();
        shuffle.Client.Step(25);
        Agree(shuffle, CUISkillUnlock25.Get()!, "btn_ac");
        (character.Class, character.Level) = (beginner, before);
    }

    private static void Prepare(ItemShuffle shuffle, short npc, params uint[] items)
    {
        CGameProcedure.s_pProcMain!.MsgSend_NPCEvent(AnvilShuffle.Near(shuffle, npc).Id);
        AnvilShuffle.Supply(shuffle, items);
        shuffle.Client.Step(3);
    }

    private static void Pick(ItemShuffle shuffle, CQ7UIBase panel, params uint[] items)
    {
        // Each place is looked up just before its push, as the query runs lazily. An item that is
        // not in the bag has a negative place and is passed over, so fewer may be picked than were
        // asked for.
        foreach (var position in items.Select(shuffle.Play.PositionOf).Where(position => position >= 0))
            panel.Push($"canta_{position}");
    }

    private static void Agree(ItemShuffle shuffle, CQ7UIBase panel, string button)
    {
        panel.Push(button);
        AnvilShuffle.Disturb(shuffle);
        // The question may be missing, as when the panel had nothing to ask about, and then
        // nothing is confirmed. Disturb runs both while the question is open and after the yes, so
        // the bag may change at either moment.
        if (CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().FirstOrDefault() is { m_bVisible: true } question)
            question.Push("Btn_Yes");
        AnvilShuffle.Disturb(shuffle);
        shuffle.Await();
    }
}
