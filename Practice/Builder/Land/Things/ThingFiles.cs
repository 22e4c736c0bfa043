/*
 * Makes the mesh and texture files of the catalog's models, and the shape parts that refer to them
 * by name. Make gives the files; PartsOf lists the parts of a thing, and both rest on a second
 * PartsOf, which tells the texture and kind of a model's parts. Mesh and part meet through the
 * name, model_index, so a model's parts must come in the same order wherever they are listed.
 * Costly results go through RecipeCache, and two dictionaries keep the part lists in memory.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The meshes and textures of all things, and the parts that shapes are made of.</summary>
internal sealed class ThingFiles(ThingCatalog catalog)
{
    private const string Halo = "halo", Fire = "fire";
    private const int FireFrames = 6;

    private readonly ConcurrentDictionary<Thing, Q7SPart[]> _parts = [];
    /// <summary>
    /// GetOrAdd may run its factory twice when threads meet; the Lazy inside sees to it that a
    /// model's parts are still worked out once.
    /// </summary>
    private readonly ConcurrentDictionary<string, Lazy<(string Texture, PaintKind Kind)[]>> _modelParts = [];

    public IEnumerable<DataFile> Make()
    {
        var models = ModelsOf(catalog.All);
        // Models may share a texture, and Distinct keeps its file from being made twice.
        var textures = models.SelectMany(PartsOf).Select(part => part.Texture).Distinct();
        return
        [
            .. RecipeCache.Shared.Get(models.Select(Meshes)),
            .. RecipeCache.Shared.Get(textures.Select(Texture)),
            Board(Halo, half: .9f, ahead: .3f),
            Board(Fire, half: .5f, ahead: 0),
            Picture(Halo, (u, v) => new Vector4(Vector3.One, .55f * MathF.Pow(Math.Max(0, 1 - 2 * float.Hypot(u - .5f, v - .5f)), 2.2f))),
            .. Enumerable.Range(0, FireFrames).Select(frame => Picture(Fire + frame, (u, v) => Flame(u, v, frame / (float)FireFrames))),
        ];
    }

    /// <summary>All that the objects of a zone take from the models, as a text: the parts of each, and the small ones whole.</summary>
    public string WhatZonesKnow() => string.Join('\n', SideBySide.Select(ModelsOf(catalog.All), model => string.Join(' ', PartsOf(model))))
        + catalog.Kit.SourceOf(ModelsOf(catalog.All.Where(thing => thing.IsSmall)));

    /// <summary>The parts of a thing's shape: those of its models in their order, then what shines.</summary>
    public Q7SPart[] PartsOf(Thing thing) => _parts.GetOrAdd(thing, _ =>
    [
        .. thing.Models.SelectMany(model => PartsOf(model.Model)
            .Select((part, i) => Part($"{model.Model}_{i}", part.Texture, part.Kind, thing.IsWindy, model.Pivot))),
        .. thing.Glows.Select(glow => Shining(Halo, glow.At, glow.Color * new Vector3(1, .88f, .82f), Halo)),
        .. thing.Fires.Select(at => Shining(Fire, at, Vector3.One, [.. Enumerable.Range(0, FireFrames).Select(frame => Fire + frame)])),
    ]);

    /// <summary>
    /// The kind picks the flags: a lamp is drawn without light, and a card sways if its thing is
    /// windy. Other kinds ignore isWindy.
    /// </summary>
    public static Q7SPart Part(string mesh, string texture, PaintKind kind, bool isWindy = false, Vector3 pivot = default) => new()
    {
        Pivot = pivot,
        MeshFile = LandFiles.MeshOf(mesh),
        Textures = [LandFiles.TextureOf(texture)],
        Material = Q7Material.Default with
        {
            RenderFlags = kind switch
            {
                PaintKind.Lamp => Q7Material.NotUseLight,
                PaintKind.Card => Q7Material.DoubleSided | (isWindy ? Q7Material.Windy : 0),
                // Cloth, sails and roofs are open shapes.
                _ => Q7Material.DoubleSided,
            },
        },
    };

    private static string[] ModelsOf(IEnumerable<Thing> things) => [.. things.SelectMany(thing => thing.Models).Select(part => part.Model).Distinct()];

    // Baking the shades is the work, so each model is kept by itself.
    private Recipe Meshes(string model) => new("land/models/" + model, () => catalog.Kit.Get(model).Parts()
        .Select((part, i) => new DataFile(LandFiles.MeshOf($"{model}_{i}"), part.Mesh.ToPMeshFile($"{model}_{i}").ToArray())))
    {
        Code = LandMaker.Code, Values = catalog.Kit.SourceOf([model]),
    };

    private Recipe Texture(string name) => new("land/textures/" + name, () => [new(LandFiles.TextureOf(name), catalog.Kit.Palette.TextureFile(name))])
    {
        // No model is named here, since a texture comes from the palette alone.
        Code = LandMaker.Code, Values = catalog.Kit.SourceOf([]),
    };

    private (string Texture, PaintKind Kind)[] PartsOf(string model) => _modelParts.GetOrAdd(model, _ => new(() =>
    {
        // The list is kept as empty files whose names carry the texture and the kind: "bark Card"
        // splits back into bark and PaintKind.Card. A texture name must therefore hold no space,
        // as three pieces would give the default pair, which has no texture.
        var parts = RecipeCache.Shared.Get(new Recipe("land/parts/" + model, () =>
            catalog.Kit.Make(model, Detail.Full).Parts().Select(part => new DataFile($"{part.Texture} {part.Kind}", [])))
        {
            Code = LandMaker.Code, Values = catalog.Kit.SourceOf([model]),
        });
        return Array.ConvertAll(parts, part => part.Name.Split(' ') is [var texture, var kind] ? (texture, Enum.Parse<PaintKind>(kind)) : default);
    })).Value;

    /// <summary>
    /// BlendOne adds the colour to what is already drawn behind it. No depth is written, so the
    /// board does not hide what is drawn after it. Several pictures are the frames of a flame, in
    /// their order.
    /// </summary>
    private static Q7SPart Shining(string mesh, Vector3 at, Vector3 color, params string[] pictures) => new()
    {
        Pivot = at,
        MeshFile = LandFiles.MeshOf(mesh),
        Textures = Array.ConvertAll(pictures, LandFiles.TextureOf),
        Material = Q7Material.Default with
        {
            Diffuse = new Color4(color.X, color.Y, color.Z, 1),
            DestBlend = Q7Material.BlendOne,
            RenderFlags = Q7Material.AlphaBlending | Q7Material.BoardY | Q7Material.NotUseLight | Q7Material.NotZWrite | Q7Material.DoubleSided,
        },
    };

    // The game turns a board's back, which looks down z, away from the viewer.
    private static DataFile Board(string name, float half, float ahead)
    {
        Vector2[] uvs = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)];
        // v runs down and y runs up, hence 1 - 2v: with a half of .9 the corner (1, 0) comes to
        // (.9, .9). A positive ahead moves the board along its normal, down z, so that it stands
        // before its pivot.
        var places = Array.ConvertAll(uvs, uv => new Vector3((uv.X * 2 - 1) * half, (1 - uv.Y * 2) * half, -ahead));
        return new DataFile(LandFiles.MeshOf(name),
            Q7PMeshFile.Solid(name, places, Array.ConvertAll(uvs, _ => -Vector3.UnitZ), uvs, [0, 1, 2, 0, 2, 3]).ToArray());
    }

    private static DataFile Picture(string name, Func<float, float, Vector4> colorAt) =>
        new(LandFiles.TextureOf(name), Pixmap.Paint(64, 64, colorAt).ToTexture(name, D3DFormat.A8R8G8B8, mips: true));

    // The noise rises by one whole round while the frames pass.
    private static Vector4 Flame(float u, float v, float time)
    {
        var lick = Noise(u * 5, (v + time) * 4, 2, 4);
        // Heat is greatest low in the middle and falls towards the sides and the top. Without
        // noise it is 1.5 - .3 = 1.2 at u .5 and v 1, but -.3 all along v 0, where the alpha is
        // nothing.
        var heat = (1 - MathF.Abs(u - .5f + lick * .1f * (1 - v)) * 2.6f) * v * 1.5f + lick * .3f - .3f;
        // The last Ease fades the flame out between v .88 and 1, so that it has no hard lower
        // edge.
        return new Vector4(Mix(Rgb(0xE05018), Rgb(0xFFE090), Ease(.2f, .8f, heat)), Ease(.05f, .25f, heat) * Ease(1, .88f, v));
    }
}
