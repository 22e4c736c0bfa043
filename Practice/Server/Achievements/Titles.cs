/*
 * Lets players choose two titles from completed achievements and keeps the choice in their Deeds.
 * Both requests name an achievement, and TitleOf turns it into a title, 0 for taking the title
 * off, or null for a refusal. The cover title is only shown, so the zone is told of it. The skill
 * title changes the character's values through the grant that the constructor adds to the sheet,
 * so the sheet must be refreshed after the choice is stored.
 */
namespace Velquor.Practice.Server;

/// <summary>The titles that characters wear for their achievements: one before the name, which everybody sees, and one whose bonuses count.</summary>
[JoinsWorld]
internal sealed class Titles
{
    private const byte SignsFeature = 19, TitleOfAnother = 2;
    private const ushort Removed = 0, Refused = 1;

    // The columns of a title that do something here, and what a costume's bonus of the kind is called
    private static readonly (string Title, string Costume)[] s_bonuses =
    [
        ("s4", "siStr"), ("s5", "siHP"), ("s6", "siDex"), ("s7", "siInt"), ("s8", "siMP"), ("s9", "siAPPercent"), ("s10", "siAC"), ("s23", "siFlame"),
        ("s24", "siGlacier"), ("s25", "siLightning"), ("s26", "siMagic"), ("s27", "siCurse"), ("s28", "siPoison"),
    ];

    private readonly GameWorld _world;

    public Titles(GameWorld world)
    {
        _world = world;
        // Read once, at the start. Two rows with the same dwID would make ToDictionary throw.
        var bonuses = TableFile.Read(Path.Combine(world.Realm.Folder, "ACHIEVE_title.csv")).ToDictionary(row => row["dwID"], BonusesOf);
        // The grant looks up SkillTitle whenever the sheet asks, so a new choice needs no new
        // registration. A title without a row grants nothing.
        world.Sheet.Grants.Add(character => bonuses.TryGetValue(character.Deeds.SkillTitle, out var granted) ? [granted] : []);
    }

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.CoverTitle, Stage.Playing)]
    public void TakeCover(Visitor visitor, Packet packet)
    {
        // The second number is not used, but a packet without it still counts as cut.
        var (id, _) = (packet.read_ushort(), packet.read_ushort());
        if (packet.IsCut())
            return;
        // Only null is refused. A title of 0 passes, as the wish to wear none.
        if (TitleOf(visitor, id) is not { } title)
        {
            visitor.Send(AchieveCode.Of(AchieveCode.NoCoverTitle).U16(Refused).U16(0));
            return;
        }
        visitor.Character.Deeds.CoverTitle = title;
        _world.Players.Save(visitor);
        // The player is answered with the achievement's number, but the others get the title's:
        // for achievement 12 with title 5, he reads 12 and they read 5. They are told of 0 too, so
        // that the old title goes away.
        visitor.Send(title == 0 ? AchieveCode.Of(AchieveCode.NoCoverTitle).U16(Removed).U16(0) : AchieveCode.Of(AchieveCode.CoverTitle).U16(id).U16(0));
        visitor.Zone.Tell(Extension.OfMobile(SignsFeature, TitleOfAnother).U32(visitor.Id).U16(title), except: visitor);
    }

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.SkillTitle, Stage.Playing)]
    public void TakeSkill(Visitor visitor, Packet packet)
    {
        var (id, asked) = (packet.read_ushort(), packet.read_ushort());
        if (packet.IsCut())
            return;
        // Here the client names the title as well, and it must match the achievement's. Taking it
        // off therefore needs 0 in both places.
        if (TitleOf(visitor, id) is not { } title || title != asked)
        {
            visitor.Send(AchieveCode.Of(AchieveCode.NoSkillTitle).U16(Refused).U16(0));
            return;
        }
        visitor.Character.Deeds.SkillTitle = title;
        // Refresh comes after the choice is stored, because the grant reads it from Deeds, and
        // before the player is told his new values.
        _world.Sheet.Refresh(visitor);
        _world.Players.Save(visitor);
        visitor.Send(title == 0 ? AchieveCode.Of(AchieveCode.NoSkillTitle).U16(Removed).U16(0) : AchieveCode.Of(AchieveCode.SkillTitle).U16(0).U16(title));
        StatPoints.Tell(visitor);
    }

    /// <summary>
    /// Rebuilds a title's row under the column names of a costume, so that the value in s4 is found
    /// as siStr. Names and values come from the same list and so stay in step.
    /// </summary>
    private static TableFile.Row BonusesOf(TableFile.Row title) =>
        new([.. s_bonuses.Select(bonus => bonus.Costume)], [.. s_bonuses.Select(bonus => $"{title[bonus.Title]}")]);

    // The title of an achievement that the player has completed, 0 for no achievement; null when he has no right to it.
    private ushort? TitleOf(Visitor visitor, ushort id) =>
        id == 0 ? (ushort)0
        : _world.Achievements.All.GetValueOrDefault(id) is { Title: not 0 and var title }
          && AchieveState.IsCompleted(visitor.Character.Deeds.Achievements.GetValueOrDefault(id)?.State ?? 0) ? title
        : null;
}
