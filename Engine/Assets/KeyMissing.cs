namespace Ombra;

/// <summary>No catalog has the key, or has it only for another type.</summary>
public sealed class KeyMissing(string key, Type type) : Exception($"There is no {type.Name} under \"{key}\".")
{
    public string Key { get; } = key;
    public Type Type { get; } = type;
}
