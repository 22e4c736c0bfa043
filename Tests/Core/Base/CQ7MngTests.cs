/*
 * Checks how CQ7Mng shares loaded resources by name, counts their holders and lets them go, and
 * how a list of pinned files carries over to the next run. Get loads or finds a resource and
 * Delete gives one hold back; CQ7MngBekletme86.Bosalt disposes of what is then unused.
 * CQ7MngOgren88 learns the pinned names, writes them with Kaydet and loads them ahead in IsitAdim.
 * Its state is static, as is Resource.Loads, so the constructor resets both.
 */
namespace Velquor.Tests.Core;

public sealed class CQ7MngTests : IDisposable
{
    private readonly LogLines _log = new(LogLevel.warn);
    private readonly TempFolder _folder = new();
    private readonly CQ7Mng<Resource> _manager = new();

    public CQ7MngTests()
    {
        // Four zero bytes are a valid file with an empty object name. A path containing "none"
        // counts as missing.
        FileIO.FileSource = path => path.Contains("none") ? null : [0, 0, 0, 0];
        CQ7Base.HostUserDir = () => _folder.Path;
        Utilities.HostWorkTime = static () => 0; // a slow machine would leave files for the next frame
        CQ7MngOgren88.Reset();
        Resource.Loads.Clear();
    }

    public void Dispose()
    {
        _folder.Dispose();
        _log.Dispose();
    }

    private sealed class Resource : CQ7BaseFileAccess
    {
        public static readonly List<string> Loads = [];

        public bool Disposed { get; private set; }

        public override bool Load(FileReader reader)
        {
            // Records each actual load with the level of detail in force, so the tests can tell a
            // load from a lookup.
            Loads.Add($"{m_szFileName} {m_iLOD}");
            return base.Load(reader);
        }

        public override void Dispose()
        {
            Disposed = true;
            base.Dispose();
        }
    }

    [Fact]
    public void A_file_is_loaded_once_and_lives_as_long_as_it_is_held()
    {
        var first = _manager.Get("Item\\I.DXT", lod: 1);
        // The second request names no level of detail and still gets the object loaded with 1.
        var second = _manager.Get("item\\i.dxt");
        Assert.NotNull(first);
        Assert.Same(first, second);
        Assert.Equal(["item\\i.dxt 1"], Resource.Loads);

        var resource = first;
        // Delete clears the caller's variable, so the object is kept in another one for checking.
        _manager.Delete(ref first, release: true);
        Assert.Null(first);
        Assert.False(resource.Disposed);
        _manager.Delete(ref second, release: true);
        Assert.True(resource.Disposed);
        Assert.False(_manager.IsExist("item\\i.dxt"));
    }

    [Fact]
    public void An_unused_resource_waits_for_the_next_flush_and_can_be_had_again()
    {
        var holder = _manager.Get("a");
        var a = holder!;
        // Without release the last hold only queues the resource; it stays findable until Bosalt
        // runs.
        _manager.Delete(ref holder);
        Assert.True(_manager.IsExist("A"));
        // Asking again rescues the queued resource from the flush, even though no reference is
        // added.
        holder = _manager.Get("a", addRef: false);
        CQ7MngBekletme86.Bosalt();
        Assert.Same(a, holder);
        Assert.False(a.Disposed);

        _manager.Delete(ref holder);
        CQ7MngBekletme86.Bosalt();
        Assert.True(a.Disposed);
        Assert.Equal(0, _manager.Count);
        Assert.Single(Resource.Loads);
    }

    [Fact]
    public void What_was_first_asked_for_without_a_reference_stays()
    {
        // A resource that never had a counted holder is not queued, so the flush passes it by.
        var symbol = _manager.Get("symbol", addRef: false)!;
        CQ7MngBekletme86.Bosalt();
        Assert.False(symbol.Disposed);
    }

