namespace Velquor.UI.Mobil;

// Objects of a window by their names. Arrangements ask dozens of times in one frame, so the names are kept until it ends.
public static partial class MobilPencereDuzen
{
    private const int MostDifferencesLogged = 20;

    internal static readonly List<Entity> s_BulListe = new(512);

    // For each root, the objects of each name, in the order of the tree. In English: "index".
    private static readonly Dictionary<Entity, Dictionary<string, List<Entity>>> s_Dizin88 = [];

    private static int s_DizinKare88 = -1; // In English: "the index's frame".
    private static Entity? s_IlkKok88; // In English: "first root".

    /// <summary>Has each search made both ways and compared. In English: "check mode of the search".</summary>
    internal static bool s_bBulDenetim88;

    /// <summary>How many searches were compared, and how many differed.</summary>
    internal static int s_BulDenetimSay88, s_BulFark88;

    /// <summary>The first object of a name that shows, else the first of that name; the root counts too. In English: "find".</summary>
    public static Entity? Bul(Entity? root, string name)
    {
        if (!s_bBulDenetim88)
            return BulDizin88(root, name);
        Entity? indexed = BulDizin88(root, name), walked = BulTara88(root, name);
        s_BulDenetimSay88++;
        if (!ReferenceEquals(indexed, walked) && ++s_BulFark88 <= MostDifferencesLogged)
            Log.warn("Bul88 fark: {} dizin={} tara={}", name, indexed?.Id ?? 0, walked?.Id ?? 0);
        return walked;
    }

    /// <summary>The children whose names begin so, in their order.</summary>
    internal static List<Entity> ChildrenCalled(Entity? parent, string beginning)
    {
        List<Entity> found = [];
        if (!parent)
            return found;
        foreach (var child in parent)
        {
            if (child.Name.StartsWith(beginning, StringComparison.Ordinal))
                found.Add(child);
        }
        return found;
    }

    /// <summary>Searches the whole tree. In English: "find by scanning".</summary>
    internal static Entity? BulTara88(Entity? root, string name)
    {
        if (!root)
            return null;
        Entity? first = null;
        root.Tree(s_BulListe);
        foreach (var node in s_BulListe)
        {
            if (node.Name != name)
                continue;
            first ??= node;
            if (!node.ActiveInTree)
                continue;
            first = node;
            break;
        }
        s_BulListe.Clear();
        return first;
    }

    /// <summary>Searches the names that are kept; from the second search in a row below a root. In English: "find by the index".</summary>
    internal static Entity? BulDizin88(Entity? root, string name)
    {
        if (!root)
            return null;
        if (s_DizinKare88 != Clock.Frame)
        {
            ForgetNames();
            s_DizinKare88 = Clock.Frame;
        }
        if (!s_Dizin88.TryGetValue(root, out var names))
        {
            if (!ReferenceEquals(root, s_IlkKok88))
            {
                s_IlkKok88 = root;
                return BulTara88(root, name);
            }
            s_Dizin88[root] = names = DizinKur88(root);
        }
        // Objects that came, went, moved or got another name since then.
        if (!names.TryGetValue(name, out var found) || !AllStand(found, name, root))
            found = names[name] = Named(root, name);
        return found.Find(static node => node.ActiveInTree) ?? found.FirstOrDefault();
    }

    // In English: "build the index".
    private static Dictionary<string, List<Entity>> DizinKur88(Entity root)
    {
        var names = new Dictionary<string, List<Entity>>(StringComparer.Ordinal);
        root.Tree(s_BulListe);
        foreach (var node in s_BulListe)
        {
            if (!names.TryGetValue(node.Name, out var same))
                names[node.Name] = same = new List<Entity>(1);
            same.Add(node);
        }
        s_BulListe.Clear();
        return names;
    }

    internal static List<Entity> Named(Entity root, string name)
    {
        root.Tree(s_BulListe);
        var found = s_BulListe.FindAll(node => node.Name == name);
        s_BulListe.Clear();
        return found;
    }

    private static bool AllStand(List<Entity> nodes, string name, Entity root)
    {
        for (var i = 0; i < nodes.Count; i++)
        {
            var node = nodes[i];
            if (!node || node.Name != name || !node.IsUnder(root) || i > 0 && !IsBefore(nodes[i - 1], node))
                return false;
        }
        return nodes.Count > 0;
    }

    // In the order of the tree, which changes when an arrangement brings an object to the front.
    private static bool IsBefore(Entity node, Entity other)
    {
        for (var above = node; above != null && above != other; above = above.Parent)
        {
            for (var beside = other; beside != null; beside = beside.Parent)
            {
                if (beside.Parent == above.Parent)
                    return above.SiblingIndex <= beside.SiblingIndex;
            }
        }
        return false;
    }

    private static void ForgetNames()
    {
        s_Dizin88.Clear();
        s_IlkKok88 = null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetSearch()
    {
        ForgetNames();
        s_DizinKare88 = -1;
        s_bBulDenetim88 = false;
    }
}
