/*
 * Takes the body of one request and returns the body of its answer: the list of recipes, the
 * result of a crafting, or a refusal. The packet is read from front to back, and ReadMaterial goes
 * on from where Craft has stopped, so the order of the reads is the format itself. Craft checks
 * everything before it takes anything from the bag.
 */
using System.Globalization;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Answers the older window of crafting, as a server with the byte channel would. The practice server has none.</summary>
internal sealed class Workshop(GameWorld world)
{
    public const byte Combine = 11, ListRecipes = 48;

    private const uint ShadowPiece = 700_009_000;
    private const byte Refused = 0, Succeeded = 1, Failed = 2;
    private const int CountDigits = 3, ShortestNumber = 9;

    private readonly CraftingPlan.Recipe[] _recipes = CraftingPlan.Of(world.Realm).Recipes;

    public byte[] Answer(Visitor visitor, byte[] body)
    {
        var request = Packet.Wrap(body, 0, body.Length);
        return (request.read_byte() switch
        {
            ListRecipes => Recipes(),
            Combine => Craft(visitor, request),
            _ => PacketWriter.Of(Refused),
        }).ToArray();
    }

    private PacketWriter Recipes()
    {
        var list = new PacketWriter().U16((ushort)_recipes.Length);
        foreach (var recipe in _recipes)
        {
            list.U32(recipe.Item).U16(recipe.Count).U16(recipe.Rate).U8((byte)recipe.Needs.Count);
            foreach (var (item, count) in recipe.Needs)
                list.U32(item).U16((ushort)count);
        }
        return list;
    }

    private PacketWriter Craft(Visitor visitor, Packet request)
    {
        var npc = request.read_uint();
        var shadow = request.read_uint();
        var shadowSlot = request.read_byte();
        byte[] slots = [.. Enumerable.Range(0, request.read_byte()).Select(_ => request.read_byte())];
        // Not used, but it must be read, because the digits of the materials start behind it.
        request.read_byte();
        // The digits come in the order of the slots. One that does not match yields the item 0, a
        // kind the recipe does not list, and so the whole request is refused.
        var placed = Array.ConvertAll(slots, slot => ReadMaterial(visitor.Character, slot, request));
        var hasShadow = shadow == ShadowPiece && Bags.At(visitor.Character, shadowSlot)?.Number == ShadowPiece;
        // A slot named twice would count one stack twice. The room is checked here too, while a
        // refusal still costs nothing.
        if (request.IsCut() || world.NpcTalk.Near(visitor, npc, NpcRole.Tinker) == null || (shadow != 0 && !hasShadow)
            || slots.Distinct().Count() < slots.Length || RecipeOf(placed) is not { } recipe
                || !world.HasRoom(visitor, [new(recipe.Item, recipe.Count)]))
            return PacketWriter.Of(Refused);

        // What was placed beyond the recipe stays in the bag.
        var owed = new Dictionary<uint, int>(recipe.Needs);
        // With 3 needed and two stacks of 2 placed, the first gives 2 and the second min(2, 1) =
        // 1, so one piece stays.
        foreach (var (slot, item, count) in placed)
            owed[item] -= world.TakeAt(visitor, slot, item, Math.Min(count, owed[item]))?.Count ?? 0;
        // The shadow piece replaces the throw. Without it a rate of 30 succeeds on 0 to 29 of 0 to
        // 99, and a failure comes after the materials are gone.
        if (hasShadow)
            world.TakeAt(visitor, shadowSlot, ShadowPiece);
        else if (world.Dice.Next(100) >= recipe.Rate)
            return PacketWriter.Of(Failed);
        world.Bags.Give(visitor, recipe.Item, recipe.Count);
        return PacketWriter.Of(Succeeded).U32(npc).U32(recipe.Item);
    }

    // The digits have no separators, so the slot tells how many the item's number has. What is not in it is the item 0.
    private static Material ReadMaterial(Character character, int slot, Packet request)
    {
        if (Bags.At(character, slot) is not { IsFree: true, Expires: 0 } item)
            return default;
        // Short numbers are filled up with zeros to nine digits, longer ones keep their length,
        // and three digits of the count follow.
        var number = item.Number.ToString(CultureInfo.InvariantCulture).PadLeft(ShortestNumber, '0');
        return request.readString(number.Length) == number
            && int.TryParse(request.readString(CountDigits), NumberStyles.None, CultureInfo.InvariantCulture, out var count) && count <= item.Count
            ? new Material(slot, item.Number, count)
            : default;
    }

    /// <summary>
    /// The kinds must be the same as the recipe's, but more of each may be placed. Stacks of one
    /// kind are added up, and the first recipe that fits is taken.
    /// </summary>
    private CraftingPlan.Recipe? RecipeOf(Material[] placed)
    {
        var counts = placed.GroupBy(material => material.Item).ToDictionary(kind => kind.Key, kind => kind.Sum(material => material.Count));
        return Array.Find(_recipes, recipe =>
            recipe.Needs.Count == counts.Count && recipe.Needs.All(need => counts.GetValueOrDefault(need.Key) >= need.Value));
    }

    private readonly record struct Material(int Slot, uint Item, int Count);
}
