/*
 * Builds a template whose single node draws the loot box with a shadow, and adds it to the
 * packages together with a record that points to it by key.
 */
using System.Text.Json;

namespace Velquor.Practice.Builder;

/// <summary>The box that stands beside a corpse with loot, and the catalog of characters that names it.</summary>
internal static class LootBoxTemplate
{
    /// <summary>
    /// One name serves for the part "loot_box_0", the folder of its assets and the template's key,
    /// "character/loot_box".
    /// </summary>
    private const string Thing = "loot_box", Key = "character/" + Thing;

    public static void Add(PackageWriter packages, IEnumerable<DataFile> land)
    {
        var assets = new SceneAssets(packages, new LandFiles(land), Thing);
        var part = ThingFiles.Part(Thing + "_0", Palette.SharedTexture, PaintKind.Plain);
        var template = new TemplateWriter();
        var root = template.Node(Thing, -1, NodePlace.Start, layer: Layers.World);
        ZoneScene.Draw(template, root, assets.MeshOf(part), assets.MaterialOf(part, part.Textures[0]), Shadow.On);
        packages.Add(Key, AssetKind.Template, template.Save());

        // Holds the same key under which the template was added, so the two must change together.
        var catalog = JsonSerializer.SerializeToUtf8Bytes(new { type = nameof(CharacterCatalog), lootBox = Key });
        packages.Add(CharacterCatalog.Key, AssetKind.Record, SourceValue.Parse(CharacterCatalog.Key, catalog));
    }
}