    [Fact]
    public void A_loaded_resource_is_taken_in_once_under_a_new_name()
    {
        var mesh = new Resource();
        // Null, an unnamed resource and one already present are refused with -1 and a warning
        // each, which makes the three lines counted below.
        Assert.Equal(-1, _manager.Add(null));
        Assert.Equal(-1, _manager.Add(mesh));
        mesh.FileNameSet("A_collision_0");
        Assert.Equal(0, _manager.Add(mesh));
        Assert.Equal(-1, _manager.Add(mesh));
        Assert.Equal(3, _log.Count);
        Assert.Same(mesh, _manager.Get("a_collision_0"));
        Assert.Null(_manager.Get("none"));
        // The failed request for "none" leaves no entry behind.
        Assert.Equal(1, _manager.Count);
        Assert.Empty(Resource.Loads);
    }

    [Fact]
    public void Getting_a_loaded_resource_allocates_nothing()
    {
        // The first round loads the file and the second runs the lookup once before measuring. The
        // measured calls use another spelling, so ignoring case must not create a string either.
        for (var i = 0; i < 2; i++)
            _manager.Get("Item\\1_1234_00_0.dxt");
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            _manager.Get("item\\1_1234_00_0.DXT");
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Files_of_a_pinned_folder_stay_and_are_loaded_ahead_in_the_next_run()
    {
        void Start()
        {
            CQ7MngOgren88.Kur(_manager, "tex");
            CQ7MngOgren88.s_bKayit = true;
            _manager.PinFolderOnLoad25("Item", "*.DXT");
        }

        Start();
        Assert.True(CQ7MngOgren88.IsitAdim(0));
        // The first two match folder and pattern. They are loaded at level 0 although 1 is asked
        // for, and outlive the flush; the other two fail on extension or folder and go.
        foreach (var name in new[] { "Item\\a.dxt", "Item\\b.dxt", "Item\\b.tga", "Items\\c.dxt" })
        {
            var holder = _manager.Get(name, lod: 1);
            _manager.Delete(ref holder);
        }
        CQ7MngBekletme86.Bosalt();
        Assert.Equal((2, 2), (_manager.Count, _manager.PinnedCount25));
        Assert.Equal(["item\\a.dxt 0", "item\\b.dxt 0", "item\\b.tga 1", "items\\c.dxt 1"], Resource.Loads);
        CQ7MngOgren88.Kaydet();
        var file = _folder["kaynak_onyukle88.txt"];
        Assert.Equal("tex\titem\\a.dxt\ntex\titem\\b.dxt\n", File.ReadAllText(file));

        // The next run: the newest first, and what is gone is forgotten.
        File.AppendAllText(file, "tex\titem\\none.dxt\nno entry\nother\tfile\n");
        CQ7MngOgren88.Reset();
        var next = new CQ7Mng<Resource>();
        CQ7MngOgren88.Kur(next, "tex");
        next.PinFolderOnLoad25("item", "*.dxt");
        // After Reset the s_bKayit flag is not set, and without it a step loads nothing.
        Assert.True(CQ7MngOgren88.IsitAdim(1000));
        Assert.Equal(0, next.Count);
        CQ7MngOgren88.s_bKayit = true;
        Resource.Loads.Clear();
        Assert.True(CQ7MngOgren88.IsitAdim(1000));
        // The list is worked from its end. The missing file comes first, but appears only in
        // FailedCount88 since its Load is never reached.
        Assert.Equal(["item\\b.dxt 0", "item\\a.dxt 0"], Resource.Loads);
        Assert.Equal((2, 1), (next.PinnedCount25, CQ7MngOgren88.FailedCount88));
        CQ7MngOgren88.Kaydet();
        // The missing file and the malformed line are dropped, while the entry under the other
        // label is kept.
        Assert.Equal("tex\titem\\a.dxt\ntex\titem\\b.dxt\nother\tfile\n", File.ReadAllText(file));
    }

    [Fact]
    public void A_list_that_cannot_be_written_is_told()
    {
        CQ7MngOgren88.s_bKayit = true;
        CQ7MngOgren88.Learn("tex", "a.dxt");
        // A folder with the list's name makes the write fail, which Kaydet must log and not throw.
        Directory.CreateDirectory(_folder["kaynak_onyukle88.txt"]);
        CQ7MngOgren88.Kaydet();
        Assert.StartsWith("warn kaynak onyukleme dosyasi yazilamadi: ", _log[^1]);
    }
}
