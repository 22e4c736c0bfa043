/*
 * Collects pairs of an English and a Turkish wording and gives them back singly through Turkish or
 * together through ToMap. Both Add methods fill one dictionary that holds one Turkish wording for
 * an English one, so a pair has to be added before it is asked for.
 */
namespace Velquor.Practice.Builder;

/// <summary>The Turkish wording of the windows' texts, which are found by the English one.</summary>
internal sealed class LayoutTexts
{
    /// <summary>
    /// Ordinal order makes the map independent of the order of adding; the source value lets a
    /// fault name the first place.
    /// </summary>
    private readonly SortedDictionary<string, (string Turkish, SourceValue Where)> _pairs = new(StringComparer.Ordinal);

    public void Add(LayoutKeys keys, string key, string english, string turkish)
    {
        var where = keys[key]!;
        // The same pair may come again; only a different Turkish wording is a fault.
        if (!_pairs.TryAdd(english, (turkish, where)) && _pairs[english] is var (known, before) && known != turkish)
        {
            throw keys.Fault($"\"{UifTextMap.English(english)}\" is \"{turkish}\" here and \"{known}\" in {Path.GetFileName(before.File)}({before.Line}); "
                + "a third text, a word for the sense, keeps both", key);
        }
    }

    /// <summary>Adds a pair that belongs to no control.</summary>
    public void Add(SourceValue pair)
    {
        if (pair.Items is not [{ Text: { } english }, { Text: { } turkish }])
            throw pair.Fault("a text is its English and its Turkish wording");
        if (!_pairs.TryAdd(english, (turkish, pair)) && _pairs[english] is var (known, before) && known != turkish)
            throw pair.Fault($"\"{english}\" is \"{known}\" in {Path.GetFileName(before.File)}({before.Line})");
    }

    public string? Turkish(string english) => _pairs.TryGetValue(english, out var pair) ? pair.Turkish : null;

    public byte[] ToMap() => UifTextMapWriter.ToBytes([.. _pairs.Select(pair => (pair.Key, pair.Value.Turkish, ""))]);
}
