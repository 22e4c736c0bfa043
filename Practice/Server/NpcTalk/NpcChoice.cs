namespace Velquor.Practice.Server;

/// <summary>An entry of an NPC's menu.</summary>
/// <param name="Text">A row of the table "Quest_Menu".</param>
/// <param name="Serve">What picking it does.</param>
internal sealed record NpcChoice(int Text, Action<Visitor, Creature> Serve);
