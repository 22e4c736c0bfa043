/*
 * Serves three requests of a mobile feature: the list of recipes, the match of laid out bag slots
 * to a recipe, and the making itself. A match must come before the making, because it stores the
 * slots that the making then reads. Only slot numbers are stored; what lies in them is looked up
 * anew each time, so a bag that has changed since is judged as it is now. Once the checks pass and
 * the money is spent, the materials go too, whether or not the roll succeeds.
 */
namespace Velquor.Practice.Server;

/// <summary>The jeweller makes the recipes of "crafting.json", of what the player has laid out before him.</summary>
[JoinsWorld]
internal sealed class ItemCreation
{
    private const byte Feature = 4, Recipes = 1, Match = 2, Create = 3;
    private const int MaskBit = 4, AskForIt = 3304, MostParts = 11, HundredthsOfAPercent = 100;
    private const byte Panel = 70;
    private const short Jeweller = 13001;

    private readonly GameWorld _world;
    private readonly CraftingPlan.Recipe[] _recipes;

    // What each player has laid out last. A request to make something names the recipe alone.
    private readonly Dictionary<Visitor, int[]> _laidOut = [];

    public ItemCreation(GameWorld world)
    {
        (_world, _recipes) = (world, CraftingPlan.Of(world.Realm).Recipes);
        var talk = world.NpcTalk;
        talk.Offer((_, npc) => npc.Origin.Prototype == Jeweller, AskForIt, (visitor, npc) => talk.Ask(visitor, npc, talk.PlanOf(npc)!.Talk, [], Panel));
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Recipes, (visitor, _) => SendRecipes(visitor));
        world.Mobile.Add(Feature, Match, TakeMatch);
        world.Mobile.Add(Feature, Create, Take);
        // Without this the dictionary would hold on to players who have left.
        world.Players.Left += visitor => _laidOut.Remove(visitor);
    }

    private void SendRecipes(Visitor visitor)
    {
        var list = Extension.OfMobile(Feature, Recipes).U8(MobileResult.Done).U16((ushort)_recipes.Length);
        foreach (var (i, recipe) in _recipes.Index())
        {
            // Recipes are numbered from 1 towards the client, and a rate of 30 percent goes out as
            // 3000.
            list.U16((ushort)(i + 1)).Text16("").U32(recipe.Item).U16(recipe.Count).U16((ushort)(recipe.Rate * HundredthsOfAPercent)).U32(recipe.Cost)
                .U8((byte)recipe.Needs.Count);
            foreach (var (item, count) in recipe.Needs)
                list.U32(item).U16((ushort)count);
        }
        visitor.Send(list);
    }

    private void TakeMatch(Visitor visitor, Packet packet)
    {
        int[] slots = [.. Enumerable.Range(0, packet.read_byte()).Select(_ => (int)packet.read_byte())];
        if (packet.IsCut())
            return;
        // A slot named twice counts once, or its stack would be added up twice. Too many slots
        // count as none laid out.
        _laidOut[visitor] = slots.Length <= MostParts ? [.. slots.Distinct()] : [];
        var answer = Extension.OfMobile(Feature, Match);
        // Where several recipes fit, the first in the file's order is the answer.
        var recipe = Array.Find(_recipes, one => Fits(one, visitor));
        if (recipe == null)
            answer.U8(MobileResult.NotFound).U16(0).U16(0).U32(0).U32(0).U16(0);
        else
            answer.U8(MobileResult.Done).U16((ushort)(Array.IndexOf(_recipes, recipe) + 1)).U16((ushort)(recipe.Rate * HundredthsOfAPercent)).U32(recipe.Cost).U32(recipe.Item).U16(recipe.Count);
        visitor.Send(answer);
    }

    /// <summary>
    /// Slots that are empty, or hold an item that is not free or that expires, are passed over
    /// without a word.
    /// </summary>
    private IEnumerable<(int Slot, Item Item)> PartsOf(Visitor visitor) =>
        from slot in _laidOut.GetValueOrDefault(visitor, [])
        where Bags.At(visitor.Character, slot) is { IsFree: true, Expires: 0 }
        select (slot, Bags.At(visitor.Character, slot)!);

    // Nothing else may lie there, but there may be more of it than is needed.
    private bool Fits(CraftingPlan.Recipe recipe, Visitor visitor)
    {
        // Stacks of the same item are added up. If 3 of one item are needed, stacks of 2 and 5
        // fit; any second kind beside them makes two kinds against one, and the recipe does not
        // fit.
        var counts = PartsOf(visitor).GroupBy(part => part.Item.Number).ToDictionary(kind => kind.Key, kind => kind.Sum(part => part.Item.Count));
        return recipe.Needs.Count == counts.Count && recipe.Needs.All(need => counts.GetValueOrDefault(need.Key) >= need.Value);
    }

    private void Take(Visitor visitor, Packet packet)
    {
        // The number 0, or one past the end, gives null here, which Check turns into NotFound.
        var recipe = _recipes.ElementAtOrDefault(packet.read_ushort() - 1);
        if (packet.IsCut())
            return;
        var answer = Extension.OfMobile(Feature, Create);
        var result = Check(visitor, recipe);
        // Money is asked for only after Check has passed, so a refusal costs nothing.
        if (result != MobileResult.Done || !_world.Bags.SpendMoney(visitor, recipe!.Cost))
        {
            visitor.Send(answer.U8(result != MobileResult.Done ? result : MobileResult.NoMoney));
            return;
        }
        // A copy, because the loop counts it down and the recipe itself is shared by all players.
        var owed = new Dictionary<uint, int>(recipe.Needs);
        // Listed first, since taking items changes the bag that PartsOf reads. Of stacks of 2 and
        // 5 with 3 owed, it takes 2 and then 1.
        foreach (var (slot, item) in PartsOf(visitor).ToList())
            owed[item.Number] -= _world.TakeAt(visitor, slot, item.Number, Math.Min(item.Count, owed[item.Number]))?.Count ?? 0;
        // The roll is 0 to 99, so a rate of 30 wins on 0 to 29, and 100 cannot fail.
        var isCreated = _world.Dice.Next(100) < recipe.Rate;
        if (isCreated)
            _world.Bags.Give(visitor, recipe.Item, recipe.Count);
        // The result is Done even when the roll was lost; the flag after it tells the two apart.
        visitor.Send(answer.U8(result).U16(0).U8(Convert.ToByte(isCreated)).U32(recipe.Item).U16(recipe.Count));
    }

    private byte Check(Visitor visitor, CraftingPlan.Recipe? recipe)
    {
        if (_world.IsBusy(visitor))
            return MobileResult.Busy;
        if (_world.NpcTalk.Partner(visitor, npc => npc.Origin.Prototype == Jeweller) == null)
            return MobileResult.NotAtNpc;
        if (recipe == null)
            return MobileResult.NotFound;
        if (!Fits(recipe, visitor))
            return MobileResult.Unsuitable;
        // Asked ahead of HasRoom, which is false for a full bag as well as for too much weight;
        // what fails below is therefore the weight.
        if (Bags.FreeSlots(visitor.Character) == 0)
            return MobileResult.BagFull;
        return _world.HasRoom(visitor, [new(recipe.Item, recipe.Count)]) ? MobileResult.Done : MobileResult.TooHeavy;
    }
}
