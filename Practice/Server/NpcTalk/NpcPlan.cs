namespace Velquor.Practice.Server;

/// <summary>An NPC as "npcs.json" describes it.</summary>
/// <param name="Talk">Its greeting: a row of the table "Quest_Talk".</param>
/// <param name="Goods">Its group in "itemsell_table"; 0 for none.</param>
internal sealed record NpcPlan(NpcRole Role, int Talk, int Goods = 0);
