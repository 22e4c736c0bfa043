/*
 * Takes the server's three answers for the item creator, which Recv tells apart by op. The recipes
 * go into the static Tarifler, which does not depend on an open panel. TakeMatch shows which
 * recipe fits the items put in, and TakeItem reports a creation and resets the panel for the next
 * one. The fields have no names in a packet, so the order of the reads is the format.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The server's recipes, the one that a choice matches, and what was made.
public sealed partial class CUIItemCreator25
{
    private const byte Recipes = 1, Match = 2, Make = 3;
    private const byte Created = 1;
    private const float SecondsUntilBagIsNew = 0.6f;

    /// <summary>All recipes, which are asked for once. In English: "recipes".</summary>
    public static readonly List<Tarif> Tarifler = [];

    [MobileFeature(SYS_CREATOR)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case Recipes:
                TakeRecipes(R8(packet), packet);
                break;
            case Match:
                s_p?.TakeMatch(R8(packet), packet);
                break;
            case Make:
                TakeItem(R8(packet), packet);
                break;
        }
    }

    private static void TakeRecipes(int result, Packet packet)
    {
        // A refusal leaves the recipes already held as they are, because the list is cleared only
        // after this check.
        if (result != MobileResult.Done)
        {
            s_p?.Txt(s_p, "txt_bilgi", Rc(result));
            return;
        }
        Tarifler.Clear();
        // Stops at the end of the packet too, should the count promise more recipes than came.
        for (var left = R16(packet); left > 0 && packet.rpos < packet.size; left--)
            Tarifler.Add(Tarif.From(packet));
        if (s_p is { IsShown: true } panel)
            panel.Kural();
    }

    private void TakeMatch(int result, Packet packet)
    {
        // All five fields are read before the result is looked at.
        var no = R16(packet);
        var chance = R16(packet);
        var cost = R32(packet);
        var item = R32(packet);
        var count = R16(packet);
        // What was asked for may have been taken out again meanwhile, or made.
        if (Picks.Count == 0)
            return;
        if (result != MobileResult.Done)
        {
            // Zeros take away an earlier match, so that it does not stay beside the refusal.
            Eslesmeyi(0, 0, 0, 0, 0);
            Txt(this, "txt_bilgi", result == MobileResult.NotFound ? NoMatch : Rc(result));
            return;
        }
        Eslesmeyi(no, chance, cost, item, count);
        // The recipe's own name comes first. If it is empty, or the recipe is not in Tarifler, the
        // name of the made item stands in.
        Txt(this, "txt_bilgi", Tarifler.Find(one => one.No == no) is { Ad.Length: > 0 } recipe ? recipe.Ad : ItemName(item));
    }

    private static void TakeItem(int result, Packet packet)
    {
        if (result != MobileResult.Done)
        {
            CMobil25.Box(result, Title, result switch
            {
                MobileResult.NotAtNpc => Q7Lang.L("Talk to the Jeweller and stay next to him.", "Kuyumcu ile konuş ve yanında kal."),
                MobileResult.NotFound => Q7Lang.L("The recipe is closed or missing.", "Tarif yok ya da kapalı."),
                MobileResult.Unsuitable => Q7Lang.L("Some inputs are missing.", "Girdi eksik."),
                _ => null,
            });
            return;
        }
        // Steps over two bytes that are not needed here, to reach the outcome.
        R16(packet);
        var isCreated = R8(packet) == Created;
        var item = R32(packet);
        var count = R16(packet);
        var text = isCreated
            ? Q7Lang.Fill(Q7Lang.L("Created: {0} × {1}", "Üretildi: {0} × {1}"), ItemName(item), count)
            : Q7Lang.L("Creation failed.", "Üretim başarısız.");
        if (s_p is { IsShown: true } panel)
        {
            panel.Sec();
            // After a failure this is item 0 with count 0.
            panel._made = isCreated ? (item, count) : default;
            panel.SecimDegisti();
            panel.Txt(panel, "txt_bilgi", text);
            panel.SonraCiz(SecondsUntilBagIsNew);
        }
        // Sent for success and failure alike, even when no panel is shown.
        SystemMsg($"{Title}: {text}");
    }

    /// <summary>A recipe.</summary>
    /// <param name="No">Its number.</param>
    /// <param name="Ad">Its name, which may be empty.</param>
    /// <param name="Cikti">What it makes.</param>
    /// <param name="Adet">How many of it.</param>
    /// <param name="Oran">Its chance, in hundredths of a percent.</param>
    /// <param name="Crell">What it costs.</param>
    /// <param name="Girdi">What it needs.</param>
    public sealed record Tarif(ushort No, string Ad, uint Cikti, ushort Adet, ushort Oran, uint Crell, List<(uint Esya, ushort Adet)> Girdi)
    {
        public static Tarif From(Packet packet)
        {
            // C# evaluates arguments from left to right, so their order is the order of the reads;
            // exchanging two of them would shift every later field. The inputs follow in the loop,
            // each a number and then a count.
            var recipe = new Tarif(R16(packet), Q7Lang.WireToGame(RStr(packet)), R32(packet), R16(packet), R16(packet), R32(packet), []);
            for (var left = R8(packet); left > 0; left--)
                recipe.Girdi.Add((R32(packet), R16(packet)));
            return recipe;
        }
    }
}
