/*
 * Checks what PackageWriter produces and how catalogs and packages are read, refused and fetched.
 * Most tests start from Sample, which fills two packages where a window in one needs a sprite in
 * the other. They publish it or save it several times, and then compare files byte by byte, damage
 * them, or serve them through PackageServer. The fetch test replaces static settings such as the
 * data folder and the clock, and puts these two back at its end.
 */
using System.Net;
using System.Security.Cryptography;

namespace Velquor.Tests.Engine.Assets;

public class PackageTests : AssetsTest
{
    private PackageWriter Sample(string loadPath = "")
    {
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder) { LoadPath = loadPath };
        writer.Add("src/a", AssetKind.Texture, Picture("a.png", 40, 20, new(1, 2, 3), new(4, 5, 6)), "src");
        writer.Add("ui/b", AssetKind.Sprite, Place("a.png"));
        writer.Add("ui/c", AssetKind.Sprite, Picture("c.png", 10, 90, new(1, 2, 3), new(4, 5, 6)));
        // Everything added after this goes into the package zone; what came before stays in main.
        writer.Package = "zone";
        writer.Add("ui/d", AssetKind.Sprite, Place("c.png"));
        writer.Add("zone/one", AssetKind.Bytes, [.. Enumerable.Range(0, 5000).Select(i => (byte)i)], "zone");
        var window = new TemplateWriter("w");
        // The window lies in zone and its sprite in main, which makes a dependency from one
        // package to the other.
        window.Component(0, "GuiImage", ("sprite", new AssetRef("ui/b", AssetKind.Sprite)));
        writer.Add("ui/w", AssetKind.Template, window.Save(), "zone", "ui");
        return writer;
    }

    [Fact]
    public void The_same_sources_give_the_same_files_whatever_was_built_before()
    {
        Sample().Save(Place("one"));
        Sample().Save(Place("two"));
        // A second save over its own result, with the path written differently. Neither the old
        // files nor the form of the path may change the bytes.
        Sample().Save(Path.GetRelativePath(".", Place("two")));
        string[] files = ["catalog.ocat", "main.opak", "zone.opak"];
        // The order of GetFiles is not guaranteed, so the names are sorted before they are
        // compared.
        Assert.Equal(files, Directory.GetFiles(Place("two")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        foreach (var file in files)
            Assert.Equal(File.ReadAllBytes(Path.Combine(Place("one"), file)), File.ReadAllBytes(Path.Combine(Place("two"), file)));

        new PackageWriter("desktop").Save(Place("two"));
        // A writer without assets leaves just one file: the packages of the earlier build are
        // removed.
        Assert.Single(Directory.GetFiles(Place("two")));
    }

    [Fact]
    public void Assets_lie_packed_where_that_pays_and_those_that_are_alike_lie_there_once()
    {
        byte[] plate = new byte[256 * 256 * 4], noise = new byte[256 * 256 * 4];
        // A row has 256 * 4 = 1024 bytes, so each row repeats a single value and packs well, while
        // the random bytes do not shrink.
        for (var i = 0; i < plate.Length; i++)
            plate[i] = (byte)(i / 1024);
        new Random(1).NextBytes(noise);
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        foreach (var (key, pixels) in new[] { ("plate", plate), ("noise", noise), ("again", noise) })
            writer.Add(key, AssetKind.Texture, new TextureSource(256, 256, TextureFormat.Rgba8, pixels).Save());
        string catalog = Publish(writer), package = Path.Combine(Place("built"), "main.opak");
        // The noise alone takes 262,144 bytes. Less than a tenth more has to hold the packed plate
        // as well, so the second copy of the noise cannot have been stored.
        Assert.InRange(new FileInfo(package).Length, noise.Length, noise.Length * 1.1);
        Assert.Equal(plate, Ombra.Assets.Load<Texture>("plate").Wait()!.Pixels());
        Assert.Equal(noise, Ombra.Assets.Load<Texture>("noise").Wait()!.Pixels());
        Assert.Equal(noise, Ombra.Assets.Load<Texture>("again").Wait()!.Pixels());

        // No block holds as much as this one promises.
        byte[] good = File.ReadAllBytes(catalog), greedy = [.. good];
        // The unpacked size stands 15 bytes (1 + 2 + 8 + 4) after the end of the key. This offset
        // has to follow any change to the catalog's layout.
        var unpacked = good.AsSpan().IndexOf("plate"u8) + "plate".Length + 1 + 2 + 8 + 4;
        BitConverter.TryWriteBytes(greedy.AsSpan(unpacked), 200_000_000);
        File.WriteAllBytes(catalog, greedy);
        // The false size is refused when the catalog is added, before any load could reserve
        // memory for it.
        Assert.Contains("plate", Assert.Throws<InvalidDataException>(() => Ombra.Assets.AddCatalog(catalog, "greedy")).Message);

        // What an older program built is nothing to build upon.
        File.WriteAllBytes(catalog, [.. good[..4], 1, 0, .. good[6..]]);
        Assert.Throws<InvalidDataException>(() => Ombra.Assets.AddCatalog(catalog, "old"));
        // Saving over the catalog that was just refused works and gives the first build's bytes
        // again.
        writer.Save(Place("built"));
        Assert.Equal(good, File.ReadAllBytes(catalog));
    }

    [Fact]
    public void A_build_that_keeps_a_package_gives_the_same_files_as_one_that_makes_all()
    {
        Build("kept", pictures: 1);
        // The second build finds a finished folder. Its first package has grown by a page, yet the
        // kept second package has to equal a newly made one.
        Build("kept", pictures: 2);
        Build("fresh", pictures: 2);
        foreach (var file in Directory.GetFiles(Place("fresh")))
            Assert.Equal(File.ReadAllBytes(file), File.ReadAllBytes(Path.Combine(Place("kept"), Path.GetFileName(file))));

        // Two such pictures need two pages.
        void Build(string folder, int pictures)
        {
            var writer = new PackageWriter("desktop") { Package = "first" };
            for (var i = 0; i < pictures; i++)
                writer.Add($"ui/{i}", AssetKind.Sprite, Picture($"{i}.png", 1500, 1500, new(1, 2, 3), new(4, 5, 6)));
            // Keep is asked after the first package is filled and before the second is begun. When
            // it finds the package with "mark" in the folder it takes that over and the block is
            // skipped; in an empty folder it returns false and the package is made.
            if (!writer.Keep(Place(folder), "mark"))
            {
                writer.Package = "second";
                writer.Add("mark", AssetKind.Bytes, Array.Empty<byte>());
                writer.Add("ui/small", AssetKind.Sprite, Picture("small.png", 10, 10, new(1, 2, 3), new(4, 5, 6)));
            }
            writer.Save(Place(folder));
        }
    }

    [Fact]
    public void The_writer_refuses_what_could_not_be_loaded()
    {
        var window = new TemplateWriter("w");
        window.Component(0, "GuiImage", ("sprite", new AssetRef("ui/none", AssetKind.Sprite)));
        var writer = new PackageWriter("desktop");
        writer.Add("ui/w", AssetKind.Template, window.Save());
        // The missing sprite is noticed by Save and not by Add, so assets may be added before the
        // ones they need.
        Assert.Equal("Template \"ui/w\" needs Sprite \"ui/none\", which is not there.", Assert.Throws<InvalidDataException>(() => writer.Save(Place("x"))).Message);
        writer = new PackageWriter("desktop");
        writer.Add("a", AssetKind.Bytes, [1]);
        writer.Add("a", AssetKind.Bytes, [2]);
        // A key used twice is likewise refused only on saving; both calls of Add go through.
        Assert.Throws<InvalidDataException>(() => writer.Save(Place("x")));
    }

    [Fact]
    public void Meshes_and_texture_arrays_are_written_as_text()
    {
        // Called only because it writes a.png and c.png; the writer it returns is not used.
        Sample();
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("mesh", AssetKind.Mesh, Source("mesh.json", """{ "positions": [0, 0, 0, 1, 0, 0, 0, 2, 0], "uv": [0, 0, 1, 0, 0, 1], "indices": [0, 1, 2] }"""));
        writer.Add("array", AssetKind.TextureArray, Source("array.json", """["a.png", "a.png", "a.png"]"""));
        Publish(writer);
        // The corners span 0 to 1 in x and 0 to 2 in y, so the centre is (0.5, 1, 0). The tuple is
        // evaluated from left to right: Wait ends the load before Result is read.
        Assert.Equal((3, new Vector3(0.5f, 1, 0)), (Ombra.Assets.Load<Mesh>("mesh").Wait()!.VertexCount, Ombra.Assets.Load<Mesh>("mesh").Result!.Box.Center));
        Assert.Equal((40, 3), (Ombra.Assets.Load<TextureArray>("array").Wait()!.Width, Ombra.Assets.Load<TextureArray>("array").Result!.Layers));

        // There is one position, so the indices 1 and 2 point past the end.
        var bad = Source("bad.json", """{ "positions": [0, 0, 0], "indices": [0, 1, 2] }""");
        Assert.StartsWith(bad + "(1): ", Assert.Throws<SourceFault>(() => writer.Add("bad", AssetKind.Mesh, bad)).Message);
        // The pictures measure 40 by 20 and 10 by 90, while the layers of an array need one size.
        bad = Source("bad.json", """["a.png", "c.png"]""");
        Assert.Contains("alike", Assert.Throws<SourceFault>(() => writer.Add("bad", AssetKind.TextureArray, bad)).Message);
    }

    [Fact]
    public void Assets_are_found_by_key_and_label()
    {
        Publish(Sample());
        // The label zone finds the window and the bytes but not ui/d, which lies in the package of
        // that name without having the label.
        Assert.Equal([typeof(Template), typeof(DataAsset)], Ombra.Assets.Locate("zone").Select(l => l.Type));
        var window = Ombra.Assets.Locate("ui/w", typeof(Template)).Single();
        Assert.Equal(("ui/w", "built", "zone.opak"), (window.Key, window.Catalog, window.Package));
        Assert.Equal(["zone", "ui"], window.Labels);
        Assert.Empty(Ombra.Assets.Locate("ui/w", typeof(Scene)));
        Assert.Equal(["ui/b", "ui/c", "ui/d", "ui/w"], Ombra.Assets.Keys("ui/"));
    }

    [Fact]
    public void A_package_with_a_changed_byte_or_of_another_length_is_refused()
    {
        Publish(Sample());
        var package = Path.Combine(Place("built"), "zone.opak");
        var good = File.ReadAllBytes(package);
        byte[] changed = [.. good];
        // One bit flipped in the 20th byte from the end keeps the length, so only a check of the
        // contents can notice it.
        changed[^20] ^= 1;
        foreach (var bad in new[] { changed, [.. good, 0], good[..^1] })
        {
            File.WriteAllBytes(package, bad);
            var handle = Ombra.Assets.Load<DataAsset>("zone/one");
            Assert.Null(handle.Wait());
            Assert.Contains("zone.opak", handle.Error);
            handle.Release();
            // Lets go of the package, so that the next round can replace the file and has it
            // checked anew.
            Ombra.Assets.UnloadUnused();
        }
        File.WriteAllBytes(package, good);
        // An earlier refusal is not remembered: once the right bytes are back, the package loads.
        Assert.NotNull(Ombra.Assets.Load<DataAsset>("zone/one").Wait());
    }

    [Fact]
    public void Builders_see_a_game_that_runs_also_once_it_has_closed_what_it_does_not_read()
    {
        var file = Publish(Sample());
        var catalog = PackagedCatalog.Read("running", file);
        catalog.Hold();
        catalog.Close();
        // Close does not give up the hold taken before it, so a builder still finds the folder in
        // use until Leave.
        Assert.Throws<IOException>(() => PackageWriter.CheckUnused(Path.GetDirectoryName(file)!));
        catalog.Leave();
        PackageWriter.CheckUnused(Path.GetDirectoryName(file)!);
    }

    [Fact]
    public void Nothing_in_a_damaged_catalog_is_trusted()
    {
        var good = File.ReadAllBytes(Publish(Sample()));
        var file = Place("damaged.ocat");
        // Damage may show only on use, so each copy is walked through keys, entries and needs.
        // InvalidDataException is the failure that Fuzz.Run is told to expect.
        Fuzz.Run<InvalidDataException>(good, copy =>
        {
            File.WriteAllBytes(file, copy);
            var catalog = PackagedCatalog.Read("damaged", file);
            foreach (var key in catalog.Keys)
                foreach (var entry in catalog.Under(key))
                    _ = entry.Needs;
        });
    }

    [Fact]
    public void Packages_are_fetched_once_and_only_as_they_were_signed()
    {
        // The server reads a file anew for each request, so it can start before anything has been
        // built.
        using var server = new PackageServer(Place("built"));
        // The data folder is static. It is kept here and put back in the finally block, also when
        // an assertion fails.
        var data = Files.Data;
        Files.Data = Place("data");
        try
        {
            Publish(Sample("content://win/"));
            Ombra.Assets.Rewrite = place => place.Replace("content://win/", server.Address);
            var size = new FileInfo(Path.Combine(Place("built"), "zone.opak")).Length;
            // Both keys are the same asset, so its package is counted once.
            Assert.Equal(size, Ombra.Assets.BytesMissing(["zone/one", "zone/one"]));
            // The window needs a picture of the other package.
            Assert.Equal(size + new FileInfo(Path.Combine(Place("built"), "main.opak")).Length, Ombra.Assets.BytesMissing(["ui"]));
            var early = Ombra.Assets.Load<DataAsset>("zone/one");
            // Loading does not fetch on its own: without a download before it, it fails with a
            // message.
            Assert.Null(early.Wait());
            Assert.Contains("not been fetched", early.Error);
            early.Release();

            server.Change = static bytes => bytes[^1] ^= 1;
            // The length is right but the last byte is not, so the package fails the comparison
            // with what the catalog signed.
            Assert.Contains("signed", Fetched("zone").Error);
            server.Change = null;
            server.More = 1;
            // One byte too many ends the download even though all bytes before it are right.
            Assert.Contains("longer", Fetched("zone").Error);
            server.More = 0;
            Assert.Equal(size, Ombra.Assets.BytesMissing(["zone/one"]));
            // The failed downloads left no partial file behind.
            Assert.Empty(Directory.GetFiles(Place("data/packages")));

            // Only a silence ends a download, however long all of it takes.
            var clock = new HandClock();
            Download.Time = clock;
            Download? good = null;
            server.Pause = sent =>
            {
                // Runs on the server's side after each piece. It waits until Fetch has returned
                // and the client has counted this piece; otherwise the clock could move on before
                // the arrival is noted and make the silence look longer.
                Patience.Until(() => good is { } slow && (slow.Done == sent || slow.Finished));
                // Four pieces add up to 3.6 times the patience, but no single silence is longer
                // than 0.9 of it.
                clock.GoOn(0.9 * Download.Patience);
            };
            good = Ombra.Assets.Fetch(["zone/one"]);
            Patience.Until(() => good.Finished);
            Assert.Equal((true, size, size, 1f), (good.Ok, good.Done, good.Total, good.Fraction));
            Assert.Equal(0, Ombra.Assets.BytesMissing(["zone/one"]));
            Assert.Equal(5000, Ombra.Assets.Load<DataAsset>("zone/one").Wait()!.Bytes.Length);
            // With nothing left to fetch the total is 0, and the fraction is still 1 and not the
            // result of dividing by zero.
            Assert.True(Fetched("zone/one") is { Ok: true, Total: 0, Fraction: 1 });
        }
        finally
        {
            Files.Data = data;
            Download.Time = TimeProvider.System;
        }

        static Download Fetched(string key)
        {
            var download = Ombra.Assets.Fetch([key]);
            Patience.Until(() => download.Finished);
            return download;
        }
    }

    /// <summary>
    /// A small local web server that sends the files of a folder in pieces. The test can alter the
    /// bytes, lengthen them or hold up the sending through its properties, which are read anew for
    /// each request.
    /// </summary>
    private sealed class PackageServer : IDisposable
    {
        private const int Pieces = 4;

        private readonly HttpListener listener = new();

        public PackageServer(string folder)
        {
            // Starts at a random port from 20000 to 39999 and goes up by one until a port is free,
            // so that runs side by side seldom meet.
            for (var port = 20000 + RandomNumberGenerator.GetInt32(20000); ; port++)
            {
                Address = $"http://127.0.0.1:{port}/";
                // A listener whose Start has failed cannot be used again, so each try makes a new
                // one.
                listener = new HttpListener();
                listener.Prefixes.Add(Address);
                try
                {
                    listener.Start();
                    break;
                }
                catch (HttpListenerException) { } // taken
            }
            _ = Task.Run(async () =>
            {
                while (listener.IsListening)
                {
                    // Requests are answered one after the other. Closing the listener makes this
                    // call throw, which ends the task; nobody awaits it.
                    var context = await listener.GetContextAsync();
                    // The last part of the address is the file name. Change works on this copy, so
                    // the file on disk stays as it was built.
                    byte[] bytes = [.. File.ReadAllBytes(Path.Combine(folder, context.Request.Url!.Segments[^1])), .. new byte[More]];
                    Change?.Invoke(bytes);
                    var sent = 0;
                    // Rounding down and adding 1 keeps the size above zero and the count at no
                    // more than four: 10 bytes go out as 3, 3, 3 and 1.
                    foreach (var piece in bytes.Chunk(bytes.Length / Pieces + 1))
                    {
                        await context.Response.OutputStream.WriteAsync(piece);
                        // Called synchronously, so the next piece is not sent before the callback
                        // returns.
                        Pause?.Invoke(sent += piece.Length);
                    }
                    context.Response.Close();
                }
            });
        }

        public string Address { get; }
        public Action<byte[]>? Change { get; set; }
        public int More { get; set; }

        /// <summary>Comes after each piece, with the bytes that were sent so far.</summary>
        public Action<int>? Pause { get; set; }

        public void Dispose() => listener.Close();
    }
}
