namespace Velquor.Core;

/// <summary>On whom a skill works: the values of <see cref="__TABLE_UPC_SKILL.iTarget"/>.</summary>
public static class SkillTarget
{
    public const int Self = 1, FriendOrSelf = 2, Friend = 3, PartyMember = 4, Npc = 5, WholeParty = 6, Enemy = 7, Anybody = 8;
    public const int AreaOfEnemies = 10, AreaOfFriends = 11, AreaOfAll = 12, AroundSelf = 13;
    public const int DeadFriend = 25;
}
