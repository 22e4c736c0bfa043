using System.Globalization;
using System.Text;

namespace Velquor.View;

/// <summary>Counts what the engine has loaded at one moment, to tell from a second count what a journey left behind.</summary>
public sealed class VelquorZoneCensus
{
    private VelquorZoneCensus(string label) => Label = label;

    /// <summary>The name given at the count.</summary>
    public string Label { get; }

    /// <summary>Objects by the name of their class.</summary>
    public Dictionary<string, int> Counts { get; } = new(256, StringComparer.Ordinal);

    /// <summary>Bytes by the name of their class: textures, materials, meshes and sounds only.</summary>
    public Dictionary<string, long> Bytes { get; } = new(16, StringComparer.Ordinal);

    /// <summary>All renderers, also those switched off.</summary>
    public int Renderers { get; private set; }

    /// <summary>Renderers that run.</summary>
    public int ActiveRenderers { get; private set; }

    /// <summary>All entities, also those switched off.</summary>
    public int SceneObjects { get; private set; }

    /// <summary>Counts what is loaded now.</summary>
    public static VelquorZoneCensus Capture(string label)
    {
        var census = new VelquorZoneCensus(label);
        World.Each(census.Add);
        return census;
    }

    /// <summary>Writes a snapshot of the memory and gives its path; null, since neither runtime nor engine can make one.</summary>
    public static string? TakeSnapshot(string dir, string name) => null;

    /// <summary>The main figures as a JSON object.</summary>
    public string SummaryJson() => string.Create(CultureInfo.InvariantCulture,
        $$"""
        {"label":"{{Label}}","gameObjects":{{SceneObjects}},"renderers":{{Renderers}},"activeRenderers":{{ActiveRenderers}},{{Asset("texture2D", nameof(Texture))}},{{Asset("mesh", nameof(Mesh))}},{{Asset("material", nameof(Material))}}}
        """);

    /// <summary>The largest changes from one count to another as a JSON array.</summary>
    public static string DiffJson(VelquorZoneCensus a, VelquorZoneCensus b, int top)
    {
        var changes = a.Counts.Keys.Union(b.Counts.Keys)
            .Select(type => (Type: type, Delta: b.Counts.GetValueOrDefault(type) - a.Counts.GetValueOrDefault(type)))
            .Where(change => change.Delta != 0)
            .OrderByDescending(change => Math.Abs((long)change.Delta))
            .Take(top);
        var json = new StringBuilder("[");
        foreach (var (type, delta) in changes)
        {
            var bytes = b.Bytes.GetValueOrDefault(type) - a.Bytes.GetValueOrDefault(type);
            json.Append(json.Length > 1 ? "," : "")
                .Append(CultureInfo.InvariantCulture, $$"""{"type":"{{type}}","delta":{{delta}},"bytesDelta":{{bytes}}}""");
        }
        return json.Append(']').ToString();
    }

    private string Asset(string name, string type) => string.Create(CultureInfo.InvariantCulture,
        $"\"{name}\":{Counts.GetValueOrDefault(type)},\"{name}MB\":{Bytes.GetValueOrDefault(type) / 1048576}");

    private void Add(EngineObject o)
    {
        var type = o.GetType().Name;
        Counts[type] = Counts.GetValueOrDefault(type) + 1;
        switch (o)
        {
            case Texture or Material or Mesh or SoundClip:
                Bytes[type] = Bytes.GetValueOrDefault(type) + o.MemoryBytes;
                break;
            case Entity:
                SceneObjects++;
                break;
            case Renderer renderer:
                Renderers++;
                if (renderer.Running)
                    ActiveRenderers++;
                break;
        }
    }
}
