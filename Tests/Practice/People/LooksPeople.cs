/*
 * Gives the players things to wear, changes their shape and lets them dress, hide gear and sit,
 * then checks that the others see the result. Find and Grow work on the server's world, and what
 * Find puts into a bag is there for a later Dress to use in the client. Looks is the rule: it has
 * LooksOf turn a character into one line of text, once in his own client and once in that of each
 * other player in his zone, and reports any two lines that differ.
 */
using Velquor.Practice.Server;
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

/// <summary>What the players of the <see cref="PeopleShuffle"/> wear and what shape they take: each looks to the others as he does to himself.</summary>
internal static class LooksPeople
{
    private const uint WolfScroll = 381001000, WolfShape = 500050, GiantSize = 500036;

    /// <summary>
    /// A thing listed twice comes twice as often: the sword has 2 chances in 11, the axe 1.
    /// </summary>
    private static readonly uint[] s_things =
        [BagPlay.Sword, BagPlay.Sword, BagPlay.Axe, BagPlay.GreatSword, BagPlay.Shield, BagPlay.Shield, BagPlay.Helmet, BagPlay.Helmet, BagPlay.Wings, BagPlay.Hat, WolfScroll];

    [PeopleAction(6), FightAction(2)]
    public static void Find(GroupShuffle shuffle, Visitor player) => shuffle.World.Bags.Give(player, s_things[shuffle.Dice.Next(s_things.Length)]);

    [PeopleAction(4)]
    public static void Grow(PeopleShuffle shuffle, Visitor player)
    {
        // One throw in three picks GiantSize, the others WolfShape. The dice are thrown before the
        // player is known to be alive, so the dead use up a throw as well.
        var skill = shuffle.World.Realm.Skills[shuffle.Dice.Next(3) == 0 ? GiantSize : WolfShape]!;
        if (player.IsAlive)
            shuffle.World.Magic.Effects.Apply(player, skill, new MagicRecord(skill.Id, player.Id, player.Id));
    }

    [PeopleAction(20), FightAction(6)]
    public static void Dress(Person person)
    {
        var inventory = person.Main.m_pUIInventory;
        // OfType drops the empty places, so only real things can be picked.
        __IconItemSkill[] things = [.. inventory.m_pMySlot.Concat(inventory.Bag).Concat(inventory.m_pMyCos).OfType<__IconItemSkill>()];
        // Picking from an empty list would throw, so that is tested first. A thing without an icon
        // ends the turn, since there is nothing to click.
        if (things.Length == 0 || person.Pick(things) is not { pUIIcon: { } icon } thing)
            return;
        // The scroll is not worn: the skill named by its first effect is cast instead.
        if (thing.GetItemID() == WolfScroll)
            person.Main.m_pMagicSkillMng.MsgSend_MagicProcess(-1, CGameBase.s_pTbl_Skill.Find(thing.pItemBasic!.dwEffectID1));
        else if (person.Client.Setup.Touch)
            inventory.Offline2622RightClick(icon);
        else
        {
            // The mouse click lands on the screen and needs the window open. The touch branch
            // calls the inventory's handler itself and does without.
            if (!inventory.m_bVisible)
                inventory.Open();
            person.Client.Click(icon, WholeClient.RightButton);
        }
    }

    [PeopleAction(4)]
    public static void Hide(Person person)
    {
        // The click is sent to the inventory as a message, so its window need not be open.
        if (COfflineUI.Find(person.Main.m_pUIInventory, person.Pick("btn_helmetview", "btn_CosPreView")) is { } tick)
            person.Main.m_pUIInventory.ReceiveMessage(tick, Q7UIDef.UIMSG_BUTTON_CLICK);
    }

    /// <summary>
    /// Passes the opposite of the present state, so a second turn makes him stand up again.
    /// </summary>
    [PeopleAction(4), FightAction(4)]
    public static void Sit(Person person) => person.Main.CommandSitDown(false, !CGameBase.s_pPlayer!.m_bSitDown, false);

    [PeopleRule, FightRule]
    public static IEnumerable<string> Looks(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var own = shuffle.See(player.Character.Name, static _ => LooksOf(CGameBase.s_pPlayer!));
            foreach (var other in shuffle.Players.Where(other => other != player && other.Zone == player.Zone))
            {
                var id = (int)player.Id;
                // Null means that the watcher doesn't have this character at all. The rule passes
                // over that, because LifePeople.Sight reports it.
                var seen = shuffle.See(other.Character.Name, _ => CGameBase.CharacterGetByID(id, false) is { } one ? LooksOf(one) : null);
                if (seen != null && seen != own)
                    yield return $"{other.Character.Name} sees {player.Character.Name} as\n{seen}, who sees himself as\n{own}.";
            }
        }
    }

    /// <summary>
    /// Two looks are equal only if the whole text is, so whatever is added here is compared at
    /// once. Size is rounded to one decimal: 1.04 and 1.0 both read 1.0. Costume pieces that are
    /// hidden count as 0, all of them or just the helmet's slot, so a hidden piece and a missing
    /// one look the same.
    /// </summary>
    private static string LooksOf(CPlayerBase one) => string.Join(' ',
    [
        one.IsDead() ? "dead" : one.State() == PSA_SITDOWN ? "sitting" : "standing", $"race {one.Race()}", $"form {one.m_iOfflineTransformSkill}",
        FormattableString.Invariant($"size {one.Scale().y:0.0}"), $"hair {one.m_dwOfflineHairColor:X}", $"cape {one.m_iOfflineCapeShown}",
        .. Enumerable.Range(0, PART_POS_COUNT).Select(part => $"{part}:{one.Part(part)?.m_szFileName}"),
        .. Enumerable.Range(0, PLUG_POS_COUNT).Select(plug => $"+{plug}:{one.Plug(plug)?.m_szFileName}"),
        .. one.m_dwOfflineCospre.Select((item, slot) => $"{(one.m_bHideCospre25 || (one.m_bHideHelmet25 && slot == PlayerBaseDef.OFFLINE_COSP_HELMET) ? 0 : item)}"),
    ]);
}
