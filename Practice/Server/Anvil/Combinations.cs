using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>Makes one item of several by the recipes of "recipes.json". A shadow piece takes the luck out of it.</summary>
[JoinsWorld]
internal sealed class Combinations(GameWorld world)
{
    public const byte Request = 11;

    private const byte Nothing = 0, Combined = 1, Failed = 2;
    private const int CountDigits = 3, ScrapToTemper = 2;
    private const uint FirstOfTenDigits = 1_000_000_000;

    private readonly Recipe[] _recipes = JsonFile.Read<Recipe[]>(Path.Combine(world.Realm.Folder, "recipes.json"));

    [Answers(Packets.WIZ_ITEM_UPGRADE, Request, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var character = visitor.Character;
        var npc = packet.read_uint();
        var shadow = BagPlace.Read(packet);
        byte[] slots = [.. Enumerable.Range(0, packet.read_byte()).Select(_ => packet.read_byte())];
        packet.read_byte();
        Ingredient[] used = [.. slots.Select(slot => ReadIngredient(packet, character, slot))];
        if (packet.IsCut())
            return;
        var (answer, hasShadow) = (Forge.Answer(Request), shadow.Number != 0);
        var isSound = world.Forge.Hears(visitor, npc) && slots.Distinct().Count() == slots.Length
            && used.All(one => one.Place.In(character) is { IsFree: true } item && one.Count > 0 && one.Count <= item.Count)
            && (!hasShadow || shadow.Number == Forge.ShadowPiece && shadow.In(character) is { IsFree: true });
        var recipe = isSound ? RecipeOf(used) : null;
        var why = recipe == null ? "These things do not go together. / Bunlar birbirine uymuyor." : world.Bags.WhyNot(visitor, world.Bags.Make(recipe.Gives));
        if (recipe == null || why != null)
        {
            visitor.Send(answer.U8(Nothing));
            if (!world.Forge.TellTie(visitor, used.Select(one => one.Place).Append(shadow)))
                Chat.Tell(visitor, why!); // the answer has no code for it
            return;
        }

        // The client takes the ingredients away when it reads the answer, and expects the new item in its bag by then.
        if (hasShadow || world.Forge.Wins(recipe.Chance))
            Give(visitor, recipe.Gives).WriteTo(answer.U8(Combined).U32(npc));
        else
            answer.U8(Failed).U32(npc);
        foreach (var (place, count) in hasShadow ? [.. used, new(shadow, shadow.In(character)!.Count)] : used)
            world.Bags.RemoveAt(visitor, place.Slot, place.Number, count);
        world.Forge.Finish(visitor, answer);
    }

    // Nothing on the wire tells where a number ends: the item in the slot does.
    private static Ingredient ReadIngredient(Packet packet, Character character, byte slot) =>
        new(new BagPlace(ReadDigits(packet, Bags.At(character, slot)?.Number >= FirstOfTenDigits ? 10 : 9), slot),
            (int)ReadDigits(packet, CountDigits));

    private static uint ReadDigits(Packet packet, int length) =>
        uint.TryParse(packet.readString(length), NumberStyles.None, CultureInfo.InvariantCulture, out var value) ? value : 0;

    private BagPlace Give(Visitor visitor, uint number)
    {
        var slot = world.Bags.Add(visitor, number, 1)!.Value;
        Bags.TellGain(visitor, slot);
        return new BagPlace(number, (byte)slot);
    }

    private Recipe? RecipeOf(Ingredient[] used)
    {
        var counts = used.AggregateBy(one => one.Place.Number, 0, (sum, one) => sum + one.Count).ToDictionary();
        return _recipes.Concat(counts.Keys.Where(IsPlainGear).Select(Tempering))
            .FirstOrDefault(recipe => recipe.Needs.Count == counts.Count && recipe.Needs.All(counts.Contains));
    }

    private bool IsPlainGear(uint number) => number % 1000 == 0 && Forge.IsGear(world.Realm.Items[number]) && world.Forge.HasNextGrade(number);

    // Clients put no plain gear on the anvil, so this is where it gets its first grade.
    private static Recipe Tempering(uint gear) => new(new() { [gear] = 1, [Forge.Scrap] = ScrapToTemper }, gear + 1, 100);

    /// <param name="Chance">In percent.</param>
    private sealed record Recipe(Dictionary<uint, int> Needs, uint Gives, int Chance);

    private sealed record Ingredient(BagPlace Place, int Count);
}
